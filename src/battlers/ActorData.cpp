/*
 * Sets up an actor from their record, mends them after loading, and answers what they are called,
 * how they look and how strong they are. InitializeActor fills in the starting values and ends in
 * RefreshData, which brings the values back into range, works out the base stats and skills, and
 * passes on to Refresh for the names. A name or picture given as an override goes before the
 * record's. A missing record leaves the set-up undone, and the lookups then fall back to empty or
 * default answers or to -1.
 */
#include "battlers/ActorData.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/BattleStage.h"
#include "database/assets/GraphicsDatabase.h"
#include "database/records/ActorsDatabase.h"
#include "database/records/ArmorData.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/math/Truncate.h"
#include "overworld/maps/EasyModeFeatures.h"

namespace Plotwright {

ENGINE_FIELDS(ActorData, actorIndex, initialized, inParty, curExp, m_weaponIndex, m_shieldIndex,
              m_headIndex, m_bodyIndex, m_accessoryIndex, backupEquips, skillsUnlocked,
              overrideCharacterGraphicIndexedStringKey, overrideFaceGraphicKey,
              overrideCharacterName, overrideNickname, m_baseBattleStats)

const engine::Type& ActorData::Flag::FieldType() { return engine::TypeOf<bool>(); }

ActorData::ActorData(int actorIndex) : actorIndex(actorIndex) {
    if (const ActorBaseData* record = baseData()) currentClassIndex = record->classIndex;
}

const ActorBaseData* ActorData::baseData() const {
    return ActorsDatabase::Instance()->GetElement(actorIndex);
}

// --- Set-up

void ActorData::InitializeActor() {
    const ActorBaseData* record = baseData();
    if (!record) return;
    Initialize();
    currentClassIndex = record->classIndex;
    level = record->initialLevel;
    ClearStates();
    ClearBuffs();
    ClearParamPlus();
    ClearTP();
    // Filled only now that class, level and the cleared bonuses stand. Gear comes after, so
    // RefreshData has to clamp both gauges once more.
    hp = mhp();
    mp = mmp();
    InitializeEquipment();
    RefreshData();
    initialized = true;
}

void ActorData::Refresh() {
    // battlerName is what the battle messages print, so a name given by an event reaches them
    // through here.
    name = battlerName = characterName();
    Ally::Refresh();
}

void ActorData::RefreshData() {
    const ActorBaseData* record = baseData();
    if (!record) return;
    // Has to come first: without a class, ValidateStatusVariables returns at once and the base
    // stats stay at their defaults.
    if (!currentClass()) currentClassIndex = record->classIndex;
    ValidateStatusVariables();
    RefreshBaseBattleParameters();
    RefreshUnlockedSkills(false);
    // A name without a key is the player's own; whether it is isn't saved.
    for (LocalizedString* text : {&overrideCharacterName, &overrideNickname})
        text->p_lockRefresh = !text->hasId();
    Refresh();
}

void ActorData::ValidateStatusVariables() {
    const ActorBaseData* record = baseData();
    const ClassData* data = currentClass();
    if (!record || !data) return;
    // The inner clamp keeps the lower bound from passing MaxLevel, which std::clamp requires. With
    // an initial level of 5, a saved 3 becomes 5; an initial level of 0 counts as 1.
    level = std::clamp(level, std::clamp(record->initialLevel, 1, MaxLevel), MaxLevel);
    // Raises the experience to what the level needs but never lowers it; a level past the end of
    // the table leaves it as it is.
    if (level < data->expTotals.size()) curExp = std::max(curExp, data->expTotals[level]);
    for (int& plus : paramPlus) plus = std::clamp(plus, -MaxParamPlus, MaxParamPlus);
    ClampHp();
    ClampMp();
    TP(tp);
}

// --- Names and pictures

std::string ActorData::characterName() const {
    if (overrideCharacterName.hasValue()) return overrideCharacterName;
    return baseData() ? baseData()->characterName.value() : "";
}

std::string ActorData::nickname() const {
    if (overrideNickname.hasValue()) return overrideNickname;
    return baseData() ? baseData()->nickname.value() : "";
}

engine::Sprite* ActorData::faceGraphic() const {
    // A key that yields no picture falls through to the record's face.
    if (engine::Sprite* face = GraphicsDatabase::Instance()->GetFaceGraphic(overrideFaceGraphicKey))
        return face;
    return baseData() ? baseData()->faceGraphic.Get() : nullptr;
}

void ActorData::SetOverrideFaceGraphicKey(const std::string& faceName, int faceIndex) {
    // Name and index make one key: Hero and 2 give Hero_2.
    overrideFaceGraphicKey = faceName + "_" + std::to_string(faceIndex);
}

IndexedStringKey ActorData::GetCharacterGraphicKey() const {
    if (!overrideCharacterGraphicIndexedStringKey.KeyIsEmpty())
        return overrideCharacterGraphicIndexedStringKey;
    if (baseData()) return baseData()->characterGraphicIndexedStringKey;
    engine::LogError(
        "GetCharacterGraphicKey: null baseActordData. Cannot return baseData.characterGraphicKey. "
        "actorIndex: " +
        std::to_string(actorIndex));
    return IndexedStringKey::Empty;
}

const LocGender& ActorData::Gender() const {
    // Static, because a reference to it is handed out and must outlive the call.
    static const LocGender unknown;
    return baseData() ? baseData()->locGender : unknown;
}

// --- Numbers

namespace {

int MoreWhereItIsEasy(int mhp) {
    const EasyModeFeatures& easyMode = *EasyModeFeatures::Instance();
    if (!easyMode.EasyModeActive()) return mhp;
    // At least 1, since a small modifier could cut it to 0: 15 * 0.05 is only 0.75.
    return std::max(engine::Truncate(static_cast<float>(mhp) * easyMode.actorHPModifier), 1);
}

}  // namespace

int ActorData::mhp() const { return MoreWhereItIsEasy(Ally::mhp()); }

int ActorData::GetCurStatusParameter(StatusParameter parameter) const {
    switch (parameter) {
        case StatusParameter::Level:
            return level;
        case StatusParameter::EXP:
            return curExp;
        case StatusParameter::HP:
            return hp;
        case StatusParameter::MP:
            return mp;
        case StatusParameter::TP:
            return tp;
    }
    engine::LogError("Unrecognized StatusParameter: " + engine::EnumName(parameter));
    return 0;
}

int ActorData::GetCurBattleParameter(BattleParameter parameter, bool includeModifiers) const {
    const std::string cannot = "Cannot get battleParameter " + engine::EnumName(parameter);
    if (!baseData()) {
        engine::LogError(cannot + ". baseData is null. actorIndex: " + std::to_string(actorIndex));
        return -1;
    }
    if (!baseData()->classData()) {
        engine::LogError(characterName() + ": " + cannot + ". baseData.classData is null. " +
                         "actorIndex: " + std::to_string(actorIndex));
        return -1;
    }
    if (!includeModifiers) return GetBaseCharacterBattleStatsAtLevel(level).GetStat(parameter);
    // MHP lies within the range tested below, too, so it must be caught first to go through mhp()
    // and its easy mode.
    if (parameter == BattleParameter::MHP) return mhp();
    if (parameter == BattleParameter::MTP) return maxTP();
    if (parameter >= BattleParameter::MHP && parameter <= BattleParameter::LUK)
        return Param(parameter);
    engine::LogError("BattleParameter " + engine::EnumName(parameter) +
                     " for ally not found, returning 0 by default");
    return 0;
}

CharacterBattleStats ActorData::GetBaseCharacterBattleStatsAtLevel(int atLevel) const {
    CharacterBattleStats stats;
    const ClassData* data = currentClass();
    if (!data) return stats;
    // The same i serves as the stat's index and as the BattleParameter, so the two must be
    // numbered alike.
    for (int i = 0; i < CharacterBattleStats::STAT_COUNT; ++i)
        stats.SetStat(i, data->GetParameterAtLevel(static_cast<BattleParameter>(i), atLevel));
    // Applied here as well as in mhp(), so that the base numbers and the full ones agree on the
    // easy mode.
    stats.mHp = MoreWhereItIsEasy(stats.mHp);
    return stats;
}

CharacterBattleStats ActorData::GetCurCharacterBattleStats() const {
    CharacterBattleStats stats;
    for (int i = 0; i < CharacterBattleStats::STAT_COUNT; ++i)
        stats.SetStat(i, GetCurBattleParameter(static_cast<BattleParameter>(i)));
    return stats;
}

void ActorData::PrintStatDebug() const {
    using enum BattleParameter;
    constexpr std::pair<BattleParameter, const char*> labels[] = {
        {ATK, " ATK\n"},    {DEF, " DEF\n"}, {MAT, " S. ATK\n"},
        {MDF, " S. DEF\n"}, {AGI, " AGI\n"}, {LUK, " LUCK\n"}};
    const ClassData* itsClass = baseData() ? baseData()->classData() : nullptr;
    std::string own, full;
    for (const auto& [parameter, label] : labels) {
        own +=
            std::to_string(itsClass ? itsClass->GetParameterAtLevel(parameter, level) : -1) + label;
        full += std::to_string(GetCurBattleParameter(parameter)) + label;
    }
    engine::Log("Stat Debug for ActorData " + characterName() + " (" + std::to_string(actorIndex) +
                ")\nBase Stats at Level " + std::to_string(level) + "\n" + own +
                "\nFull Additive Stats\n" + full);
}

void ActorData::RefreshBaseBattleParameters() {
    m_baseBattleStats = GetBaseCharacterBattleStatsAtLevel(level);
}

void ActorData::SetParamPlus(int paramID, int valueChange) {
    if (paramID < 0 || static_cast<size_t>(paramID) >= paramPlus.size()) return;
    // Adds to the plus rather than replacing it; the validation after it holds the sum within
    // MaxParamPlus either way and clamps the gauges again.
    AddParam(static_cast<BattleParameter>(paramID), valueChange);
    ValidateStatusVariables();
}

// Anything below the floor is lifted to it: -20 becomes 0 where a knockout is allowed and 1 where
// it isn't.
void ActorData::SetHp(int newHp, bool allowKnockout) { HP(std::max(newHp, allowKnockout ? 0 : 1)); }

void ActorData::AddDamage(int amount) {
    // Widened before the subtraction, because hp less a very large negative amount would overflow
    // an int.
    HP(static_cast<long long>(hp) - amount);
    TryRemoveStatesByDamage();
}

// --- For the rules

std::vector<int> ActorData::AutoStates() const {
    std::vector<int> states;
    auto add = [&](const std::vector<RecordId<Table::States>>& ids) {
        for (int id : ids) BattleSystem::AddOnce(states, id);
    };
    // The record's states come first, then those of worn armor; AddOnce keeps a state that both
    // give from being listed twice.
    if (const ActorBaseData* record = baseData()) add(record->autoStates);
    // A null entry, or anything that isn't armor, makes the cast null and is skipped.
    for (const AbstractItem* item : equips())
        if (auto* armor = dynamic_cast<const ArmorData*>(item)) add(armor->autoStates);
    return states;
}

void ActorData::SetGuarding() {
    BattleCommand guard = SkillCommand(BattleSystem::GuardSkillID, 0);
    guard.equipSlotCharacterIndex = index;
    // An index of -1 becomes a huge number here, so the size check below turns it away as well.
    // The guard is shown even when no command was stored.
    auto slot = static_cast<size_t>(index);
    auto& chosen = BattleSystem::BattleController::Instance()->chosenBattleCommands;
    if (slot < chosen.size()) chosen[slot] = guard;
    BattleSystem::BattleStage::Current().ShowGuard(*this);
}

}  // namespace Plotwright
