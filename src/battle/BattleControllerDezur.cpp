// The last boss is one and the same in three troops. What its battles do beyond all others stands
// here; how it is staged, in boss/.

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "battlers/EnemyCollapse.h"
#include "database/records/ItemData.h"
#include "database/records/SkillData.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/Truncate.h"
#include "engine/ui/Image.h"

namespace BattleSystem {
namespace {

int ValueOf(const GameVariableReference& reference) {
    const GameVariable* variable = reference.gameVariable();
    return variable ? engine::Truncate(variable->numValue()) : 0;
}
void Set(const GameVariableReference& reference, int value) {
    if (GameVariable* variable = reference.gameVariable())
        variable->SetNumValue(static_cast<float>(value), true);
}

}  // namespace

// --- A battle begins

void BattleController::SetUpDezurBattle() {
    const int troopId = curTroopData->id;
    const bool isInThisGame =
        engine::Game::Current().options.product.find("Tallow") != std::string::npos;
    auto is = [&](int bossTroop) { return isInThisGame && bossTroop > 0 && bossTroop == troopId; };
    inDezurPhase3 = is(dezurBossTroopID);
    inDezurSpiderBattle = is(dezurSpiderBossTroopID);
    const bool isBloodBattle = is(dezurBloodBossTroopID);
    inDezurBattle = inDezurPhase3 || inDezurSpiderBattle || isBloodBattle;
    if (BattleUIState::HasInstance()) ColorEnemies(isBloodBattle);
    if (inDezurPhase3) SetUpLastForm();
    if (inDezurSpiderBattle) SetUpSpiders();
}

// The shadows let the wall behind them through.
void BattleController::ColorEnemies(bool asShadows) const {
    for (TroopBattleDisplayElement* element : BattleUIState::Instance()->troopDisplayElements) {
        element->battlerImage()->color = engine::Color::White().WithAlpha(asShadows ? 0.5f : 1);
        element->collapse()->tint =
            asShadows ? engine::Color{0.039f, 0, 0, 1} : engine::Color::Clear();
    }
}

void BattleController::SetUpLastForm() {
    m_DezurDamageThisCharacter = 0;
    Enemy* boss = troop.FindEnemy(dezurBossMemberID);
    const int hp = ValueOf(dezurHPGVRef);
    if (boss) {
        boss->HP(hp);
        boss->Refresh();
    }
    if (hp <= dezurBossForm2HP) SetDezurTransformationValues();
}

// As many as it had sacs left when the party ran away.
void BattleController::SetUpSpiders() {
    int toHide = numberOfSpiderBossSpiders - ValueOf(spiderSacGVRef);
    for (Enemy* enemy : troop.Enemies()) {
        if (enemy->index == dezurHeartMemberID) {
            if (ValueOf(dezurHPGVRef) <= derezaVuriAppearHP) enemy->Appear();
        } else if (toHide-- > 0) {
            enemy->HP(0);
            enemy->Refresh();
            enemy->Hide();
            FinishedDeathAnimForBattler(enemy->index);  // nobody sees it fall
        }
    }
    Set(spiderSacGVRef, numberOfSpiderBossSpiders);
}

engine::Sprite* BattleController::SpiderSprite(int memberIndex) const {
    if (!inDezurSpiderBattle || memberIndex == dezurHeartMemberID) return nullptr;
    size_t place = 0;  // among the spiders that are there
    for (const Enemy* enemy : troop.Enemies())
        place += enemy->index < memberIndex && enemy->index != dezurHeartMemberID && enemy->Exist();
    const size_t swallowed = killedByDezurBoss.size();
    const bool isInner = memberIndex == 1 || memberIndex == 2, isOuter = memberIndex % 4 == 0;
    const int id = place < swallowed ? killedByDezurBoss[swallowed - 1 - place]
                   : isInner         ? -12
                   : isOuter         ? -11
                                     : -10;
    for (const ActorSpiderStruct& each : actorIDSpiderSpriteList)
        if (each.id == id) return each.sprite;
    return nullptr;
}

// --- Its last form

void BattleController::SetDezurTransformationValues() {
    if (!troop.FindEnemy(dezurBossMemberID))
        return engine::LogError(
            "Cannot find Dezur Boss index among troops in Final Dezur Boss Fight (Phase 3)", this);
    if (!BattleUIState::HasInstance() || !dezurTentacleHeadPrefab || dezurTentacleInGame) return;
    const auto place = static_cast<size_t>(dezurBossMemberID);
    const TroopBattleDisplayElement& element =
        *BattleUIState::Instance()->troopDisplayElements[place];
    dezurTentacleInGame = dezurTentacleHeadPrefab->Create(element.Owner());
}

engine::Routine BattleController::TransformDezurPhase3() {
    if (dezurTentacleInGame) co_return;
    SetDezurTransformationValues();
    co_await engine::NextFrame();
}

void BattleController::DestroyTentacle() {
    if (dezurTentacleInGame) engine::Destroy(dezurTentacleInGame);
    dezurTentacleInGame = nullptr;
}

int BattleController::RefreshDezurHP() {
    const Enemy* boss = inDezurPhase3 ? troop.FindEnemy(dezurBossMemberID) : nullptr;
    if (boss && boss->hp != ValueOf(dezurHPGVRef)) Set(dezurHPGVRef, boss->hp);
    return ValueOf(dezurHPGVRef);
}

// --- Its rules

// In its last phase it can't be felled by one great blow, but by one certain item.
bool BattleController::HasDamageLimit(const Battler& target,
                                      const BaseItemSkillData& itemSkill) const {
    constexpr int animationOfThatItem = 756;
    bool isThatItem = dynamic_cast<const ItemData*>(&itemSkill) &&
                      itemSkill.AnimationIndex() == animationOfThatItem;
    return inDezurPhase3 && target.IsEnemy() && target.index == dezurBossMemberID && !isThatItem;
}

// What goes beyond the most that an action can do counts for little.
float BattleController::LimitDamage(float damage, const Battler& target,
                                    const BaseItemSkillData& itemSkill) {
    if (!HasDamageLimit(target, itemSkill)) return damage;
    const auto left = static_cast<float>(dezurMaxDamagePerCharacter - m_DezurDamageThisCharacter);
    if (left <= 0) return damage * dezurDamageReductionPercentage;
    return damage >= left ? (damage - left) * dezurDamageReductionPercentage + left : damage;
}

void BattleController::CountDamage(const Battler& target, const BaseItemSkillData& itemSkill) {
    if (HasDamageLimit(target, itemSkill)) m_DezurDamageThisCharacter += target.result.hpDamage;
}

// In its last phase it doesn't swallow the leader while there is someone else.
bool BattleController::SparesLeader(const BaseItemSkillData& itemSkill) const {
    auto* skill = dynamic_cast<const SkillData*>(&itemSkill);
    return inDezurPhase3 && skill && skill->name.find("Consume") != std::string::npos;
}

// --- A battle ends

// Who runs away finds it as it was. Whom it has swallowed it keeps until it is beaten.
void BattleController::LeaveDezur() {
    if (!inDezurPhase3) return;
    if (battleState == BattleState::Escaped) {
        RefreshDezurHP();
        Set(spiderSacGVRef, static_cast<int>(troop.AliveMembers().size()) - 1);
    } else {
        killedByDezurBoss.clear();
    }
}

void BattleController::AddKilledByDezur(int actorId) {
    killedByDezurBoss.push_back(actorId);
    if (killedByDezurBoss.size() > 6) killedByDezurBoss.erase(killedByDezurBoss.begin());
}

}  // namespace BattleSystem
