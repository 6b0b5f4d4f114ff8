#include "battle/screen/BattleBackRadialBlur.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Camera.h"
#include "engine/ui/Image.h"
#include "overworld/camera/CameraController.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleBackRadialBlur, renderTexture, image, radialMat, radialBlurMat)

void BattleBackRadialBlur::RadialBlur(float, int) {
    Plotwright::CameraController::Instance()->Owner()->GetComponent<engine::Camera>()->target =
        renderTexture;
}

}  // namespace BattleSystem
