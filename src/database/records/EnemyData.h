#pragma once

#include "database/records/AbstractItem.h"
#include "database/records/ActionPattern.h"
#include "database/records/CharacterBattleStats.h"
#include "database/records/TraitData.h"
#include "services/localization/LocGender.h"

namespace Plotwright {

class ArmorData;
class ItemData;
class WeaponData;

class EnemyData : public Record {
    ENGINE_RECORD(EnemyData, Record)

    // What it may leave behind: ["Item", "Candle stub", 4] in one of four fights.
    struct DropItemData {
        ENGINE_RECORD(DropItemData)

        enum class Type { None, Item, Weapon, Armor, MagPlaceholderDisplay };
        MEMBER_ENUM_NAMES(Type, None, Item, Weapon, Armor, MagPlaceholderDisplay)

        Type type = Type::None;
        int dataIndex = 0;
        int probabilityDenominator = 0;

        // The record with that id, whatever the type; none when there is no such record.
        ItemData* item() const;
        WeaponData* weapon() const;
        ArmorData* armor() const;
        AbstractItem* GetAbstractItem() const;  // of its type

        bool TryDropCalculation() const;
        static bool EqualData(const DropItemData& a, const DropItemData& b) {
            return a.type == b.type && a.dataIndex == b.dataIndex;
        }
        std::string ToString() const;

        void ReadFrom(const engine::Json& from, engine::References& references);
    };

    LocalizedString enemyName;
    LocGender locGender;
    CharacterBattleStats battleStats;
    std::vector<TraitData> traitData;
    std::vector<ActionPattern> actionPatterns;

    // --- What a victory brings
    int expReward = 0, goldReward = 0;
    std::vector<DropItemData> dropItems;

    // --- How it looks
    engine::Ref<engine::Sprite> battlerGraphic;
    float battlerGraphicScale = 2;
    int hueOffset = 0;
    engine::Vector2 singleTargetAnimationOffset;
    bool blockBattlerGraphicRefresh = false;  // the picture stays whatever it turns into
    float selectionMaxHighlightValue = 0.5f;  // while the player chooses a target
    bool setScreenFadeOverlayOnDeath = false;
    bool overrideMotionAppear = false, overrideMotionStandby = false,
         overrideMotionCollapse = false;
    int motionAppear = 0, motionStandby = 0, motionCollapse = 0;  // where overridden

    int GetWordCount() const override;
};

}  // namespace Plotwright
