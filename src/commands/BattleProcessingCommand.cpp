/*
 * Starts a battle from a running cutscene, waits until it has ended and then chooses where the
 * graph goes on. RunCommand finds the troop, waits until a battle can start and hands over to
 * BattleController, yielding to the parser while it waits. A main parser gives up its place for
 * the fight, runs on as a parallel one and takes the place back afterwards. StepAside and
 * EndStepAside are a pair that also sets and releases the lock on tile event triggers, so a forced
 * stop has to undo them too.
 */
#include "battle/BattleController.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/parsing/ParserWaits.h"
#include "database/records/TroopsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/math/Truncate.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace Plotwright {

using BattleSystem::BattleController;

// Begins a battle and goes on when it is over. Where the party can escape or lose, the graph goes
// on with what belongs to the result: {"BattleProcessing": {"troop": "Two rats", "canEscape": true,
// "escapeCommand": [...]}}
class BattleProcessingCommand : public Command {
    ENGINE_CLASS(BattleProcessingCommand, Command)

public:
    enum class TroopDesignation {
        DirectDesignation,
        DesignationWithVariable,
        SameAsRandomEncounter
    };
    MEMBER_ENUM_NAMES(TroopDesignation, DirectDesignation, DesignationWithVariable,
                      SameAsRandomEncounter)

    RecordId<Table::Troops> troopIndex;
    bool canEscape = false;
    bool continueWhenLoser = false;  // otherwise the game is over then
    // Followed only if canEscape or continueWhenLoser is set. With both false even winCommand is
    // passed over, and the graph goes on as after any other command.
    engine::Ref<Command> winCommand, escapeCommand, loseCommand;
    TroopDesignation troopDesignation = TroopDesignation::DirectDesignation;
    GameVariableReference designationGVRef;  // has the troop's id, if it is to say so

    void PropertyDefinition(Properties& properties) const override {
        const TroopData* troop = TroopsDatabase::Instance()->GetElement(troopIndex);
        // The variable is looked up only where the designation uses it. A missing troop or
        // variable doesn't stop the summary: it reads "Bad troopIndex 12" or "By Variable (null)".
        const GameVariable* variable = troopDesignation == TroopDesignation::DesignationWithVariable
                                           ? designationGVRef.gameVariable()
                                           : nullptr;
        switch (troopDesignation) {
            case TroopDesignation::DirectDesignation:
                properties.infoString =
                    troop ? troop->name : "Bad troopIndex " + std::to_string(troopIndex);
                break;
            case TroopDesignation::DesignationWithVariable:
                properties.infoString =
                    "By Variable (" + (variable ? variable->name : "null") + ")";
                break;
            case TroopDesignation::SameAsRandomEncounter:
                properties.infoString = "Random Encounter";
                break;
        }
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        // An id of 0 means that no troop is named. The other designations don't read troopIndex,
        // so for them 0 is no mistake.
        if (troopDesignation == TroopDesignation::DirectDesignation && troopIndex == 0)
            AddEditorError("a battle needs a troop");
    }

    void ReadFrom(const engine::Json& from, engine::References& references) {
        Command::ReadFrom(from, references);
        // Without the flag the party can't escape, so this branch could not be reached. Reporting
        // it while reading shows the contradiction to whoever wrote the data.
        if (from["escapeCommand"] && !canEscape)
            from["escapeCommand"].Report("nobody can escape without \"canEscape\": true");
        if (from["loseCommand"] && !continueWhenLoser)
            from["loseCommand"].Report("without \"continueWhenLoser\": true the game is over");
        // Branch follows a link only if there is one, so a null can't be used to say that the
        // graph stops here.
        for (const char* link : {"winCommand", "escapeCommand", "loseCommand"})
            if (from[link].IsNull())
                from[link].Report("it can't end the list; a Conditional below the battle can");
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        BattleController& battle = *BattleController::Instance();
        // The first lookup comes before any waiting, so a designation that yields no troop ends
        // the command while the parsers and the lock are still as they were.
        if (!GetTroopData(context)) co_return;
        if (battle.InBattleSequence()) {
            AddRuntimeError(context,
                            "BattleProcessingCommand: a battle can't begin in another one");
            co_return;
        }
        // Both conditions are asked again after every yield, because a dialogue may open while the
        // battle controller is still busy.
        while (RPGDialogueBoxManager::Instance()->showingAnyUI() || !battle.CanStartBattle())
            co_await ParserYieldNull(context);

        context.commandExecutionProgress = 0.5f;
        CutsceneParser* parser = context.cutsceneParser;
        // Remembered now, because StepAside ends the registration as main parser and the question
        // could not be asked afterwards. A parser that was not the main one keeps its place and
        // skips both handovers.
        const bool isMain = CutsceneParsingManager::Instance()->mainParser == parser;
        // Has to come before StartBattle, so that the place of the main parser is free once the
        // battle's own events want it.
        if (isMain) StepAside(*parser);
        battle.StartBattle(GetTroopData(context), canEscape, continueWhenLoser);
        while (battle.InBattleSequence()) co_await ParserYieldNull(context);
        if (isMain) {
            // Registration fails as long as the main place can't be had, so it is tried again
            // after each yield. Until it succeeds the parser stays registered as a parallel one,
            // and the lock on tile events holds.
            while (!CutsceneParsingManager::Instance()->RegisterStartMainParser(parser))
                co_await ParserYieldNull(context);
            EndStepAside(*parser);
        }
        // Without either flag the result isn't looked at, and context.nextCommand stays as it is.
        if (canEscape || continueWhenLoser) Branch(context, battle.LastBattleResult());
    }

