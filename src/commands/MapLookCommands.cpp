// How the map's picture is made, and what lies behind it.

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Material.h"
#include "engine/picture/QuadRenderer.h"
#include "overworld/camera/CameraController.h"
#include "screens/scaling/PixelPerfectFitToScreen.h"

namespace Plotwright {

// Colours what lies far behind the map, until another one of these commands or the player leaves.
class TintParallaxCommand : public Command {
    ENGINE_CLASS(TintParallaxCommand, Command)

public:
    enum class TintMode { None, Multiply };
    MEMBER_ENUM_NAMES(TintMode, None, Multiply)

    TintMode tintMode = TintMode::None;
    engine::Color tintColor;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "TintParallaxCommand";
    }
    void OnCommandStart(CutsceneContext& context) override {
        CameraController* camera = CameraController::Instance();
        if (!camera || !camera->parallaxRenderer)
            return AddRuntimeError(context, "There is no map whose background could be tinted");
        engine::Material& material = *camera->parallaxRenderer->material;
        material.SetInt("_TintBlend", static_cast<int>(tintMode));
        material.SetColor("_TintColor",
                          tintMode == TintMode::None ? engine::Color{1, 1, 1, 1} : tintColor);
    }
};
COMMAND_FIELDS(TintParallaxCommand, screenEffectsColor, tintMode, tintColor)

// Draws the map in the game's own pixels, or in whole multiples of them, in which what turns or
// moves by parts of a pixel looks finer.
class RenderMapAtNativeResolutionCommand : public Command {
    ENGINE_CLASS(RenderMapAtNativeResolutionCommand, Command)

public:
    bool renderAtNativeResolution = false;

    void OnCommandStart(CutsceneContext& context) override {
        const CameraController* controller = CameraController::Instance();
        auto* picture =
            controller ? controller->Owner()->GetComponent<PixelPerfectFitToScreen>() : nullptr;
        if (!picture)
            return AddRuntimeError(context,
                                   "RenderMapAtNativeResolutionCommand: Could not find "
                                   "PixelPerfectFitToScreen component on main camera");
        using RenderMode = PixelPerfectFitToScreen::InitialRenderMode;
        picture->SetInitialRenderMode(renderAtNativeResolution ? RenderMode::Native
                                                               : RenderMode::MaxIntScale);
    }
};
COMMAND_FIELDS(RenderMapAtNativeResolutionCommand, uiColor, renderAtNativeResolution)

}  // namespace Plotwright
