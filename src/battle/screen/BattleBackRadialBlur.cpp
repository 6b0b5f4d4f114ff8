/*
 * Sets the map camera's target to the texture once, after which its picture lands there; it needs
 * a CameraController with a Camera on the same object.
 */
#include "battle/screen/BattleBackRadialBlur.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/picture/Camera.h"
#include "engine/ui/Image.h"
#include "overworld/camera/CameraController.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleBackRadialBlur, renderTexture, image, radialMat, radialBlurMat)

void BattleBackRadialBlur::RadialBlur(float, int) {
    engine::Need<engine::Camera>(*Plotwright::CameraController::Instance()->Owner()).target =
        renderTexture;
}

}  // namespace BattleSystem
