#pragma once

#include <memory>
#include <vector>

#include "engine/math/Gradient.h"
#include "engine/math/Vector.h"
#include "engine/ui/Image.h"
#include "services/audio/AudioClipPreset.h"
#include "services/feedback/HapticClip.h"

namespace Plotwright {

// Small pictures that come again and again while Dezur is fought: drops that fall, or bursts that
// play where they are. All of their images are made once and used in turn.
class DezurVFX : public engine::Component {
    ENGINE_CLASS(DezurVFX, engine::Component)

public:
    enum class MovementType { Drip, Animation };
    MEMBER_ENUM_NAMES(MovementType, Drip, Animation)
    MovementType movementType = MovementType::Drip;
    int poolSize = 50;  // at most so many at once

    // --- When. One comes after each interval, which gets longer with less output.
    bool outputEnabled = true;
    float outputRate = 1, normalizedOutput = 1;
    float minOutputInterval = 0.2f, maxOutputInterval = 0.3f;  // seconds
    void ResetOutputTimer();
    bool updateWithOverlayActive = false;  // also while the screen is dark

    // --- Where
    std::vector<engine::Vector2> randomStartPositions;
    engine::Vector2 startPosVariance;  // to both sides
    // What they come from; drops go along with it for the first part of their life.
    engine::Ref<engine::RectTransform> inheritPosRectTransform;
    float inheritForPortionOfLifetime = 0;

    // --- How large, and turned how
    float scaleMultiplier = 2;
    bool randomXFlip = true, randomYFlip = true;
    bool pixelPerfect = false;  // drops move in steps of the scale
    engine::Vector2 pixelPerfectOffset;

    // --- Drops
    std::vector<engine::Ref<engine::Sprite>> randomSprites;
    float minLifetime = 3, maxLifetime = 4;
    engine::Vector2 minStartVelocity, maxStartVelocity, startVelocityMultiplier{1, 1};
    float gravity = 1, terminalVelocity = -1;
    engine::Gradient colorOverLifetime;

    // --- Animations
    struct AnimData {
        ENGINE_RECORD(AnimData)
        float frameInterval = 0.1f;
        float minSpeedMultiplier = 1, maxSpeedMultiplier = 1;
        std::vector<engine::Ref<engine::Sprite>> frames;
        std::vector<AudioClipPreset> audio;
        bool audioPan = true;
        engine::Ref<HapticClip> hapticClip;  // only while Dezur dies
        HapticClip::SharedModifiers hapticModifiers;
    };
    std::vector<AnimData> animData;
    float hapticsPanMinX = 0, hapticsPanMaxX = 0;  // what lies left and right in the hands

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;

private:
    struct Element {
        engine::Ref<engine::Image> image;
        engine::Vector2 curPos, velocity;
        float lifetime = 0, lifetimeTimer = 0;
        const AnimData* anim = nullptr;
        size_t frameIndex = 0;
        float frameTimer = 0, speedMultiplier = 1;
    };
    void Spawn();
    void StartAnimation(Element& element) const;
    void StartDrop(Element& element) const;
    void PlaySounds(const Element& element) const;
    void Show(Element& element, engine::Sprite* sprite) const;
    bool Animate(Element& element) const;  // false: it is over
    bool Fall(Element& element) const;

    std::vector<std::unique_ptr<Element>> pool;
    std::vector<Element*> activePool, inactivePool;
    float outputTimer = 0;
    engine::Vector2 inheritPosRectTransformLastPos, deltaInheritPosRectTransform;
};

}  // namespace Plotwright
