#pragma once

#include "cutscene/variables/GameVariableReference.h"

namespace Plotwright {

class AbstractItem;
class ArmorData;
class ItemData;
class WeaponData;

// A good in a shop. A file writes it as a list, with a price if it isn't the usual one:
//     ["Item", "Tallow bread"], ["Weapon", "Toll blade", 80]
// or, where there are only so many,
//     {"good": ["Item", "Candle stub"], "stock": "Global.stubsInDripping"}
class ShopItemData {
    ENGINE_RECORD(ShopItemData)

    enum class ItemType { Item, Weapon, Armor };
    MEMBER_ENUM_NAMES(ItemType, Item, Weapon, Armor)

    ItemType itemType = ItemType::Item;
    int databaseIndex = 0;
    bool standardPrice = true;  // the record's own
    int specifiedPrice = 10;    // or else this
    bool useItemCount = false;  // as many as the variable says
    GameVariableReference itemCountGVRef{{GameVariableType::Int}};

    // None when there is no such record; asked for another type, with an error.
    AbstractItem* GetAbstractItem() const;
    ItemData* GetItemData() const;
    WeaponData* GetWeaponData() const;
    ArmorData* GetArmorData() const;

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    bool IsOfType(ItemType type, const char* function) const;
    void ReadGood(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
