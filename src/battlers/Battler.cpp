/*
 * Holds the part of a battler's rules that deals with their condition as a whole, their list of
 * actions and their life and death. Refresh brings HP, MP and states into line with each other and
 * then tells the stage. Actions are made, ordered by a speed taken from them, and removed from the
 * front. A forced action replaces the whole list and is reported to the BattleController.
 */
#include "battlers/Battler.h"

#include <algorithm>
#include <cmath>

#include "battle/BattleController.h"
#include "battlers/BattleStage.h"
#include "battlers/InventoryManager.h"
#include "database/records/ItemData.h"
#include "database/records/SkillsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"

namespace BattleSystem {

ENGINE_FIELDS(Battler, battlerName, battlerHue, actionTimes, speed, lastTargetIndex, animationID,
              animationMirror, magicReflection, index, currentAutoStates)

void Battler::Initialize() {
    // HP, states and the battle slot are left as they are.
    battlerName.clear();
    battlerHue = 0;
    actions.clear();
    speed = 0;
    result.Clear();
    lastTargetIndex = 0;
    animationID = 0;
    animationMirror = false;
}

// Adding and removing death comes back to this function once, and finds nothing more to do.
void Battler::Refresh() {
    for (int stateId : FeaturesSet(TraitType::StateResist)) EraseState(stateId);
    // Clamping comes before the test for death, which has to see the final HP.
    ClampHp();
    ClampMp();
    if (hp <= 0)
        AddState(DeathStateID);
    else
        RemoveState(DeathStateID);
    if (CheckState(DeathStateID)) {
        // The dead keep only death itself and, where the game has it, the second wind. The list of
        // automatic states is emptied with them; UpdateAutoStates is left to the living.
        std::erase_if(m_activeStates, [](auto& state) {
            return state.stateDataIndex != DeathStateID &&
                   !(state.stateDataIndex == SecondWindStateID && HasSecondWind());
        });
        currentAutoStates.clear();
    } else {
        UpdateAutoStates();
    }
    BattleStage::Current().Refresh();
}

void Battler::RecoverAll() {
    // HP must be above 0 before the states change, or a Refresh would find them dead again. The
    // gauges are filled last, when the maximums reflect the final states.
    if (Dead()) Revive();
    ClearStates();
    UpdateAutoStates();
    HP(mhp());
    MP(mmp());
}

bool Battler::Opposite(const Battler& other) const {
    // Someone who reflects magic counts as an opponent even to their own side.
    return IsActor() != other.IsActor() || other.magicReflection;
}

// --- Actions

void Battler::MakeActions() {
    ClearActions();
    // Whoever can't act still gets one action, so the list has at least one entry.
    int times = CanPerformAction() ? MakeActionTimes() : 1;
    for (int i = 0; i < times; ++i) actions.emplace_back(*this);
}

// Only whole numbers add an action.
int Battler::MakeActionTimes() const {
    int times = 1;
    // A value of 0.9 is cut to 0, which no roll is below; 1.5 is cut to 1. A value of 2 still adds
    // just one action.
    for (float value : FeatureValues(TraitType::ActionTimesPlus))
        if (engine::Random::Range(0.0f, 1.0f) < std::trunc(value)) ++times;
    return times;
}

void Battler::MakeSpeed() {
    // The slowest action sets the pace: with 30 and 22 the battler's speed is 22. Actions without
    // a skill or item don't count, and if none has one the speed is 0.
    std::optional<float> slowest;
    for (const GameAction& action : actions)
        if (action.itemSkill) slowest = std::min(slowest.value_or(action.Speed()), action.Speed());
    speed = engine::Truncate(slowest.value_or(0));
}

void Battler::RemoveCurrentAction() {
    if (!actions.empty()) actions.erase(actions.begin());
}

void Battler::ForceAction(int skillId, int targetIndex) {
    // Looked up before anything is cleared, so that a wrong id leaves the planned actions alone.
    SkillData* skill = SkillsDatabase::Instance()->GetElement(skillId);
    if (!skill)
        return engine::LogError("ForceAction (" + battlerName +
                                "): there is no skill with the id " + std::to_string(skillId));
    constexpr int anyone = -1, lastTarget = -2;
    ClearActions();
    GameAction& action = actions.emplace_back(*this, true);
    action.SetSkill(skill);
    if (targetIndex == anyone)
        action.DecideRandomTarget();
    else
        action.targetIndex = targetIndex == lastTarget ? lastTargetIndex : targetIndex;
    // Told last, when the action has its skill and target.
    BattleController::Instance()->ForceAction(*this);
}

void Battler::EnableInputCombo(bool active) {
    // Does nothing for enemies.
    if (IsActor()) inputComboEnabled = active;
}

void Battler::UseItemSkill(const BaseItemSkillData& itemSkill) {
    if (auto* skill = dynamic_cast<const SkillData*>(&itemSkill)) return PaySkillCost(*skill);
    auto* item = dynamic_cast<const ItemData*>(&itemSkill);
    // Other items can be used without being used up.
    if (item && item->consumable)
        InventoryManager::Instance()->TryAddOrSubtractItemCountInInventory(item->id, -1);
}

// --- Life

void Battler::Die() {
    hp = 0;
    BattleStage::Current().ShowDeath(*this);
    ClearBuffs();
}

// Leaves higher HP alone. The death state isn't touched here; Refresh removes it once HP is above
// 0.
void Battler::Revive() { hp = std::max(hp, 1); }

void Battler::Escape() {
    ClearActions();
    ClearStates();
}

}  // namespace BattleSystem
