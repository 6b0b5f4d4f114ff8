#include <algorithm>

#include "battlers/ActorManager.h"
#include "database/records/RecordId.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Time.h"
#include "overworld/maps/MapLoadingManager.h"
#include "services/feedback/LightbarSource.h"

namespace Plotwright {

// Plays the light-bar source beside it, again and again, while some of those who fight are in a
// state. The lists tell what changes with their number, from 0 on; the last value holds for more.
class StatusEffectLightbarSource : public engine::Component {
    ENGINE_CLASS(StatusEffectLightbarSource, engine::Component)

public:
    RecordId<Table::States> stateId;
    bool overrideClipsByActorCount = false;
    std::vector<engine::Ref<LightbarClip>> overrideClips;
    bool playSourceIfNotPlaying = true;
    std::vector<int> playCountByActorCount{0, 1, 1, 1};
    std::vector<float> replayDelayByActorCount{0, 5, 5, 5};  // seconds from its end
    int forcePlay = 0;  // from 1 on: as if so many were in that state

protected:
    void FrameStep() override {
        auto& source = engine::Need<LightbarSource>(*Owner());
        const int afflicted = MapLoadingManager::Instance()->InMapScene() ? Afflicted() : 0;
        source.SetEnabled(afflicted > 0);
        if (afflicted == 0) return;
        const auto count = static_cast<size_t>(afflicted);
        if (overrideClipsByActorCount && count < overrideClips.size() &&
            source.clip() != overrideClips[count])
            source.SetClip(overrideClips[count]);
        if (source.isPlaying() || !playSourceIfNotPlaying) return;
        if (replayTimer > 0) {
            replayTimer -= engine::Time::Delta();
            return;
        }
        source.Play(ValueFor(count, playCountByActorCount, 1));
        replayTimer = ValueFor(count, replayDelayByActorCount, 0.0f);
    }

private:
    int Afflicted() const {
        return forcePlay > 0 ? forcePlay
                             : ActorManager::Instance()->GetEquippedActorsWithStateCount(stateId);
    }
    template <class T>
    static T ValueFor(size_t count, const std::vector<T>& values, T ofMany) {
        return count > values.size() ? ofMany : values[std::min(count, values.size() - 1)];
    }

    float replayTimer = 0;
};
ENGINE_FIELDS(StatusEffectLightbarSource, stateId, overrideClipsByActorCount, overrideClips,
              playSourceIfNotPlaying, playCountByActorCount, replayDelayByActorCount, forcePlay)

}  // namespace Plotwright
