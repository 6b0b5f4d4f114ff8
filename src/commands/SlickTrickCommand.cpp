/*
 * Lets Vuri try random tricks in battle until one has an effect. RunCommand plays the opening,
 * then builds a Tricks object, which sorts the troop once into Vuri, standing spiders and fallen
 * ones, and draws trick numbers from a bag. Each trick reports through the shared hasWorked flag;
 * one that finds nothing to do leaves it false, and the next is drawn. The tricks don't update the
 * lists, which is enough because the drawing stops after the first that works.
 */
#include <algorithm>

#include "battle/BattleController.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "commands/EncounterActions.h"
#include "commands/RPGCustomCommand.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"
#include "overworld/rpg/NumberedVariables.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "services/feedback/LightbarManager.h"

namespace Plotwright {

using BattleSystem::BattleController;
using BattleSystem::BattleStage;
using BattleSystem::Enemy;
using engine::Truncate;

namespace {

constexpr int vuriId = 238;
constexpr int openingAnimation = 733, hardenAnimation = 737, healAnimation = 738,
              reviveAnimation = 739, vuriHealsAnimation = 740, ailmentAnimation = 741;
constexpr int ironbody = 17, wary = 28;

float Chance() { return engine::Random::Range(0.0f, 1.0f); }

// values must not be empty, as there would be no element to return. The result refers into the
// vector, so copy it before changing that.
template <class T>
const T& AnyOf(const std::vector<T>& values) {
    return values[static_cast<size_t>(engine::Random::Range(0, static_cast<int>(values.size())))];
}

// The battle controller runs the animation, and the returned routine can be awaited until it ends.
// The last argument shows it even to players who have turned animations off.
engine::Routine Play(const Enemy& over, int animation, float speed = 1) {
    BattleController& battle = *BattleController::Instance();
    return battle.StartRoutine(
        battle.AnimateSkillRoutine(over.index, animation, nullptr, speed, true));
}

void Heal(Enemy& enemy, float amount) {
    enemy.ChangeHP(Truncate(amount), false);
    enemy.Refresh();
    BattleStage::Current().ShowChange(enemy, BattleSystem::Gauge::HP, Truncate(amount),
                                      BattleStage::Cause::Effect);
    BattleStage::Current().Refresh();
}

float Missing(const Enemy& enemy) { return static_cast<float>(enemy.mhp() - enemy.hp); }
float Most(const Enemy& enemy) { return static_cast<float>(enemy.mhp()); }

// Dereza Vuri, his spiders, and what he can do for them. A trick says whether it had any effect.
class Tricks {
public:
    // An enemy that is neither Alive nor Dead goes into no list. The pointers are borrowed from
    // the troop, and the lists describe the moment of construction.
    Tricks() {
        for (Enemy* enemy : BattleController::Instance()->troop.Enemies()) {
            if (enemy->enemyID() == vuriId)
                m_vuri = enemy->Alive() ? enemy : nullptr;
            else if (enemy->Alive())
                m_spiders.push_back(enemy);
            else if (enemy->Dead())
                m_fallen.push_back(enemy);
        }
        m_weakestFirst = m_spiders;
        std::ranges::stable_sort(m_weakestFirst, {}, &Enemy::hp);
        // Rounded up: 5 spiders give 3, 4 give 2, 1 gives 1.
        m_half = (static_cast<int>(m_spiders.size()) + 1) / 2;
    }
    bool HasSpiders() const { return !m_spiders.empty(); }

    // hasWorked has to be false on entry, since the tricks only ever set it to true. It and this
    // object must outlive the routine, which refers to both.
    engine::Routine Run(int trick, bool& hasWorked) {
        switch (trick) {
            case 1:
                return SpreadAilments(hasWorked);
            case 2:
                return HardenSpiders(hasWorked);
            case 3:
                return HealWeakest(hasWorked);
            case 4:
                return HealAll(hasWorked);
            case 5:
                return ReviveOne(hasWorked);
            case 6:
                return ReviveAll(hasWorked);
            default:
                return HealHimself(hasWorked);
        }
    }

private:
    engine::Routine SpreadAilments(bool& hasWorked) {
        static const std::vector<int> ailments = {2, 3, 4, 5, 7, 26, 27, 28, 30, 31, 32};
        // This counts as working even if nobody is hit, so the bag can't run out without a
        // success.
        hasWorked = true;
        for (ActorData* member : ActorManager::Instance()->equippedPartyMembers) {
            if (!member || member->activeStates().size() > 3 ||
                member->HasState(BattleSystem::GuardStateID))
                continue;
            const bool isHit = Chance() <= ByDifficulty(0.25f, 0.5f, 0.75f);
            if (isHit && !RPGDebugManager::Instance()->invincibleOn)
                member->AddState(AnyOf(ailments));
        }
        if (m_vuri) PlayBattleAnimation(m_vuri->index, ailmentAnimation, true);
        co_return;
    }

