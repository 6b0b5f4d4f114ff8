/*
 * Ties a battler of the troop to its database record: name, parameters, traits and drops are read
 * through m_record, so changing that pointer in Transform changes them all. Death and revival run
 * the general Battler part first and then add what is seen on the stage. A death may run common
 * events before the collapse is shown, and those can raise the enemy again.
 */
#include "battlers/Enemy.h"

#include "battle/BattleController.h"
#include "battlers/BattleStage.h"
#include "database/events/CommonEventsDatabase.h"
#include "database/records/EnemiesDatabase.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"
#include "overworld/maps/EasyModeFeatures.h"
#include "ui/ScreenFade.h"

namespace BattleSystem {

// m_record must be set before the body runs, as mhp() needs the enemy's id for easy mode. HP and
// MP start full, so they are taken last.
Enemy::Enemy(int index, const EnemyData& record) : m_record(&record) {
    Initialize();
    this->index = index;
    originalName = record.enemyName;
    TakeName();
    hp = mhp();
    mp = mmp();
}

void Enemy::TakeName() {
    battlerName = m_record->enemyName;
    battlerHue = m_record->hueOffset;
}

// HP and MP aren't filled up again here. The letter goes only if the name changes, since it tells
// apart enemies of one name.
void Enemy::Transform(int enemyId) {
    const EnemyData* record = EnemiesDatabase::Instance()->GetElement(enemyId);
    if (!record)
        return engine::LogError("Transform (" + Name() + "): there is no enemy with the id " +
                                std::to_string(enemyId));
    m_record = record;
    if (std::string name = record->enemyName; name != originalName) {
        originalName = name;
        letter.clear();
    }
    TakeName();
    Refresh();
    // Actions already chosen may be ones the new record doesn't have, so they are chosen anew; an
    // enemy that had none gets none.
    if (!actions.empty()) MakeActions();
}

// --- Life

void Enemy::Die() {
    Battler::Die();
    // While the battle is being aborted the enemy is dead, but no event runs and nothing is shown.
    if (BattleController::Instance()->Aborting()) return;
    TryRunDieCommonEvent();
    if (hp > 0) return;  // that has raised it again
    if (m_record->setScreenFadeOverlayOnDeath) ScreenFade::SetOverlayActive();
    BattleStage::Current().ShowCollapse(*this);
    if (m_record->overrideMotionCollapse)
        BattleStage::Current().ShowMotion(*this, BattleStage::Motion::Collapse,
                                          m_record->motionCollapse);
}

// Each trait of this type runs its event, so one enemy can set off several, in the order of its
// record.
void Enemy::TryRunDieCommonEvent() {
    for (const TraitData& trait : m_record->traitData)
        if (trait.traitType == TraitType::CallCommonEventOnDeath)
            CommonEventsDatabase::Instance()->RunCommonEventIndependently(trait.commonEventId());
}

void Enemy::Revive() {
    Battler::Revive();
    // Comes after the base has revived it, and brings back the picture that the collapse took
    // away.
    BattleStage::Current().ShowRevival(*this);
}

void Enemy::MotionAppear() {
    if (m_record->overrideMotionAppear)
        BattleStage::Current().ShowMotion(*this, BattleStage::Motion::Appear,
                                          m_record->motionAppear);
}
void Enemy::MotionStandby() {
    if (m_record->overrideMotionStandby)
        BattleStage::Current().ShowMotion(*this, BattleStage::Motion::Standby,
                                          m_record->motionStandby);
}

// Adds to drops without emptying it, so one list can gather the whole troop's. Each entry is
// rolled separately.
void Enemy::MakeDropItems(std::vector<EnemyData::DropItemData>& drops) const {
    const Party& party = BattleController::Instance()->party;
    const float rate = party.PartyAbility(Party::Ability::DropItemDouble) ? 2 : 1;
    for (const EnemyData::DropItemData& drop : m_record->dropItems) {
        if (drop.type == EnemyData::DropItemData::Type::None) continue;
        float roll = engine::Random::Range(0.0f, 1.0f);
        // With a denominator of 4, a roll up to 0.25 drops the item; with the party's doubling, up
        // to 0.5.
        if (roll * static_cast<float>(drop.probabilityDenominator) <= rate) drops.push_back(drop);
    }
}

// --- Parameters

int Enemy::mhp() const {
    int most = Battler::mhp();
    const EasyModeFeatures& easyMode = *EasyModeFeatures::Instance();
    if (!easyMode.EasyModeActive()) return most;
    // The modifier belongs to this enemy's id: 500 at 0.5 becomes 250. The fraction is dropped.
    return engine::Truncate(static_cast<float>(most) * easyMode.EnemyHPModifier(enemyID()));
}

int Enemy::ParamBase(BattleParameter parameter) const {
    return m_record->battleStats.GetStat(parameter);
}

// What its states give comes first, then the traits of its own record.
Enemy::TraitLists Enemy::FeatureObjects() const {
    TraitLists lists = StateTraits();
    lists.push_back(m_record->traitData);
    return lists;
}

int Enemy::GetCurStatusParameter(StatusParameter parameter) const {
    switch (parameter) {
        case StatusParameter::HP:
            return hp;
        case StatusParameter::MP:
            return mp;
        case StatusParameter::TP:
            return tp;
        default:
            engine::LogError("StatusParameter " + engine::EnumName(parameter) +
                             " for enemy not found, returning 0 by default");
            return 0;
    }
}

int Enemy::GetCurBattleParameter(BattleParameter parameter) const {
    // MHP also lies in the range below, so it is caught first and goes through mhp(), where easy
    // mode counts.
    if (parameter == BattleParameter::MHP) return mhp();
    if (parameter == BattleParameter::MTP) return maxTP();
    if (parameter >= BattleParameter::MHP && parameter <= BattleParameter::LUK)
        return Param(parameter);
    engine::LogError("BattleParameter " + engine::EnumName(parameter) +
                     " for enemy not found, returning 0 by default");
    return 0;
}

// Seen from the enemy's side: the troop are its friends and the party its opponents.
Unit& Enemy::FriendsUnit() const { return BattleController::Instance()->troop; }
Unit& Enemy::OpponentsUnit() const { return BattleController::Instance()->party; }

}  // namespace BattleSystem
