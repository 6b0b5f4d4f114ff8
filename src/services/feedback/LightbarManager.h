#pragma once

#include <optional>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "services/feedback/LightbarClip.h"

namespace Plotwright {

// The colour of the gamepad's light bar: a base colour, and the playing clips over it. Disabling
// this component pauses them; the light bar then keeps its colour.
class LightbarManager : public GameManagementBehaviour<LightbarManager> {
    ENGINE_CLASS(LightbarManager, engine::Component)

public:
    // When the clip is playing already.
    enum class DuplicateClipMode {
        PlayAdditive,
        DontPlayIfAlreadyPlaying,
        RestartIfAlreadyPlaying
    };
    MEMBER_ENUM_NAMES(DuplicateClipMode, PlayAdditive, DontPlayIfAlreadyPlaying,
                      RestartIfAlreadyPlaying)
    // What the light bar does while the game stands still.
    enum class ZeroTimeScaleUpdateMode { None, UseOverrideColor, CallFixedUpdateFromUpdate };
    MEMBER_ENUM_NAMES(ZeroTimeScaleUpdateMode, None, UseOverrideColor, CallFixedUpdateFromUpdate)

    ZeroTimeScaleUpdateMode zeroTimeScaleUpdateMode = ZeroTimeScaleUpdateMode::UseOverrideColor;
    engine::Color zeroTimeScaleOverrideColor = engine::Color::White();

    // --- Clips. An id means one play of a clip.
    static constexpr int notStarted = -1;
    int StartClip(LightbarClip* clip,
                  DuplicateClipMode duplicateClipMode = DuplicateClipMode::PlayAdditive,
                  int playCount = 1);
    void StopClip(const LightbarClip* clip);
    void StopClip(int runtimeId);
    void StopAllClips() { activeClips.clear(); }
    bool ClipIsPlaying(const LightbarClip* clip) const { return GetPlayingClipCount(clip) > 0; }
    bool ClipIsPlaying(int runtimeId) const;
    int GetPlayingClipCount(const LightbarClip* clip) const;

    // --- What shines below them
    engine::Color baseColor() const { return m_overrideColor.value_or(m_baseColor); }
    void SetBaseColor(engine::Color color) { m_overrideColor = color; }
    bool baseColorOverridden() const { return m_overrideColor.has_value(); }
    void ResetBaseColor() { m_overrideColor.reset(); }  // to the authored one

protected:
    void FixedStep() override { UpdateClips(); }
    void FrameStep() override;

private:
    struct ActiveClipData {
        engine::Ref<LightbarClip> clip;
        int runtimeId;
        LightbarClip::StateData state;
    };
    void UpdateClips();
    static bool ContinueClip(ActiveClipData& active, engine::Color& color);

    std::vector<ActiveClipData> activeClips;  // the uppermost first
    int runtimeIdIterator = 0;
    engine::Color m_baseColor = engine::Color::Black();
    std::optional<engine::Color> m_overrideColor;
};

}  // namespace Plotwright
