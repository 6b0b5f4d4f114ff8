/*
 * Answers what expressions and conditions ask about the running game: party, bag, troop,
 * characters on the map, input and menu access. For a written expression, ArgumentsOf lists the
 * fields of the variable that its arguments fill, and Find turns a name such as Ember into the
 * number to keep there. Later EvaluateNum or EvaluateBool picks a case by the same enum and reads
 * those same fields, so both sides must agree on which field holds what. Somebody who is not there
 * gives 0 or false, and the answer is worked out anew from the managers at each call.
 */
#include "overworld/rpg/RPGCustomExpressionDomain.h"

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "core/utilities/ReportOnce.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/RecordId.h"
#include "database/records/WeaponsDatabase.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapSceneController.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "services/input/InputWrapper.h"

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
    // intParameter2 picks the family, and with it the enum in which intParameter3 is read, so the
    // same third number means one thing under Status and another under Battle. Another family
    // gives none, which EvaluateNum reports and turns into 0.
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
    // A negative place becomes a huge size_t, so the single comparison with size() turns away both
    // ends. Of three members, place 2 gives the third one's id, while 3 and -1 give 0. An empty
    // place gives 0 too.
    auto index = static_cast<size_t>(place);
    return index < members.size() && members[index] ? members[index]->actorIndex : 0;
}

int EquippedMemberId(int slot) {
    const ActorManager::Slots& slots = ActorManager::Instance()->equippedPartyMembers;
    // This only reports. The bad slot still goes on to MemberId, whose own range check makes it 0.
    if (slot < 0 || static_cast<size_t>(slot) >= slots.size())
        ReportOnce(
            "CustomExpressionNumVariable, Type.EquippedPartyMemberActorId: party member equip slot "
            "index is out of range; equipSlot: " +
            std::to_string(slot));
    // The slots are copied into a vector because MemberId takes one, which lets it serve
    // PartyMemberActorId as well.
    return MemberId({slots.begin(), slots.end()}, slot);
}

int CountMembers() {
    const ActorManager& party = *ActorManager::Instance();
    // The count depends on the moment: the size of the battle slots while a battle runs, the
    // current party otherwise. The same expression can therefore change its value when a battle
    // begins.
    return static_cast<int>(BattleController::Instance()->InBattleSequence()
                                ? party.equippedPartyMembers.size()
                                : party.curPartyMembers().size());
}

int CurrentMapId() {
    const MapSceneController* scene = MapSceneController::Instance();
    // A missing scene is reported but does not stop the evaluation; the id is then 0.
    if (!scene)
        ReportOnce(
            "Trying to retrieve current mapId, but MapLoadingManager.activeMapSceneController is "
            "null");
    return scene ? scene->MapId() : 0;
}

// --- Characters on the map: -1 is the player.

const EventBehaviour* Character(int eventId) {
    // The player is answered before the map is looked up, so -1 does not depend on a MapHandler.
    // For other numbers, no map and no such event both give null, and the callers have to test for
    // it.
    if (eventId == -1) return PlayerEventBehaviour::Instance();
    const MapHandler* map = MapHandler::Instance();
    return map ? map->GetTileEventById(eventId) : nullptr;
}

int Facing(const EventBehaviour& character) {
    // Gives the index, not the RPGDir4 value. Direction makes the same index of a written name,
    // and this is what lets CharacterIsFacing compare the two.
    return RURUrezaUtils::RPGDir4ToDirIndexer(character.eventStateData().spriteInfo.rpgDir4());
}

bool CharacterIsFacing(int eventId, int direction) {
    // 0 stands for "this event". Only the number arrives here, not the event that asks, so there
    // is nobody to look up and the answer is false.
    if (eventId == 0) {
        ReportOnce(
            "CharacterIsFacing check failed. Could not evaluate context for \"this event\" at "
            "parsing time.");
        return false;
    }
    const EventBehaviour* character = Character(eventId);
    if (!character) {
        ReportOnce(
            "CharacterIsFacing check failed. Null TileEventBehaviour for character "
            "(event) index: " +
            std::to_string(eventId));
        return false;
    }
    // Left and right are also understood as the savegame has them.
    constexpr int savedLeft = 4, savedRight = 6, left = 1, right = 2;
    // The wanted direction is brought to the index that Facing gives: 4 becomes 1 and 6 becomes 2,
    // and other numbers are compared as they are. A character facing left has index 1 and so
    // matches both 1 and 4.
    return Facing(*character) == (direction == savedLeft    ? left
                                  : direction == savedRight ? right
                                                            : direction);
}

