/*
 * Gives the data of the construction kit's files a typed shape between reading and conversion into
 * the game's own assets. Small records nest into larger ones: an event holds pages, a page holds
 * commands, and the system data holds sounds, vehicles and terms. Animations come in two forms,
 * first with their frames as text and their sounds by name, then with numbers that can be indexed
 * and references to sound assets. The records hold data and next to no logic, and their members
 * have to agree with the field lists in KitRecords.cpp.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "database/assets/SoundEffect.h"
#include "engine/kernel/Asset.h"
#include "import/GrowingArrays.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// The construction kit's files, field by field: what stands in them is named as here.

// --- Sounds and places

struct SoundJSONData {
    ENGINE_RECORD(SoundJSONData)
    std::string name;
    int pan = 0, pitch = 0, volume = 0;
};
using SoundEffectJSONData = SoundJSONData;  // within animations

// The boat, the ship and the airship of the system data share this shape: their music, their
// picture and the place where they start.
struct AreaJSONData {
    ENGINE_RECORD(AreaJSONData)
    SoundJSONData bgm;
    int characterIndex = 0;
    std::string characterName;
    int startMapId = 0, startX = 0, startY = 0;
};

// --- Animations

struct AnimationEventJSONData {
    ENGINE_RECORD(AnimationEventJSONData)
    std::vector<float> flashColor;
    int flashDuration = 0, flashScope = 0, frame = 0;
    // The sound is still a name with its levels here; RawAnimationEvent has a reference to an
    // asset in its place.
    SoundEffectJSONData se;
};

struct AnimationJSONData {
    ENGINE_RECORD(AnimationJSONData)
    int id = -1;
    int animation1Hue = 0;
    std::string animation1Name;
    int animation2Hue = 0;
    std::string animation2Name;
    // It can't be indexed in this form; RawAnimationData holds the same values as nested lists.
    std::string frames;  // as text: lists of cells, each a list of numbers
    std::string name;
    int position = 0;
    std::vector<AnimationEventJSONData> timings;
};

// Gives the list a record with one named field, so that it can be handled like the other records.
struct AnimationJSONContainer {
    ENGINE_RECORD(AnimationJSONContainer)
    std::vector<AnimationJSONData> animations;
};

// The same once its frames and sounds have been found.
struct RawAnimationEvent {
    ENGINE_RECORD(RawAnimationEvent)
    std::vector<float> flashColor;
    int flashDuration = 0, flashScope = 0, frame = 0;
    // The event has no pan, pitch or volume of its own any more, so whatever is needed of them
    // must be found through this asset.
    engine::Ref<SoundEffect> se;
};

// Being an asset, it has its name from the base class, which is why the name that
// AnimationJSONData declares is absent here.
class RawAnimationData : public engine::Asset {
    ENGINE_CLASS(RawAnimationData, engine::Asset)

public:
    // Starts at -1, as in AnimationJSONData, so a record that was never filled differs from one
    // whose id is 0.
    int id = -1;
    int animation1Hue = 0;
    std::string animation1Name;
    int animation2Hue = 0;
    std::string animation2Name;
    // frames[2][0][5] is the sixth value of the first cell in the third frame. Indexing beyond the
    // end adds elements instead of failing, so loops should take their bounds from the size of
    // array.
    S3DArray frames;  // by frame, cell and value
    int position = 0;
    std::vector<RawAnimationEvent> timings;
};

// --- Maps and their events

struct CodeData {
    ENGINE_RECORD(CodeData)
    int code = 0;  // which command it is
    int indent = 0;
    // Stays unparsed, as the parameters of different commands need not have the same shape;
    // ParseLog copies it as it stands for custom script commands.
    std::string parameters = {};  // as text
    // A full copy, text included, so changing it leaves the original command alone.
    CodeData Clone() const { return *this; }
};

struct PageData {
    ENGINE_RECORD(PageData)
    struct ConditionData {
        // An id of 0 or an empty text doesn't tell whether a condition is set; that is what the
        // flag beside it is for, false by default.
        ENGINE_RECORD(ConditionData)
        int actorId = 0;
        bool actorValid = false;
        int itemId = 0;
        bool itemValid = false;
        std::string selfSwitchCh;
        bool selfSwitchValid = false;
        int switch1Id = 0;
        bool switch1Valid = false;
        int switch2Id = 0;
        bool switch2Valid = false;
        int variableId = 0;
        bool variableValid = false;
        int variableValue = 0;
    };
    struct ImageData {
        ENGINE_RECORD(ImageData)
        int tileId = 0;
        std::string characterName;
        int direction = 0, pattern = 0, characterIndex = 0;
    };
    struct MoveRouteData {
        // The steps of a route are CodeData like the commands of a page, so the same code can
        // handle both.
        ENGINE_RECORD(MoveRouteData)
        std::vector<CodeData> list;
        bool repeat = false, skippable = false, wait = false;
    };

    ConditionData conditions;
    bool directionFix = false;
    ImageData image;
    int moveFrequency = 0;
    MoveRouteData moveRoute;
    int moveSpeed = 0, moveType = 0, priorityType = 0;
    bool stepAnime = false, through = false;
    int trigger = 0;
    bool walkAnime = false;
    // The page's own commands, not to be confused with moveRoute.list, which has the same type.
    std::vector<CodeData> list;
};

struct EventData {
    ENGINE_RECORD(EventData)
    int id = 0;
    std::string name, note;
    // Places are reported with the page counted from 0, which matches the index into this list.
    std::vector<PageData> pages;
    int x = 0, y = 0, order = 0;
};

// --- The system file

struct AttackMotionsJSONData {
    ENGINE_RECORD(AttackMotionsJSONData)
    int type = 0, weaponImageId = 0;
};

struct BattlersJSONData {
    ENGINE_RECORD(BattlersJSONData)
    int actorId = 0;
    std::vector<int> equips;
    int level = 0;
};

struct MessagesJSONData {
    // Members must be strings and nothing else, because ToArray reads each registered one as a
    // string.
    ENGINE_RECORD(MessagesJSONData)
    std::string actionFailure, actorDamage, actorDrain, actorGain, actorLoss, actorNoDamage,
        actorNoHit, actorRecovery, alwaysDash, bgmVolume, bgsVolume, buffAdd, buffRemove,
        commandRemember, counterAttack, criticalToActor, criticalToEnemy, debuffAdd, defeat, emerge,
        enemyDamage, enemyDrain, enemyGain, enemyLoss, enemyNoDamage, enemyNoHit, enemyRecovery,
        escapeFailure, escapeStart, evasion, expNext, expTotal, file, levelUp, loadMessage,
        magicEvasion, magicReflection, meVolume, obtainExp, obtainGold, obtainItem, obtainSkill,
        partyName, possession, preemptive, saveMessage, seVolume, substitute, surprise, useItem,
        victory;

    // The order is really that of the field list in KitRecords.cpp, so a change to the members
    // above has to be made there too.
    std::vector<LocalizedString> ToArray() const;  // in this order
};

struct TermsJSONData {
    ENGINE_RECORD(TermsJSONData)
    std::vector<std::string> basic, commands, parameters;
    MessagesJSONData messages;
};

class RawSystemData : public engine::Asset {
    ENGINE_CLASS(RawSystemData, engine::Asset)

public:
    AreaJSONData airship;
    std::vector<std::string> armorTypes;
    std::vector<AttackMotionsJSONData> attackMotions;
    SoundJSONData battleBgm;
    std::string battleBack1Name, battleBack2Name;
    int battlerHue = 0;
    std::string battlerName;
    AreaJSONData boat;
    std::string currencyUnit;
    SoundJSONData defeatMe;
    int editMapId = 0;
    std::vector<std::string> elements, equipTypes;
    std::string gameTitle;
    SoundJSONData gameoverMe;
    std::string locale;
    std::vector<int> magicSkills;
    // The braces set the six flags to false; without them they could start with undefined values.
    std::array<bool, 6> menuCommands{};
    bool optDisplayTp = false, optDrawTitle = false, optExtraExp = false, optFloorDeath = false,
         optFollowers = false, optSideView = false, optSlipDeath = false, optTransparent = false;
    std::vector<int> partyMembers;
    AreaJSONData ship;
    std::vector<std::string> skillTypes;
    std::vector<SoundJSONData> sounds;
    int startMapId = 0, startX = 0, startY = 0;
    std::vector<std::string> switches;
    // The messages for ToArray are reached through here, as terms.messages.
    TermsJSONData terms;
    std::vector<BattlersJSONData> testBattlers;
    int testTroopId = 0;
    std::string title1Name, title2name;
    SoundJSONData titleBgm;
    std::vector<std::string> variables;
    int versionId = 0;
    SoundJSONData victoryMe;
    std::vector<std::string> weaponTypes;
    std::vector<float> windowTone;
};

}  // namespace Plotwright
