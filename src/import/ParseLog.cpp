/*
 * Keeps a record of what an import comes across, such as commands, texts, sprites and troops, and
 * writes the engine's log lines from that time to a text file. StartParseLog creates the record
 * and the one shared output, the Add methods fill the record during the run, and EndParseLog notes
 * the duration and writes the file. Many lists take a value once, through AddOnce; others keep an
 * entry for each call, since there the places matter. Texts feed two running counts, of dialogue
 * lines and of words.
 */
#include "import/ParseLog.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>

#include "core/containers/SDictionaryType.h"
#include "core/utilities/Text.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Date.h"
#include "engine/kernel/Log.h"
#include "overworld/maps/MapEncountersHandler.h"

namespace Plotwright {

ENGINE_FIELDS(RPGTextTagLogInfo, m_usages)
ENGINE_FIELDS(LocLineInfo, locId, data)
ENGINE_FIELDS(ParseLog, eventParseType, eventsOnly, startTime, duration, m_unsupportedCodes,
              m_unsupportedCodesWithContext, m_foundCodeInts, m_foundCodes, m_foundMoveCodes,
              wordCount, dialogueLines, m_missingAudioFilePaths, m_missingImageFilePaths,
              m_addressableAudioClips, m_customScriptCommands, m_autoTilesUsed,
              m_commandListsModified, m_nameProcessingCommands, m_explicitSprites, m_foundATSCodes,
              m_dialogueCodesWithFaceGraphic, m_mapsWithLoopingParallax,
              m_mapsWithAutoScrollParallax, m_platformEventsCount, m_explicitPlatformingEvents,
              rpgTextTagInfo, m_duplicateSkippedLocLines, hasVariableTroopDesignation, m_troopsUsed,
              m_randomEncounterTroops, m_randomEncounterMaps, m_culledPlayerPosEvents)

namespace {

// Says whether it is new.
template <class T>
bool AddOnce(std::vector<T>& list, const std::type_identity_t<T>& value) {
    // A plain search through the list, which keeps values in the order they were first found. T is
    // deduced from the list alone, because type_identity_t keeps the value out of it; the value
    // then just has to convert.
    if (std::ranges::count(list, value) > 0) return false;
    list.push_back(value);
    return true;
}

std::string Or(std::optional<int> number, const std::string& otherwise) {
    return number ? std::to_string(*number) : otherwise;
}

// --- The run under way: there is one at a time.
struct Output {
    std::string file;
    engine::LogCapture log;
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();

