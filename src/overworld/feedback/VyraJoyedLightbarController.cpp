#include "battlers/ActorManager.h"
#include "database/records/RecordId.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "services/feedback/LightbarSource.h"

namespace Plotwright {

// Lets the light-bar source beside it shine while somebody who fights is overjoyed.
class VyraJoyedLightbarController : public engine::Component {
    ENGINE_CLASS(VyraJoyedLightbarController, engine::Component)

public:
    RecordId<Table::States> joyedStateId = 39;

protected:
    void FrameStep() override {
        engine::Need<LightbarSource>(*Owner()).SetEnabled(
            ActorManager::Instance()->GetEquippedActorsWithStateCount(joyedStateId) > 0);
    }
};
ENGINE_FIELDS(VyraJoyedLightbarController, joyedStateId)

}  // namespace Plotwright
