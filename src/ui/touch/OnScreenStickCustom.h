#pragma once

#include "engine/data/Enum.h"
#include "engine/kernel/Event.h"
#include "engine/ui/Handlers.h"

namespace engine {
class RectTransform;
}

namespace Plotwright {

class OnScreenButtonExtended;

// A stick on a touch screen: a knob that follows the finger. It reaches the game through the
// buttons that it presses on its way.
class OnScreenStickCustom : public engine::Component,
                            public engine::PointerDownHandler,
                            public engine::PointerUpHandler,
                            public engine::DragHandler {
    ENGINE_CLASS(OnScreenStickCustom, engine::Component)

public:
    enum class Behaviour {
        RelativePositionWithStaticOrigin,  // the knob moves as far as the finger does
        ExactPositionWithStaticOrigin,     // the knob is where the finger is
        ExactPositionWithDynamicOrigin     // the knob jumps to where the finger lands
    };
    MEMBER_ENUM_NAMES(Behaviour, RelativePositionWithStaticOrigin, ExactPositionWithStaticOrigin,
                      ExactPositionWithDynamicOrigin)
    Behaviour m_Behaviour = Behaviour::RelativePositionWithStaticOrigin;
    float m_MovementRange = 50;  // how far the knob goes, in units of its parent

    struct DirectionButtonConfig {
        ENGINE_RECORD(DirectionButtonConfig)
        engine::Ref<OnScreenButtonExtended> upButton, downButton, leftButton, rightButton;
        float deadzone = 0;  // 0 to 1
        bool allowDiagonal = false;
    };
    bool useLinkedDirectionButtons = false;
    DirectionButtonConfig directionButtonConfig;
    bool useLinkedPressButton = false;  // held as long as the finger is down
    engine::Ref<OnScreenButtonExtended> pressButton;

    engine::Event<engine::Vector2> onJoystickMove;
    engine::Event<> onJoystickRelease;

    engine::Vector2 inputValue() const { return m_inputValue; }  // within the unit circle
    bool isPressed() const { return m_isPressed; }

    virtual bool CanInteract() const { return m_interactable; }
    bool interactable() const { return m_interactable; }
    void SetInteractable(bool interactable);

    // Around the knob, where a dynamic origin can be set.
    float dynamicOriginRange() const { return m_DynamicOriginRange; }
    void SetDynamicOriginRange(float range);

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;

protected:
    void FirstFrameStep() override;
    void DisableStep() override;
    virtual void RefreshInteractability();
    std::vector<OnScreenButtonExtended*> LinkedButtons() const;  // those in use

private:
    engine::RectTransform& Knob() const;
    engine::RectTransform* Base() const;  // none outside a canvas, which is logged
    void MoveKnob(engine::Vector2 place);
    void MoveTo(engine::Vector2 pointer);
    void PressDirections();
    void LetGo();

    bool m_interactable = true;
    float m_DynamicOriginRange = 100;
    engine::Vector2 m_inputValue;
    bool m_isPressed = false;
    int m_finger = 0;  // which one steers: of several, the last that came
    // In the space of the knob's parent.
    engine::Vector2 m_StartPos, m_PointerDownPos;
};

}  // namespace Plotwright
