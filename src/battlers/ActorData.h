#pragma once

#include <string>
#include <vector>

#include "battlers/Ally.h"
#include "database/assets/IndexedStringKey.h"
#include "database/records/ActorBaseData.h"
#include "database/records/BattleCommand.h"
#include "database/records/CharacterBattleStats.h"

namespace Plotwright {

class ArmorData;
class WeaponData;

// What can be put where. Whoever wields two weapons has the second one in the shield's place.
enum class EquipType { None, Weapon, Shield, Head, Body, Accessory, Weapon2 };
ENUM_NAMES(EquipType, None, Weapon, Shield, Head, Body, Accessory, Weapon2)

// Someone who is in the party or can be, as they are in this game: on the map, in menus and in
// battle it is the same object, from the start of the game to its end.
class ActorData : public BattleSystem::Ally {
    ENGINE_RECORD(ActorData, BattleSystem::Ally)

    ActorData() = default;
    explicit ActorData(int actorIndex);

    int actorIndex = 0;        // the id of their record
    bool initialized = false;  // they have been in the party
    bool inParty = false;
    int curExp = 0;  // in all

    const ActorBaseData* baseData() const;  // none when there is no such record

    // --- Set-up
    void InitializeActor();  // as they are when they first join
    void RefreshData();      // after loading
    void ValidateStatusVariables();
    void Refresh() override;

    // --- Names and pictures; events can give them others
    std::string characterName() const;
    std::string nickname() const;
    engine::Sprite* faceGraphic() const;
    IndexedStringKey GetCharacterGraphicKey() const;
    LocalizedString overrideCharacterName, overrideNickname;    // where they have a text
    IndexedStringKey overrideCharacterGraphicIndexedStringKey;  // unless it is empty
    void SetOverrideFaceGraphicKey(const std::string& faceName, int faceIndex);
    void RemoveOverrideFaceGraphic() { overrideFaceGraphicKey.clear(); }

    // --- Experience: ActorDataLevels.cpp. -1 where there is no next level.
    int AddExp(int amount);  // gives how many levels it brought
    void SetExp(int newExp);
    // One that there isn't is an error and changes nothing.
    void SetLevel(int newLevel, bool showLevelUpMessage, bool resetExpToLevel);
    void NormalizeEXPToPartyLeader(float expGainPerc, int minExpGain);
    int GetCurExpToNextLevel() const;
    int GetRelativeExpToNextLevel() const { return ExperienceRequiredForLevel(level); }
    int GetExpAboveCurLevel() const;
    int GetTotalExpToNextLevel() const;  // 0 where there is none

    // --- Skills: ActorDataLevels.cpp
    bool HasLearnedSkill(int skillIndex) const;
    void SetSkillUnlocked(int skillIndex, bool unlocked);
    void RefreshUnlockedSkills(bool resetAllSkills);
    std::vector<SkillData*> GetSkillsUnlockedBetweenLevels(int oldLevel, int newLevel) const;
    std::vector<int> GenerateSupportedSkillTypesList() const;  // that traits open, each once

    // --- The menu in battle: ActorDataCommands.cpp
    std::vector<BattleCommand> GetAvailableBattleCommands() const;
    std::vector<BattleCommand> GetAvailableBattleCommandsOfSkillType(int skillTypeIndex) const;
    std::vector<SkillData*> GetAvailableSkillsOfSkillType(int skillTypeIndex) const;
    // Types of the skills they know, in the order of the skills' ids. 0 is for those without.
    std::vector<int> GetSkillTypesUnlocked(bool includeSkillTypeNone) const;

    // --- Numbers
    int mhp() const override;  // easier where the player asked for it
    int GetCurStatusParameter(StatusParameter parameter) const;
    // With modifiers: of gear, states and the like.
    int GetCurBattleParameter(BattleParameter parameter, bool includeModifiers = true) const;
    CharacterBattleStats GetBaseCharacterBattleStatsAtLevel(int atLevel) const;
    CharacterBattleStats GetCurCharacterBattleStats() const;
    void PrintStatDebug() const;  // into the log: those of their record's class, and with all else
    void SetParamPlus(int paramID, int valueChange);
    void SetHp(int newHp, bool allowKnockout);
    void AddDamage(int amount);  // outside of battles

    // --- Gear: ActorDataEquipment.cpp. -1 and 0 are empty slots. The bag counts what is worn, too.
    int weaponIndex() const { return m_weaponIndex; }
    int shieldIndex() const { return m_shieldIndex; }  // or of the second weapon
    int headIndex() const { return m_headIndex; }
    int bodyIndex() const { return m_bodyIndex; }
    int accessoryIndex() const { return m_accessoryIndex; }
    Equips equips() const override;
    bool DualWield() const override;
    // Whether they may is up to the caller: see CanEquipItem and GetFixedOrSealedEquipTypes.
    void SetEquippedItem(EquipType type, int dataIndex);
    bool TakeOff(const AbstractItem& item);          // one of it; false when they don't wear it
    void ClearEquippedItems();                       // and remembers them
    void RestoreBackupEquips();                      // those of them that are free
    bool OptimizeEquipmentFromAvailableEquipment();  // false: they wear the best already
    bool CanEquipItem(const AbstractItem& item) const { return Equippable(&item); }
    // By slot: gear that can't be changed, and slots that must stay empty.
    std::array<bool, 5> GetFixedOrSealedEquipTypes(bool includeFixEquip,
                                                   bool includeSealEquip) const;
    std::vector<const AbstractItem*> RemovableEquips() const;
    int CountWorn(const AbstractItem& item) const;  // 0 to 2
    // Which may wear other things.
    void ChangeClass(int classIndex, bool keepExp, bool keepSkills);
    CharacterBattleStats GetPreviewStatsFromEquipmentChange(EquipType type, int itemIndex) const;

    // --- For the rules
    TraitLists FeatureObjects() const override;
    std::vector<int> AutoStates() const override;
    void SetGuarding() override;

private:
    // A truth as savegames write it; std::vector<bool> is no list of them.
    struct Flag {
        bool isOn = false;
        static const engine::Type& FieldType();
    };

    const LocGender& Gender() const override;
    TraitLists TraitsWithoutSecondHand() const;
    int& IdInSlot(size_t slot);
    EquipType TypeOfSlot(size_t slot) const;
    template <class Change>
    void ChangeGear(const Change& change);
    void InitializeEquipment();
    void RefreshLevelFromExp();
    void RefreshBaseBattleParameters();
    void ShowLevelUp(const std::vector<SkillData*>& gained) const;
    BattleCommand SkillCommand(int skillIndex, int skillTypeIndex) const;

    int m_weaponIndex = 0, m_shieldIndex = 0, m_headIndex = 0, m_bodyIndex = 0,
        m_accessoryIndex = 0;
    std::vector<int> backupEquips;  // by slot
    std::vector<Flag> skillsUnlocked;
    std::string overrideFaceGraphicKey;
    CharacterBattleStats m_baseBattleStats;  // of their class at their level
};

}  // namespace Plotwright
