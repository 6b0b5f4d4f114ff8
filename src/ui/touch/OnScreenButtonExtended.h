#pragma once

#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/input/OnScreenControl.h"
#include "engine/kernel/Event.h"
#include "engine/ui/Handlers.h"
#include "services/input/InputWrapperAction.h"

namespace Plotwright {

// A button on a touch screen. It presses a control of a device, or the game's actions themselves,
// or only tells that it was pressed.
class OnScreenButtonExtended : public engine::OnScreenControl,
                               public engine::PointerDownHandler,
                               public engine::PointerUpHandler,
                               public engine::PointerEnterHandler,
                               public engine::PointerExitHandler {
    ENGINE_CLASS(OnScreenButtonExtended, engine::OnScreenControl)

public:
    enum class TriggeredActionMode { SimulateInput, DirectInvocation, None };
    MEMBER_ENUM_NAMES(TriggeredActionMode, SimulateInput, DirectInvocation, None)
    enum class SubmitMode { PointerDown, PointerEnter, PointerInside };
    MEMBER_ENUM_NAMES(SubmitMode, PointerDown, PointerEnter, PointerInside)
    enum class ReleaseMode { PointerUp, PointerExit, PointerOutside, EndOfPressedFrame };
    MEMBER_ENUM_NAMES(ReleaseMode, PointerUp, PointerExit, PointerOutside, EndOfPressedFrame)

    TriggeredActionMode m_TriggeredActionMode = TriggeredActionMode::SimulateInput;
    std::string m_ControlPath;                              // for SimulateInput
    std::vector<InputWrapperAction> m_InputWrapperActions;  // for DirectInvocation

    engine::Event<> pressAction, releaseAction;

    // Each does nothing when the button is in that state already.
    virtual void Press();
    virtual void Release();
    void ReleaseOnceSeen();  // with the frame's end, if it was pressed in this one
    bool isPressed() const { return m_isPressed; }
    bool wasPressedThisFrame() const { return m_wasPressedThisFrame; }
    bool pointerRests() const { return m_pointerIsDown && m_pointerInside; }  // pressed on it

    virtual bool CanInteract() const { return m_interactable; }
    bool interactable() const { return m_interactable; }
    void SetInteractable(bool interactable);

    // What presses the button, and what lets it go.
    void SetSubmitModes(std::vector<SubmitMode> modes) { m_submitModes = std::move(modes); }
    void SetReleaseModes(std::vector<ReleaseMode> modes);
    bool HasSubmitMode(SubmitMode mode) const;
    bool HasReleaseMode(ReleaseMode mode) const;

    const std::string& controlPathInternal() const override { return m_ControlPath; }
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPointerEnter(engine::PointerEvent& event) override;
    void OnPointerExit(engine::PointerEvent& event) override;

protected:
    void DisableStep() override;
    void FrameStep() override;

private:
    void TriggerAction(bool pressed);
    engine::Routine EndPressedFrame();

    std::vector<SubmitMode> m_submitModes{SubmitMode::PointerDown};
    std::vector<ReleaseMode> m_releaseModes{ReleaseMode::EndOfPressedFrame};
    bool m_interactable = true;
    bool m_isPressed = false, m_wasPressedThisFrame = false, m_pointerInside = false;
    bool m_pointerIsDown = false, m_endsWithFrame = false;
    engine::Routine pressedThisFrameRoutine;
};

}  // namespace Plotwright
