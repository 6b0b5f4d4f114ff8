#pragma once

#include <filesystem>

// Where the project's files lie, for tests that read them. Temporary files go to
// testing::TempDir().
namespace tests {

std::filesystem::path SourceFolder();   // src/
std::filesystem::path ContentFolder();  // game/
std::filesystem::path DataFolder();     // tests/data/, files made for tests
std::filesystem::path DocsFolder();     // docs/
std::filesystem::path ScriptFolder();   // tests/scripts/, play scripts

}  // namespace tests
