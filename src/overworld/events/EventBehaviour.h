#pragma once

#include <any>

#include "database/assets/AnimationData.h"
#include "database/events/EventPageData.h"
#include "database/events/EventVariableType.h"
#include "engine/kernel/Component.h"
#include "engine/picture/Material.h"
#include "overworld/events/RefreshStateCallbackOptions.h"

namespace Plotwright {

class CharacterAnimator;
class CharacterController;
class MapTransform;
class RPGAnimator;
class SpriteImageFlash;

// Somebody or something on a map: the player or a map event. It owns the state that is saved; the
// components beside it (EventBehaviourComponent) show and move it by that state, and change it only
// through here.
class EventBehaviour : public engine::Component {
    ENGINE_CLASS(EventBehaviour, engine::Component)

public:
    // The object's other parts.
    engine::Ref<MapTransform> mapTransform;
    engine::Ref<CharacterController> characterController;
    engine::Ref<CharacterAnimator> characterAnimator;  // none while there is nothing to show
    engine::Ref<engine::Material> animationMaterial;   // for animations that play over it

    const EventBehaviourStateData& eventStateData() const { return m_eventStateData; }
    // Takes the whole record, and lets those who show the changed parts of it know.
    void SetEventStateData(const EventBehaviourStateData& newData,
                           const RefreshStateCallbackOptions& options);
    // Changes one property, whose value is of the type that the record has there. False, with an
    // error, when it can't.
    virtual bool SetEventPropertyValue(EventVariableType type, const std::any& value,
                                       bool runRefreshCallbacks);
    virtual bool SetSelfSwitchValue(EventVariableType selfSwitch, bool value);
    static bool EventVariableTypeIsSelfSwitch(EventVariableType type) {
        return type >= EventVariableType::SelfSwitchA && type <= EventVariableType::SelfSwitchD;
    }

    // With `overrideValue`, a page's graphic no longer counts.
    void SetCharacterGraphic(const CharacterGraphicSpriteInfo& spriteInfo, bool overrideValue);
    virtual void EnsureCharacterAnimator();
    // Brings the record up to date before it is saved.
    virtual void PrepareEventStateData();

    // --- An animation that plays over it, in place of the one before: EventBehaviourAnimation.cpp
    struct OverlayAnimation {
        engine::Ref<AnimationData> animation;
        bool playHaptics = true;
        std::string audio3dPresetKey;  // see RPGAnimator
        engine::Vector2 audio3dPosOffset;
        engine::Ref<engine::Material> materialOverride;  // in place of animationMaterial
        float speedMultiplier = 1;
    };
    void ShowOverlayAnimation(AnimationData* animation, bool playHaptics = true);
    engine::Routine ShowOverlayAnimationRoutine(OverlayAnimation overlay);

protected:
    void PlaceStep() override;  // finds the parts
    // Comes before the components hear of the change.
    virtual void OnStateDataRefreshed(const RefreshStateCallbackOptions&) {}

private:
    RefreshStateCallbackOptions ChangeState(EventVariableType type, const std::any& value);
    void TellOfChange(const RefreshStateCallbackOptions& options);
    void SetupAnimationComponents();
    SpriteImageFlash* PrepareFlash();

    EventBehaviourStateData m_eventStateData;
    engine::Ref<RPGAnimator> m_overlayAnimator;  // made for the first animation
};

}  // namespace Plotwright
