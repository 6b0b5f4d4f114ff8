/*
 * Gives a test game a temporary content folder, with real directories but links to the authored
 * files. ContentWithoutScenes is the first base of GameWithManagers, so the folder exists before
 * TestGame starts and goes only after the game has ended. Stored and Store reach the save folder
 * directly.
 */
#include "GameWithManagers.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "Folders.h"
#include "engine/data/Files.h"
#include "engine/kernel/Template.h"

namespace {

engine::Options With(engine::Options options, const std::string& content) {
    options.content = content;
    options.scene = "";
    return options;
}

}  // namespace

ContentWithoutScenes::ContentWithoutScenes() : path(testing::TempDir() + "/contentXXXXXX") {
    // Replaces the six X in place, so path names the new folder only from here on.
    mkdtemp(path.data());
    // Folders of its own, so that what a test writes doesn't land in the game.
    namespace fs = std::filesystem;
    fs::create_directory(path + "/scenes");
    for (const auto& entry : fs::recursive_directory_iterator(tests::ContentFolder())) {
        const std::string name = fs::relative(entry, tests::ContentFolder());
        if (name.starts_with("scenes")) continue;
        // The walk gives a folder before its content, so each link finds its folder made.
        if (entry.is_directory())
            fs::create_directory(path + "/" + name);
        else
            fs::create_symlink(entry, path + "/" + name);
    }
}

// Removes the links themselves, not the files they point to.
ContentWithoutScenes::~ContentWithoutScenes() { std::filesystem::remove_all(path); }

GameWithManagers::GameWithManagers(engine::Options options)
    : TestGame(With(std::move(options), path)) {
    engine::Asset::Load<engine::Template>("templates/GameManagement.json")->Create();
}

std::string GameWithManagers::Stored(const std::string& file) const {
    std::string text;
    return engine::ReadFile(game.options.saves + "/" + file, text) ? text : "";
}

void GameWithManagers::Store(const std::string& file, std::string_view text) const {
    std::filesystem::create_directories(game.options.saves);
    std::ofstream(game.options.saves + "/" + file, std::ios::binary) << text;
}
