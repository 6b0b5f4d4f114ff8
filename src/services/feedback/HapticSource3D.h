#pragma once

#include "core/containers/ObjectRuntimeClone.h"
#include "engine/kernel/SceneObject.h"
#include "services/feedback/HapticClip.h"

namespace Plotwright {

// Plays a rumble clip that is stronger and faster the nearer its target is: by default whoever
// listens to the scene's sounds.
class HapticSource3D : public engine::Component {
    ENGINE_CLASS(HapticSource3D, engine::Component)

public:
    engine::Ref<engine::SceneObject> target;
    ObjectRuntimeClone<HapticClip> hapticClip;  // follows the distance while it plays
    bool playOnEnable = false, loop = false;

    struct Settings {
        ENGINE_RECORD(Settings)
        // On which side the target is. The pan follows from it, which no gamepad of ours has.
        enum class PanSignMethod {
            DontOverwritePan,
            XAxis,
            XAxisInverted,
            YAxis,
            YAxisInverted,
            ZAxis,
            ZAxisInverted
        };
        MEMBER_ENUM_NAMES(PanSignMethod, DontOverwritePan, XAxis, XAxisInverted, YAxis,
                          YAxisInverted, ZAxis, ZAxisInverted)

        HapticClip::SharedModifiers hapticModifiers;
        engine::Vector3 originOffset;
        bool distanceUseX = true, distanceUseY = true, distanceUseZ = true;
        float minDistance = 10, maxDistance = 100;
        // From the smallest distance, 0, to the largest, 1.
        engine::Curve intensity = engine::Curve::EaseInOut({0, 1}, {1, 0});
        engine::Curve intensityLow = engine::Curve::Flat(1, 0, 1);
        engine::Curve intensityHigh = engine::Curve::Flat(1, 0, 1);
        engine::Curve pitch = engine::Curve::Flat(1, 0, 1);
        engine::Curve pan = engine::Curve::Flat(0, 0, 1);
        PanSignMethod panSignMethod = PanSignMethod::DontOverwritePan;

        static Settings Default2D();  // without the Z axis
    };
    Settings settings;

    void Play() { Play(loop, settings.hapticModifiers); }
    void Play(bool loops, const HapticClip::SharedModifiers& modifiers);
    // Takes the place of an earlier delayed play that is still to come.
    void PlayDelayed_Frames(int frameDelay);
    void PlayDelayed_Seconds(float seconds);
    void Stop();

    float GetNormalizedDistance() const;  // 0 to 1
    float GetPanMultiplier() const;       // -1, 0 or 1
    float curPan() const { return settings.pan.At(GetNormalizedDistance()) * GetPanMultiplier(); }

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override { FollowDistance(); }

private:
    const engine::SceneObject* FindTarget() const;
    engine::Vector3 origin() const { return Owner()->Position() + settings.originOffset; }
    void FollowDistance();
    void StartDelayed(const engine::Routine& play);
    engine::Routine PlayAfterFrames(int frames);
    engine::Routine PlayAfterSeconds(float seconds);

    engine::Routine delayedPlayRoutine;
};

}  // namespace Plotwright
