/*
 * Starts a program through posix_spawnp, which searches PATH for a bare name, and blocks until it
 * ends.
 */
#include "core/utilities/CommandLineExt.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>

#include "engine/kernel/Log.h"

namespace Plotwright {

void CommandLineExt::RunProcess(const std::string& fileName, const std::string& workingDirectory,
                                std::vector<std::string> arguments) {
    std::string name = fileName;
    // The pointers lead into the copied name and the by-value arguments, so neither may change or
    // go away before the spawn. The null added last marks the end of the list.
    std::vector<char*> words{name.data()};
    for (std::string& argument : arguments) words.push_back(argument.data());
    words.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addchdir_np(&actions, workingDirectory.c_str());
    pid_t process;
    const int error =
        posix_spawnp(&process, name.c_str(), &actions, nullptr, words.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    // The error number is the return value, and `process` holds an id only when that is 0.
    if (error)
        engine::LogError("Run error in " + fileName + ": " + std::strerror(error));
    else
        waitpid(process, nullptr, 0);
}

}  // namespace Plotwright
