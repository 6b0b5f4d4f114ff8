// Maps in play scripts; docs/play-scripts.md explains the words.

#include <algorithm>
#include <stdexcept>

#include "core/saving/SavegameDataManager.h"
#include "core/ui_states/UIStateController.h"
#include "core/utilities/TextForm.h"
#include "engine/kernel/PerGame.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Scene.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/pause/PauseMenuUIState.h"

namespace Plotwright {
namespace {

using engine::PlayScript;

// Whether the line that runs has asked for its map: another load may have to end before.
engine::PerGame<bool> hasAsked;

// enter Map003 [8 11]
PlayScript::Progress Enter(const PlayScript::Line& line) {
    // The name is checked before anything else, so a misspelt map ends the script without having
    // touched the running game.
    if (std::ranges::count(engine::Scenes::Names(), line[1]) == 0)
        throw std::runtime_error("there is no map " + line[1]);
    // The flag outlives a single statement. Clearing it in the line's first frame keeps a second
    // "enter" from throwing because an earlier one had already asked.
    if (line.framesSoFar == 0) *hasAsked = false;
    auto* game = RPGGameManager::Instance();
    if (game->inSceneLoadProcess()) return PlayScript::Progress::Waits;
    // Being on the map counts from the second frame on, so entering the map that is already active
    // loads it anew.
    if (line.framesSoFar > 0 && engine::Scenes::Active()->Name() == line[1])
        return PlayScript::Progress::Done;
    // Getting here with the flag set means that a load was asked for and is over, yet another
    // scene is active. Without the exception the line would ask again and again.
    if (*hasAsked) throw std::runtime_error(line[1] + " can't be entered; the log says why");
    TransferPlayerData transfer;
    transfer.map = RURUrezaUtils::GetMapIdFromName(line[1]);
    engine::Vector2Int& cell = transfer.locationData.pos;
    // "enter Map003 8 11" has four words and gives the cell (8, 11). With a single number there
    // are three words, and the map's start cell is used instead.
    if (line.words.size() > 3)
        cell = {static_cast<int>(line.Number(2)), static_cast<int>(line.Number(3))};
    else if (const auto* map = engine::Asset::Load<engine::TiledMap>("maps/" + line[1] + ".tmj"))
        cell = MapHandler::StartCell(*map);
    // Going from one map to another skips this, so the game in progress isn't prepared afresh.
    if (!MapLoadingManager::Instance()->InMapScene())
        SavegameDataManager::Instance()->PrepareNewGame();
    if (PauseMenuUIState::HasInstance()) PauseMenuUIState::Instance()->HidePauseMenu(false);
    UIStateController::Instance()->SetUIState(nullptr, false, true);
    game->LoadScene(game->GetTransferPlayerTransitionParams(0, transfer));
    *hasAsked = true;
    return PlayScript::Progress::Waits;
}

// Gives text such as "8,11", without a space, or "none" while there is no player.
std::string PlayersCell() {
    const PlayerEventBehaviour* player = PlayerEventBehaviour::Instance();
    if (!player) return "none";
    auto [x, y] = player->mapTransform->mapPosition();
    return std::to_string(x) + "," + std::to_string(y);
}

std::string PlayersFacing() {
    const PlayerEventBehaviour* player = PlayerEventBehaviour::Instance();
    return player ? TextForm(player->eventStateData().spriteInfo.rpgDir4()) : "none";
}

[[maybe_unused]] const bool added = PlayScript::AddStatement("enter", Enter) &&
                                    PlayScript::AddState("cell", PlayersCell) &&
                                    PlayScript::AddState("facing", PlayersFacing);

}  // namespace
}  // namespace Plotwright
