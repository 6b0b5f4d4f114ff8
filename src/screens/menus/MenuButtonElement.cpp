#include "screens/menus/MenuButtonElement.h"

#include "engine/data/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "services/audio/AudioPool.h"

namespace Plotwright {
namespace {

void Play(engine::SoundClip* sound) {
    AudioPool::Instance()->Play(sound, AudioManager::MixerGroupType::SFX);
}

}  // namespace

ENGINE_FIELDS(MenuButtonElement, moveSound, submitSound)

void MenuButtonElement::WakeStep() {
    if (auto* button = Owner()->GetComponent<engine::Button>())
        button->onClick.Subscribe(this, &MenuButtonElement::OnSubmit);
}

// The button has answered before, so the selection is where it went.
void MenuButtonElement::OnMove(engine::MoveDirection) {
    if (engine::EventSystem::Current()->Selected() != Owner()) Play(moveSound);
}

void MenuButtonElement::OnSubmit() {
    if (!lockSubmit) Play(submitSound);
}

}  // namespace Plotwright
