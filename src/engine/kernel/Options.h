#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/kernel/Platform.h"

namespace engine {

enum class BuildKind { Development, Production };
ENUM_NAMES(BuildKind, Development, Production)

// How the program was asked to run. Each stands in OptionsHelp.txt.
struct Options {
    std::string content = "game";  // the folder of everything authored
    std::string saves;             // the folder of what the player keeps; by default the user's
    std::string cloud;             // the folder that plays the player's online account, if any
    RuntimePlatform platform = RuntimePlatform::Android;  // what the game is told that it runs on
    BuildKind build = BuildKind::Development;
    std::string product = "Tallow Road";
    std::string language;        // the device's language; by default the environment's
    std::string scene = "Boot";  // where the game begins
    int windowWidth = 1088, windowHeight = 832;
    bool headless = false;  // no window; time is stepped unless frameTime says otherwise
    double frameTime = 0;   // seconds that every frame takes; 0: the machine's clock
    std::string date;       // "2024-05-31 18:04:09", the local time at the start
    uint64_t seed = 0;      // of the random numbers; 0: another one each time
    std::string script;     // a play script to run
    std::string logFile;
    int frames = 0;  // ends after so many frames; 0: never

    // Gives false when the program should end with `exitCode`, having printed help or what is
    // wrong.
    bool Read(const std::vector<std::string>& arguments, int& exitCode);
};

}  // namespace engine
