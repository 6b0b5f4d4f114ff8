/*
 * Checks that the log goes to the file named in the options, and that switching it off ends with
 * the game in which that was done.
 */
#include "engine/kernel/Log.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Files.h"

using namespace engine;

TEST(Log, GoesToItsFileAndIsOffForNoLongerThanItsGame) {
    Options options;
    options.logFile = testing::TempDir() + "/log" + std::to_string(getpid()) + ".txt";
    {
        TestGame game(options);
        Log("inside");
        SetLogEnabled(false);
        Log("off");
    }
    TestGame next;
    Log("outside");
    EXPECT_TRUE(next.log.Has("outside"));
    std::string written;
    ReadFile(options.logFile, written);
    EXPECT_EQ(written, "inside\n");
}
