/*
 * Places the content view on the canvas so that it covers the same rectangle of the screen as the
 * game's picture. This happens on waking and again in LateStep when the scaling mode or window
 * size differs from what was applied last. A mode passed to LetterboxCanvas from elsewhere
 * therefore lasts only until the next LateStep, if the player's own differs.
 */
#include "screens/scaling/ScaledCanvasLetterboxer.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

using engine::Vector2;

ENGINE_FIELDS(ScaledCanvasLetterboxer, contentReferenceResolution, contentView)

void ScaledCanvasLetterboxer::OnAwake() {
    _canvas = Owner()->GetComponent<engine::Canvas>();
    LetterboxCanvas(RURUrezaUtils::EffectiveScalingMode());
}

void ScaledCanvasLetterboxer::LateStep() {
    const ScreenScalingMode mode = RURUrezaUtils::EffectiveScalingMode();
    if (mode != _screenScalingModeApplied ||
        engine::Game::Current().window->Size() != _lastLetterboxedScreenResolution)
        LetterboxCanvas(mode);
}

void ScaledCanvasLetterboxer::LetterboxCanvas(ScreenScalingMode scalingMode) {
    const Vector2 screen = engine::Game::Current().window->Size();
    const Vector2 content = contentReferenceResolution;
    const engine::Rect view = UtilityFunctions::PixelRectAtCurrentResolution(
        static_cast<int>(content.x), static_cast<int>(content.y), scalingMode);
    const float pixel = view.width / content.x;
    const bool isIntScale = scalingMode == ScreenScalingMode::LetterboxedIntScale;
    // At a whole scale of 2 on 1920 x 1080 the reference size is 960 x 540, so one canvas unit is
    // two screen pixels.
    _canvas->SetReferenceSize(isIntScale ? screen / pixel : content);

    contentView->SetAnchors({0, 0}, {0, 0});
    contentView->SetPivot({0, 0});
    contentView->SetSize(content);
    contentView->SetAnchoredPosition(view.Position() / pixel);
    engine::Vector3& scale = contentView->Owner()->local.scale;
    scale = {1, 1, 1};
    if (scalingMode == ScreenScalingMode::StretchToFill) {
        // Only the direction in which the screen is relatively longer is stretched: 1920 x 1080
        // against 544 x 416 gives 1.78 / 1.31, so x is scaled by about 1.36.
        const float wider = screen.x / screen.y / (content.x / content.y);
        (wider > 1 ? scale.x : scale.y) = wider > 1 ? wider : 1 / wider;
    }
    _screenScalingModeApplied = scalingMode;
    _lastLetterboxedScreenResolution = screen;
}

}  // namespace Plotwright
