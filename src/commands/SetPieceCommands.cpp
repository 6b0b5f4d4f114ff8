// The small commands that switch a map's set pieces on and off.

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/math/Truncate.h"
#include "overworld/effects/CampfireGlowController.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/rpg/NumberedVariables.h"
#include "screens/credits/FinalCreditsController.h"
#include "screens/widgets/RadialGradient.h"

namespace Plotwright {

// Lets a fire glow on the map, or puts it out. The game variables Numbers.x and Numbers.y that
// stand at these places of variables/Numbers.json have its cell.
class VyraCampfireGlowCommand : public Command {
    ENGINE_CLASS(VyraCampfireGlowCommand, Command)

public:
    // When false, the fire goes out and the other fields are ignored.
    bool enableGlow = false;
    // These are places in the list of numbers, not coordinates. The cell is what the variables at
    // those places hold.
    int mapXControlVarIndex = 0, mapYControlVarIndex = 0;
    float intensityMult = 1;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "VyraCampfireGlowCommand";
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        // Putting out a fire needs no cell, so the places are checked only for lighting one.
        if (!enableGlow) return;
        for (int place : {mapXControlVarIndex, mapYControlVarIndex})
            AddEditorError(ProblemOfNumber(place));
    }
    void OnCommandStart(CutsceneContext& context) override {
        auto& glow = *CampfireGlowController::Instance();
        // Comes before the test for a map, so a fire can be put out even when there is none.
        if (!enableGlow) return glow.Extinguish();
        if (!MapHandler::Instance())
            return AddRuntimeError(context, "There is no map on which a fire could glow");
        // The variables are read once, at the start. The glow is given plain numbers, so changing
        // the variables later doesn't move it; the command has to run again for that.
        const GameVariable* x = FindNumber(mapXControlVarIndex);
        const GameVariable* y = FindNumber(mapYControlVarIndex);
        // One missing variable is enough to give up, since half a cell is of no use. The message
        // names both places, whichever of them failed.
        if (!x || !y)
            return AddRuntimeError(context,
                                   "VyraCampfireGlowCommand - Could not find int variables set! "
                                   "There are no variables at " +
                                       std::to_string(mapXControlVarIndex) + " and " +
                                       std::to_string(mapYControlVarIndex));
        // Fractions are cut off to get a cell: 12.8 and 4.5 light the fire at {12, 4}.
        glow.SetCampfireGlowAtMapPosition(
            {engine::Truncate(x->numValue()), engine::Truncate(y->numValue())}, intensityMult);
    }
};
COMMAND_FIELDS(VyraCampfireGlowCommand, screenEffectsColor, enableGlow, mapXControlVarIndex,
               mapYControlVarIndex, intensityMult)

// Lets darkness close in from the sides of the picture.
class RadialGradientCommand : public Command {
    ENGINE_CLASS(RadialGradientCommand, Command)

public:
    bool setVisible = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "RadialGradientCommand";
        properties.infoString = setVisible ? "True" : "False";
    }
    void OnCommandStart(CutsceneContext&) override {
        // Shows or hides it as told and doesn't wait, so the next command can follow at once. The
        // darkness isn't taken back when the cutscene ends; that takes a second command with
        // setVisible false.
        RadialGradient::Instance()->SetRadialGradientVisible(setVisible);
    }
};
COMMAND_FIELDS(RadialGradientCommand, screenEffectsColor, setVisible)

// Shows the final credits, and goes on when they are over.
class VyraFinalCreditsCommand : public Command {
    ENGINE_CLASS(VyraFinalCreditsCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "VyraFinalCreditsCommand";
    }
    // Holds up the cutscene until the controller sets creditsFinished, so the commands after this
    // one can count on the credits being over.
    engine::Routine RunCommand(CutsceneContext& context) override {
        auto& credits = *FinalCreditsController::Instance();
        // Has to come before the loop, which relies on creditsFinished being false from here on.
        // Were it still true from an earlier showing, the command would end at once.
        credits.StartFinalCredits();
        while (!credits.creditsFinished) co_await ParserYieldNull(context);
    }
};
COMMAND_FIELDS(VyraFinalCreditsCommand, RURUrezaColor)

}  // namespace Plotwright
