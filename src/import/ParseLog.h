#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/containers/SDictionary.h"
#include "database/events/MoveRoute.h"
#include "database/events/PlatformingEventData.h"
#include "database/text/RPGDialogueData.h"
#include "database/text/RPGTextTag.h"
#include "engine/kernel/Asset.h"
#include "engine/picture/Sprite.h"
#include "import/KitRecords.h"

namespace Plotwright {

class MapEncountersHandler;

// Where a command stands in the construction kit's files: on a map or in a common event.
struct KitPlace {
    std::optional<int> mapId, eventId;
    int page = 0;  // from 0
    int commandIndex = 0;
};

struct RPGTextTagLogInfo {
    ENGINE_RECORD(RPGTextTagLogInfo)
    std::vector<std::string> m_usages;
};
struct LocLineInfo {
    ENGINE_RECORD(LocLineInfo)
    std::string locId, data;
};

// What one run of an import has met, and what somebody has to look at. Unless it says otherwise, an
// Add function notes each thing once.
class ParseLog : public engine::Asset {
    ENGINE_CLASS(ParseLog, engine::Asset)

public:
    static constexpr const char* SAVE_ASSET_PATH = "Assets/Logs/";
    static constexpr const char* LOG_APPEND = "_log";
    static constexpr const char* OUTPUT_APPEND = "_output";
    inline static bool saveLogs = true;  // keeps the record after its run

    // --- A run. What the game logs meanwhile is written to a file beside the record.
    static ParseLog* StartParseLog(int eventParseType, bool eventsOnly, const std::string& logName,
                                   bool appendLogString);
    static void EndParseLog(ParseLog* log);

    // --- Commands
    static std::string GetCodeContextString(const CodeData& command, const KitPlace& place,
                                            const std::string& codeName,
                                            const std::string& functionName = "");
    // With the place of the first one. A script's line also has the function that it calls.
    void AddUnsupportedCode(const CodeData& command, const KitPlace& place,
                            const std::string& codeName);
    void AddUnsupportedCode_ScriptLine(const CodeData& command, const KitPlace& place,
                                       const std::string& codeName,
                                       const std::string& functionName);
    void AddFoundCode(const CodeData& command, const std::string& codeName);
    void AddFoundCode_ScriptLine(const CodeData& command, const std::string& codeName,
                                 const std::string& functionName);
    void AddFoundMoveCode(const CodeData& command, MoveRouteCommandType moveRouteType,
                          const std::string& extraString);
    void AddCustomScriptCommand(const CodeData& command, const KitPlace& place,
                                const std::string& codeName);  // every time
    void AddNameProcessingCommand(const CodeData& command, const KitPlace& place,
                                  const std::string& codeName);  // every time
    void AddCommandListsModification(const std::string& commandListLog);

    // --- Texts
    void AddStringToWordCount(const std::string& addString);  // every time, like the next two
    void AddDialogueLine(const std::string& dialogueLine);
    void AddDialogueCodeWithFaceGraphic(const KitPlace& place, const std::string& graphicKey);
    void AddATSCode(RPGDialogueData::ATSCodeType atsCodeType);

    // --- What they use
    void AddAddressableAudioClip(const std::string& addressablePath);
    void AddAutoTile(const std::string& mapName, const std::string& tileType, int tileId,
                     int tilesetId);
    void AddExplicitSprite(engine::Sprite* sprite);
    void TrackRandomEncounterHandler(const MapEncountersHandler& handler, int mapId);

    int eventParseType = 0;
    bool eventsOnly = false;
    std::string startTime, duration;
    std::vector<std::string> m_unsupportedCodes, m_unsupportedCodesWithContext;
    std::vector<int> m_foundCodeInts;
    std::vector<std::string> m_foundCodes, m_foundMoveCodes;
    int wordCount = 0, dialogueLines = 0;
    std::vector<std::string> m_missingAudioFilePaths, m_missingImageFilePaths,
        m_addressableAudioClips, m_customScriptCommands, m_autoTilesUsed, m_commandListsModified,
        m_nameProcessingCommands;
    std::vector<engine::Ref<engine::Sprite>> m_explicitSprites;
    std::vector<RPGDialogueData::ATSCodeType> m_foundATSCodes;
    std::vector<std::string> m_dialogueCodesWithFaceGraphic;
    std::vector<int> m_mapsWithLoopingParallax, m_mapsWithAutoScrollParallax;
    SDictionary<PlatformEventInfo::PlatformActionType, int> m_platformEventsCount;
    std::vector<std::string> m_explicitPlatformingEvents;
    SDictionary<RPGTextTag::TagType, RPGTextTagLogInfo> rpgTextTagInfo;
    std::vector<LocLineInfo> m_duplicateSkippedLocLines;
    bool hasVariableTroopDesignation = false;
    std::vector<int> m_troopsUsed, m_randomEncounterTroops, m_randomEncounterMaps;
    std::vector<std::string> m_culledPlayerPosEvents;
};

}  // namespace Plotwright
