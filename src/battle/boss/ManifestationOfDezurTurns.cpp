// What the troops' events ask for: the phases' beginnings, and what the boss gets at a turn's end.

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "battlers/ActorManager.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/Truncate.h"
#include "overworld/rpg/NumberedVariables.h"

namespace Plotwright {

using BattleSystem::BattleController;

namespace {

// The first slot is the leader's and is not looked at, so there must be at least one slot. Null
// entries are empty places.
bool LeaderIsAlone() {
    const auto& slots = ActorManager::Instance()->equippedPartyMembers;
    return std::all_of(slots.begin() + 1, slots.end(), [](ActorData* actor) { return !actor; });
}

// A reference that leads to no variable counts as false here, and SetTrue below does nothing with
// it.
bool IsTrue(const GameVariableReference& reference) {
    const GameVariable* variable = reference.gameVariable();
    return variable && variable->boolValue();
}
void SetTrue(const GameVariableReference& reference) {
    if (GameVariable* variable = reference.gameVariable()) variable->SetBoolValue(true, true);
}

}  // namespace

void ManifestationOfDezur::OnPhase1Start() {
    lastTurnEnemyIndex = -1;
    lastTurnEnemyHp = 0;
    MakeSky();
}

// Who loads a game right before it finds a sky, too.
void ManifestationOfDezur::OnPhase3Start() {
    MakeSky();
    m_isEnding = false;
    // Two marks are kept: the phase's start for the bonus thresholds, and the last turn for the
    // gain by rate. Both are whole numbers, as is the HP that OnTurnEnd compares with them.
    dezurPhaseStartHp = lastTurnHp = engine::Truncate(Hp());
    lastTurnTPFloat = 0;
    // The phase may begin more than once, and two sac routines at work would fight over the same
    // pictures.
    m_sacRoutine.Stop();
    m_sacRoutine = SacSpriteAnimationRoutine();
    StartRoutine(m_sacRoutine);
    constexpr size_t elementThatBleeds = 3;
    // The battle screen must have its display elements by now, as this index is used without a
    // check.
    engine::SceneObject* element =
        BattleSystem::BattleUIState::Instance()->troopDisplayElements[elementThatBleeds]->Owner();
    // Effects that exist already are kept, so a second start doesn't double them.
    auto make = [element](engine::Ref<DezurVFX>& effects, const engine::Template* prefab) {
        if (!effects && prefab) effects = prefab->Create(element)->GetComponent<DezurVFX>();
    };
    make(bloodFlowVFX, bloodFlowVFXPrefab);
    make(bloodBurstVFX, bloodBurstVFXPrefab);
}

void ManifestationOfDezur::OnTurnEnd() {
    const int hp = engine::Truncate(Hp());
    int bonus = 0;
    // The highest bonus whose threshold is reached counts, not the sum. The loss is taken from the
    // phase's start: with 1000 for 5 TP and 3000 for 10, a loss of 3500 gives 10.
    for (auto [lost, tp] : damageThisRoundTPGain)
        if (lost <= dezurPhaseStartHp - hp) bonus = std::max(bonus, tp);
    const float rate =
        ByDifficulty(painlessModeTpDamageRate, normalModeTpDamageRate, painModeTpDamageRate);
    const float gain = rate * static_cast<float>(lastTurnHp - hp) + lastTurnTPFloat;
    const int whole = engine::Truncate(gain);
    // The fraction is carried over so that small losses add up: at a rate of 0.25, a loss of 130
    // gives 32.5, so 32 now, and the same loss next turn gives 33.
    lastTurnTPFloat = gain - static_cast<float>(whole);

    const auto enemies = BattleController::Instance()->troop.Enemies();
    const auto boss = std::ranges::find_if(enemies, [this](const BattleSystem::Enemy* enemy) {
        return enemy->Alive() && enemy->enemyID() == dezurEnemyId;
    });
    if (boss == enemies.end()) return;
    // What it has healed takes TP away, but never more than it has.
    (*boss)->tp = curDezurTP = std::clamp((*boss)->tp + whole + bonus, 0, (*boss)->maxTP());
    // This comes after the gain, which needs the HP of the turn before.
    lastTurnHp = hp;
    constexpr int hungry = 50;
    // The TP just set is what counts, and the warning also needs its availability variable and a
    // leader without companions.
    if (IsTrue(consumeWarningAvailGVRef) && curDezurTP >= hungry && LeaderIsAlone())
        SetTrue(consumeWarningGVRef);
}

void ManifestationOfDezur::TrySetVyraWarningDialogueToRun() {
    // A call made while the leader has company uses nothing up, so a later call can still start
    // the dialogue, but only once.
    if (vyraWarningDialogueHasRun || !LeaderIsAlone()) return;
    vyraWarningDialogueHasRun = true;
    SetTrue(vyraRunDialogueGVRef);
}

}  // namespace Plotwright
