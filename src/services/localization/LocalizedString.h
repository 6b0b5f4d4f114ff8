#pragma once

#include <string>
#include <vector>

#include "engine/data/Describe.h"

namespace Plotwright {

// A text that players read. It becomes the text of the current language whenever it is read. A file
// writes it in English beside its key, with notes for translators on who speaks and where:
//
//     ["Come in!", "inn.welcome", "The innkeeper", "At the door"]
//
// tools/update-texts carries it from there into the localization tables.
class LocalizedString {
    ENGINE_RECORD(LocalizedString)

    // What shows in place of a text without key, translation or entry.
    static constexpr const char* UNDEFINED_ID = "(NO ID!)";
    static constexpr const char* EMPTY = "(NO TRANSLATION!)";
    static constexpr const char* MISSING = "(MISSING!)";

    LocalizedString() = default;
    // A text that was put together, or that the player made, needs p_lockRefresh to show as it is.
    LocalizedString(std::string value, std::string id = "")
        : p_string(std::move(value)), p_stringID(std::move(id)) {}

    std::string p_string;    // as authored, or as it was when it was refreshed
    std::string p_stringID;  // its key
    std::string p_speakerContext, p_sceneContext;
    int p_refreshCounter = 0;    // the manager's at the last refresh
    bool p_lockRefresh = false;  // never looked up
    bool operator==(const LocalizedString&) const = default;

    std::string value() const;
    operator std::string() const { return value(); }
    bool hasValue() const { return !p_string.empty(); }
    bool hasId() const { return !p_stringID.empty(); }
    void SetID(std::string id) { p_stringID = std::move(id); }

    // Looks the text up and keeps it, so that reading it costs nothing until the language changes.
    void Refresh();

    void ReadFrom(const engine::Json& from, engine::References& references);
};

// Asks an authoring tool for a box of so many lines to edit a text in.
struct MultilineLocalizedStringAttribute {
    float displayLines;
};

std::vector<std::string> ToStringArray(const std::vector<LocalizedString>& texts);
// The same texts with the keys idName_0, idName_1 and so on. With `generateCSV` they also become
// entries of the loaded tables.
std::vector<LocalizedString> IDArray(const std::vector<LocalizedString>& texts,
                                     const std::string& idName, bool generateCSV);

}  // namespace Plotwright
