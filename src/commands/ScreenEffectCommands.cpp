// Commands that change the whole screen.

#include "battlers/InBattle.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "overworld/camera/CameraController.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "screens/flashes/ScreenFlashController.h"
#include "screens/pictures/ScreenTintController.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

// Covers the screen in black, or uncovers it, and waits until that is done: {"FadeScreen": true}
class FadeScreenCommand : public Command {
    ENGINE_CLASS(FadeScreenCommand, Command)

public:
    bool fadeIn = false;  // uncovers it
    bool overrideFadeDuration = false;
    float fadeDurationOverride = 1;  // seconds; it takes one unless told otherwise

    static constexpr float FADE_DURATION = 1;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = fadeIn ? "Fade In" : "Fade Out";
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (fadeDurationOverride != FADE_DURATION && !overrideFadeDuration)
            AddEditorError(
                "fadeDurationOverride counts only together with \"overrideFadeDuration\": true");
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        const float seconds = overrideFadeDuration ? fadeDurationOverride : FADE_DURATION;
        fadeIn ? ScreenFade::SetFadeIn(seconds) : ScreenFade::SetFadeOut(seconds);
        while (ScreenFade::transitionActive()) co_await ParserYieldNull(context);
    }
    void RunCommandWithSkip(CutsceneContext&) override {
        fadeIn ? ScreenFade::SetOverlayInactive() : ScreenFade::SetOverlayActive();
    }
};
COMMAND_FIELDS(FadeScreenCommand, uiColor, fadeIn, overrideFadeDuration, fadeDurationOverride)

// Lets the screen flash, unless it does so already: {"FlashScreen": ["#fff0b8c0", 0.5]}
class FlashScreenCommand : public Command {
    ENGINE_CLASS(FlashScreenCommand, Command)

public:
    engine::Color flashColor;  // its alpha says how much of the screen is seen through it
    float duration = 0;        // seconds
    bool wait = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = wait ? "Wait" : "Don't Wait";
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (duration <= 0) AddEditorError("it lacks a duration, in seconds");
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        SpriteImageFlash* flash = ScreenFlashController::Instance()->GetCurrentFlashElement();
        if (!flash) {
            AddRuntimeError(context, "SpriteImageFlash unassigned");
            co_return;
        }
        if (duration <= 0 || flash->inColorFlash()) co_return;
        const engine::Routine flashing = context.cutsceneParser->StartRoutine(
            flash->ColorFlashRoutine(duration, flashColor, false, true, false));
        if (wait) co_await flashing;
    }
};
COMMAND_FIELDS(FlashScreenCommand, screenEffectsColor, flashColor, duration, wait)

// Shakes what is seen of the map, from side to side: {"ShakeScreen": [5, 5, 0.5]}
class ShakeScreenCommand : public Command {
    ENGINE_CLASS(ShakeScreenCommand, Command)

public:
    int power = 0;  // how far, up to a twelfth of a cell for each
    int speed = 0;
    float duration = 0;  // seconds
    bool waitForCompletion = false;

    engine::Routine RunCommand(CutsceneContext& context) override {
        CameraController* camera = CameraController::Instance();
        if (!camera) {
            AddRuntimeError(context, "There is no map that could shake");
            co_return;
        }
        camera->StartShaking(static_cast<float>(power), static_cast<float>(speed), duration, true);
        while (waitForCompletion && IsShaking()) co_await ParserYieldNull(context);
    }

private:
    // The camera goes with its map, and the shaking too.
    static bool IsShaking() {
        const CameraController* camera = CameraController::Instance();
        return camera && camera->IsShaking();
    }
};
COMMAND_FIELDS(ShakeScreenCommand, screenEffectsColor, power, speed, duration, waitForCompletion)

// Tints the map, for good, or in a battle what is seen of that:
// {"TintScreen": [{"red": -0.1, "green": -0.1, "blue": 0.1}, 2]}
class TintScreenCommand : public Command {
    ENGINE_CLASS(TintScreenCommand, Command)

public:
    TintInfo tintInfo;           // {}: none
    float transitionLength = 0;  // seconds
    bool waitForCompletion = false;

    engine::Routine RunCommand(CutsceneContext& context) override {
        ScreenTintController& screen = *ScreenTintController::Instance();
        const bool isOnMap = !BattleSystem::InBattle();
        const engine::Routine tinting = screen.StartTinting(tintInfo, transitionLength, context);
        if (waitForCompletion) {
            co_await tinting;
            if (screen.curTintRoutine() != tinting) co_return;  // another tint has taken its place
        }
        if (isOnMap)
            RPGSavegameDataManager::Instance()->curRPGSavegameData().screenTintInfo = tintInfo;
    }
};
COMMAND_FIELDS(TintScreenCommand, screenEffectsColor, tintInfo, transitionLength, waitForCompletion)

}  // namespace Plotwright