float ParameterOfCharacter(int eventId, int parameter) {
    const EventBehaviour* character = Character(eventId);
    // Unlike CharacterIsFacing, there is no special case for 0 here: it is looked up as an event
    // number like the others.
    if (!character) {
        ReportOnce(
            "CustomExpressionNumVariable, Type.CharacterParameter: Unable to find "
            "event id " +
            std::to_string(eventId) + " in current mapHandler.");
        return 0;
    }
    const MapTransform& place = *character->mapTransform;
    switch (static_cast<RPGNumSubdomain::CharacterParameterType>(parameter)) {
        using enum RPGNumSubdomain::CharacterParameterType;
        case MapX:
            return static_cast<float>(place.mapPosition().x);
        case MapY:
            return static_cast<float>(place.mapPosition().y);
        // The index again, so left is 1 and right is 2, as in CharacterIsFacing.
        case Direction:
            return static_cast<float>(Facing(*character));
        case ScreenX:
            return place.screenPos().x;
        case ScreenY:
            return place.screenPos().y;
    }
    // Reached when the number is none of the enum's values. The cast above accepts whatever
    // intParameter3 holds, so this is where a bad number ends up.
    ReportOnce(
        "CustomExpressionNumVariable, Type.CharacterParameter: Unrecognized "
        "CharacterParameterType: " +
        std::to_string(parameter) + "; eventId: " + std::to_string(eventId));
    return 0;
}

// --- The player

bool ButtonBeingPressed(const CustomExpressionVariable& variable) {
    auto action = static_cast<InputWrapperAction>(variable.intParameter1);
    // The number in intParameter1 goes first, and the name counts only when that number is
    // INVALID. If the name is unknown as well, action stays INVALID and the report below follows.
    if (action == InputWrapperAction::INVALID)
        action = InputWrapperActionExtensions::FromString(variable.stringParameter1);
    if (action != InputWrapperAction::INVALID)
        return InputWrapper::IsActionPressedForGraph(action, variable.boolParameter1);
    ReportOnce("Parse error for ButtonBeingPressed. Unknown button: " + variable.stringParameter1);
    return false;
}

bool HasMenuAccess() {
    const GameVariable* access = RURUrezaSaveHelper::Instance()->menuAccessGVRef.gameVariable();
    if (!access)
        ReportOnce(
            "Can't evaluate CustomExpressionVariable: gameVariable for MenuAccess is null. "
            "Returning false.");
    // Without the variable this stops at the null test, so the menu counts as closed.
    return access && access->boolValue();
}

}  // namespace

std::span<const engine::EnumValue> RPGNumSubdomain::ExpressionTypes() const {
    return EnumValues(ExpressionType());
}
std::span<const engine::EnumValue> RPGBoolSubdomain::ExpressionTypes() const {
    return EnumValues(ExpressionType());
}

// --- How files write them

