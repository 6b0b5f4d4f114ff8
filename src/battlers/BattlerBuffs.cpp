// How a battler's parameters go up and down for some turns.

#include <algorithm>

#include "battlers/BattleStage.h"
#include "battlers/BattleWords.h"
#include "battlers/Battler.h"
#include "battlers/InBattle.h"

namespace BattleSystem {

using MessageTerm = TermsDatabase::MessageTerm;

// At the highest level the change is 0, so the level stays but the turns can still be renewed.
// Battlers who are dead or hidden are left alone.
void Battler::AddBuff(BattleParameter parameter, int turns) {
    if (!Alive()) return;
    ChangeBuff(parameter, BuffMax(parameter) ? 0 : 1, turns);
    AddOnce(result.addedBuffs, static_cast<int>(parameter));
    MakeBuffPopup(parameter, MessageTerm::BuffAdd);
    Refresh();
}

void Battler::AddDebuff(BattleParameter parameter, int turns) {
    if (!Alive()) return;
    ChangeBuff(parameter, DebuffMax(parameter) ? 0 : -1, turns);
    AddOnce(result.addedDebuffs, static_cast<int>(parameter));
    MakeBuffPopup(parameter, MessageTerm::DebuffAdd);
    Refresh();
}

// One step against what is there already ends it.
void Battler::ChangeBuff(BattleParameter parameter, int change, int turns) {
    auto place = static_cast<size_t>(parameter);
    // The product is negative only when the signs differ. A buff of level 3 met by -1 therefore
    // goes to 0, not to 2, and a change of 0 never counts as against.
    bool isAgainst = buffs[place] * change < 0;
    if (isAgainst) buffTurns[place] = 0;
    buffs[place] = isAgainst ? 0 : buffs[place] + change;
    // A renewal never shortens what is left: with 5 turns remaining, adding 3 keeps 5.
    buffTurns[place] = std::max(buffTurns[place], turns);
}

void Battler::RemoveBuff(BattleParameter parameter) {
    // At level 0 nothing is recorded in the result and no Refresh() is made, so callers may try
    // every parameter.
    if (!Alive() || Level(parameter) == 0) return;
    auto place = static_cast<size_t>(parameter);
    buffs[place] = buffTurns[place] = 0;
    AddOnce(result.removedBuffs, static_cast<int>(parameter));
    Refresh();
}

void Battler::RemoveAllBuffs() {
    for (int i = 7; i >= 0; --i) RemoveBuff(static_cast<BattleParameter>(i));
}

// Only counts down, stopping at 0. The levels stay until RemoveBuffsAuto() finds a count below 1.
void Battler::UpdateBuffTurns() {
    for (int& turns : buffTurns) turns = std::max(turns - 1, 0);
}

void Battler::RemoveBuffsAuto() {
    // The index is unsigned, so it is tested before it is decremented; a test for i >= 0 would
    // never end.
    for (size_t i = buffs.size(); i-- > 0;)
        if (buffTurns[i] < 1) RemoveBuff(static_cast<BattleParameter>(i));
}

void Battler::MakeBuffPopup(BattleParameter parameter, MessageTerm term) {
    if (!InBattle() || !Alive()) return;
    std::string name =
        TermsDatabase::Instance()->GetParameterTermString(static_cast<int>(parameter));
    BattleStage::Current().ShowInfo(BattleMessage(term, battlerName, name), false);
}

}  // namespace BattleSystem
