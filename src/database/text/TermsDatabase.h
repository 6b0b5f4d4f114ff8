/*
 * Keeps the game's vocabulary in localized tables and hands it out as plain strings. A term is
 * found by two numbers, its table and its place there; for the fixed vocabularies the enumerations
 * supply the place. Callers holding a TermReference use the first GetString, while the other
 * getters go straight to one table and differ in how they treat a term that isn't there. Strings
 * are returned by value, so a caller that keeps one has to ask again after the language or a table
 * changes. ReadFrom takes in the authored data that the getters draw on.
 */
#pragma once

#include <vector>

#include "core/containers/SDictionary.h"
#include "database/records/BattleCommand.h"
#include "database/records/Parameters.h"
#include "database/records/RecordDatabase.h"
#include "database/text/TermReference.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// The words that the game's screens and messages are made of. Code and records say which term they
// mean, and get it in the current language:
//
//     terms.GetString({TermType::Message, int(MessageTerm::UseItem)},
//                     {TermReference("Ember"), TermReference("Potion")})     "Ember uses Potion!"
class TermsDatabase : public GameManagementBehaviour<TermsDatabase>, public IRURUrezaDatabase {
    // Ends in a private section, so the public label below is needed for what follows.
    ENGINE_CLASS(TermsDatabase, engine::Component)

public:
    static constexpr const char* UNDEFINED = "Undefined";
    static constexpr const char* ERROR = "(ERROR!)";

    using TermType = Plotwright::TermType;
    // Long and short forms alternate, so a long form has an even number and its short form the
    // next one: HP is 2, HP_Short is 3. A new term belongs at the end as a pair, or the numbers
    // behind it shift.
    enum class BasicTerm {
        Level,
        Level_Short,
        HP,
        HP_Short,
        MP,
        MP_Short,
        TP,
        TP_Short,
        EXP,
        EXP_Short
    };
    // Has to list the same names as the enumeration. One that is left out still compiles, but
    // EnumName gives its digits and EnumFromName doesn't find it. The macro makes a friend
    // function, which is found through the enumeration's enclosing class although it is no member.
    MEMBER_ENUM_NAMES(BasicTerm, Level, Level_Short, HP, HP_Short, MP, MP_Short, TP, TP_Short, EXP,
                      EXP_Short)
    enum class CommandTerm {
        Fight,
        Escape,
        Attack,
        Guard,
        Item,
        Skill,
        Equip,
        Status,
        Formation,
        Save,
        GameEnd,
        // Holds a place in the numbering. Values count from zero, so this twelfth entry is 11 and
        // Weapon behind it is 12; removing it would move Weapon and all that follow down by one.
        Undefined12,
        Weapon,
        Armor,
        KeyItem,
        Equip_Change,
        Optimize,
        Clear,
        NewGame,
        Continue,
        Shutdown,
        ToTitle,
        Cancel,
        // These two are 23 and 24, and keep Buy at 25 and Sell at 26.
        Undefined24,
        Undefined25,
        Buy,
        Sell
    };
    MEMBER_ENUM_NAMES(CommandTerm, Fight, Escape, Attack, Guard, Item, Skill, Equip, Status,
                      Formation, Save, GameEnd, Undefined12, Weapon, Armor, KeyItem, Equip_Change,
                      Optimize, Clear, NewGame, Continue, Shutdown, ToTitle, Cancel, Undefined24,
                      Undefined25, Buy, Sell)
    enum class MessageTerm {
        // The names are in alphabetical order and numbered by position, from 0 here to 50 for
        // Victory. A name put in at its alphabetical place renumbers all behind it, so stored
        // numbers and the order of messageTerms have to move along.
        ActionFailure,
        ActorDamage,
        ActorDrain,
        ActorGain,
        ActorLoss,
        ActorNoDamage,
        ActorNoHit,
        ActorRecovery,
        AlwaysDash,
        BgmVolume,
        BgsVolume,
        BuffAdd,
        BuffRemove,
        CommandRemember,
        CounterAttack,
        CriticalToActor,
        CriticalToEnemy,
        DebuffAdd,
        Defeat,
        Emerge,
        EnemyDamage,
        EnemyDrain,
        EnemyGain,
        EnemyLoss,
        EnemyNoDamage,
        EnemyNoHit,
        EnemyRecovery,
        EscapeFailure,
        EscapeStart,
        Evasion,
        ExpNext,
        ExpTotal,
        File,
        LevelUp,
        LoadMessage,
        MagicEvasion,
        MagicReflection,
        MeVolume,
        ObtainExp,
        ObtainGold,
        ObtainItem,
        ObtainSkill,
        PartyName,
        Possession,
        Preemptive,
        SaveMessage,
        SeVolume,
        Substitute,
        Surprise,
        UseItem,
        Victory
    };
    MEMBER_ENUM_NAMES(MessageTerm, ActionFailure, ActorDamage, ActorDrain, ActorGain, ActorLoss,
                      ActorNoDamage, ActorNoHit, ActorRecovery, AlwaysDash, BgmVolume, BgsVolume,
                      BuffAdd, BuffRemove, CommandRemember, CounterAttack, CriticalToActor,
                      CriticalToEnemy, DebuffAdd, Defeat, Emerge, EnemyDamage, EnemyDrain,
                      EnemyGain, EnemyLoss, EnemyNoDamage, EnemyNoHit, EnemyRecovery, EscapeFailure,
                      EscapeStart, Evasion, ExpNext, ExpTotal, File, LevelUp, LoadMessage,
                      MagicEvasion, MagicReflection, MeVolume, ObtainExp, ObtainGold, ObtainItem,
                      ObtainSkill, PartyName, Possession, Preemptive, SaveMessage, SeVolume,
                      Substitute, Surprise, UseItem, Victory)

