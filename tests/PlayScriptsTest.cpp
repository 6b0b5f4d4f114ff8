/*
 * Runs the engine once for each script, without a window, and passes when the run returns 0. The
 * two suites differ only in content folder and starting scene; both then go through Play, which
 * takes the rest from the script's file name. Frame time and seed are fixed so that a run can be
 * repeated.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "Folders.h"
#include "engine/kernel/Game.h"

// Each file in tests/scripts/ plays the real game, Name_fr.txt on a device that speaks French.
// Those in the gallery each play the scene of their name there.

namespace {

std::vector<std::filesystem::path> Scripts(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& file : std::filesystem::directory_iterator(folder)) files.push_back(file);
    std::ranges::sort(files);
    return files;
}

class PlayScripts : public testing::TestWithParam<std::filesystem::path> {
protected:
    void Play(engine::Options options) {
        const std::string name = GetParam().stem();
        // The language is what follows the first underscore: Name_fr gives "fr", Name gives "en".
        const size_t language = name.find('_');
        options.language = language == name.npos ? "en" : name.substr(language + 1);
        options.saves = testing::TempDir() + "/" + name + "-saves";
        // Saves left by an earlier run would otherwise be found by this one.
        std::filesystem::remove_all(options.saves);
        options.script = GetParam();
        options.headless = true;
        options.frameTime = 1.0 / 60;
        options.seed = 1;
        EXPECT_EQ(engine::Game(options).Run(), 0);
    }
};

class GalleryScripts : public PlayScripts {};

const std::filesystem::path gallery = tests::DataFolder() / "gallery";

// GoogleTest takes only letters, digits and underscores here and no name twice in a suite, which
// binds the names of the scripts.
std::string Name(const testing::TestParamInfo<std::filesystem::path>& script) {
    return script.param.stem();
}

}  // namespace

TEST_P(PlayScripts, ReachTheirEnd) {
    engine::Options options;
    options.content = tests::ContentFolder();
    Play(options);
}

TEST_P(GalleryScripts, ReachTheirEnd) {
    engine::Options options;
    options.content = gallery;
    options.scene = GetParam().stem();
    Play(options);
}

INSTANTIATE_TEST_SUITE_P(Files, PlayScripts, testing::ValuesIn(Scripts(tests::ScriptFolder())),
                         Name);
INSTANTIATE_TEST_SUITE_P(Files, GalleryScripts, testing::ValuesIn(Scripts(gallery / "scripts")),
                         Name);
