/*
 * Keeps one list of counts each for items, weapons and armors, indexed by record id, and works out
 * the rest from them on request. Changes to a record go through CountOf, which lengthens the list
 * where needed. What is worn stays in these counts and isn't stored apart: CountWorn asks the
 * actors, and CountFree is the difference. A change to weapons or armors therefore has to keep the
 * actors in step, which ChangeEquipment does by taking pieces off.
 */
#include "battlers/InventoryManager.h"

#include <algorithm>

#include "battlers/ActorManager.h"
#include "core/utilities/ReportOnce.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/data/Fields.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

namespace Plotwright {

ENGINE_FIELDS(InventoryManager, enforceItemCap, maxItemCap)
ENGINE_FIELDS(InventoryManager::SerializedInventoryState, m_itemsAcquired, m_weaponsAcquired,
              m_armorsAcquired)

namespace {

const ItemData* Item(int id) { return ItemsDatabase::Instance()->GetElement(id); }
const WeaponData* Weapon(int id) { return WeaponsDatabase::Instance()->GetElement(id); }
const ArmorData* Armor(int id) { return ArmorsDatabase::Instance()->GetElement(id); }

// A list may be shorter than its table of records, so a place past the end means none held. A
// negative id turns into a huge size_t and gives 0 as well.
int CountAt(const std::vector<int>& counts, int id) {
    auto place = static_cast<size_t>(id);
    return place < counts.size() ? counts[place] : 0;
}

// Takes a long long so that callers can add first and limit afterwards: 3 - 5 arrives as -2 and
// becomes 0.
int Saturated(long long count) {
    return static_cast<int>(std::clamp<long long>(count, 0, std::numeric_limits<int>::max()));
}

void ReportInvalidId(const std::string& function, const std::string& kind, int id, int length) {
    ReportOnce(function + ": invalid " + kind + "Id " + std::to_string(id) + ". inventory." + kind +
               "sAcquired.Length: " + std::to_string(length));
}

// Those of a table that the test, given a record, counts.
template <class Database, class Count>
InventoryManager::List Stored(const Database& database, Count count) {
    // Entries point at the database's own records and don't own them. The numbers are a snapshot
    // and don't follow later changes.
    InventoryManager::List list;
    for (const auto& record : *database.list())
        if (int held = record ? count(*record) : 0; held > 0) list.push_back({record.get(), held});
    return list;
}

}  // namespace

std::string InventoryManager::StoredItem::ToString() const {
    if (!item) return "Stored Item: {NULL}";
    return "Stored Item: {" + item->GetItemName() + " (" + std::to_string(item->id) + "), " +
           std::to_string(numberHeld) + " held}";
}

// --- How many

int InventoryManager::GetItemCountInInventory(int itemId) const {
    if (Item(itemId)) return CountAt(inventory.m_itemsAcquired, itemId);
    ReportInvalidId("GetItemCountInInventory", "item", itemId,
                    ItemsDatabase::Instance()->list()->size());
    return 0;
}

int InventoryManager::GetWeaponCountInInventory(int weaponId, bool excludeEquipped) const {
    if (const WeaponData* weapon = Weapon(weaponId))
        return excludeEquipped ? CountFree(*weapon)
                               : CountAt(inventory.m_weaponsAcquired, weaponId);
    ReportInvalidId("GetWeaponCountInInventory", "weapon", weaponId,
                    WeaponsDatabase::Instance()->list()->size());
    return 0;
}

int InventoryManager::GetArmorCountInInventory(int armorId, bool excludeEquipped) const {
    if (const ArmorData* armor = Armor(armorId))
        return excludeEquipped ? CountFree(*armor) : CountAt(inventory.m_armorsAcquired, armorId);
    ReportInvalidId("GetArmorCountInInventory", "armor", armorId,
                    ArmorsDatabase::Instance()->list()->size());
    return 0;
}

// Some have left the party with what can't be taken off.
int InventoryManager::CountWorn(const AbstractItem& item) const {
    // Goes through the actors that ActorManager knows, not just the current party, so pieces that
    // left with somebody still count as worn.
    int worn = 0;
    for (const auto& actor : ActorManager::Instance()->actors)
        if (actor) worn += actor->CountWorn(item);
    return worn;
}

int InventoryManager::CountHeld(const AbstractItem& item) const {
    // CountOf isn't const because it may lengthen the list. The added places are 0, so no count
    // changes by asking.
    const int* held = const_cast<InventoryManager*>(this)->CountOf(&item);
    return held ? *held : 0;
}

int InventoryManager::CountFree(const AbstractItem& item) const {
    return std::max(CountHeld(item) - CountWorn(item), 0);
}

// --- Changes

int* InventoryManager::CountOf(const AbstractItem* item) {
    // The type of the record picks the list. A null item fails each cast, so callers can pass on a
    // failed lookup and test the result.
    auto& [items, weapons, armors] = inventory;
    std::vector<int>* counts = dynamic_cast<const ItemData*>(item)     ? &items
                               : dynamic_cast<const WeaponData*>(item) ? &weapons
                               : dynamic_cast<const ArmorData*>(item)  ? &armors
                                                                       : nullptr;
    if (!counts) return nullptr;
    auto place = static_cast<size_t>(item->id);
    // Lengthening may move the whole list, so a pointer from an earlier call for the same kind
    // must not be used afterwards.
    if (counts->size() <= place) counts->resize(place + 1);
    return &(*counts)[place];
}

bool InventoryManager::TryAddOrSubtractItemCountInInventory(int itemId, int changeValue) {
    int* held = CountOf(Item(itemId));
    if (!held) return false;
    long long count = static_cast<long long>(*held) + changeValue;
    // Only additions meet the cap: with a cap of 99, 95 + 10 gives 99, while 3 - 5 goes on to
    // Saturated and gives 0.
    if (changeValue > 0) count = std::min<long long>(count, maxItemCap);
    if (changeValue != 0) *held = Saturated(count);
    return true;
}

bool InventoryManager::TrySetItemCountInInventory(int itemId, int newValue) {
    int* held = CountOf(Item(itemId));
    // Stores the number as it is, without cap or lower limit; Party::GainItem checks the range
    // before it calls.
    if (held) *held = newValue;
    return held;
}

bool InventoryManager::TryAddOrSubtractWeaponCountInInventory(int weaponIndex, int changeValue,
                                                              bool includeEquipped) {
    return ChangeEquipment(Weapon(weaponIndex), changeValue, includeEquipped);
}
bool InventoryManager::TryAddOrSubtractArmorCountInInventory(int armorIndex, int changeValue,
                                                             bool includeEquipped) {
    return ChangeEquipment(Armor(armorIndex), changeValue, includeEquipped);
}

bool InventoryManager::ChangeEquipment(const AbstractItem* item, int changeValue,
                                       bool includeEquipped) {
    int* held = CountOf(item);
    if (!held) return false;
    long long count = static_cast<long long>(*held) + changeValue;
    // Additions leave this at 0, so they never take anything off an actor.
    int worn = changeValue < 0 ? CountWorn(*item) : 0;
    // The worn pieces are the floor here: with 5 held, 2 worn and a change of -4, the count stops
    // at 2 instead of 1. The smaller of worn and held is taken so that a removal can't raise the
    // count.
    if (!includeEquipped) count = std::max<long long>(count, std::min(worn, *held));
    *held = Saturated(count);
    // In the same example with includeEquipped the count becomes 1, so one of the 2 worn pieces
    // has to come off.
    if (worn > *held) ActorManager::Instance()->ForceUnequip(*item, worn - *held);
    return true;
}

void InventoryManager::RemoveAllNormalItems() {
    for (const StoredItem& stored : foundNormalItemsList()) *CountOf(stored.item) = 0;
}

// Their own pieces, though others may wear the same.
void InventoryManager::RemoveAllWeaponsAndArmorsFromActor(ActorData& actor) {
    for (const AbstractItem* item : actor.RemovableEquips()) {
        actor.TakeOff(*item);
        // One piece goes for each item taken off, not the whole count: of 3 held, 2 remain for the
        // others.
        int& held = *CountOf(item);
        held = std::max(held - 1, 0);
    }
}

void InventoryManager::RemoveAllWeaponsAndArmors(bool includeEquipped, bool includeUnequipped) {
    // With 5 held and 2 of them taken off the party here, 3 remain, and the second step removes
    // those. Whatever is still worn, by someone outside the party for example, keeps its count
    // there.
    if (includeEquipped)
        for (ActorData* actor : ActorManager::Instance()->curPartyMembers())
            RemoveAllWeaponsAndArmorsFromActor(*actor);
    if (!includeUnequipped) return;
    for (const List& list : {foundWeaponsList(), foundArmorsList()})
        for (const StoredItem& stored : list) *CountOf(stored.item) -= CountFree(*stored.item);
}

// Weapons and armors have tables of their own, while both item kinds share one and are told apart
// by comparing the type index with Kind's number. No cap applies.
void InventoryManager::AddOneOfEach(Kind kind) {
    auto addAll = [this](const auto& database) {
        for (const auto& record : *database.list())
            if (record) ++*CountOf(record.get());
    };
    if (kind == Kind::Weapon) return addAll(*WeaponsDatabase::Instance());
    if (kind == Kind::Armor) return addAll(*ArmorsDatabase::Instance());
    for (const auto& item : *ItemsDatabase::Instance()->list())
        if (item && item->GetItemTypeIndex() == static_cast<int>(kind)) ++*CountOf(item.get());
}

// --- Lists

InventoryManager::List InventoryManager::foundItemsList() const {
    return Stored(*ItemsDatabase::Instance(), [this](const ItemData& item) {
        return CountAt(inventory.m_itemsAcquired, item.id);
    });
}

InventoryManager::List InventoryManager::foundNormalItemsList() const {
    return Stored(*ItemsDatabase::Instance(), [this](const ItemData& item) {
        bool isNormal = item.itemType == ItemData::ItemType::Normal;
        return isNormal ? CountAt(inventory.m_itemsAcquired, item.id) : 0;
    });
}

InventoryManager::List InventoryManager::foundKeyItemsList() const {
    return Stored(*ItemsDatabase::Instance(), [this](const ItemData& item) {
        bool isNormal = item.itemType == ItemData::ItemType::Normal;
        return isNormal ? 0 : CountAt(inventory.m_itemsAcquired, item.id);
    });
}

InventoryManager::List InventoryManager::availableItemsInBattleList() const {
    List items = foundNormalItemsList();
    std::erase_if(items, [](const StoredItem& stored) {
        return !dynamic_cast<const ItemData*>(stored.item)->CanUseInBattle();
    });
    return items;
}

InventoryManager::List InventoryManager::foundWeaponsList() const {
    return Stored(*WeaponsDatabase::Instance(), [this](const WeaponData& weapon) {
        return CountAt(inventory.m_weaponsAcquired, weapon.id);
    });
}

InventoryManager::List InventoryManager::foundArmorsList() const {
    return Stored(*ArmorsDatabase::Instance(), [this](const ArmorData& armor) {
        return CountAt(inventory.m_armorsAcquired, armor.id);
    });
}

// Here numberHeld means the free pieces: 3 held and 2 worn give 1, and a record with none free is
// left out. Both weapon places get the same list.
InventoryManager::List InventoryManager::FreeEquipment(EquipType type) const {
    if (type == EquipType::Weapon || type == EquipType::Weapon2)
        return Stored(*WeaponsDatabase::Instance(),
                      [this](const WeaponData& weapon) { return CountFree(weapon); });
    return Stored(*ArmorsDatabase::Instance(), [&](const ArmorData& armor) {
        // An armor's own numbers run one below those of EquipType, so an armor with equipType 1
        // fits place 2.
        bool isForThere = type == EquipType::None ||
                          static_cast<int>(armor.equipType) + 1 == static_cast<int>(type);
        return isForThere ? CountFree(armor) : 0;
    });
}

// --- The savegame record

void InventoryManager::PushInventorySaveData() {
    RPGSavegameDataManager::Instance()->curRPGSavegameData().inventory = inventory;
}

void InventoryManager::PullInventorySaveData() {
    inventory = RPGSavegameDataManager::Instance()->curRPGSavegameData().inventory;
    // Each loaded number is brought into the range from 0 to 999999, so -3 becomes 0. maxItemCap
    // isn't applied, so 150 stays 150.
    for (auto* counts :
         {&inventory.m_itemsAcquired, &inventory.m_weaponsAcquired, &inventory.m_armorsAcquired})
        for (int& count : *counts) count = std::clamp(count, 0, 999999);
}

}  // namespace Plotwright
