/*
 * Runs play scripts in a nearly empty game and checks the exit code and the errors they leave.
 * Play() writes the text to a file and runs a game with it; other tests type the script in or look
 * at the folder for saves.
 */
#include "engine/kernel/PlayScript.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "TestGame.h"

using namespace engine;

// Runs the script in an empty game and gives the exit code.
static int Play(std::string_view text, int frames = 0) {
    std::string path = testing::TempDir() + "/play" + std::to_string(getpid()) + ".txt";
    std::ofstream(path) << text;
    Options options;
    options.script = path;
    options.frames = frames;
    TestGame game(options);
    int exitCode = game.game.Run();
    // The failing scripts here all fail in their second line, which the error must name.
    if (exitCode) game.ExpectError(path + ":2: ");
    return exitCode;
}

TEST(PlayScript, PlaysUntilItsEnd) {
    EXPECT_EQ(Play(R"(# Begins in an empty scene.
wait 10 frames
wait 0.5 seconds
wait until scene is Test   # at once
expect no errors
expect scene isn't "Other Scene"
)"),
              0);
}

TEST(PlayScript, FailsWhenTheGameEndsBeforeIt) {
    EXPECT_EQ(Play("wait 1 frame\nwait 9 frames\nexpect no errors", 5), 1);
}

TEST(PlayScript, NamesTheLineThatFailed) {
    for (const char* line : {"expect scene is Other", "wait until log \"never\"", "wait long",
                             "jump high", "expect nobody is here"})
        EXPECT_EQ(Play("wait 1 frame\n" + std::string(line) + "\nwait 1 frame"), 1) << line;
}

TEST(PlayScript, GoesOnAfterATypedMistake) {
    std::istringstream typed("jump high\nwait 2 frames\ntell scene\n");
    // A script named "-" is read from std::cin, so the typed text takes its place. The old buffer
    // goes back before `typed` is destroyed.
    std::streambuf* keyboard = std::cin.rdbuf(typed.rdbuf());
    Options options;
    options.script = "-";
    TestGame game(options);
    // Unlike a mistake in a file, a typed one is reported and the next lines still run, so the
    // exit code stays 0.
    EXPECT_EQ(game.game.Run(), 0);
    std::cin.rdbuf(keyboard);
    game.ExpectError("-:1: there is no statement \"jump\"");
    EXPECT_TRUE(game.log.Has("scene: Test"));
}

TEST(PlayScript, LeavesThePlayersOwnGamesAlone) {
    Options options;
    options.headless = true;
    options.scene = "";
    options.content = testing::TempDir();
    options.script = testing::TempDir() + "/none" + std::to_string(getpid()) + ".txt";
    std::ofstream(options.script) << "wait 1 frame";
    std::string saves;
    {
        Game game(options);
        // Kept as a copy, since the path is needed after the game is gone. No folder for saves was
        // chosen, so a game with a script gets an empty one that vanishes with it.
        saves = game.options.saves;
        EXPECT_TRUE(std::filesystem::is_empty(saves));
    }
    EXPECT_FALSE(std::filesystem::exists(saves));
}
