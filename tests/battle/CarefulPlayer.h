#pragma once

#include <algorithm>
#include <vector>

#include "battle/BattleController.h"
#include "battlers/ActorData.h"
#include "battlers/DamageFormula.h"
#include "battlers/InventoryManager.h"
#include "database/records/ItemData.h"
#include "database/records/SkillData.h"

namespace tests {

// Chooses the party's commands as someone would who takes no risks: whoever has fallen or is below
// 40 % of their HP is helped, else everybody uses the strongest skill that they can pay for.
class CarefulPlayer {
    using ActorData = Plotwright::ActorData;
    using BattleCommand = Plotwright::BattleCommand;
    using BaseItemSkillData = Plotwright::BaseItemSkillData;
    using Type = BattleCommand::BattleCommandType;
    using UseScope = Plotwright::UseScope;
    using UseScopeExt = Plotwright::UseScopeExt;
    using DamageType = Plotwright::DamageData::DamageType;

public:
    // Call it each frame of a battle. It acts when the game waits for commands. Somebody in a hurry
    // only attacks, whoever comes first, and helps those who are nearly done for.
    static void Play(bool isHurrying = false) {
        auto& battle = *BattleSystem::BattleController::Instance();
        if (battle.phase != BattleSystem::BattleController::Phase::Input || !battle.allowInput)
            return;
        while (battle.MoveToNextEquippedCharacterChoice(false) < 4) {
            battle.RefreshCurActorAndBattleCommands();
            const int slot = battle.curChoosingActorSlotIndex;
            battle.ChooseBattleCommand(Choose(*battle.curChoosingActor, isHurrying));
            battle.curChoosingActorSlotIndex = slot;
        }
        battle.StartTurn();
    }

private:
    static BattleCommand Choose(ActorData& actor, bool isHurrying) {
        std::vector<BattleCommand> commands = Commands(actor);
        for (const ActorData* hurt : WhoNeedHelp(isHurrying ? 0.25f : 0.4f))
            if (BattleCommand* healing = Best(commands, actor, *hurt, true)) {
                healing->targetMemberIndex = hurt->index;
                return *healing;
            }
        if (isHurrying)
            std::erase_if(commands, [](const BattleCommand& command) {
                return command.skillIndex != BattleSystem::AttackSkillID;
            });
        // The blow that takes the largest part of what an enemy has left.
        BattleCommand chosen;
        chosen.battleCommandType = Type::Defend;
        float most = 0;
        for (auto* enemy : BattleSystem::BattleController::Instance()->troop.AliveMembers()) {
            const BattleCommand* blow = Best(commands, actor, *enemy, false);
            if (!blow) continue;
            float share = Damage(*Used(*blow), actor, *enemy) / static_cast<float>(enemy->hp);
            if (share <= most) continue;
            most = share;
            chosen = *blow;
            chosen.targetMemberIndex = enemy->index;
            if (isHurrying) break;
        }
        return chosen;
    }

    // Whoever has fallen comes first.
    static std::vector<ActorData*> WhoNeedHelp(float share) {
        auto actors = BattleSystem::BattleController::Instance()->party.Actors();
        std::erase_if(actors, [&](ActorData* actor) { return actor->HPPercentage() >= share; });
        std::ranges::stable_sort(actors, {}, &ActorData::HPPercentage);
        return actors;
    }

    // All skills and items that they can use now.
    static std::vector<BattleCommand> Commands(ActorData& actor) {
        std::vector<BattleCommand> commands;
        for (const BattleCommand& command : actor.GetAvailableBattleCommands()) {
            if (command.battleCommandType == Type::Skill) commands.push_back(command);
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
        std::erase_if(commands, [&](const BattleCommand& command) {
            bool wantsPresses = command.skill() && command.skill()->hasCombos;
            return wantsPresses || !actor.Usable(Used(command));
        });
        return commands;
    }
    static const BaseItemSkillData* Used(const BattleCommand& command) {
        if (const Plotwright::SkillData* skill = command.skill()) return skill;
        return command.item();
    }

    static BattleCommand* Best(std::vector<BattleCommand>& commands, ActorData& user,
                               const BattleSystem::Battler& target, bool heals) {
        BattleCommand* best = nullptr;
        float most = 0;
        for (BattleCommand& command : commands) {
            const BaseItemSkillData& used = *Used(command);
            float value = heals ? Healing(used, user, target) : Damage(used, user, target);
            if (value > most) most = value, best = &command;
        }
        return best;
    }

    static float Damage(const BaseItemSkillData& used, const ActorData& user,
                        const BattleSystem::Battler& target) {
        const Plotwright::DamageData& data = used.DamageData();
        if (!UseScopeExt::ForOpponents(used.Scope()) || data.damageType != DamageType::HPDamage)
            return 0;
        float damage = BattleSystem::EvaluateDamage(data, user, target);
        damage *= user.ItemSkillHit(user, used) * (1 - target.ItemSkillEVA(used));
        if (data.elementIndex >= 0) damage *= target.ElementRate(data.elementIndex);
        if (used.Scope() == UseScope::AllEnemies)
            damage *= static_cast<float>(target.FriendsUnit().AliveMembers().size());
        return damage * static_cast<float>(used.Repeats());
    }
    static float Healing(const BaseItemSkillData& used, const ActorData& user,
                         const BattleSystem::Battler& target) {
        const bool isForTarget = UseScopeExt::ForFriends(used.Scope()) &&
                                 (used.Scope() != UseScope::TheUser || &target == &user);
        if (!isForTarget || UseScopeExt::ForDeadFriends(used.Scope()) != target.Dead()) return 0;
        float healing = 0;
        if (used.DamageData().damageType == DamageType::HPRecover)
            healing = BattleSystem::EvaluateDamage(used.DamageData(), user, target);
        for (const Plotwright::EffectsData& effect : used.EffectsData())
            if (effect.type == Plotwright::EffectsData::Type::RecoverHP)
                healing += effect.value1 * static_cast<float>(target.mhp()) + effect.value2;
        return healing;
    }
};

}  // namespace tests
