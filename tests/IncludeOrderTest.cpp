/*
 * Reads the #include lines of the headers under src/ as text and holds them to the order of the
 * folder list. A folder's place there is its rank, and a header may include what has the same rank
 * or a lower one. Other kinds of files aren't looked at.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <fstream>
#include <set>
#include <string>
#include <string_view>

#include "Folders.h"

namespace {

namespace fs = std::filesystem;

// A header includes only headers of its own folder and of those before it.
constexpr std::array<std::string_view, 12> folders = {"engine", "core",     "services", "cutscene",
                                                      "ui",     "database", "battlers", "overworld",
                                                      "battle", "screens",  "commands", "import"};

// Headers that look up all the same, as "folder/Header.h -> folder/Included.h".
const std::set<std::string> exceptions = {};

// The iterator itself is the rank, and end() stands for an unknown folder. "ui/touch/A.h" gives
// the place of "ui", 4. A path without a slash is looked up whole.
auto Rank(const std::string& path) {
    return std::find(folders.begin(), folders.end(), path.substr(0, path.find('/')));
}

// The path in a line such as #include "engine/kernel/Object.h", or nothing.
std::string IncludedPath(const std::string& line) {
    const size_t begin = line.find('"');
    const size_t end = line.rfind('"');
    // Without quotes both searches give npos, and with a single quote both give its place, so an
    // include in angle brackets yields nothing.
    if (!line.starts_with("#include") || begin == end) return "";
    return line.substr(begin + 1, end - begin - 1);
}

void CheckHeader(const fs::path& file, const std::string& name) {
    std::ifstream text(file);
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        const std::string included = IncludedPath(line);
        if (included.empty() || exceptions.contains(name + " -> " + included)) continue;
        if (Rank(included) == folders.end()) {
            ADD_FAILURE_AT(file.c_str(), number)
                << '"' << included << "\" must be written as a path from src/";
        } else if (Rank(included) > Rank(name)) {
            // A header of ui/ (4) fails with one of battle/ (8); the other way round passes.
            ADD_FAILURE_AT(file.c_str(), number)
                << "a header of " << *Rank(name) << "/ can't include \"" << included << '"';
        }
    }
}

}  // namespace

TEST(IncludeOrder, HeadersLookDown) {
    const fs::path source = tests::SourceFolder();
    for (const fs::path& file : fs::recursive_directory_iterator(source)) {
        if (file.extension() != ".h") continue;
        const std::string name = fs::relative(file, source).string();
        // Checked first, because CheckHeader dereferences the rank of this name.
        if (Rank(name) == folders.end()) {
            ADD_FAILURE_AT(file.c_str(), 1) << "a header must lie in a folder that this test knows";
        } else {
            CheckHeader(file, name);
        }
    }
}
