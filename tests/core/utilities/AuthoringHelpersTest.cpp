#include <gtest/gtest.h>

#include <filesystem>

#include "TestGame.h"
#include "core/utilities/AndroidUtils.h"
#include "core/utilities/CommandLineExt.h"

using namespace engine;
using namespace Plotwright;

TEST(CommandLineExt, RunsAProgramInItsFolderToTheEnd) {
    TestGame game;
    const std::string folder = game.game.options.content;
    CommandLineExt::RunProcess("sh", folder, {"-c", "sleep 0.05; echo > \"$0\"", "two words"});
    EXPECT_TRUE(std::filesystem::exists(folder + "/two words"));
    CommandLineExt::RunProcess("there-is-no-such-program", folder, {});
    game.ExpectError("Run error");
    CommandLineExt::RunProcess("sh", folder + "/nowhere", {});
    game.ExpectError("Run error");
}

TEST(AndroidUtils, LogsEachPermission) {
    TestGame game;
    AndroidUtils::LogAndroidPermissions({{"android.permission.VIBRATE", "INTERNET"}});
    AndroidUtils::LogAndroidPermissions({});
    const std::string who = "AndroidUtils.LogAndroidPermissions: ";
    ASSERT_EQ(game.log.lines.size(), 3u);
    EXPECT_EQ(game.log.lines[1].text, who + "Requested Permission: INTERNET");
    EXPECT_EQ(game.log.lines[2].text, who + "No permissions found in manifest.");
}
