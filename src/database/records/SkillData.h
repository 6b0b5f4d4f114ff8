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

    LocalizedString skillName, description;
    PlatformStringOverrides skillNamePlatformOverrides, descriptionPlatformOverrides;
    engine::Ref<engine::Sprite> icon;
    RecordId<Table::SkillTypes> skillTypeIndex;  // the menu that it stands in

    // --- Price and conditions
    int mpCost = 0, tpCost = 0;
    // The user wields a weapon of one of these types, if any is named.
    RecordId<Table::WeaponTypes> requiredWeapon1Index, requiredWeapon2Index;

    // --- Use
    UseScope scope = UseScope::None;
    Plotwright::Occasion occasion = Plotwright::Occasion::Always;
    int speed = 0;
    float successRate = 0;  // percent
    int repeats = 1;
    int tpGain = 10;
    Plotwright::HitType hitType = Plotwright::HitType::CertainHit;
    Plotwright::DamageData damageData;
    std::vector<Plotwright::EffectsData> effectsData;
    bool canUseOnDeadMember = false;

    // --- What is seen of it
    RecordId<Table::Animations> animationIndex;
    LocalizedString message;  // "%1 strikes a light!"
    PlatformStringOverrides useMessagePlatformOverrides;
    SkillMessageMode skillMessageMode = SkillMessageMode::ShowMessageOnSkillStart;
    bool showUsingMessageAsSecondary = false;
    bool skipPostSkillDelay = false;
    bool motionActionSet = false;  // the user moves, too
    int motionAction = 0;
    bool antiFail = false;  // a miss isn't shown
    bool oneAnimation = false;

    // --- The player's part
    bool usesTimedHits = false;
    Plotwright::TimedHitConfig timedHitConfig;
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
    engine::Sprite* GetIcon() const;          // that of a control where there is one
    std::string GetAnimationAddress() const;  // empty without an animation
    int GetWordCount() const override;

    // --- BaseItemSkillData
    UseScope Scope() const override { return scope; }
    Plotwright::Occasion Occasion() const override { return occasion; }
    int Speed() const override { return speed; }
    float SuccessRate() const override { return successRate; }
    int Repeats() const override { return repeats; }
    int TpGain() const override { return tpGain; }
    Plotwright::HitType HitType() const override { return hitType; }
    int AnimationIndex() const override { return animationIndex; }
    const Plotwright::DamageData& DamageData() const override { return damageData; }
    const std::vector<Plotwright::EffectsData>& EffectsData() const override { return effectsData; }
    const Plotwright::TimedHitConfig& TimedHitConfig() const override { return timedHitConfig; }
    bool UsesTimedHits() const override { return usesTimedHits; }
    bool CanUseOnDeadMember() const override { return canUseOnDeadMember; }
    bool CanUseInBattle() const override;
    bool CanUseFromMenu() const override;
    bool AntiFail() const override { return antiFail; }
    bool SkipPostSkillDelay() const override { return skipPostSkillDelay; }

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
