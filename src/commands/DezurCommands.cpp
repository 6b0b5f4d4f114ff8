// The commands by which the last boss's events stage their fight. On a map without the boss they do
// nothing.

#include "battle/BattleController.h"
#include "battle/boss/DezurBossSacFluidUI.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "commands/RPGCustomCommand.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

using BattleSystem::BattleController;

// Opens the fight with Dezur: the sky is there, and nobody is mirrored.
class DezurPhase1StartCommand : public RPGCustomCommand {
    ENGINE_CLASS(DezurPhase1StartCommand, RPGCustomCommand)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "DezurPhase1Start";
    }
    void OnCommandStart(CutsceneContext&) override {
        if (auto* boss = ManifestationOfDezur::Instance()) boss->OnPhase1Start();
    }
};
COMMAND_FIELDS(DezurPhase1StartCommand, RURUrezaColor)

// Opens the fight with Dezur's last form: its sacs breathe, and it counts what it loses.
class DezurPhase3StartCommand : public RPGCustomCommand {
    ENGINE_CLASS(DezurPhase3StartCommand, RPGCustomCommand)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "DezurPhase3StartCommand";
    }
    void OnCommandStart(CutsceneContext&) override {
        if (auto* boss = ManifestationOfDezur::Instance()) boss->OnPhase3Start();
    }
};
COMMAND_FIELDS(DezurPhase3StartCommand, RURUrezaColor)

// Gives Dezur its TP for what it has lost in this turn.
class DezurTurnEndCommand : public RPGCustomCommand {
    ENGINE_CLASS(DezurTurnEndCommand, RPGCustomCommand)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "DezurTurnEndCommand";
    }
    void OnCommandStart(CutsceneContext&) override {
        if (auto* boss = ManifestationOfDezur::Instance()) boss->OnTurnEnd();
    }
};
COMMAND_FIELDS(DezurTurnEndCommand, RURUrezaColor)

// Lets lightning strike behind Dezur, by chance.
class DezurBackgroundLightningCommand : public RPGCustomCommand {
    ENGINE_CLASS(DezurBackgroundLightningCommand, RPGCustomCommand)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "DezurBackgroundLightning";
    }
    void OnCommandStart(CutsceneContext&) override {
        if (auto* boss = ManifestationOfDezur::Instance()) boss->TryShowBackgroundLightning();
    }
};
COMMAND_FIELDS(DezurBackgroundLightningCommand, RURUrezaColor)

// Shows on the battle screen how much light from the sacs the party has caught.
class ShowSacFluidCountCommand : public RPGCustomCommand {
    ENGINE_CLASS(ShowSacFluidCountCommand, RPGCustomCommand)

public:
    bool showUI = false;  // otherwise it goes

    void OnCommandStart(CutsceneContext&) override {
        DezurBossSacFluidUI* display = DezurBossSacFluidUI::Instance();
        if (display) showUI ? display->ShowUI() : display->HideUI();
    }
};
COMMAND_FIELDS(ShowSacFluidCountCommand, defaultColor, showUI)

// Lets Dezur's head grow out on its neck. Only its last troop has one.
class TransformDezurCommand : public RPGCustomCommand {
    ENGINE_CLASS(TransformDezurCommand, RPGCustomCommand)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Transform Dezur Command";
    }
    void OnCommandStart(CutsceneContext&) override {
        BattleController& battle = *BattleController::Instance();
        if (!battle.InBattleSequence())
            return engine::LogError(
                "Trying to run the Transform Dezur Command outside of a battle. This is not "
                "allowed");
        if (!battle.inDezurPhase3)
            return engine::LogError(
                "Not in Dezur Phase 3. The Dezur Transformation is not intended to be used outside "
                "of this battle. Returning");
        battle.StartRoutine(battle.TransformDezurPhase3());
    }
};
COMMAND_FIELDS(TransformDezurCommand, RURUrezaColor)

// --- Dezur's end

// The first part of Dezur's end: it runs down. The event waits for each of the three parts.
class DezurDeathCutsceneCommand : public Command {
    ENGINE_CLASS(DezurDeathCutsceneCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "DezurDeathCutscene";
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        if (auto* boss = ManifestationOfDezur::Instance())
            co_await boss->StartRoutine(boss->DezurDeathCutsceneRoutine(context));
    }
};
COMMAND_FIELDS(DezurDeathCutsceneCommand, RURUrezaColor)

// The second part of Dezur's end: its head is pulled off.
class DezurFloatCommand : public Command {
    ENGINE_CLASS(DezurFloatCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "DezurFloat";
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        if (auto* boss = ManifestationOfDezur::Instance())
            co_await boss->StartRoutine(boss->DezurFloatCutsceneRoutine(context));
    }
};
COMMAND_FIELDS(DezurFloatCommand, RURUrezaColor)

// The last part of Dezur's end: its neck snaps, and all is white.
class DezurRopeCutCommand : public Command {
    ENGINE_CLASS(DezurRopeCutCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "DezurRopeCut";
    }
    engine::Routine RunCommand(CutsceneContext&) override {
        if (auto* boss = ManifestationOfDezur::Instance())
            co_await boss->StartRoutine(boss->DezurRopeCutCutsceneRoutine());
    }
};
COMMAND_FIELDS(DezurRopeCutCommand, RURUrezaColor)

}  // namespace Plotwright
