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

// A header may include headers of its own folder and of those before it.
constexpr std::array<std::string_view, 11> folders = {"engine", "core",     "services", "cutscene",
                                                      "ui",     "database", "battlers", "overworld",
                                                      "battle", "screens",  "commands"};

// Headers that look up all the same, as "folder/Header.h -> folder/Included.h".
const std::set<std::string> exceptions = {};

auto Rank(const std::string& path) {
    return std::find(folders.begin(), folders.end(), path.substr(0, path.find('/')));
}

// The path in a line such as #include "engine/kernel/Object.h", or nothing.
std::string IncludedPath(const std::string& line) {
    const size_t begin = line.find('"');
    const size_t end = line.rfind('"');
    if (!line.starts_with("#include") || begin == end) return "";
    return line.substr(begin + 1, end - begin - 1);
}

void CheckHeader(const std::string& name) {
    std::ifstream text(tests::SourceFolder() / name);
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        const std::string included = IncludedPath(line);
        if (included.empty() || exceptions.contains(name + " -> " + included)) continue;
        EXPECT_LE(Rank(included), Rank(name))
            << "src/" << name << ":" << number << ": a header may not include \"" << included
            << "\", which isn't in its own folder or one below it";
    }
}

}  // namespace

TEST(IncludeOrder, HeadersLookDown) {
    for (const fs::directory_entry& entry :
         fs::recursive_directory_iterator(tests::SourceFolder())) {
        if (entry.path().extension() != ".h") continue;
        const std::string name = fs::relative(entry.path(), tests::SourceFolder()).string();
        EXPECT_NE(Rank(name), folders.end()) << "src/" << name << " lies in no known folder";
        CheckHeader(name);
    }
}
