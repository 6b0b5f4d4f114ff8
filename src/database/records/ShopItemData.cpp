/*
 * Reads a shop's good from any of its written forms and finds its record in the database of items,
 * weapons or armors. itemType says which table databaseIndex belongs to, in reading as in looking
 * up, so the two must be changed together.
 */
#include "database/records/ShopItemData.h"

#include "database/records/ArmorsDatabase.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(ShopItemData, itemType, databaseIndex, standardPrice, specifiedPrice, useItemCount,
              itemCountGVRef)

AbstractItem* ShopItemData::GetAbstractItem() const {
    switch (itemType) {
        case ItemType::Item:
            return GetItemData();
        case ItemType::Weapon:
            return GetWeaponData();
        case ItemType::Armor:
            return GetArmorData();
    }
    return nullptr;
}

// Guards the three typed getters: the same number is a valid id in other tables too, and would
// give an unrelated record there.
bool ShopItemData::IsOfType(ItemType type, const char* function) const {
    if (itemType != type)
        engine::LogError(std::string(function) + "() error; itemType is not ItemType." +
                         engine::EnumName(type) + ". itemType: " + engine::EnumName(itemType));
    return itemType == type;
}

ItemData* ShopItemData::GetItemData() const {
    if (!IsOfType(ItemType::Item, "GetItemData")) return nullptr;
    return ItemsDatabase::Instance()->GetElement(databaseIndex);
}
WeaponData* ShopItemData::GetWeaponData() const {
    if (!IsOfType(ItemType::Weapon, "GetWeaponData")) return nullptr;
    return WeaponsDatabase::Instance()->GetElement(databaseIndex);
}
ArmorData* ShopItemData::GetArmorData() const {
    if (!IsOfType(ItemType::Armor, "GetArmorData")) return nullptr;
    return ArmorsDatabase::Instance()->GetElement(databaseIndex);
}

void ShopItemData::ReadFrom(const engine::Json& from, engine::References& references) {
    // A list is the good itself. An object without "good" has the fields under their own names;
    // one with "good" must have "stock" and nothing else.
    if (!from.IsObject()) return ReadGood(from, references);
    if (!from["good"]) return ClassInfo().ReadFields(from, this, references);
    ReadGood(from["good"], references);
    // The good has been read by now, so after this error it remains, without a count.
    if (!from["stock"] || from.Count() != 2)
        return from.ReportExpected("\"good\" and \"stock\", the variable that counts it");
    useItemCount = true;
    engine::TypeOf<GameVariableReference>().Read(from["stock"], &itemCountGVRef, references);
}

void ShopItemData::ReadGood(const engine::Json& from, engine::References& references) {
    if (from.Count() < 2 || from.Count() > 3)
        return from.ReportExpected(
            "a good such as [\"Item\", \"Potion\"], with a price or without");
    // In the order of ItemType, whose value is the index: Weapon is 1 and gives Table::Weapons.
    constexpr Table tables[] = {Table::Items, Table::Weapons, Table::Armors};
    auto part = from.begin();
    // The type comes first because it decides in which table the name is looked up. ["Weapon",
    // "Toll blade", 80] has three parts, so standardPrice becomes false and specifiedPrice 80;
    // with two parts specifiedPrice is left alone.
    engine::TypeOf<ItemType>().Read(*part, &itemType, references);
    databaseIndex = ReadRecordId(tables[static_cast<size_t>(itemType)], *++part);
    standardPrice = from.Count() == 2;
    if (!standardPrice) engine::TypeOf<int>().Read(*++part, &specifiedPrice, references);
}

}  // namespace Plotwright
