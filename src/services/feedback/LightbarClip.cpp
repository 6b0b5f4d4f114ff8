/*
 * Advances a clip's layers and blends their colours. The clip itself is never changed: whoever
 * plays it holds the StateData with a clock for each group, so that one clip can play several
 * times at once.
 */
#include "services/feedback/LightbarClip.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(LightbarClip::ColorSourceGroupData::PlaybackData, lifetime, speedMultiplier, loop,
              pingPong, loopTime, repeatCount)
ENGINE_FIELDS(LightbarClip::ColorSourceGroupData, playbackData, colorSourceData)
ENGINE_FIELDS(LightbarClip, priority, useUnscaledTime, playCount, repeatInterval, colorSourceGroups)

bool LightbarClip::RunFixedUpdate(StateData& state) const {
    // A new or cleared state gets its clocks here, before the loop indexes them.
    state.groupData.resize(colorSourceGroups.size());
    bool isOver = true;
    for (size_t i = 0; i < colorSourceGroups.size(); ++i) {
        const auto& playback = colorSourceGroups[i].playbackData;
        // The &= has no short circuit, so each clock advances even when an earlier group isn't
        // over. A clip without groups is over at once.
        isOver &= state.groupData[i].Advance(playback, playback.repeatCount, useUnscaledTime);
    }
    return isOver;
}

engine::Color LightbarClip::GetColor(engine::Color startColor, const StateData& state) const {
    engine::Color color = startColor;
    for (size_t i = 0; i < colorSourceGroups.size(); ++i) {
        const auto& [playback, source] = colorSourceGroups[i];
        // A state just cleared for a repeat has no clocks yet and is shown at its beginning.
        const float time = i < state.groupData.size() ? state.groupData[i].time : 0;
        // 0.5 seconds into a lifetime of 2 is 0.25. A lifetime of 0 counts as finished, which also
        // avoids the division.
        const float progress = playback.lifetime > 0 ? time / playback.lifetime : 1;
        color = ColorHelpers::CombineColors(color, source.GetColor(startColor, color, progress),
                                            source.combineMode, source.GetColorLerpValue(progress));
    }
    return color;
}

}  // namespace Plotwright