    // A run that is stopped during the battle doesn't get to the end of RunCommand, so the
    // parallel registration and the lock are undone here. Otherwise tile events would stay locked
    // after the stop.
    void OnForceStop(CutsceneContext& context) override {
        if (context.cutsceneParser->parsingMode() == ParsingMode::Main)
            EndStepAside(*context.cutsceneParser);
    }

private:
    // Trouble with the designation is reported here, so RunCommand has only to test for null.
    TroopData* GetTroopData(const CutsceneContext& context) const {
        int id = troopIndex;
        if (troopDesignation == TroopDesignation::SameAsRandomEncounter) {
            AddRuntimeError(
                context, "Starting BattleProcessing with a random encounter not yet implemented!");
            return nullptr;
        }
        if (troopDesignation == TroopDesignation::DesignationWithVariable) {
            const GameVariable* variable = designationGVRef.gameVariable(context);
            if (!variable) {
                AddRuntimeError(
                    context,
                    "Unable to get troopIndex via DesignationWithVariable. gameVariable "
                    "is null. designationGVRef.dataId: " +
                        std::to_string(designationGVRef.dataId) +
                        "; designationGVRef.variableId: " +
                        std::to_string(designationGVRef.variableId));
                return nullptr;
            }
            // The variable holds a float, and its fraction is dropped: 7.9 names troop 7.
            id = engine::Truncate(variable->numValue());
        }
        return TroopsDatabase::Instance()->GetElement(id);
    }

    // The battle's own events are cutscenes, and there is one at a time. The manager still knows
    // this run, so that it is stopped with all others.
    static void StepAside(CutsceneParser& parser) {
        CutsceneParsingManager::Instance()->RegisterEndMainParser();
        CutsceneParsingManager::Instance()->RegisterStartParallelParser(&parser);
        // Stays set until EndStepAside, so each way out of a battle begun by the main parser has
        // to pass through there.
        BattleController::Instance()->tileEventTriggerLock = true;
    }
    static void EndStepAside(CutsceneParser& parser) {
        CutsceneParsingManager::Instance()->RegisterEndParallelParser(&parser);
        BattleController::Instance()->tileEventTriggerLock = false;
    }

    // Changes context.nextCommand only if the link for this result is set. Without one it reports
    // an error if other commands follow, since they would then run whatever the result; if none
    // follow, the graph simply ends. After an escape with escapeCommand set, for example, the
    // graph goes on there and nextCommand is ignored.
    void Branch(CutsceneContext& context, BattleController::BattleResult result) const {
        using Result = BattleController::BattleResult;
        if (result == Result::None)
            return AddRuntimeError(context,
                                   "BattleProcessingCommand, post battle: BattleController not in "
                                   "Win/Lose/Escaped state when finishing the battle");
        const bool isWon = result == Result::Won, isLost = result == Result::Lost;
        // Whatever is neither won nor lost counts as escaped here, as None has been dealt with
        // above.
        Command* next = isWon ? winCommand : isLost ? loseCommand : escapeCommand;
        if (next)
            context.nextCommand = next;
        else if (nextCommand)
            AddRuntimeError(context, std::string("BattleProcessingCommand, post battle: "
                                                 "nextCommand ") +
                                         (isWon    ? "win"
                                          : isLost ? "lose"
                                                   : "escape") +
                                         "FlowLabelCommand is null");
    }
};
COMMAND_FIELDS(BattleProcessingCommand, uiColor, troopIndex, canEscape, continueWhenLoser,
               winCommand, escapeCommand, loseCommand, troopDesignation, designationGVRef)

}  // namespace Plotwright
