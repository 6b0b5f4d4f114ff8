/*
 * Pays back the HP an enemy lost while mirrored, then clears the mirrors and may put up a new one.
 * The boss object carries the link between runs: the index and HP of the chosen enemy are stored
 * at the end of one and read at the start of the next. So the order matters: the old pair is used
 * before it is reset, and reset before a new choice may fill it.
 */
#include "battle/BattleController.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "battlers/ActorManager.h"
#include "commands/EncounterActions.h"
#include "commands/RPGCustomCommand.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"
#include "overworld/rpg/NumberedVariables.h"
#include "overworld/rpg/RPGDebugManager.h"

namespace Plotwright {

using BattleSystem::Battler;

namespace {

constexpr int mirrored = 57;
constexpr int reflectAnimation = 747, hitAnimation = 748, endAnimation = 749;

// What the enemy lost while it was mirrored.
float ReturnedDamage(const Battler& enemy, int hpBefore) {
    // Zero also skips the animation and its wait in RunCommand, which asks for more than 0.
    if (RPGDebugManager::Instance()->invincibleOn) return 0;
    // An enemy healed above its earlier HP counts as having lost 0. From 1000 to 590 it lost 410,
    // which gives 307, 410 or 512 by difficulty once the fraction is cut.
    const auto lost = static_cast<float>(std::max(hpBefore - enemy.hp, 0));
    return static_cast<float>(engine::Truncate(lost * ByDifficulty(0.75f, 1.f, 1.25f)));
}

}  // namespace

// Gives back what an enemy has suffered since the last turn, to whoever of the party stands at its
// place, unless its mirror has gone out, and chooses who is mirrored next. Only Dezur's fight has
// the mirror for it.
class DamageReflectCommand : public RPGCustomCommand {
    ENGINE_CLASS(DamageReflectCommand, RPGCustomCommand)

public:
    engine::Routine RunCommand(CutsceneContext& context) override {
        ManifestationOfDezur* boss = ManifestationOfDezur::Instance();
        if (!boss) co_return;
        const std::vector<Battler*> enemies =
            BattleSystem::BattleController::Instance()->troop.AliveMembers();

        // Dead enemies aren't in the list, and a stored index of -1 fits nobody, so in both cases
        // nothing is paid back.
        const auto last = std::ranges::find_if(enemies, [boss](const Battler* enemy) {
            return enemy->index == boss->lastTurnEnemyIndex && enemy->HasState(mirrored);
        });
        if (last != enemies.end()) {
            const float damage = ReturnedDamage(**last, boss->lastTurnEnemyHp);
            if (ActorData* member = MemberBefore(**last); member && damage > 0) {
                PlayBattleAnimation((*last)->index, hitAnimation);
                if (BattleAnimationsAreShown()) co_await ParserYieldWaitForSeconds(context, 3.2f);
                HitForCertain(*member, damage);
            }
        }

        bool hasEnded = false;
        // Takes the state from each living enemy that has it, not just from the stored one, so
        // that the choice below starts with no mirror up.
        for (Battler* enemy : enemies) {
            if (!enemy->HasState(mirrored)) continue;
            enemy->RemoveState(mirrored);
            PlayBattleAnimation(enemy->index, endAnimation);
            hasEnded = true;
        }
        if (hasEnded && BattleAnimationsAreShown()) co_await ParserYieldWaitForSeconds(context, 1);

        boss->lastTurnEnemyIndex = -1;
        boss->lastTurnEnemyHp = 0;
        Battler* next = ChooseNext(enemies);
        if (!next) co_return;
        boss->lastTurnEnemyIndex = next->index;
        boss->lastTurnEnemyHp = next->hp;
        PlayBattleAnimation(next->index, reflectAnimation);
        next->AddState(mirrored);
        if (BattleAnimationsAreShown()) co_await ParserYieldWaitForSeconds(context, 1);
    }

private:
    // None where nobody stands.
    static ActorData* MemberBefore(const Battler& enemy) {
        const auto& slots = ActorManager::Instance()->equippedPartyMembers;
        // A troop with more places than the party has slots leaves some enemies facing nobody:
        // with 4 slots, index 4 already does.
        if (enemy.index < 0 || enemy.index >= static_cast<int>(slots.size())) return nullptr;
        ActorData* member = slots[static_cast<size_t>(enemy.index)];
        return member && !member->Dead() ? member : nullptr;
    }

    static Battler* ChooseNext(const std::vector<Battler*>& enemies) {
        if (enemies.empty()) return nullptr;
        const int place = engine::Random::Range(0, static_cast<int>(enemies.size()));
        // The draw has to beat the threshold, so by difficulty a lone enemy is mirrored with a
        // chance of 0, 25 or 34 percent. With several, the chance that one of them is mirrored is
        // 40, 50 or 60 percent.
        const float threshold =
            enemies.size() == 1 ? ByDifficulty(1.f, 0.75f, 0.66f) : ByDifficulty(0.6f, 0.5f, 0.4f);
        const bool reflects = engine::Random::Range(0.0f, 1.0f) > threshold;
        return reflects ? enemies[static_cast<size_t>(place)] : nullptr;
    }
};
COMMAND_FIELDS(DamageReflectCommand, RURUrezaColor)

}  // namespace Plotwright
