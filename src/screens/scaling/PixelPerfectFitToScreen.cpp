/*
 * Has the camera draw into a texture of the game's size, or a whole multiple of it, and copies
 * that onto the screen after the drawing. EnableStep makes the texture and hooks Show to the
 * camera, and DisableStep takes both away again. Show enlarges the picture by the chosen strategy
 * and replaces the texture when the scale has changed. Both textures are owned here and destroyed
 * here.
 */
#include "screens/scaling/PixelPerfectFitToScreen.h"

#include <algorithm>
#include <cmath>

#include "core/saving/UserSettingsDataManager.h"
#include "core/utilities/ReportOnce.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Painter.h"
#include "engine/ui/UserInterface.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(PixelPerfectFitToScreen, nativePixelResWidth, nativePixelResHeight, PPU,
              initialRenderMode, upscalingStrategy, upscaleMaterial)

void PixelPerfectFitToScreen::EnableStep() {
    auto* camera = Owner()->GetComponent<engine::Camera>();
    if (!camera)
        return engine::LogError("PixelPerfectFitToScreen: there is no Camera beside it", this);
    MakeTexture();
    // Half the view in world units: 416 / 32 / 2 = 6.5. A larger texture doesn't change it, so
    // MaxIntScale shows the same part of the world in more pixels.
    camera->halfHeight = static_cast<float>(nativePixelResHeight) / static_cast<float>(PPU) / 2;
    camera->AfterDraw.Subscribe(this, &PixelPerfectFitToScreen::Show);
    // Drawing can be left out while the interface covers the whole view, but not when the camera
    // has another target, whose picture is wanted elsewhere.
    camera->isSeen = [this, camera] {
        return camera->target != nativeResRenderTexture ||
               !engine::Game::Current().ui->IsCovered(GameView());
    };
}

void PixelPerfectFitToScreen::SetInitialRenderMode(InitialRenderMode mode) {
    initialRenderMode = mode;
    // Before EnableStep there is no texture, and the mode is merely kept for it.
    if (nativeResRenderTexture) MakeTexture();
}

// Of the game's own pixels.
int PixelPerfectFitToScreen::Scale() const {
    if (initialRenderMode == InitialRenderMode::Native) return 1;
    // On a 1920 x 1080 screen 544 x 416 fits twice, which gives a texture of 1088 x 832. At least
    // 1, so that a screen smaller than the game doesn't lead to an empty texture.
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
        // The function set in EnableStep holds this component, so it mustn't stay with the camera.
        // The target is taken back just if it is still ours, and before the texture is destroyed.
        camera->isSeen = [] { return true; };
        if (camera->target == nativeResRenderTexture) camera->target = nullptr;
    }
    if (nativeResRenderTexture) engine::Destroy(nativeResRenderTexture);
    if (m_enlarged) engine::Destroy(m_enlarged);
}

engine::Rect PixelPerfectFitToScreen::GameView() const {
    // The scaling mode comes from the player's settings; until those exist, the picture is fitted
    // to the screen.
    const bool hasSettings = UserSettingsDataManager::HasInstance();
    return UtilityFunctions::PixelRectAtCurrentResolution(
        nativePixelResWidth, nativePixelResHeight,
        hasSettings ? RURUrezaUtils::EffectiveScalingMode() : ScreenScalingMode::FitToScreen);
}

void PixelPerfectFitToScreen::Show() {
    // Someone else may want the camera's picture for himself.
    if (Owner()->GetComponent<engine::Camera>()->target != nativeResRenderTexture) return;
    using enum InitialRenderUpscalingStrategy;
    const engine::Rect view = GameView();
    const bool isInSteps = upscalingStrategy == UpscaleThenDownscale;
    const bool isByShader = upscalingStrategy == ShaderBased;
    if (isByShader && !upscaleMaterial)
        ReportOnce(Owner()->name +
                       ": Cannot use ShaderBased upscaling without a passed-in upscaleMaterial!",
                   this);
    // The step to a whole multiple has to keep the pixels' hard edges; the smoothing comes with
    // the second copy.
    nativeResRenderTexture->smooth = !isInSteps;
    engine::Game::Current().painter->Copy(isInSteps ? Enlarged(view) : *nativeResRenderTexture,
                                          nullptr, view,
                                          isByShader ? upscaleMaterial.Get() : nullptr);
    // Checked after copying, so the picture just drawn is still shown and the new size counts from
    // the next one.
    const bool hasScreenChanged = nativeResRenderTexture->Width() != nativePixelResWidth * Scale();
    if (hasScreenChanged) MakeTexture();
}

// By the smallest whole number with which it covers the view.
const engine::RenderTexture& PixelPerfectFitToScreen::Enlarged(const engine::Rect& view) {
    const engine::Vector2 size = nativeResRenderTexture->Size();
    // For a view of 1412 x 1080 the factor is 2.6, rounded up to 3, and the texture becomes 1632 x
    // 1248. It is kept until the size changes.
    const float factor = std::ceil(std::max(view.width / size.x, view.height / size.y));
    const engine::Rect whole{0, 0, size.x * factor, size.y * factor};
    if (!m_enlarged || m_enlarged->Size() != whole.Size()) {
        if (m_enlarged) engine::Destroy(m_enlarged);
        m_enlarged = new engine::RenderTexture(static_cast<int>(whole.width),
                                               static_cast<int>(whole.height), true);
    }
    engine::Game::Current().painter->Copy(*nativeResRenderTexture, m_enlarged, whole);
    return *m_enlarged;
}

}  // namespace Plotwright
