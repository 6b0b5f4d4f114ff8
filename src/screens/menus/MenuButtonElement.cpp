#include "screens/menus/MenuButtonElement.h"

#include "engine/data/Fields.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"

namespace Plotwright {
namespace {

// By the source beside the event system: the button's own object may be gone in a moment.
void Play(engine::SoundClip* sound) {
    const auto* events = engine::EventSystem::Current();
    auto* source = events ? events->Owner()->GetComponent<engine::SoundSource>() : nullptr;
    if (source && sound) source->PlayOneShot(sound);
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

void MenuButtonElement::OnSubmit() { Play(submitSound); }

}  // namespace Plotwright
