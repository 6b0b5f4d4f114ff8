#pragma once

#include <optional>
#include <vector>

#include "core/components/SpriteImageReference.h"
#include "database/assets/AnimationData.h"
#include "database/assets/HapticsDatabase.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

class AudioPoolElement;
class SpriteImageFlash;

// What an animation's flashes light up.
struct AnimationContext {
    std::vector<engine::Ref<SpriteImageFlash>> flashTargets;
};

// How and where an animation plays.
struct AnimationSettings {
    AnimationContext context;
    engine::Ref<engine::RectTransform> targetRect;  // on a canvas: what it is placed on
    engine::Ref<engine::Sprite> positionedOn;       // in the world: what it is placed on
    // On a canvas: everything that an animation lands on which repeats another.
    std::vector<engine::Ref<engine::RectTransform>> repeatsOver;
    engine::Vector2 posOffset;  // in pixels, y downward in the world
    float speedMultiplier = 1;
    bool playHaptics = true;
    bool returnsWhenItLands = false;  // the rest then plays by itself, until another one begins
    bool endsFlashes = false;         // together with itself, however long they would go on
    // Whoever acts can move meanwhile: 1 spins, 2 hops aside, 4 shakes, 5 ducks.
    engine::Ref<engine::Image> user;
    std::optional<int> motionAction;
};

// Plays the database's animations over battlers and characters, on a canvas or in the world, one
// after the other:
//
//     co_await animator->StartRoutine(animator->PlayAnimationRoutine(flare, settings));
class RPGAnimator : public engine::Component {
    ENGINE_CLASS(RPGAnimator, engine::Component)

public:
    engine::Ref<engine::Material> baseMaterial;  // knows _Hue and _Blend
    // Of RPG3DAudioPresets; empty: its sounds are the same from everywhere.
    std::string audio3dPresetKey;
    engine::Vector2 audio3dPosOffset;  // from this object

    engine::Routine PlayAnimationRoutine(engine::Ref<AnimationData> anim,
                                         AnimationSettings settings);
    void PlayAnimation(AnimationData* anim, engine::Vector2 posOffset,
                       const AnimationContext& context);
    void StopAnimation();  // what shows stays until the next one
    bool isPlaying() const { return m_isPlaying; }
    bool IsMoving(const engine::Image& user) const { return m_user == &user; }
    engine::Event<engine::Vector3> OnAnimationStart;  // where it plays

protected:
    void WakeStep() override;
    void DisableStep() override { StopAnimation(); }

private:
    engine::Routine PlayFrames(engine::Ref<AnimationData> anim, AnimationSettings settings,
                               size_t from, size_t to);
    engine::Routine PlayRest(engine::Ref<AnimationData> anim, AnimationSettings settings,
                             size_t from);
    void End(bool endsFlashes);
    void SetAnimatorPosition(AnimationData::Position position, const AnimationSettings& settings);
    std::vector<engine::Vector2Int> PlacesOf(
        const std::vector<engine::Ref<engine::RectTransform>>& targets,
        AnimationData::Position position) const;
    void ShowFrame(const AnimationData::FrameData& frame, const AnimationSettings& settings);
    void SetSprite(engine::Sprite* sprite, size_t elementIndex);
    void SetElementData(const AnimationData::ElementFrameData& data,
                        const AnimationSettings& settings, size_t elementIndex);
    void AddElement();
    void DisableAllElements();

    // --- Flashes, sounds and what is felt: RPGAnimatorEvents.cpp
    void PlayEventsOf(const AnimationData& anim, int frame, const AnimationContext& context);
    void PlayAnimationEvent(const AnimationEvent& event, const AnimationContext& context);
    void Flash(const AnimationEvent& event, const AnimationContext& context);
    void FlashColor(SpriteImageFlash* target, const AnimationEvent& event, bool overrideEndColor);
    void EndFlashes();
    void PlaySound(const SoundEffect& sound);
    void Setup3DSettings(AudioPoolElement& element) const;

    // --- Whoever acts moves: RPGAnimatorMotions.cpp
    engine::Routine MotionRoutine(engine::Ref<engine::Image> user, int motionAction);
    void EndMotion();

    bool isUI = false;  // it stands on a canvas
    std::vector<SpriteImageReference> elements;
    engine::Ref<engine::Material> spriteRendererMaterialInstance;  // in the world all share it

    std::vector<engine::Ref<SpriteImageFlash>> m_flashing;  // since it last stopped

    // --- The animation that plays
    bool m_isPlaying = false;
    engine::Routine m_rest, m_motion;  // the rest: behind the frame with which it landed
    engine::Ref<OverrideAnimationHapticData> overrideHapticData;
    bool ignoreHaptics = false;
    engine::Ref<engine::Image> m_user;  // none unless it moves
    engine::Placement m_userPlace;      // before it moved
};

}  // namespace Plotwright