namespace {

// A parameter, and what a name for it means; none where there is only the number.
struct Argument {
    // Views a string literal, which lives as long as the program. NamesOf relies on this: its
    // names are still good after the Arguments they came from are gone.
    std::string_view parameter;
    // Null means that a name is never looked up for this parameter. A function that finds nothing
    // gives none, and fills error only if it has something to say.
    std::optional<int> (*numberOf)(std::string_view name, std::string& error) = nullptr;
};
using Arguments = std::vector<Argument>;

template <Table table>
std::optional<int> Record(std::string_view name, std::string& error) {
    // FindRecordId gives 0 when there is no such record, so 0 never leaves here as an id. The
    // caller gets none and a message instead.
    if (int id = FindRecordId(table, name)) return id;
    error = ThereIsNoRecord(table, name);
    return {};
}

template <class Enum>
std::optional<int> Value(std::string_view name, std::string&) {
    // An unknown name gives none and leaves error as it was, unlike Record.
    auto value = engine::EnumFromName<Enum>(name);
    return value ? std::optional(static_cast<int>(*value)) : std::nullopt;
}

std::optional<int> AnyParameter(std::string_view name, std::string& error) {
    // The family stands in another argument that is not passed here, so both enums are tried,
    // Status first. Parameter later reads the number by the family in intParameter2.
    std::optional<int> status = Value<StatusParameter>(name, error);
    return status ? status : Value<BattleParameter>(name, error);
}

std::optional<int> Player(std::string_view name, std::string&) {
    // -1 is the number that Character takes for the player. Other names give none, because events
    // are asked for by number.
    return name == "Player" ? std::optional(-1) : std::nullopt;
}

std::optional<int> Direction(std::string_view name, std::string&) {
    auto direction = engine::EnumFromName<RPGDir4>(name);
    // Stores the index and not the enum's own value, to match what Facing returns.
    return direction ? std::optional(RURUrezaUtils::RPGDir4ToDirIndexer(*direction)) : std::nullopt;
}

constexpr std::string_view first = "intParameter1", second = "intParameter2",
                           third = "intParameter3";

// The order in each list is the order of the arguments in the text: in "ActorParameter(Ember,
// Battle, ATK)" they fill intParameter1, 2 and 3. A type without a case here takes no arguments.
Arguments ArgumentsOf(Number type) {
    switch (type) {
        case Number::ItemQuantityInInventory:
            return {{first, Record<Table::Items>}};
        case Number::WeaponQuantityInInventory:
            return {{first, Record<Table::Weapons>}};
        case Number::ArmorQuantityInInventory:
            return {{first, Record<Table::Armors>}};
        case Number::ActorParameter:
            return {{first, Record<Table::Actors>},
                    {second, Value<RPGParameterType>},
                    {third, AnyParameter}};
        case Number::EnemyParameter:
            return {{first}, {second, Value<RPGParameterType>}, {third, AnyParameter}};
        // The second argument goes to intParameter3 and skips intParameter2, because EvaluateNum
        // passes intParameter3 to ParameterOfCharacter.
        case Number::CharacterParameter:
            return {{first, Player}, {third, Value<RPGNumSubdomain::CharacterParameterType>}};
        case Number::PartyMemberActorId:
        case Number::EquippedPartyMemberActorId:
        case Number::EquippedPartyMemberHP:
            return {{first}};
        default:
            return {};
    }
}

Arguments ArgumentsOf(Truth type) {
    constexpr Argument actor{first, Record<Table::Actors>};
    switch (type) {
        case Truth::ActorIsInParty:
            return {actor};
        case Truth::ActorIsName:
            return {actor, {"stringParameter2"}};
        case Truth::ActorIsClass:
            return {actor, {second, Record<Table::Classes>}};
        case Truth::ActorHasSkill:
            return {actor, {second, Record<Table::Skills>}};
        case Truth::ActorHasState:
            return {actor, {second, Record<Table::States>}};
        case Truth::EnemyAppeared:
            return {{first}};
        case Truth::EnemyHasState:
            return {{first}, {second, Record<Table::States>}};
        case Truth::CharacterIsFacing:
            return {{first, Player}, {second, Direction}};
        // The three bag conditions keep their record in intParameter2, while the quantities above
        // keep it in intParameter1. EvaluateBool reads it as "other", so moving it means changing
        // both places.
        case Truth::ItemInInventory:
            return {{second, Record<Table::Items>}};
        case Truth::WeaponInInventory:
            return {{second, Record<Table::Weapons>}};
        case Truth::ArmorInInventory:
            return {{second, Record<Table::Armors>}};
        case Truth::ButtonBeingPressed:
            return {{"stringParameter1"}, {"boolParameter1"}};
        default:
            return {};
    }
}

std::vector<std::string_view> NamesOf(const Arguments& arguments) {
    std::vector<std::string_view> names;
    for (const Argument& argument : arguments) names.push_back(argument.parameter);
    return names;
}

std::optional<int> Find(const Arguments& arguments, std::string_view parameter,
                        std::string_view name, std::string& error) {
    // None comes back for a parameter that this type does not have and for one that takes only
    // numbers. In both cases error stays untouched, so an empty error does not mean that a number
    // was found.
    for (const Argument& argument : arguments)
        if (argument.parameter == parameter && argument.numberOf)
            return argument.numberOf(name, error);
    return {};
}

}  // namespace

std::vector<std::string_view> RPGNumSubdomain::Parameters(int enumTypeIndex) const {
    return NamesOf(ArgumentsOf(static_cast<Number>(enumTypeIndex)));
}
std::vector<std::string_view> RPGBoolSubdomain::Parameters(int enumTypeIndex) const {
    return NamesOf(ArgumentsOf(static_cast<Truth>(enumTypeIndex)));
}
std::optional<int> RPGNumSubdomain::NumberOf(int enumTypeIndex, std::string_view parameter,
                                             std::string_view name, std::string& error) const {
    return Find(ArgumentsOf(static_cast<Number>(enumTypeIndex)), parameter, name, error);
}
std::optional<int> RPGBoolSubdomain::NumberOf(int enumTypeIndex, std::string_view parameter,
                                              std::string_view name, std::string& error) const {
    return Find(ArgumentsOf(static_cast<Truth>(enumTypeIndex)), parameter, name, error);
}

// --- What they give

