/*
 * Sets up a game in a throw-away folder, feeds it scene files and steps it frame by frame. Fill
 * completes the options before the game is built, so the folder must exist by then; it is the
 * first member and therefore goes last. The log is captured before the game starts, and errors
 * still in it when the TestGame ends fail the test.
 */
#include "TestGame.h"

#include <gtest/gtest.h>

#include <atomic>
#include <cmath>
#include <filesystem>
#include <fstream>

#include "engine/kernel/SceneLoader.h"

namespace {

engine::Options Fill(engine::Options options, const std::string& folder) {
    const engine::Options defaults;
    // Content that the test names keeps its scene, even the default one. Otherwise a default scene
    // becomes empty, which makes the constructor load an empty "Test".
    if (options.content == defaults.content) {
        options.content = folder + "/game";
        if (options.scene == defaults.scene) options.scene = "";
    }
    if (options.saves.empty()) options.saves = folder + "/saves";
    if (options.frameTime == 0) options.frameTime = 1.0 / 60;
    if (options.seed == 0) options.seed = 1;
    options.headless = true;
    return options;
}

}  // namespace

TestGame::Folder::Folder() {
    static std::atomic<int> next;
    path = testing::TempDir() + "/game" + std::to_string(getpid()) + "-" + std::to_string(next++);
    std::filesystem::create_directories(path + "/game/scenes");
}

TestGame::Folder::~Folder() { std::filesystem::remove_all(path); }

TestGame::TestGame(engine::Options options) : game(Fill(std::move(options), m_folder.path)) {
    if (game.options.scene.empty()) Load("Test", "[]");
}

TestGame::~TestGame() {
    for (const engine::LogLine& line : log.lines)
        if (line.level == engine::LogLevel::Error) ADD_FAILURE() << "logged: " << line.text;
}

void TestGame::RunFrames(int count) {
    while (count-- > 0) game.RunFrame();
}

void TestGame::RunSeconds(double seconds) {
    // Rounds, since 1.0 / 60 isn't exact and cutting off could lose a frame.
    RunFrames(static_cast<int>(std::lround(seconds / game.options.frameTime)));
}

void TestGame::WriteContent(const std::string& address, std::string_view text) {
    std::filesystem::path path = game.options.content + "/" + address;
    std::filesystem::create_directories(path.parent_path());
    std::filesystem::remove(path);  // it may be a link to the real game's file
    std::ofstream(path) << text;
}

engine::Scene& TestGame::Load(const std::string& name, std::string_view objects,
                              engine::Scenes::Mode mode) {
    WriteContent("scenes/" + name + ".json", objects);
    // The file has only just been written, so it is looked for before the load.
    game.scenes->FindFiles();
    engine::Scenes::Load(name, mode);
    game.RunFrame();
    return *engine::Scenes::Find(name);
}

void TestGame::ExpectError(std::string_view part) {
    // Takes out the first match only; two such errors need two calls.
    auto line = std::find_if(log.lines.begin(), log.lines.end(), [part](const auto& each) {
        return each.level == engine::LogLevel::Error && each.text.find(part) != std::string::npos;
    });
    if (line == log.lines.end())
        ADD_FAILURE() << "no error was logged with: " << part;
    else
        log.lines.erase(line);
}
