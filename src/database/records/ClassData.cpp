/*
 * Answers what a class gives at a level and which of its skills a set of traits opens. Numbers
 * come from the level curves, with -1 for anything outside them. For the skills, the traits are
 * first reduced to skill types, then the class's list is filtered and grouped by them.
 */
#include "database/records/ClassData.h"

#include <algorithm>

#include "core/utilities/Text.h"
#include "database/records/SkillsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(ClassData, className, expTotals, MHPCurve, MMPCurve, ATKCurve, DEFCurve, MATCurve,
              MDFCurve, AGICurve, LUKCurve, supportedSkills, traitData, allBattleCommands, usesTp)
ENGINE_FIELDS(ClassData::SupportedSkill, level, skillIndex, note)

SkillData* ClassData::SupportedSkill::skill() const {
    return SkillsDatabase::Instance()->GetElement(skillIndex);
}

int ClassData::GetParameterAtLevel(BattleParameter parameter, int level) const {
    // The order must match the numbers of BattleParameter, which serve as the index.
    const LevelCurve* curves[] = {&MHPCurve, &MMPCurve, &ATKCurve, &DEFCurve,
                                  &MATCurve, &MDFCurve, &AGICurve, &LUKCurve};
    auto index = static_cast<size_t>(parameter);
    // The index is checked first, because the last test already uses it to pick a curve.
    if (index >= std::size(curves) || level < 0 || level >= curves[index]->size()) return -1;
    return (*curves[index])[level];
}

int ClassData::GetRelativeExpToNextlevel(int curLevel) const {
    // The next level must exist as well: if the smaller bound is 100, level 98 is the last with an
    // answer. With totals of 30 at level 2 and 80 at level 3, level 2 gives 50.
    if (curLevel < 1 || curLevel + 1 >= std::min(expTotals.size(), LevelCurve::LEVELS)) return -1;
    return expTotals[curLevel + 1] - expTotals[curLevel];
}

std::vector<int> ClassData::GetSkillTypesForSkillList(const std::vector<TraitData>& traits) {
    std::vector<int> types;
    for (const TraitData& trait : traits)
        if (trait.traitType == TraitData::TraitType::AddSkillType) types.push_back(trait.dataIndex);
    return types;
}

SDictionary<int, std::vector<ClassData::SupportedSkill>> ClassData::GetSupportedSkillsBySkillType(
    const std::vector<TraitData>& fullTraitData) const {
    std::vector<int> types = GetSkillTypesForSkillList(fullTraitData);
    SDictionary<int, std::vector<SupportedSkill>> skillsByType;
    // The level that teaches a skill isn't compared here, so the result also has skills that are
    // still to be learned.
    for (size_t i = 0; i < supportedSkills.size(); ++i) {
        SkillData* skill = supportedSkills[i].skill();
        if (!skill) {
            engine::LogError("Supported skill at index " + std::to_string(i) +
                             " is null. Check SkillsDatabase and confirm that skill exists (" +
                             name + ")");
            continue;
        }
        int type = skill->skillTypeIndex;
        // Only asks whether the type is there, so a type opened by two traits doesn't list its
        // skills twice.
        if (std::ranges::count(types, type) == 0) continue;
        // A type gets its entry with its first skill; an opened type without skills in this class
        // has no key.
        if (!skillsByType.ContainsKey(type)) skillsByType.Add(type, {});
        skillsByType[type].push_back(supportedSkills[i]);
    }
    return skillsByType;
}

int ClassData::GetWordCount() const {
    return UtilityFunctions::CountWords(std::vector<std::string>{className});
}

}  // namespace Plotwright
