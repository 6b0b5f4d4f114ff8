#include "engine/kernel/Game.h"

int main(int argumentCount, char** arguments) {
    engine::Options options;
    options.content = PROJECT_FOLDER "/game";
    int exitCode = 0;
    if (!options.Read({arguments + 1, arguments + argumentCount}, exitCode)) return exitCode;
    return engine::Game(options).Run();
}
