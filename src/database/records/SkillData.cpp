/*
 * Reads a skill and prepares its texts and icon for display. Name, description and message pass
 * through their platform overrides first; only then are control icons, gender tags or the user's
 * name worked in.
 */
#include "database/records/SkillData.h"

#include "core/utilities/Text.h"
#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(SkillData, skillName, description, skillNamePlatformOverrides,
              descriptionPlatformOverrides, icon, skillTypeIndex, mpCost, tpCost,
              requiredWeapon1Index, requiredWeapon2Index, scope, occasion, speed, successRate,
              repeats, tpGain, hitType, damageData, effectsData, canUseOnDeadMember, animationIndex,
              message, useMessagePlatformOverrides, skillMessageMode, showUsingMessageAsSecondary,
              skipPostSkillDelay, motionActionSet, motionAction, antiFail, oneAnimation,
              usesTimedHits, timedHitConfig, hasCombos, comboData, comboOnly, comboMax)

void SkillData::ReadFrom(const engine::Json& from, engine::References& references) {
    // Set before the fields are read, so that a file's own value replaces it and a file without
    // one leaves 100.
    successRate = 100;
    ClassInfo().ReadFields(from, this, references);
}

std::string SkillData::GetSkillName() const {
    return skillNamePlatformOverrides.TryOverrideString(skillName);
}
std::string SkillData::GetDescription() const {
    return descriptionPlatformOverrides.TryOverrideString(description);
}
std::string SkillData::GetFinalDescription() const {
    return RURUrezaUtils::ParseStringForControlIcons(GetDescription());
}

// Gender tags are resolved before the name goes in, so nothing in a name is taken for a tag.
std::string SkillData::GetUseMessage(const std::string& userName, const LocGender& gender) const {
    std::string text = LocGender::ParseStringForGenderTags(
        useMessagePlatformOverrides.TryOverrideString(message), gender.GetCurGender());
    // The search goes on behind the inserted name: with a name of four letters, "%1 strikes a
    // light!" continues at 4. Otherwise a name containing "%1" would be replaced without end.
    for (size_t at = 0; (at = text.find("%1", at)) != text.npos; at += userName.size())
        text.replace(at, 2, userName);
    return text;
}

engine::Sprite* SkillData::GetIcon() const {
    engine::Sprite* ofControl = GraphicsDatabase::Instance()->GetControlIcon(icon);
    return ofControl ? ofControl : icon.Get();
}

bool SkillData::CanUseFromMenu() const {
    return occasion == Plotwright::Occasion::Always || occasion == Plotwright::Occasion::MenuScreen;
}

// Counts the plain texts; the platform overrides are left out.
int SkillData::GetWordCount() const {
    return UtilityFunctions::CountWords(std::vector<std::string>{skillName, description, message});
}

}  // namespace Plotwright
