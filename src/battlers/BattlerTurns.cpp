// What passes with the actions and turns of a battle.

#include <algorithm>

#include "battlers/BattleStage.h"
#include "battlers/Battler.h"
#include "database/records/SystemDatabase.h"
#include "engine/kernel/Game.h"
#include "engine/math/Truncate.h"

namespace BattleSystem {

using engine::Truncate;

// The result is cleared before the removals, which write their own entries into it.
void Battler::OnActionEnd() {
    result.Clear();
    TryRemoveStatesByActionEnd();
    RemoveBuffsAuto();
}

void Battler::OnTurnEnd() {
    result.Clear();
    if (Alive()) Regenerate();
    // Counted before TryRemoveStatesByTurnEnd tests them, so a state whose last turn this was ends
    // now and not a turn later.
    for (ActiveStateData& state : m_activeStates) state.UpdateStateTurns();
    UpdateBuffTurns();
    TryRemoveStatesByTurnEnd();
    // Last, so that it can still answer a fall caused by Regenerate in this same turn.
    CalculateSecondWind();
}

void Battler::OnBattleEnd() {
    result.Clear();
    RemoveBattleStates();
    RemoveAllBuffs();
    ClearActions();
    ClearTP();
    Appear();
    inputComboEnabled = false;
}

void Battler::Regenerate() {
    auto show = [this](Gauge gauge, int change) {
        if (change != 0)
            BattleStage::Current().ShowChange(*this, gauge, change, BattleStage::Cause::TurnEnd);
    };
    // Counted as a loss, hence the minus: a rate of -0.25 with 200 mhp loses 50, and 0.25 gives
    // -50, which heals.
    int lostHp = Truncate(-XParam(ExParameter::HRG) * static_cast<float>(mhp()));
    // Only a loss can meet this limit; healing is negative and passes unchanged.
    result.hpDamage = std::min(lostHp, MaxSlipDamage());
    HP(hp - result.hpDamage);
    show(Gauge::HP, -lostHp);

    result.mpDamage = Truncate(-XParam(ExParameter::MRG) * static_cast<float>(mmp()));
    // Set directly, so ClampMp has to bring it back into range afterwards.
    mp -= result.mpDamage;
    ClampMp();
    if (IsActor() && HasMp()) show(Gauge::MP, -result.mpDamage);

    // The rate is a share of 100 points, whatever the battler's maximum: 0.25 gives 25 TP.
    int gainedTp = Truncate(XParam(ExParameter::TRG) * 100);
    TP(tp + gainedTp);
    if (IsActor() && HasTp()) show(Gauge::TP, gainedTp);
}

// How much may go without a blow.
int Battler::MaxSlipDamage() const {
    // Without slipDamageKO one point stays: at 10 HP at most 9 may go, at 1 none. The max keeps
    // the limit from being negative at 0 HP.
    return SystemDatabase::Instance()->slipDamageKO ? hp : std::max(hp - 1, 0);
}

bool Battler::HasSecondWind() {
    // A match anywhere in the product's name is enough, and upper and lower case differ.
    return engine::Game::Current().options.product.find("Copper") != std::string::npos;
}

// Acts only on a battler with no HP left who still has the state. The state is used up by it, so
// it must be given again for another rescue.
void Battler::CalculateSecondWind() {
    if (!HasSecondWind() || hp > 0 || !CheckState(SecondWindStateID)) return;
    Revive();
    RemoveState(SecondWindStateID);
    BattleStage::Current().ShowSecondWind(*this);
}

}  // namespace BattleSystem