    engine::Routine HardenSpiders(bool& hasWorked) {
        int hard = static_cast<int>(std::ranges::count_if(
            m_spiders, [](const Enemy* spider) { return spider->HasState(ironbody); }));
        // No more than half the spiders are brought to this state. With 5 standing, the half is 3;
        // if 1 is hard and the step is 2, most is min(3, 1 + 2) = 3 and the two weakest others are
        // hardened. If half are hard already, the trick has no effect.
        const int most = std::min(m_half, hard + ByDifficulty(1, 2, m_half));
        for (Enemy* spider : m_weakestFirst) {
            if (hard >= most) break;
            if (spider->HasState(ironbody)) continue;
            spider->AddState(ironbody);
            ++hard;
            hasWorked = true;
            co_await Play(*spider, hardenAnimation);
        }
    }

    engine::Routine HealWeakest(bool& hasWorked) {
        Enemy& weakest = *m_weakestFirst.front();
        if (weakest.HPPercentage() >= 0.3f) co_return;
        hasWorked = true;
        // A share of what is missing: a spider with 20 of 100 and a factor of 0.25 gets 80 * 0.25
        // = 20 back.
        Heal(weakest, Missing(weakest) * ByDifficulty(0.2f, 0.25f, 0.333f));
        co_await Play(weakest, healAnimation, 2);
    }

    engine::Routine HealAll(bool& hasWorked) {
        // At least half must be under 60 percent: 2 of 3, or 3 of 5. Then all that lack anything
        // are healed, also those above 60 percent.
        const auto hurt = std::ranges::count_if(
            m_spiders, [](const Enemy* spider) { return spider->HPPercentage() < 0.6f; });
        if (hurt < m_half) co_return;
        hasWorked = true;
        for (Enemy* spider : m_spiders) {
            if (spider->hp >= spider->mhp()) continue;
            Heal(*spider, Most(*spider) * ByDifficulty(0.05f, 0.1f, 0.15f));
            co_await Play(*spider, healAnimation, 2);
        }
    }

    engine::Routine ReviveOne(bool& hasWorked) {
        if (m_fallen.empty()) co_return;
        hasWorked = true;
        Enemy& spider = *AnyOf(m_fallen);
        spider.Revive();
        Heal(spider, Most(spider) * ByDifficulty(0.2f, 0.25f, 0.333f));
        co_await Play(spider, reviveAnimation);
        if (CurrentDifficulty() == Difficulty::Pain) spider.AddState(ironbody);
    }

    engine::Routine ReviveAll(bool& hasWorked) {
        // One or two fallen spiders are left to ReviveOne.
        if (m_fallen.size() < 3) co_return;
        hasWorked = true;
        for (Enemy* spider : m_fallen) {
            spider->Revive();
            Heal(*spider, Most(*spider) * ByDifficulty(0.05f, 0.1f, 0.15f));
            co_await Play(*spider, reviveAnimation);
            if (CurrentDifficulty() != Difficulty::Pain) spider->AddState(wary);
        }
    }

    engine::Routine HealHimself(bool& hasWorked) {
        // At exactly half he still heals himself. The ironbody he gets below, except on Painless,
        // keeps this trick from working again while it lasts.
        if (!m_vuri || m_vuri->HPPercentage() > 0.5f || m_vuri->HasState(ironbody)) co_return;
        hasWorked = true;
        Heal(*m_vuri, Missing(*m_vuri) * ByDifficulty(0.25f, 0.333f, 0.5f));
        co_await Play(*m_vuri, vuriHealsAnimation);
        if (CurrentDifficulty() != Difficulty::Painless) m_vuri->AddState(ironbody);
    }

    Enemy* m_vuri = nullptr;  // none once he has fallen
    std::vector<Enemy*> m_spiders, m_fallen, m_weakestFirst;
    int m_half = 0;  // of the spiders that stand
};

}  // namespace

// Dereza Vuri draws tricks out of his coat until one works: ailments for the party, help for his
// spiders or for himself. Without spiders he keeps it closed.
class SlickTrickCommand : public RPGCustomCommand {
    ENGINE_CLASS(SlickTrickCommand, RPGCustomCommand)

public:
    engine::Routine RunCommand(CutsceneContext&) override {
        if (!Tricks().HasSpiders()) co_return;
        co_await engine::WaitSeconds(0.5f);
        ManifestationOfDezur* boss = ManifestationOfDezur::Instance();
        if (boss && boss->slickTrickLightbarClip)
            LightbarManager::Instance()->StartClip(
                boss->slickTrickLightbarClip,
                LightbarManager::DuplicateClipMode::RestartIfAlreadyPlaying);
        PlayBattleAnimation(-1, openingAnimation, true);
        co_await engine::WaitSeconds(1);
        if (boss) boss->OnSlickTrick();
        co_await engine::WaitSeconds(1);

        // Sorted anew, because the troop may have changed during the waits and OnSlickTrick.
        Tricks tricks;
        std::vector<int> bag = {1, 2, 3, 4, 5, 6, 7};
        // With no spiders left by now the loop is skipped; HealWeakest depends on that, as it
        // takes the front of the list unchecked.
        bool hasWorked = !tricks.HasSpiders();
        while (!hasWorked && !bag.empty()) {
            // Copied, not referred to: erase would shift the elements under a reference into the
            // bag.
            const int trick = AnyOf(bag);
            std::erase(bag, trick);
            co_await tricks.Run(trick, hasWorked);
        }
        co_await engine::WaitSeconds(1);
    }
};
COMMAND_FIELDS(SlickTrickCommand, RURUrezaColor)

}  // namespace Plotwright
