/*
 * Fills in a battle's commands without a human. Play walks through the party's slots in the input
 * phase, lets Choose pick for each actor and then starts the turn. Choose gathers candidates with
 * Commands and rates them on three scales: Healing in HP, Gain in enemies' worth of HP, and
 * Difference in parameter points. These scales are not compared with one another; the order of the
 * steps in Choose decides between them. The class keeps nothing from one call to the next: what it
 * knows comes from the BattleController and from Hands::Current(), which may be null.
 */
#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "battle/BattleController.h"
#include "battle/Hands.h"
#include "battlers/ActorData.h"
#include "battlers/DamageFormula.h"
#include "battlers/InventoryManager.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/records/ItemData.h"
#include "database/records/RecordId.h"
#include "database/records/SkillData.h"
#include "database/records/StatesDatabase.h"

namespace tests {

// Chooses the party's commands as someone would who takes no risks: whoever is warned guards,
// whoever has fallen or is below 40 % of their HP is helped, and in a long fight every other turn
// is for what strengthens friends or weakens enemies. Else everybody uses the strongest skill that
// they can pay for; combos, too, if the player has Hands.
class CarefulPlayer {
    using ActorData = Plotwright::ActorData;
    using BattleCommand = Plotwright::BattleCommand;
    using BaseItemSkillData = Plotwright::BaseItemSkillData;
    using Type = BattleCommand::BattleCommandType;
    using UseScope = Plotwright::UseScope;
    using UseScopeExt = Plotwright::UseScopeExt;
    using BattleParameter = Plotwright::BattleParameter;
    using EffectsData = Plotwright::EffectsData;
    using DamageType = Plotwright::DamageData::DamageType;

public:
    // Call it each frame of a battle. It acts when the game waits for commands. Somebody in a hurry
    // goes for whoever comes first, and helps those who are nearly done for.
    static void Play(bool isHurrying = false) {
        auto& battle = *BattleSystem::BattleController::Instance();
        if (battle.phase != BattleSystem::BattleController::Phase::Input || !battle.allowInput)
            return;
        // The slots are 0 to 3, so an answer of 4 or more means that nobody is left to choose for.
        while (battle.MoveToNextEquippedCharacterChoice(false) < 4) {
            battle.RefreshCurActorAndBattleCommands();
            // The index is put back after the choice, so that the next search starts from the slot
            // just served, whatever ChooseBattleCommand does with it.
            const int slot = battle.curChoosingActorSlotIndex;
            battle.ChooseBattleCommand(Choose(*battle.curChoosingActor, isHurrying));
            battle.curChoosingActorSlotIndex = slot;
        }
        battle.StartTurn();
    }

private:
    static BattleCommand Choose(ActorData& actor, bool isHurrying) {
        BattleCommand chosen;
        // Guarding is what remains when nobody can be helped, no blow gains anything and no
        // preparation is found, so there is a command to return in any case.
        chosen.battleCommandType = Type::Defend;
        if (!isHurrying && IsWarned(actor)) return chosen;
        std::vector<BattleCommand> commands = Commands(actor);
        // The worst off is tried first. If none of the commands helps them, Best returns null and
        // the next one gets a chance.
        for (const ActorData* hurt : WhoNeedHelp(isHurrying ? 0.25f : 0.4f))
            if (BattleCommand* healing = Best(commands, actor, *hurt, true)) {
                healing->targetMemberIndex = hurt->index;
                return *healing;
            }
        // The one that takes most of what the enemies have left; of equals, the cheapest comes
        // first.
        float most = 0;
        for (auto* enemy : BattleSystem::BattleController::Instance()->troop.AliveMembers()) {
            // If everybody left is mirrored, most stays 0. That makes it time to prepare on an
            // even turn; on an odd one the actor guards.
            if (!isHurrying && ThrowsBack(*enemy)) continue;
            const BattleCommand* blow = Best(commands, actor, *enemy, false);
            if (!blow) continue;
            const float gain = Gain(*Used(*blow), actor, *enemy);
            // Only a greater gain replaces the choice, so of equal targets the first one stays. In
            // a hurry the first enemy with any gain at all ends the search.
            if (gain <= most) continue;
            most = gain;
            chosen = *blow;
            chosen.targetMemberIndex = enemy->index;
            if (isHurrying) break;
        }
        if (!isHurrying && IsTimeToPrepare(most))
            if (std::optional<BattleCommand> preparing = Preparation(commands, actor))
                return *preparing;
        return chosen;
    }

    // While the enemies have more left than four such blows take.
    static bool IsTimeToPrepare(float gain) {
        const auto& battle = *BattleSystem::BattleController::Instance();
        const auto enemies = static_cast<float>(battle.troop.AliveMembers().size());
        // Gain counts whole enemies: with three of them left, a blow worth 0.5 gives 3 > 2, so
        // there is time; one worth 0.75 gives 3 > 3, so there isn't.
        return battle.m_turnCount % 2 == 0 && enemies > 4 * gain;
    }

