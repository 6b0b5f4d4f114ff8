#include "overworld/rpg/RPGCustomExpressionDomain.h"

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/kernel/Log.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

namespace Plotwright {
namespace {

using BattleSystem::BattleController;
using BattleSystem::Enemy;
using Number = RPGNumSubdomain::ExpressionType;
using Truth = RPGBoolSubdomain::ExpressionType;

ActorData* Actor(int id) { return ActorManager::Instance()->GetActor(id); }
Enemy* FoughtEnemy(int index) { return BattleController::Instance()->troop.FindEnemy(index); }

// Of an actor or an enemy; none for a family that nobody can be asked for.
template <class Battler>
std::optional<int> Parameter(const Battler& battler, const CustomExpressionVariable& variable) {
    switch (static_cast<RPGParameterType>(variable.intParameter2)) {
        case RPGParameterType::Status:
            return battler.GetCurStatusParameter(
                static_cast<StatusParameter>(variable.intParameter3));
        case RPGParameterType::Battle:
            return battler.GetCurBattleParameter(
                static_cast<BattleParameter>(variable.intParameter3));
        default:
            return {};
    }
}

int MemberId(const std::vector<ActorData*>& members, int place) {
    auto index = static_cast<size_t>(place);
    return index < members.size() && members[index] ? members[index]->actorIndex : 0;
}

int EquippedMemberId(int slot) {
    const ActorManager::Slots& slots = ActorManager::Instance()->equippedPartyMembers;
    if (slot < 0 || static_cast<size_t>(slot) >= slots.size())
        engine::LogError(
            "CustomExpressionNumVariable, Type.EquippedPartyMemberActorId: party member equip slot "
            "index is out of range; equipSlot: " +
            std::to_string(slot));
    return MemberId({slots.begin(), slots.end()}, slot);
}

int CountMembers() {
    const ActorManager& party = *ActorManager::Instance();
    return static_cast<int>(BattleController::Instance()->InBattleSequence()
                                ? party.equippedPartyMembers.size()
                                : party.curPartyMembers().size());
}

}  // namespace

std::span<const engine::EnumValue> RPGNumSubdomain::ExpressionTypes() const {
    return EnumValues(ExpressionType());
}
std::span<const engine::EnumValue> RPGBoolSubdomain::ExpressionTypes() const {
    return EnumValues(ExpressionType());
}

std::vector<std::string_view> RPGNumSubdomain::Parameters(int) const {
    return {"intParameter1", "intParameter2", "intParameter3"};
}
std::vector<std::string_view> RPGBoolSubdomain::Parameters(int enumTypeIndex) const {
    switch (static_cast<Truth>(enumTypeIndex)) {
        case Truth::ActorIsName:
            return {"intParameter1", "stringParameter2"};
        case Truth::ItemInInventory:
        case Truth::WeaponInInventory:
        case Truth::ArmorInInventory:
            return {"intParameter2"};
        default:
            return {"intParameter1", "intParameter2"};
    }
}

float RPGNumSubdomain::EvaluateNum(int enumTypeIndex,
                                   const CustomExpressionVariable& variable) const {
    const InventoryManager& bag = *InventoryManager::Instance();
    const int id = variable.intParameter1;
    std::optional<int> number;
    switch (static_cast<Number>(enumTypeIndex)) {
        case Number::ItemQuantityInInventory:
            number = bag.GetItemCountInInventory(id);
            break;
        case Number::WeaponQuantityInInventory:
            number = bag.GetWeaponCountInInventory(id, true);
            break;
        case Number::ArmorQuantityInInventory:
            number = bag.GetArmorCountInInventory(id, true);
            break;
        case Number::ActorParameter:
            if (const ActorData* actor = Actor(id)) {
                number = Parameter(*actor, variable);
                break;
            }
            engine::LogError("Cannot retrieve ActorParameter for actor at actorId " +
                             std::to_string(id) + ". There is no such actor");
            return 0;
        case Number::EnemyParameter:
            if (const Enemy* enemy = FoughtEnemy(id)) {
                number = Parameter(*enemy, variable);
                break;
            }
            engine::LogError("Cannot retrieve EnemyParameter for enemy at enemyId " +
                             std::to_string(id) +
                             ". Bad index. BattleController.Instance.enemies does not contain this "
                             "troop member");
            return 0;
        case Number::PartyMemberActorId:
            number = MemberId(ActorManager::Instance()->curPartyMembersEquippedFirst(), id);
            break;
        case Number::EquippedPartyMemberActorId:
            number = EquippedMemberId(id);
            break;
        case Number::PartyMembersCount:
            number = CountMembers();
            break;
        case Number::MapId:
            number = MapLoadingManager::Instance()->curMapId();
            break;
        case Number::PlayTime:
            return static_cast<float>(
                RPGSavegameDataManager::Instance()->curRPGSavegameData().gameTimer);
        default:
            break;
    }
    if (!number) ReportUnknownType(enumTypeIndex, "0");
    return static_cast<float>(number.value_or(0));
}

bool RPGBoolSubdomain::EvaluateBool(int enumTypeIndex,
                                    const CustomExpressionVariable& variable) const {
    const InventoryManager& bag = *InventoryManager::Instance();
    const int id = variable.intParameter1, other = variable.intParameter2;
    const ActorData* actor = Actor(id);
    const Enemy* enemy = FoughtEnemy(id);
    switch (static_cast<Truth>(enumTypeIndex)) {
        case Truth::ActorIsInParty:
            return actor && (BattleController::Instance()->InBattleSequence()
                                 ? ActorManager::Instance()->ActorIsEquipped(id)
                                 : actor->inParty);
        case Truth::ActorIsName:
            return actor && actor->baseData()->name == variable.stringParameter2;
        case Truth::ActorIsClass:
            return actor && actor->currentClass() && actor->currentClassIndex == other;
        case Truth::ActorHasSkill:
            return actor && actor->HasLearnedSkill(other);
        case Truth::ActorHasState:
            return actor && actor->HasState(other);
        case Truth::EnemyAppeared:
            return enemy && enemy->Exist();
        case Truth::EnemyHasState:
            return enemy && enemy->CheckState(other);
        case Truth::ItemInInventory:
            return ItemsDatabase::Instance()->GetElement(other) &&
                   bag.GetItemCountInInventory(other) > 0;
        case Truth::WeaponInInventory:
            return WeaponsDatabase::Instance()->GetElement(other) &&
                   bag.GetWeaponCountInInventory(other, false) > 0;
        case Truth::ArmorInInventory:
            return ArmorsDatabase::Instance()->GetElement(other) &&
                   bag.GetArmorCountInInventory(other, false) > 0;
        case Truth::DebugInvincibleOn: {
            const RPGDebugManager* debug = RPGDebugManager::Instance();
            return debug && debug->debugControlsActive() && debug->invincibleOn;
        }
        default:
            ReportUnknownType(enumTypeIndex, "\"false\"");
            return false;
    }
}

}  // namespace Plotwright
