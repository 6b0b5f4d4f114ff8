#include "core/utilities/Platform.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

// Takes its object away where the game is played with the fingers.
class DisableInTouchMode : public engine::Component {
    ENGINE_CLASS(DisableInTouchMode, engine::Component)

    void WakeStep() override {
        if (UtilityFunctions::IsMobilePlatform()) Owner()->SetActive(false);
    }
};
ENGINE_FIELDS(DisableInTouchMode)

}  // namespace Plotwright