    // The last boss says what it is up to.
    static bool IsWarned(const ActorData& actor) {
        const auto isOn = [](const char* name) {
            std::string error;
            return Plotwright::GameVariableReference::FromName(name, error)
                .gameVariable()
                ->boolValue();
        };
        // The state warns this actor alone, while either of the switches makes the whole party
        // guard. The variables are used without a look at the error, so both names must exist.
        return actor.CheckState(
                   Plotwright::FindRecordId(Plotwright::Table::States, "Reached for")) ||
               isOn("Switches.dezurOpensItsMouth") || isOn("Switches.dezurBites");
    }

    static bool ThrowsBack(const BattleSystem::Battler& enemy) {
        return enemy.CheckState(Plotwright::FindRecordId(Plotwright::Table::States, "Mirrored"));
    }

    // Whoever has fallen comes first.
    static std::vector<ActorData*> WhoNeedHelp(float share) {
        auto actors = BattleSystem::BattleController::Instance()->party.Actors();
        // Exactly at the share counts as well enough: with 0.4, somebody at 40 % gets no help.
        std::erase_if(actors, [&](ActorData* actor) { return actor->HPPercentage() >= share; });
        // Lowest share first; the stable sort keeps those with equal shares in the party's order.
        std::ranges::stable_sort(actors, {}, &ActorData::HPPercentage);
        return actors;
    }

    // All skills and items that they can use now.
    static std::vector<BattleCommand> Commands(ActorData& actor) {
        std::vector<BattleCommand> commands;
        for (const BattleCommand& command : actor.GetAvailableBattleCommands()) {
            if (command.battleCommandType == Type::Skill) commands.push_back(command);
            // The menus themselves are no candidates, only what is in them. Thus the list holds
            // nothing but skills and items, for which Used has something to return.
            if (command.battleCommandType == Type::SkillTypeMenu)
                for (const BattleCommand& skill :
                     actor.GetAvailableBattleCommandsOfSkillType(command.skillTypeIndex))
                    commands.push_back(skill);
            if (command.battleCommandType != Type::ItemsMenu) continue;
            for (const auto& stored :
                 Plotwright::InventoryManager::Instance()->availableItemsInBattleList()) {
                BattleCommand item;
                item.battleCommandType = Type::Item;
                item.itemIndex = stored.databaseIndex();
                commands.push_back(item);
            }
        }
        // Erasing keeps the order of the rest, which matters because Best prefers the earlier of
        // two equal commands. Without Hands there is nobody to carry out a combo, so those go as
        // well.
        std::erase_if(commands, [&](const BattleCommand& command) {
            bool isCombo = command.skill() && command.skill()->hasCombos;
            return (isCombo && !Hands::Current()) || !actor.Usable(Used(command));
        });
        return commands;
    }
    // Gives skills and items one common type, so that the ratings needn't tell them apart.
    static const BaseItemSkillData* Used(const BattleCommand& command) {
        if (const Plotwright::SkillData* skill = command.skill()) return skill;
        return command.item();
    }

    // Null if nothing is worth more than 0. Otherwise it points into the given vector, so it holds
    // only as long as that vector is unchanged; Choose writes the target through it before copying
    // the command.
    static BattleCommand* Best(std::vector<BattleCommand>& commands, ActorData& user,
                               const BattleSystem::Battler& target, bool heals) {
        BattleCommand* best = nullptr;
        float most = 0;
        for (BattleCommand& command : commands) {
            const BaseItemSkillData& used = *Used(command);
            float value = heals ? Healing(used, user, target) : Gain(used, user, target);
            if (value > most) most = value, best = &command;
        }
        return best;
    }

