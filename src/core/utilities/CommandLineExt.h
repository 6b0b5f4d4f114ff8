#pragma once

#include <string>
#include <vector>

namespace Plotwright {

// For authoring tools; the game runs no other programs.
struct CommandLineExt {
    // Runs the program and waits for its end. One that can't be started is reported.
    static void RunProcess(const std::string& fileName, const std::string& workingDirectory,
                           std::vector<std::string> arguments);
};

}  // namespace Plotwright
