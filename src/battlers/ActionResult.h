#pragma once

#include <string>
#include <vector>

#include "database/records/BaseItemSkillData.h"

namespace BattleSystem {

using namespace Plotwright;

class Battler;

// What the last skill or item did to a battler.
struct ActionResult {
    bool used = false;  // it could do something to them
    bool missed = false, evaded = false;
    bool critical = false;
    bool success = false;  // something changed
    bool timedHitSuccess = false;
    float timedHitComputedDamageMult = 1;

    // --- What they lost; negative: what they got back
    int hpDamage = 0, mpDamage = 0, tpDamage = 0;
    int hpDrain = 0, mpDrain = 0;  // what of it the user gets

    // --- Ids, each once
    std::vector<int> addedStates, removedStates;
    std::vector<int> addedBuffs, addedDebuffs, removedBuffs;  // of BattleParameter

    void Clear() { *this = {}; }
    void ClearStatusEffects();

    bool Hit() const { return used && !missed && !evaded; }
    bool ShowAsCritical() const { return critical || timedHitSuccess; }
    bool StatusAffected() const;

    // What `value` comes to for this battler, whose result it is.
    void MakeDamage(int value, const BaseItemSkillData& itemSkill, const Battler& battler);

    // --- For the battle's log; empty when nothing changed
    std::string HPDamageText(const Battler& battler) const;
    std::string MPDamageText(const Battler& battler) const;
    std::string TPDamageText(const Battler& battler) const;
};

// Adds the id unless the list has it.
void AddOnce(std::vector<int>& ids, int id);

}  // namespace BattleSystem
