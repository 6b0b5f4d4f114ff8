#pragma once

#include "database/records/BaseItemSkillData.h"
#include "database/records/Records.h"
#include "database/records/SkillComboDataCollection.h"
#include "database/text/PlatformStringOverrides.h"
#include "engine/picture/Sprite.h"
#include "services/localization/LocGender.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

enum class SkillMessageMode {
    ShowMessageOnSkillStart,
    ShowMessageOnSkillComplete,
    DontShowMessage
};
ENUM_NAMES(SkillMessageMode, ShowMessageOnSkillStart, ShowMessageOnSkillComplete, DontShowMessage)

// Something that a battler can do; attacking and guarding are skills too. In files it succeeds
// unless they say otherwise.
class SkillData : public Record, public BaseItemSkillData {
    ENGINE_RECORD(SkillData, Record)

    SkillData() {
        repeats = 1;
        tpGain = 10;
    }

    LocalizedString skillName, description;
    PlatformStringOverrides skillNamePlatformOverrides, descriptionPlatformOverrides;
    engine::Ref<engine::Sprite> icon;
    RecordId<Table::SkillTypes> skillTypeIndex;  // the menu that it stands in

    // --- Price and conditions
    int mpCost = 0, tpCost = 0;
    // The user wields a weapon of one of these types, if any is named.
    RecordId<Table::WeaponTypes> requiredWeapon1Index, requiredWeapon2Index;

    // --- What is seen of it
    LocalizedString message;  // "%1 strikes a light!"
    PlatformStringOverrides useMessagePlatformOverrides;
    SkillMessageMode skillMessageMode = SkillMessageMode::ShowMessageOnSkillStart;
    bool showUsingMessageAsSecondary = false;
    bool motionActionSet = false;  // the user moves, too
    int motionAction = 0;

    // --- The player's part
    bool usesTimedHits = false;
    bool hasCombos = false;  // it begins one
    SkillComboDataCollection comboData;
    bool comboOnly = false;
    int comboMax = 0;  // inputs

    int SkillCost() const { return UsesTp() ? tpCost : mpCost; }
    bool UsesTp() const { return tpCost > 0; }
    std::string GetSkillName() const;
    std::string GetDescription() const;
    std::string GetFinalDescription() const;  // with icons for the controls it speaks of
    std::string GetUseMessage(const std::string& userName, const LocGender& gender) const;
    engine::Sprite* GetIcon() const;  // that of a control where there is one
    int GetWordCount() const override;

    bool UsesTimedHits() const override { return usesTimedHits; }
    bool CanUseFromMenu() const override;

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
