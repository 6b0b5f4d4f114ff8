#include "engine/kernel/Game.h"
#include "engine/kernel/Template.h"

namespace {

// Everything lasting comes with the boot scene. A scene that is tried alone gets it too.
void BringManagers(const engine::Options& options) {
    const auto* managers =
        options.scene == engine::Options().scene
            ? nullptr
            : engine::Asset::Load<engine::Template>("templates/GameManagement.json");
    if (managers) engine::Scenes::KeepAcrossLoads(engine::CopyUnborn(managers->Original()));
}

}  // namespace

int main(int argumentCount, char** arguments) {
    engine::Options options;
    options.content = PROJECT_FOLDER "/game";
    int exitCode = 0;
    if (!options.Read({arguments + 1, arguments + argumentCount}, exitCode)) return exitCode;
    engine::Game game(options);
    BringManagers(options);
    return game.Run();
}
