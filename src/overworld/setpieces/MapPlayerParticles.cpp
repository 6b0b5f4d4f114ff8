#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/ParticleEmitter.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

// Lets the particles of the emitter beside it follow the player, for as long as he stays on the map.
class MapPlayerParticles : public engine::Component {
    ENGINE_CLASS(MapPlayerParticles, engine::Component)

protected:
    void WakeStep() override {
        particles = Owner()->GetComponent<engine::ParticleEmitter>();
        particles->Stop();
    }
    void EnableStep() override {
        Owner()->SetParent(PlayerController::Instance()->Owner());
        Owner()->local.position = {};
        particles->Play();
    }
    void FirstFrameStep() override { mapId = MapLoadingManager::Instance()->curMapId(); }
    void FrameStep() override {
        const int current = MapLoadingManager::Instance()->curMapId();
        if (current == 0 || current != mapId) engine::Destroy(Owner());
    }

private:
    engine::Ref<engine::ParticleEmitter> particles;
    int mapId = 0;
};
ENGINE_FIELDS(MapPlayerParticles)

}  // namespace Plotwright
