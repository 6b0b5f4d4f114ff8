#pragma once

#include "database/records/SystemDatabase.h"
#include "engine/kernel/Event.h"
#include "engine/ui/Handlers.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace Plotwright {

class SelectionFrameAnimator;

// What makes a button one of a menu: a frame shows while it is selected, and it is heard.
class MenuButtonElement : public engine::Component,
                          public engine::SelectHandler,
                          public engine::SubmitHandler {
    ENGINE_CLASS(MenuButtonElement, engine::Component)

public:
    // --- The frame. The first object below it may have an image of its own, its background.
    engine::Ref<engine::SceneObject> selectionFrame;
    engine::Ref<SelectionFrameAnimator> selectionFrameAnimator;
    engine::Ref<engine::Button> button;  // none: the one beside it
    // It stays on while the player is busy with what the button has opened.
    void SetSelectedHold(bool isHeld);
    void SetActiveAnimationHold(bool isHeld) { inActiveAnimationHold = isHeld; }
    bool inSelectedHold = false, inActiveAnimationHold = false;
    void SetSelectionFrameEnabled(bool setEnabled);
    engine::CanvasGroup* selectionFrameCanvasGroup();  // may be none

    // --- The label. The attempts say false when there is none.
    engine::Ref<engine::Label> associatedText;
    bool displayTextAsDisabled = false;
    float defaultTextAlpha = 1, disabledTextAlpha = 0.5f;
    bool TrySetTextAsDisabled(bool setDisabled);
    bool TrySetText(const std::string& text);

    // --- Sounds
    bool playSelectedSound = true, playSubmitSound = true;
    SoundEffectKey submitSoundKey = SoundEffectKey::OK;
    bool muteNextSelectedSoundOnSubmit = true;  // what opens selects something by itself
    bool lockSubmit = false;                    // a submit isn't heard

    engine::Event<MenuButtonElement*> Selected;

    void OnSelect() override;
    void OnSubmit() override;

protected:
    void WakeStep() override;
    void DisableStep() override;
    void FrameStep() override;

private:
    engine::Ref<engine::Image> selectionFrameImage, selectionFrameBackgroundImage;
    engine::Ref<engine::CanvasGroup> m_selectionFrameCanvasGroup;
};

}  // namespace Plotwright