float RPGNumSubdomain::EvaluateNum(int enumTypeIndex,
                                   const CustomExpressionVariable& variable) const {
    const InventoryManager& bag = *InventoryManager::Instance();
    const int id = variable.intParameter1;
    // Whole numbers are gathered here and converted once at the end. It stays empty for a type or
    // a family of parameters that is not known.
    std::optional<int> number;
    switch (static_cast<Number>(enumTypeIndex)) {
        case Number::ItemQuantityInInventory:
            number = bag.GetItemCountInInventory(id);
            break;
        case Number::WeaponQuantityInInventory:
            // WeaponInInventory passes false where this passes true, so the quantity and the
            // condition need not agree about the same weapon. Armor is the same.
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
            ReportOnce("Cannot retrieve ActorParameter for actor at actorId " + std::to_string(id) +
                       ". Bad index. ActorManager.Instance.actors.Length: " +
                       std::to_string(ActorManager::Instance()->actors.size()));
            return 0;
        // The id is a place in the troop, not a record, which is why ArgumentsOf offers no name
        // lookup for it.
        case Number::EnemyParameter:
            if (const Enemy* enemy = FoughtEnemy(id)) {
                number = Parameter(*enemy, variable);
                break;
            }
            ReportOnce("Cannot retrieve EnemyParameter for enemy at enemyId " + std::to_string(id) +
                       ". Bad index. BattleController.Instance.enemies does not contain this "
                       "troop member");
            return 0;
        case Number::CharacterParameter:
            return ParameterOfCharacter(id, variable.intParameter3);
        case Number::PartyMemberActorId:
            number = MemberId(ActorManager::Instance()->curPartyMembersEquippedFirst(), id);
            break;
        case Number::EquippedPartyMemberActorId:
            number = EquippedMemberId(id);
            break;
        // Returned at once to keep the fraction, which the int in "number" would drop. A share of
        // 0.255 gives 25.5, and an empty slot gives 0.
        case Number::EquippedPartyMemberHP: {
            const ActorData* member = BattleController::GetAllyByPartyIndex(id);
            return member ? 100 * member->HPPercentage() : 0;
        }
        case Number::PartyMembersCount:
            number = CountMembers();
            break;
        case Number::MapId:
            number = CurrentMapId();
            break;
        case Number::PlayTime:
            return static_cast<float>(
                RPGSavegameDataManager::Instance()->curRPGSavegameData().gameTimer);
        default:
            break;
    }
    // Both an unhandled type and a family that Parameter does not know arrive here empty. A real 0
    // does not, so it passes without a report.
    if (!number) ReportUnknownType(enumTypeIndex, "0");
    return static_cast<float>(number.value_or(0));
}

bool RPGBoolSubdomain::EvaluateBool(int enumTypeIndex,
                                    const CustomExpressionVariable& variable) const {
    const InventoryManager& bag = *InventoryManager::Instance();
    const int id = variable.intParameter1, other = variable.intParameter2;
    // Both are looked up by the same number before the type is known, and the case decides which
    // one is meant. Either can be null, so a case tests its pointer before using it.
    const ActorData* actor = Actor(id);
    const Enemy* enemy = FoughtEnemy(id);
    switch (static_cast<Truth>(enumTypeIndex)) {
        case Truth::ActorIsInParty:
            // While a battle runs, being in the party is not enough: the actor has to be equipped,
            // that is, to hold a battle slot.
            return actor && (BattleController::Instance()->InBattleSequence()
                                 ? ActorManager::Instance()->ActorIsEquipped(id)
                                 : actor->inParty);
        case Truth::ActorIsName:
            return actor && actor->baseData()->name == variable.stringParameter2;
        case Truth::ActorIsClass:
            // currentClass() is tested first, so an actor without a class is not matched by the
            // index alone.
            return actor && actor->currentClass() && actor->currentClassIndex == other;
        case Truth::ActorHasSkill:
            return actor && actor->HasLearnedSkill(other);
        case Truth::ActorHasState:
            return actor && actor->HasState(other);
        case Truth::EnemyAppeared:
            return enemy && enemy->Exist();
        case Truth::EnemyHasState:
            return enemy && enemy->CheckState(other);
        case Truth::CharacterIsFacing:
            return CharacterIsFacing(id, other);
        case Truth::ButtonBeingPressed:
            return ButtonBeingPressed(variable);
        case Truth::HasMenuAccess:
            return HasMenuAccess();
        case Truth::ItemInInventory:
            // The record has to exist before the bag is asked, so a number without a record gives
            // false.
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
            // The switch counts only while the debug controls are active. Left on with the
            // controls inactive, it gives false.
            return debug && debug->debugControlsActive() && debug->invincibleOn;
        }
        default:
            ReportUnknownType(enumTypeIndex, "\"false\"");
            return false;
    }
}

}  // namespace Plotwright