    // --- The tables. Those of named terms are by id, the others by their enumeration.
    std::vector<LocalizedString> elements, weaponTypes, skillTypes, armorTypes;
    LocalizedString currencyUnit;
    std::vector<LocalizedString> basicTerms, parameterTerms, equipTypeTerms, commandTerms,
        messageTerms;
    // Looked up by key and not by position, so the keys may have gaps, and taking out one entry
    // doesn't renumber the others.
    SDictionary<int, LocalizedString> customStrings{InspectorKeyMode::ReadOnly};
    SDictionary<int, LocalizedString> musicTracks;

    // The text, with its placeholders filled; one without a parameter goes. What isn't there is an
    // error and gives ERROR.
    std::string GetString(const TermReference& term,
                          const TermReplacementParameters& parameters = {}) const;

    // --- From one table. Here a term that isn't there throws, but for custom strings and music
    // tracks, which give UNDEFINED. Only parameters that are terms are filled in.
    std::string GetString(TermType termType, int index,
                          const TermReplacementParameters& parameters = {}) const;
    std::string GetElementString(int index) const;
    std::string GetWeaponTypeString(int index) const;
    std::string GetSkillTypeString(int index) const;
    std::string GetArmorTypeString(int index) const;
    // LocalizedString converts to std::string here; the caller gets a copy that no longer follows
    // the language.
    std::string GetCurrencyUnitString() const { return currencyUnit; }
    std::string GetBasicTermString(BasicTerm term) const;
    std::string GetBasicTermString(StatusParameter parameter, bool useShortString) const;
    std::string GetParameterTermString(int index) const;
    std::string GetEquipTypeString(int index) const;
    std::string GetCommandTermString(CommandTerm term) const;
    std::string GetCommandTermString(BattleCommand::BattleCommandType type) const;
    // Takes the plain number, so a MessageTerm needs a cast: int(MessageTerm::UseItem) is 49.
    std::string GetMessageTermString(int index, const TermReplacementParameters& parameters) const;
    std::string GetCustomTermString(int key, const TermReplacementParameters& parameters) const;
    std::string GetMusicTrackString(int key) const;
    std::string ReplaceMessageParameters(const std::string& text,
                                         const TermReplacementParameters& parameters) const;

    int GetWordCount() const override;
    // ClassOf::Read recognizes this by its name and parameters. If they change so that the call no
    // longer fits, the code still compiles, but reading goes straight to ReadFields.
    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
