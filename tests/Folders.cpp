/*
 * Derives each folder from one root, the macro PROJECT_FOLDER, which must be defined from outside
 * when this is compiled. No path is checked here.
 */
#include "Folders.h"

namespace tests {

static const std::filesystem::path project = PROJECT_FOLDER;

std::filesystem::path SourceFolder() { return project / "src"; }
std::filesystem::path ContentFolder() { return project / "game"; }
std::filesystem::path DataFolder() { return project / "tests/data"; }
std::filesystem::path DocsFolder() { return project / "docs"; }
std::filesystem::path ScriptFolder() { return project / "tests/scripts"; }

}  // namespace tests
