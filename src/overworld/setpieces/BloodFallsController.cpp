#include "core/utilities/Numbers.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/camera/CameraController.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

// On the map of the red falls: moves what lies far behind it by how high the player stands. The
// map's parallaxData needs manualPositionOverride, or the camera moves it, too.
class BloodFallsController : public engine::Component {
    ENGINE_CLASS(BloodFallsController, engine::Component)

public:
    int mapId = 354;
    float playerMinY = 0, playerMaxY = 0;  // in the world
    float bgMinY = 0, bgMaxY = 0;          // from the camera, when the player stands there

protected:
    void FirstFrameStep() override { LateStep(); }
    void LateStep() override {
        if (MapLoadingManager::Instance()->curMapId() != mapId) return;
        using UtilityFunctions::Remap;
        const float height = PlayerController::Instance()->Owner()->Position().y;
        const float share = Remap(height, playerMinY, playerMaxY, 0, 1, true);
        engine::Vector3& place =
            CameraController::Instance()->parallaxRenderer->Owner()->local.position;
        place = {place.x, Remap(share, 0, 1, bgMinY, bgMaxY, true), 832};
    }
};
ENGINE_FIELDS(BloodFallsController, mapId, playerMinY, playerMaxY, bgMinY, bgMaxY)

}  // namespace Plotwright
