#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "battlers/ActionResult.h"
#include "battlers/BattlerBase.h"
#include "battlers/GameAction.h"
#include "database/records/SkillData.h"
#include "database/text/TermsDatabase.h"
#include "services/localization/LocGender.h"

namespace BattleSystem {

class Unit;

// Whoever takes part in battles.
class Battler : public BattlerBase {
    ENGINE_RECORD(Battler, BattlerBase)

    // What they are about to do, the next thing first. Whoever is copied keeps their own: the copy
    // has nothing to do yet.
    struct Actions : std::vector<GameAction> {
        Actions() = default;
        Actions(const Actions&) : vector() {}
        Actions& operator=(const Actions&) { return *this; }
    };

    std::string battlerName;  // in the current language
    int battlerHue = 0;
    Actions actions;
    int speed = 0;            // the fastest acts first
    ActionResult result;      // of what hit them last
    int lastTargetIndex = 0;  // whom they meant last
    bool magicReflection = false;
    int index = -1;                      // battle slot, or place in the troop
    std::vector<int> currentAutoStates;  // of their states, those that AutoStates gave them

    // Savegames have these; no rule reads them.
    std::vector<float> actionTimes;
    int animationID = 0;
    bool animationMirror = false;

    virtual void Initialize();
    void Refresh() override;
    void RecoverAll();
    virtual std::string DisplayName() const { return battlerName; }
    LocGender::Gender GetCurGender() const { return Gender().GetCurGender(); }

    // Actors have either MP or TP to spend, by their class; enemies both.
    virtual bool HasMp() const { return true; }
    virtual bool HasTp() const { return true; }

    virtual Unit& FriendsUnit() const = 0;
    virtual Unit& OpponentsUnit() const = 0;
    bool Opposite(const Battler& other) const;

    // --- Actions: Battler.cpp
    virtual void MakeActions();
    virtual void ClearActions() { actions.clear(); }
    void MakeSpeed();
    GameAction* CurrentAction() { return actions.empty() ? nullptr : &actions.front(); }
    void RemoveCurrentAction();
    // At a random target for -1, at the last one for -2.
    void ForceAction(int skillId, int targetIndex);
    virtual void SetGuarding() {}
    void RemoveGuard() { RemoveState(GuardStateID); }
    void EnableInputCombo(bool active);
    void UseItemSkill(const BaseItemSkillData& itemSkill);  // pays for it
    // Says that they use it, if this is the moment for that.
    void ShowUseMessage(const BaseItemSkillData& itemSkill, SkillMessageMode moment) const;

    // --- Life: Battler.cpp
    virtual void Die();
    virtual void Revive();  // with 1 HP
    void Escape();          // ends their actions and states; they stay in the fight
    void ClearTP() { TP(EndBattleTPResetValue); }

    // --- What a battle calls: BattlerTurns.cpp
    void OnBattleStart() { inputComboEnabled = false; }
    void OnActionEnd();
    void OnTurnEnd();
    void OnBattleEnd();

    // --- States: BattlerStates.cpp. Each change is told unless `showMessage` is off.
    bool StateAddable(int stateId) const;
    void AddState(int stateId, bool showMessage = true);  // or makes it last anew
    void ForceAddState(int stateId);                      // whether they resist it or not
    void RemoveState(int stateId, bool showMessage = true);
    void ClearStates();
    bool HasState(int stateId) const;
    virtual std::vector<int> AutoStates() const { return {}; }  // as long as gear and nature last
    void UpdateAutoStates();
    void TryRemoveStatesByActionEnd();
    void TryRemoveStatesByTurnEnd();
    void TryRemoveStatesByPlayerStep();
    void TryRemoveStatesByDamage();  // outside of battles

    // --- Buffs: BattlerBuffs.cpp
    void AddBuff(BattleParameter parameter, int turns);
    void AddDebuff(BattleParameter parameter, int turns);
    void RemoveBuff(BattleParameter parameter);  // or debuff
    void RemoveAllBuffs();
    bool BuffMax(BattleParameter parameter) const { return Level(parameter) == 4; }
    bool DebuffMax(BattleParameter parameter) const { return Level(parameter) == -2; }

    // --- Skills and items that hit them: BattlerHits.cpp, BattlerEffects.cpp
    void ItemSkillApply(Battler& user, const BaseItemSkillData& itemSkill);
    bool ItemSkillTest(const BaseItemSkillData& itemSkill) const;  // it can do something to them
    // Chances from 0 to 1
    static float ItemSkillHit(const Battler& user, const BaseItemSkillData& itemSkill);
    float ItemSkillEVA(const BaseItemSkillData& itemSkill) const;
    float ItemSkillCRI(const Battler& user, const BaseItemSkillData& itemSkill) const;
    float ItemSkillCNT(const Battler& user, const BaseItemSkillData& itemSkill) const;
    float ItemSkillMRF(const BaseItemSkillData& itemSkill) const;
    // What the hit comes to, into `result`.
    void MakeDamageValue(const Battler& user, const BaseItemSkillData& itemSkill);

protected:
    virtual const LocGender& Gender() const = 0;
    enum class StateChange { Added, Removed };
    void MakeStatePopup(int stateId, StateChange change);
    void SpawnStateInfoPopup(const std::string& text);

private:
    // --- BattlerStates.cpp
    void AddNewState(int stateId, bool isAuto, bool showMessage);
    void PerformRemovalActions(const StateData& state, bool& showMessage);
    void OnRestrict();
    void RemoveStatesIf(const std::function<bool(ActiveStateData&)>& ends, bool showMessage = true);
    void TryRemoveStatesByTurns(StateData::AutoRemovalTiming timing);
    void RemoveStatesByDamage();
    void RemoveBattleStates();

    // --- BattlerTurns.cpp
    int MakeActionTimes() const;
    int MaxSlipDamage() const;
    void Regenerate();
    // One edition of the game lets whoever falls with a certain state get up once.
    static bool HasSecondWind();
    void CalculateSecondWind();

    // --- BattlerBuffs.cpp
    int Level(BattleParameter parameter) const { return buffs[static_cast<size_t>(parameter)]; }
    void ChangeBuff(BattleParameter parameter, int change, int turns);
    void MakeBuffPopup(BattleParameter parameter, TermsDatabase::MessageTerm term);
    void UpdateBuffTurns();
    void RemoveBuffsAuto();

    // --- BattlerHits.cpp
    void ApplyTimedHit(const TimedHitConfig& config);
    float ItemSkillElementRate(const Battler& user, const BaseItemSkillData& itemSkill) const;
    static float ApplyVariance(float damage, int variance);
    float ApplyGuard(float damage);
    void ExecuteDamage(Battler& user);
    void OnDamage(int value);
    void ChargeTPByDamage(float share);
    void MakeRatePopup(float rate);
    void MakeMissPopups(const BaseItemSkillData& itemSkill);

    // --- BattlerEffects.cpp
    bool ItemSkillEffectTest(const EffectsData& effect) const;
    void ItemSkillEffectApply(Battler& user, const EffectsData& effect);
    void Recover(const Battler& user, const EffectsData& effect);
    bool AddAttackStates(const Battler& user, const EffectsData& effect);
    bool AddOneState(const Battler& user, const EffectsData& effect);
    bool RemoveOneState(const EffectsData& effect);
    bool AddDebuffByChance(const Battler& user, const EffectsData& effect);
    float LukEffectRate(const Battler& user) const;
};

}  // namespace BattleSystem
