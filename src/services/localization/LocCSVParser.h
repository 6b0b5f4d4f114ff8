#pragma once

#include <memory>
#include <set>
#include <string>

#include "services/localization/LocCSVContainer.h"

namespace Plotwright {

// Reads and writes localization tables: CSV files with a row for each key and a column for each
// language, headed by its name in ExtendedSystemLanguage.
//
//     ID,Scene Context,Speaker Context,"English","French"
//     "inn.welcome","At the door","Innkeeper","Come in!","Entrez !"
//
// The two context columns may be missing. A cell may write a line break as \n.
struct LocCSVParser {
    static constexpr const char* SCENE_CONTEXT_HEADER_NAME = "Scene Context";
    static constexpr const char* SPEAKER_CONTEXT_HEADER_NAME = "Speaker Context";

    // None, with an error, when a column's header names no language. A row that can't be right is
    // an error too, and is read as far as it goes.
    static std::unique_ptr<LocCSVContainer> ToContainer(const engine::TextAsset& table);
    // In the languages that the game offers; only the keys of the filter, if there is one. False,
    // with an error, when that fails; the file is then as it was. The version before can be kept
    // as Name_prev.csv.
    static bool ToCSV(const LocCSVContainer& container, const std::string& csvPath,
                      const std::set<std::string>* filterByLocIds = nullptr,
                      bool backUpPreviousVersion = false);
};

}  // namespace Plotwright
