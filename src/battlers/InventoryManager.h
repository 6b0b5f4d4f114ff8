#pragma once

#include <vector>

#include "battlers/ActorData.h"
#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/records/AbstractItem.h"

namespace Plotwright {

// The party's bag: how many it has of every item, weapon and armor, what is worn included. All
// lists are made when someone asks for them, by id.
class InventoryManager : public GameManagementBehaviour<InventoryManager> {
    ENGINE_CLASS(InventoryManager, engine::Component)

public:
    struct SerializedInventoryState {
        ENGINE_RECORD(SerializedInventoryState)
        std::vector<int> m_itemsAcquired, m_weaponsAcquired, m_armorsAcquired;  // by id
    };
    struct StoredItem {
        const AbstractItem* item;
        int numberHeld;
        int databaseIndex() const { return item->id; }
        std::string ToString() const;
    };
    using List = std::vector<StoredItem>;

    SerializedInventoryState inventory;
    bool enforceItemCap = true;  // in shops
    int maxItemCap = 99;         // of each item; weapons and armors have none outside of shops

    // --- How many. An id that isn't a record's is an error and gives 0.
    int GetItemCountInInventory(int itemId) const;
    int GetWeaponCountInInventory(int weaponId, bool excludeEquipped) const;
    int GetArmorCountInInventory(int armorId, bool excludeEquipped) const;
    int CountHeld(const AbstractItem& item) const;
    int CountFree(const AbstractItem& item) const;  // not worn by anybody

    // --- Changes. False for an id that isn't a record's. Of less than there is, all goes.
    bool TryAddOrSubtractItemCountInInventory(int itemId, int changeValue);
    bool TrySetItemCountInInventory(int itemId, int newValue);
    // With `includeEquipped`, what nobody wears goes first, then they take it off.
    bool TryAddOrSubtractWeaponCountInInventory(int weaponIndex, int changeValue,
                                                bool includeEquipped = true);
    bool TryAddOrSubtractArmorCountInInventory(int armorIndex, int changeValue,
                                               bool includeEquipped = true);
    void ResetInventory() { inventory = {}; }
    void RemoveAllNormalItems();  // key items stay
    void RemoveAllWeaponsAndArmorsFromActor(ActorData& actor);
    void RemoveAllWeaponsAndArmors(bool includeEquipped, bool includeUnequipped);
    // For testing: another one of everything.
    enum class Kind { Item = 1, KeyItem, Weapon, Armor };
    void AddOneOfEach(Kind kind);

    // --- Lists
    List foundItemsList() const;
    List foundNormalItemsList() const;
    List foundKeyItemsList() const;
    List availableItemsInBattleList() const;
    List foundWeaponsList() const;
    List foundArmorsList() const;
    // What nobody wears, for that place; for None all armor.
    List FreeEquipment(EquipType type) const;

    // --- From the menu: InventoryManagerUse.cpp
    // On the actor with that id, for what is meant for one; false when it can't do anything.
    bool TryUseItem(int itemIndex, int targetIndex);

    // --- In shops: InventoryManagerShop.cpp. What can't be is an error and changes nothing.
    // Says whether it was bought.
    bool PurchaseItem(const AbstractItem* item, int addCount, int finalCost,
                      GameVariable* moneyVariable);
    void SellItem(const AbstractItem* item, int sellCount, int finalCost,
                  GameVariable* moneyVariable);

    // --- The savegame record
    void PushInventorySaveData();
    void PullInventorySaveData();

private:
    int CountWorn(const AbstractItem& item) const;
    int* CountOf(const AbstractItem* item);  // none where there is no record
    bool ChangeEquipment(const AbstractItem* item, int changeValue, bool includeEquipped);
};

}  // namespace Plotwright
