#include "screens/scaling/PixelPerfectFitToScreen.h"

#include "core/saving/UserSettingsDataManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Painter.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(PixelPerfectFitToScreen, nativePixelResWidth, nativePixelResHeight, PPU,
              initialRenderMode)

void PixelPerfectFitToScreen::EnableStep() {
    auto* camera = Owner()->GetComponent<engine::Camera>();
    if (!camera)
        return engine::LogError("PixelPerfectFitToScreen: there is no Camera beside it", this);
    MakeTexture();
    camera->halfHeight = static_cast<float>(nativePixelResHeight) / static_cast<float>(PPU) / 2;
    camera->AfterDraw.Subscribe(this, &PixelPerfectFitToScreen::Show);
}

void PixelPerfectFitToScreen::SetInitialRenderMode(InitialRenderMode mode) {
    initialRenderMode = mode;
    if (nativeResRenderTexture) MakeTexture();
}

// Of the game's own pixels.
int PixelPerfectFitToScreen::Scale() const {
    if (initialRenderMode == InitialRenderMode::Native) return 1;
    return std::max(1, UtilityFunctions::MaxIntScaleAtCurrentResolution(nativePixelResWidth,
                                                                        nativePixelResHeight));
}

void PixelPerfectFitToScreen::MakeTexture() {
    if (nativeResRenderTexture) engine::Destroy(nativeResRenderTexture);
    nativeResRenderTexture =
        new engine::RenderTexture(nativePixelResWidth * Scale(), nativePixelResHeight * Scale());
    Owner()->GetComponent<engine::Camera>()->target = nativeResRenderTexture;
}

void PixelPerfectFitToScreen::DisableStep() {
    if (auto* camera = Owner()->GetComponent<engine::Camera>()) {
        camera->AfterDraw.Unsubscribe(this);
        if (camera->target == nativeResRenderTexture) camera->target = nullptr;
    }
    if (nativeResRenderTexture) engine::Destroy(nativeResRenderTexture);
}

engine::Rect PixelPerfectFitToScreen::GameView() const {
    const bool hasSettings = UserSettingsDataManager::HasInstance();
    return UtilityFunctions::PixelRectAtCurrentResolution(
        nativePixelResWidth, nativePixelResHeight,
        hasSettings ? RURUrezaUtils::EffectiveScalingMode() : ScreenScalingMode::FitToScreen);
}

void PixelPerfectFitToScreen::Show() {
    // Someone else may want the camera's picture for himself.
    if (Owner()->GetComponent<engine::Camera>()->target != nativeResRenderTexture) return;
    engine::Game::Current().painter->Copy(*nativeResRenderTexture, nullptr, GameView());
    const bool hasScreenChanged =
        nativeResRenderTexture->Width() != nativePixelResWidth * Scale();
    if (hasScreenChanged) MakeTexture();
}

}  // namespace Plotwright