    // What still makes the greatest difference to somebody's strength.
    static std::optional<BattleCommand> Preparation(const std::vector<BattleCommand>& commands,
                                                    const ActorData& user) {
        const auto& battle = *BattleSystem::BattleController::Instance();
        std::optional<BattleCommand> best;
        float most = 0;
        for (const BattleCommand& command : commands) {
            const BaseItemSkillData& used = *Used(command);
            const UseScope scope = used.Scope();
            // Neither kind can be rated here: a random target isn't known beforehand, and only
            // living members are looked at below.
            if (UseScopeExt::ForRandomTarget(scope) || UseScopeExt::ForDeadFriends(scope)) continue;
            float difference = 0;
            for (const auto* target : UseScopeExt::ForFriends(scope)
                                          ? battle.party.AliveMembers()
                                          : battle.troop.AliveMembers()) {
                if (scope == UseScope::TheUser && target != &user) continue;
                // For one target each candidate counts alone, for a group the sum grows from
                // member to member. A buff of attack on friends with 20 and 30 is worth 15 for one
                // of them, the stronger, but 10 + 15 = 25 for both.
                if (UseScopeExt::ForOneTarget(scope)) difference = 0;
                difference += Difference(used, *target);
                if (difference <= most) continue;
                most = difference;
                best = command;
                best->targetMemberIndex = target->index;
            }
        }
        return best;
    }
    // In points of attack, defence and their magical counterparts.
    static float Difference(const BaseItemSkillData& used, const BattleSystem::Battler& target) {
        using Type = EffectsData::Type;
        float difference = 0;
        auto change = [&](int id, float rate) {
            const auto parameter = static_cast<BattleParameter>(id);
            // Changes of other parameters, such as the maximum HP, count nothing.
            if (parameter >= BattleParameter::ATK && parameter <= BattleParameter::MDF)
                difference += rate * static_cast<float>(target.Param(parameter));
        };
        for (const EffectsData& effect : used.EffectsData()) {
            const int id = effect.databaseIndex;
            // Somebody already at level 4, or at -2 for a debuff below, gains nothing here, so the
            // same spell isn't cast for ever.
            if (effect.type == Type::AddBuff && target.buffs.at(static_cast<size_t>(id)) < 4)
                change(id, 0.5f);
            if (effect.type == Type::AddDebuff && target.buffs.at(static_cast<size_t>(id)) > -2)
                change(id, -0.5f);
            // A state that the target already has would change nothing. Id 0 is left out before
            // anything is looked up by it.
            if (effect.type == Type::AddState && id != 0 && !target.CheckState(id))
                for (const auto& trait :
                     Plotwright::StatesDatabase::Instance()->GetElement(id)->traitData)
                    if (trait.traitType == Plotwright::TraitData::TraitType::Parameter)
                        change(trait.dataIndex, effect.value1 * (trait.value - 1));
        }
        // Weakening an enemy comes out negative and is turned round: a debuff on 40 points of
        // defence gives -20 and counts as 20. Strengthening an enemy thereby counts against a
        // skill.
        return UseScopeExt::ForFriends(used.Scope()) ? difference : -difference;
    }

    // How many enemies' worth of HP it takes.
    static float Gain(const BaseItemSkillData& used, const ActorData& user,
                      const BattleSystem::Battler& target) {
        // Capped at 1, as HP beyond the last are no use: 50 damage against 200 HP is 0.25, and 500
        // is 1. The HP are the divisor, so targets must be alive.
        float gain = std::min(Damage(used, user, target) / static_cast<float>(target.hp), 1.0f);
        // Takes this target's share for everybody on its side: 0.25 with three alive becomes 0.75.
        if (used.Scope() == UseScope::AllEnemies)
            gain *= static_cast<float>(target.FriendsUnit().AliveMembers().size());
        auto* skill = dynamic_cast<const Plotwright::SkillData*>(&used);
        if (!skill || !skill->hasCombos) return gain;
        // Each added skill is measured against the target's present HP, not against what the
        // earlier ones leave, so a combo can be worth more than 1 against a single enemy.
        for (const Plotwright::SkillData* added : Hands::ComboOf(*skill, user))
            gain += Gain(*added, user, target);
        return gain;
    }
    static float Damage(const BaseItemSkillData& used, const ActorData& user,
                        const BattleSystem::Battler& target) {
        const Plotwright::DamageData& data = used.DamageData();
        if (!UseScopeExt::ForOpponents(used.Scope()) || data.damageType != DamageType::HPDamage)
            return 0;
        float damage = BattleSystem::EvaluateDamage(data, user, target);
        // The average over hits and misses: 100 damage with a hit rate of 0.9 and an evasion of
        // 0.1 counts as 100 * 0.9 * 0.9 = 81.
        damage *= user.ItemSkillHit(user, used) * (1 - target.ItemSkillEVA(used));
        if (data.elementIndex >= 0) damage *= target.ElementRate(data.elementIndex);
        // Timing shifts the result between no bonus at 0 and the full one at 1: with timing 0.5
        // and a multiplier of 1.5 the factor is 1.25.
        if (used.UsesTimedHits() && Hands::Current())
            damage *=
                1 + Hands::Current()->timing * (used.TimedHitConfig().successEffectMultiplier - 1);
        // Damage below zero would heal the enemy; it counts as none.
        return std::max(damage, 0.0f) * static_cast<float>(used.Repeats());
    }
    static float Healing(const BaseItemSkillData& used, const ActorData& user,
                         const BattleSystem::Battler& target) {
        const bool isForTarget = UseScopeExt::ForFriends(used.Scope()) &&
                                 (used.Scope() != UseScope::TheUser || &target == &user);
        // Both must agree: what is for the fallen does nothing for the living, and the other way
        // round.
        if (!isForTarget || UseScopeExt::ForDeadFriends(used.Scope()) != target.Dead()) return 0;
        float healing = 0;
        if (used.DamageData().damageType == DamageType::HPRecover)
            healing = BattleSystem::EvaluateDamage(used.DamageData(), user, target);
        for (const EffectsData& effect : used.EffectsData())
            if (effect.type == EffectsData::Type::RecoverHP)
                healing += effect.value1 * static_cast<float>(target.mhp()) + effect.value2;
        // With 400 maximum HP more than 60 must come back, else the command counts as no help.
        // What is missing isn't considered, so the strongest healing wins even if part of it goes
        // to waste.
        const bool isWorthIt = healing > 0.15f * static_cast<float>(target.mhp());
        return isWorthIt ? healing : 0;
    }
};

}  // namespace tests
