#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "Folders.h"
#include "engine/kernel/Game.h"

// Each file in tests/scripts/ plays the real game.

namespace {

std::vector<std::string> Scripts() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(tests::ScriptFolder()))
        names.push_back(file.path().stem());
    std::ranges::sort(names);
    return names;
}

class PlayScripts : public testing::TestWithParam<std::string> {};

}  // namespace

TEST_P(PlayScripts, ReachTheirEnd) {
    engine::Options options;
    options.content = tests::ContentFolder();
    options.saves = testing::TempDir() + "/" + GetParam() + "-saves";
    options.script = tests::ScriptFolder() / (GetParam() + ".txt");
    options.headless = true;
    options.frameTime = 1.0 / 60;
    options.seed = 1;
    EXPECT_EQ(engine::Game(options).Run(), 0);
}

INSTANTIATE_TEST_SUITE_P(Files, PlayScripts, testing::ValuesIn(Scripts()),
                         [](const auto& script) { return script.param; });