    void Write() const {
        const std::filesystem::path path = file;
        // A failure here isn't reported by itself. If the folder is really unavailable, the file
        // can't be opened and the check at the end notices.
        std::error_code ignored;
        std::filesystem::create_directories(path.parent_path(), ignored);
        std::ofstream out(path);
        for (const engine::LogLine& line : log.lines) {
            // Ordinary lines stand alone, while others have the name of their level on the line
            // above them.
            if (line.level != engine::LogLevel::Log) out << engine::EnumName(line.level) << '\n';
            out << line.text << '\n';
        }
        // Flushing pushes out what is still buffered, and a stream that failed earlier stays
        // failed, so this one check covers opening as well as writing.
        if (!out.flush()) engine::LogError("The import's output can't be written: " + file);
    }
};
// Starting another run replaces an output that was never ended, and its captured lines are then
// dropped without being written.
std::unique_ptr<Output> output;

}  // namespace

// --- A run

ParseLog* ParseLog::StartParseLog(int eventParseType, bool eventsOnly, const std::string& logName,
                                  bool appendLogString) {
    // The caller gets a bare pointer and should pass it to EndParseLog, which may destroy it.
    auto* log = new ParseLog;
    log->eventParseType = eventParseType;
    log->eventsOnly = eventsOnly;
    log->name = (logName.empty() ? "NoName" : logName) + (appendLogString ? LOG_APPEND : "");
    log->startTime = engine::Date::Now().ToString();
    // The clock starts with the construction of this object, so the duration counts from here.
    output = std::make_unique<Output>();
    output->file = SAVE_ASSET_PATH + logName + OUTPUT_APPEND + ".txt";
    return log;
}

void ParseLog::EndParseLog(ParseLog* log) {
    if (!log) return;
    // These are texts, so "10 ..." comes before "9 ...", whereas the codes below sort as numbers.
    // The list with context keeps the order of discovery, so the same index no longer means the
    // same code in both.
    std::ranges::sort(log->m_unsupportedCodes);
    std::ranges::sort(log->m_foundCodeInts);
    if (output) {
        const std::chrono::duration<double> passed =
            std::chrono::steady_clock::now() - output->start;
        log->duration = std::to_string(passed.count()) + " s";
        // Taking the output out of the shared pointer marks the run as ended before the file is
        // written. Ending again without a new start then skips the duration and the file.
        const std::unique_ptr<Output> ended = std::move(output);
        ended->Write();
    }
    // Unless logs are saved, the caller's pointer must not be used after this.
    if (!saveLogs) engine::DestroyAtOnce(log);
}

// --- Commands

std::string ParseLog::GetCodeContextString(const CodeData& command, const KitPlace& place,
                                           const std::string& codeName,
                                           const std::string& functionName) {
    // Code 7 named A on map 3, outside any event, gives "7 A; example: mapId: 3; eventId: N/A;
    // page (0-based): 0; commandIndex: 5" for the sixth command of the first page.
    return std::to_string(command.code) + " " + codeName +
           (functionName.empty() ? "" : "; functionName: " + functionName) +
           "; example: mapId: " + Or(place.mapId, "N/A") +
           "; eventId: " + Or(place.eventId, "N/A") +
           "; page (0-based): " + std::to_string(place.page) +
           "; commandIndex: " + std::to_string(place.commandIndex);
}

void ParseLog::AddUnsupportedCode(const CodeData& command, const KitPlace& place,
                                  const std::string& codeName) {
    // The context is added only when the code is new, so it shows the first place where the code
    // was met, not a list of places.
    if (AddOnce(m_unsupportedCodes, std::to_string(command.code) + " " + codeName))
        m_unsupportedCodesWithContext.push_back(GetCodeContextString(command, place, codeName));
}

void ParseLog::AddUnsupportedCode_ScriptLine(const CodeData& command, const KitPlace& place,
                                             const std::string& codeName,
                                             const std::string& functionName) {
    // With the function's name in the key, two functions under the same code get an entry each.
    if (AddOnce(m_unsupportedCodes,
                std::to_string(command.code) + " " + codeName + ": " + functionName))
        m_unsupportedCodesWithContext.push_back(
            GetCodeContextString(command, place, codeName, functionName));
}

void ParseLog::AddFoundCode(const CodeData& command, const std::string& codeName) {
    // The number alone decides whether it is new; the same code under another name adds nothing.
    if (AddOnce(m_foundCodeInts, command.code))
        m_foundCodes.push_back(std::to_string(command.code) + " " + codeName);
}

void ParseLog::AddFoundCode_ScriptLine(const CodeData& command, const std::string& codeName,
                                       const std::string& functionName) {
    // Leaves m_foundCodeInts alone, so m_foundCodes can be longer and the two can't be matched by
    // index.
    AddOnce(m_foundCodes, std::to_string(command.code) + " " + codeName + ": " + functionName);
}

void ParseLog::AddFoundMoveCode(const CodeData& command, MoveRouteCommandType moveRouteType,
                                const std::string& extraString) {
    // The extra text is part of the key, so one move command can appear once for each variant.
    AddOnce(m_foundMoveCodes, std::to_string(command.code) + " " + engine::EnumName(moveRouteType) +
                                  (extraString.empty() ? "" : "_" + extraString));
}

void ParseLog::AddCustomScriptCommand(const CodeData& command, const KitPlace& place,
                                      const std::string& codeName) {
    // Repeats are kept here, as each place has its own script, whose parameters go on a line of
    // their own.
    m_customScriptCommands.push_back(GetCodeContextString(command, place, codeName) + "\n" +
                                     command.parameters);
}

void ParseLog::AddNameProcessingCommand(const CodeData& command, const KitPlace& place,
                                        const std::string& codeName) {
    m_nameProcessingCommands.push_back(GetCodeContextString(command, place, codeName));
}

void ParseLog::AddCommandListsModification(const std::string& commandListLog) {
    AddOnce(m_commandListsModified, commandListLog);
}

// --- Texts

void ParseLog::AddStringToWordCount(const std::string& addString) {
    if (!addString.empty())
        wordCount += UtilityFunctions::CountWords(std::vector<std::string>{addString});
}

void ParseLog::AddDialogueLine(const std::string& dialogueLine) {
    // An empty line counts as dialogue too, though it adds no words.
    ++dialogueLines;
    AddStringToWordCount(dialogueLine);
}

void ParseLog::AddDialogueCodeWithFaceGraphic(const KitPlace& place,
                                              const std::string& graphicKey) {
    m_dialogueCodesWithFaceGraphic.push_back("\"" + graphicKey +
                                             "\"; mapId: " + Or(place.mapId, "N/A") +
                                             "; eventId: " + Or(place.eventId, "N/A") +
                                             "; page (0-based): " + std::to_string(place.page));
}

void ParseLog::AddATSCode(RPGDialogueData::ATSCodeType atsCodeType) {
    AddOnce(m_foundATSCodes, atsCodeType);
}

// --- What they use

void ParseLog::AddAddressableAudioClip(const std::string& addressablePath) {
    AddOnce(m_addressableAudioClips, addressablePath);
}

void ParseLog::AddAutoTile(const std::string& mapName, const std::string& tileType, int tileId,
                           int tilesetId) {
    // The map's name is part of the key, so a tile used on two maps is listed for both.
    AddOnce(m_autoTilesUsed, mapName + ", " + tileType + ", id: " + std::to_string(tileId) +
                                 " tilesetId: " + std::to_string(tilesetId));
}

void ParseLog::AddExplicitSprite(engine::Sprite* sprite) {
    // Sprites are compared by identity, so two different ones of the same name are both kept.
    if (std::ranges::none_of(m_explicitSprites,
                             [sprite](const auto& known) { return known.Get() == sprite; }))
        m_explicitSprites.push_back(sprite);
}

void ParseLog::TrackRandomEncounterHandler(const MapEncountersHandler& handler, int mapId) {
    for (const MapEncountersHandler::EncounterData& encounter : handler.encounters) {
        AddOnce(m_troopsUsed, encounter.troopId);
        AddOnce(m_randomEncounterTroops, encounter.troopId);
    }
    // Troops are listed once however many encounters share them, but the map is added on each
    // call, even if it has no encounters.
    m_randomEncounterMaps.push_back(mapId);
}

}  // namespace Plotwright
