// How Dezur deals with the party: it binds one after the other to itself, and puts out whom it wants.

#include <array>

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "battlers/BattleWords.h"
#include "commands/EncounterActions.h"
#include "commands/RPGCustomCommand.h"
#include "core/utilities/Numbers.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/math/Truncate.h"
#include "overworld/rpg/NumberedVariables.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

using BattleSystem::Battler;
using BattleSystem::BattleController;

namespace {

constexpr int slots = 4;
constexpr int oiledUpStateId = 46, bloodBindStateId = 56;
constexpr int bloodBindAnimationId = 745;
constexpr int bindIndexVariable = 81, runBloodDeathSwitch = 571;

int Next(int slot) { return (slot + 1) % slots; }

ActorData* MemberIn(int slot) {
    return slot >= 0 && slot < slots
               ? ActorManager::Instance()->equippedPartyMembers[static_cast<size_t>(slot)]
               : nullptr;
}

}  // namespace

// Binds the party's next member to the enemy that stands at the same place. Whoever guards escapes
// it, and only one is bound at a time.
class BloodBindCommand : public RPGCustomCommand {
    ENGINE_CLASS(BloodBindCommand, RPGCustomCommand)

public:
    GameVariableReference bindGVRef{{GameVariableType::Int}};  // the slot whose turn it is

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "BloodBind";
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        GameVariable* turn =
            bindGVRef.variableId ? bindGVRef.gameVariable(context) : FindNumber(bindIndexVariable);
        if (!turn) {
            AddRuntimeError(context, "BloodBindCommand: there is no variable for its target");
            co_return;
        }
        const std::optional<int> slot = ChooseSlot(engine::Truncate(turn->numValue()));
        if (!slot) co_return;
        for (ActorData* member : ActorManager::Instance()->equippedPartyMembers)
            if (member && member->HasState(bloodBindStateId)) member->RemoveState(bloodBindStateId);
        ActorData* target = MemberIn(*slot);
        if (!target) {
            engine::LogError(
                "BloodBindCommand: Tried to use blood bind on a null party member; bindTarget: " +
                std::to_string(*slot));
            co_return;
        }
        const bool isGuarding = target->HasState(BattleSystem::GuardStateID);
        PlayBattleAnimation(*slot, bloodBindAnimationId);
        if (BattleAnimationsAreShown()) co_await ParserYieldWaitForSeconds(context, 2);
        if (isGuarding) {
            BattleSystem::BattleStage::Current().ShowWord(
                *target, BattleSystem::Text(BattleSystem::BattleWord::Miss));
        } else {
            target->result.Clear();
            target->AddState(bloodBindStateId);
        }
        turn->SetNumValue(static_cast<float>(Next(*slot)), true);
        if (BattleAnimationsAreShown()) co_await ParserYieldWaitForSeconds(context, 1);
    }

private:
    // From this slot on, the first where an enemy stands and nobody has fallen. None when they are
    // bound already, or when there is nobody to bind.
    static std::optional<int> ChooseSlot(int slot) {
        std::array<const Battler*, slots> enemies{};
        for (const Battler* enemy : BattleController::Instance()->troop.AliveMembers())
            if (enemy->index >= 0 && enemy->index < slots)
                enemies[static_cast<size_t>(enemy->index)] = enemy;
        if (slot < 0 || slot >= slots) slot = 0;
        for (int looks = 0; looks < slots; ++looks, slot = Next(slot)) {
            const Battler* enemy = enemies[static_cast<size_t>(slot)];
            const ActorData* member = MemberIn(slot);
            if (!enemy || (member && member->Dead())) continue;
            if (member && enemy->HasState(bloodBindStateId)) return {};
            return slot;
        }
        return {};
    }
};
COMMAND_FIELDS(BloodBindCommand, RURUrezaColor, bindGVRef)

// Puts out the party's member in this battle slot, or nearly so: guarding helps, but not with oil
// all over.
class BloodDeathCommand : public RPGCustomCommand {
    ENGINE_CLASS(BloodDeathCommand, RPGCustomCommand)

public:
    int equippedPartyMemberIndex = 0;  // from 0

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "BloodDeath";
    }
    void OnCommandStart(CutsceneContext& context) override {
        if (RPGDebugManager::Instance()->skipBattlesOn) return;
        ActorData* member = MemberIn(equippedPartyMemberIndex);
        if (!member)
            return AddRuntimeError(context,
                                   "BloodDeathCommand: ActorManager.Instance.equippedPartyMembers[" +
                                       std::to_string(equippedPartyMemberIndex) + "] is null!");
        if (!member->Dead()) HitForCertain(*member, Damage(*member));
    }

private:
    static float Damage(const ActorData& member) {
        if (RPGDebugManager::Instance()->invincibleOn) return 0;
        const float damage = Rounded(static_cast<float>(member.mhp()), ByDifficulty(0.95f, 1.f, 1.f));
        if (!member.HasState(BattleSystem::GuardStateID)) return damage;
        const bool helps = !member.HasState(oiledUpStateId);
        const float left = helps ? Rounded(damage, ByDifficulty(0.33f, 0.66f, 0.9f)) : damage;
        // Guarding has had its say, and doesn't count once more.
        return member.IsGuarding() ? left * 2 * member.SParam(SpParameter::GRD) : left;
    }
    static float Rounded(float value, float share) {
        return static_cast<float>(MathExt::Round(value * share));
    }
};
COMMAND_FIELDS(BloodDeathCommand, RURUrezaColor, equippedPartyMemberIndex)

// Asks whether enough of the party stand for BloodDeath. The answer is the switch at 571.
class CheckRunBloodDeathCommand : public RPGCustomCommand {
    ENGINE_CLASS(CheckRunBloodDeathCommand, RPGCustomCommand)

public:
    void OnCommandStart(CutsceneContext& context) override {
        GameVariable* mayRun = FindSwitch(runBloodDeathSwitch);
        if (!mayRun)
            return AddRuntimeError(context, "There is no switch at " +
                                                std::to_string(runBloodDeathSwitch));
        const auto& members = ActorManager::Instance()->equippedPartyMembers;
        const auto standing = std::ranges::count_if(
            members, [](const ActorData* member) { return member && member->Alive(); });
        mayRun->SetBoolValue(standing >= ByDifficulty(3, 2, 2), true);
    }
};
COMMAND_FIELDS(CheckRunBloodDeathCommand, RURUrezaColor)

}  // namespace Plotwright
