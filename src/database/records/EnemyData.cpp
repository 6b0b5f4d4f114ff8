/*
 * Reads the drops of an enemy, finds the records they stand for and rolls whether they fall. The
 * type of a drop decides which database its dataIndex belongs to, both when the name in the file
 * is turned into an id and when the record is fetched later.
 */
#include "database/records/EnemyData.h"

#include "core/utilities/Text.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"

namespace Plotwright {

ENGINE_FIELDS(EnemyData, enemyName, locGender, battleStats, traitData, actionPatterns, expReward,
              goldReward, dropItems, battlerGraphic, battlerGraphicScale, hueOffset,
              singleTargetAnimationOffset, blockBattlerGraphicRefresh, selectionMaxHighlightValue,
              setScreenFadeOverlayOnDeath, overrideMotionAppear, overrideMotionStandby,
              overrideMotionCollapse, motionAppear, motionStandby, motionCollapse)
ENGINE_FIELDS(EnemyData::DropItemData, type, dataIndex, probabilityDenominator)

using Drop = EnemyData::DropItemData;

// These three don't look at the type, and the same id can exist in several databases.
// GetAbstractItem picks the one that fits.
ItemData* Drop::item() const { return ItemsDatabase::Instance()->GetElement(dataIndex); }
WeaponData* Drop::weapon() const { return WeaponsDatabase::Instance()->GetElement(dataIndex); }
ArmorData* Drop::armor() const { return ArmorsDatabase::Instance()->GetElement(dataIndex); }

AbstractItem* Drop::GetAbstractItem() const {
    switch (type) {
        case Type::Item:
            return item();
        case Type::Weapon:
            return weapon();
        case Type::Armor:
            return armor();
        // None and MagPlaceholderDisplay have no record.
        default:
            return nullptr;
    }
}

bool Drop::TryDropCalculation() const {
    // A denominator of 0 or less means no drop, and leaving here also keeps the division below
    // from meeting a zero.
    if (type == Type::None || type == Type::MagPlaceholderDisplay || probabilityDenominator <= 0)
        return false;
    // With 4 the draw has to be at most 0.25; with 1 the limit is 1, so the drop is certain.
    return engine::Random::Range(0.0f, 1.0f) <= 1 / static_cast<float>(probabilityDenominator);
}

std::string Drop::ToString() const {
    // May be null, for a type without records or an unknown id, and is then written as NULL.
    const AbstractItem* record = GetAbstractItem();
    return "[" + (record ? "Name: " + record->GetItemName() : "NULL") +
           ", type: " + engine::EnumName(type) + ", dataIndex: " + std::to_string(dataIndex) + "]";
}

void Drop::ReadFrom(const engine::Json& from, engine::References& references) {
    if (!from.IsList() || from.Count() != 3)
        return from.ReportExpected("a drop such as [\"Item\", \"Potion\", 4], one in 4 times");
    auto part = from.begin();
    // The type must be read first, since it chooses the table in which the name is looked up.
    // ["Item", "Potion", 4] searches Items, and for a type without a table dataIndex stays as it
    // is.
    engine::TypeOf<Type>().Read(*part, &type, references);
    ++part;
    if (type == Type::Item) dataIndex = ReadRecordId(Table::Items, *part);
    if (type == Type::Weapon) dataIndex = ReadRecordId(Table::Weapons, *part);
    if (type == Type::Armor) dataIndex = ReadRecordId(Table::Armors, *part);
    // Steps past the name to the third part; the count checked above guarantees that it exists.
    engine::TypeOf<int>().Read(*++part, &probabilityDenominator, references);
}

// Only the name counts as text here.
int EnemyData::GetWordCount() const {
    return UtilityFunctions::CountWords(std::vector<std::string>{enemyName});
}

}  // namespace Plotwright
