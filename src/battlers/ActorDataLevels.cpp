// How an actor gains experience, levels and skills.

#include <algorithm>
#include <limits>

#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "battlers/BattleWords.h"
#include "database/records/SkillsDatabase.h"
#include "engine/kernel/Log.h"
#include "engine/math/Truncate.h"

namespace Plotwright {
namespace {

// The sum is made in long long and capped, so it can't overflow: 2147483000 + 1000 gives
// 2147483647. There is no lower cap, and AddExp passes only positive amounts.
int Sum(int a, int b) {
    constexpr long long most = std::numeric_limits<int>::max();
    return static_cast<int>(std::min(static_cast<long long>(a) + b, most));
}

}  // namespace

// --- Experience

int ActorData::AddExp(int amount) {
    // The result is the number of levels gained, which is 0 if the amount is 0 or negative.
    if (amount <= 0) return 0;
    int before = level;
    SetExp(Sum(curExp, amount));
    return level - before;
}

// Less experience never takes a level away.
void ActorData::SetExp(int newExp) {
    curExp = std::max(newExp, 0);
    RefreshLevelFromExp();
}

void ActorData::RefreshLevelFromExp() {
    const ClassData* data = currentClass();
    // The entry at index n is the total needed for level n. With totals 0, 0, 10, 30, level 1 and
    // 35 experience, the loop reaches 2, then 3, and stops as there is no entry 4. SetLevel must
    // raise the level in each round, or the loop would not end.
    while (data && level < MaxLevel && level + 1 < data->expTotals.size() &&
           data->expTotals[level + 1] <= curExp)
        SetLevel(level + 1, false, false);
}

void ActorData::SetLevel(int newLevel, bool showLevelUpMessage, bool resetExpToLevel) {
    const ClassData* data = currentClass();
    const int levels = data ? data->expTotals.size() : 0;
    // Without a class, levels is 0 and every level is refused, so data can't be null further down.
    // A table of 100 entries allows levels 1 to 99.
    if (newLevel <= 0 || newLevel >= levels)
        return engine::LogError(
            "Cannot SetLevel; newLevel out of range. newLevel: " + std::to_string(newLevel) +
            "; maxLevels: " + std::to_string(levels));
    const int before = level;
    std::vector<SkillData*> gained = GetSkillsUnlockedBetweenLevels(before, newLevel);
    level = newLevel;
    if (resetExpToLevel) curExp = data->expTotals[newLevel];
    RefreshBaseBattleParameters();
    if (level > before && showLevelUpMessage) ShowLevelUp(gained);
    // This only adds skills, so going down a level takes none away.
    RefreshUnlockedSkills(false);
}

void ActorData::ShowLevelUp(const std::vector<SkillData*>& gained) const {
    using Terms = TermsDatabase;
    std::string levelWord = Terms::Instance()->GetBasicTermString(Terms::BasicTerm::Level);
    std::string text = BattleSystem::BattleMessage(Terms::MessageTerm::LevelUp, characterName(),
                                                   levelWord, std::to_string(level));
    // The skills join the level text in a single message, one line each.
    for (const SkillData* skill : gained)
        text += "\n" +
                BattleSystem::BattleMessage(Terms::MessageTerm::ObtainSkill, skill->GetSkillName());
    BattleSystem::BattleStage::Current().ShowMessage(text);
}

void ActorData::NormalizeEXPToPartyLeader(float expGainPerc, int minExpGain) {
    const ActorData* leader = ActorManager::Instance()->partyLeader();
    if (!leader) return;
    // With 1000 for the leader, 400 for the actor and a share of 0.5, the gain is 300. An actor
    // ahead of the leader gets a negative gain, which minExpGain replaces if it is larger; AddExp
    // ignores what is still 0 or less.
    int gain = engine::Truncate(static_cast<float>(leader->curExp - curExp) * expGainPerc);
    AddExp(std::max(gain, minExpGain));
}

int ActorData::GetCurExpToNextLevel() const {
    // Totals count from the very beginning, not from the current level: a total of 30 with 22
    // experience leaves 8.
    return GetRelativeExpToNextLevel() < 0 ? -1 : GetTotalExpToNextLevel() - curExp;
}

int ActorData::GetExpAboveCurLevel() const {
    const ClassData* data = currentClass();
    return data && level < data->expTotals.size() ? curExp - data->expTotals[level] : 0;
}

int ActorData::GetTotalExpToNextLevel() const {
    const ClassData* data = currentClass();
    // Without a class or a further entry the result is 0, which is then no real threshold.
    return data && level + 1 < data->expTotals.size() ? data->expTotals[level + 1] : 0;
}

// --- Skills

bool ActorData::HasLearnedSkill(int skillIndex) const {
    // A negative index becomes a huge number in the cast and so counts as not learned, like one
    // past the end.
    auto place = static_cast<size_t>(skillIndex);
    return place < skillsUnlocked.size() && skillsUnlocked[place].isOn;
}

void ActorData::SetSkillUnlocked(int skillIndex, bool unlocked) {
    auto place = static_cast<size_t>(skillIndex);
    if (place < skillsUnlocked.size())
        skillsUnlocked[place].isOn = unlocked;
    else
        engine::LogError(
            "UnlockSkill: skillIndex out of range. skillIndex: " + std::to_string(skillIndex) +
            "; skillsUnlocked.Length: " + std::to_string(skillsUnlocked.size()));
}

// A savegame from before there were more skills keeps what it has.
void ActorData::RefreshUnlockedSkills(bool resetAllSkills) {
    if (resetAllSkills) skillsUnlocked.clear();
    auto count = static_cast<size_t>(SkillsDatabase::Instance()->list()->size());
    // The list only grows, and it does so before the class is checked, so it has its full size
    // even for an actor without a class. SetSkillUnlocked relies on that, as it never grows the
    // list itself.
    if (skillsUnlocked.size() < count) skillsUnlocked.resize(count);
    const ClassData* data = currentClass();
    if (!data) return;
    for (const ClassData::SupportedSkill& supported : data->supportedSkills)
        if (level >= supported.level && supported.skill())
            skillsUnlocked[static_cast<size_t>(supported.skillIndex)].isOn = true;
}

std::vector<SkillData*> ActorData::GetSkillsUnlockedBetweenLevels(int oldLevel,
                                                                  int newLevel) const {
    std::vector<SkillData*> skills;
    std::vector<int> types = GenerateSupportedSkillTypesList();
    const ClassData* data = currentClass();
    if (!data) return skills;
    for (const ClassData::SupportedSkill& supported : data->supportedSkills) {
        SkillData* skill = supported.skill();
        // The old level is excluded and the new one included: going from 3 to 5 finds the skills
        // of 4 and 5. If the level falls or stays, nothing is found.
        bool isNew = oldLevel < supported.level && supported.level <= newLevel;
        // Skills of a type that the actor's traits don't add are kept out of the message, though
        // RefreshUnlockedSkills still unlocks them.
        if (skill && isNew && std::ranges::count(types, skill->skillTypeIndex.value) > 0)
            skills.push_back(skill);
    }
    return skills;
}

std::vector<int> ActorData::GenerateSupportedSkillTypesList() const {
    std::vector<int> types;
    for (int type : FeaturesSet(TraitType::AddSkillType)) BattleSystem::AddOnce(types, type);
    return types;
}

}  // namespace Plotwright
