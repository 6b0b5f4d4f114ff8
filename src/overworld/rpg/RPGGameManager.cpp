/*
 * Builds the records that say how a scene change goes, and moves the party and the inventory
 * between their managers and the savegame. The static builders only fill in a record; nothing
 * changes until it is handed to LoadScene. Between EnableStep and DisableStep the manager listens
 * to the savegame manager: a prepared game, new or loaded, flows into the party and inventory
 * managers, and a save that is being prepared collects from them.
 */
#include "overworld/rpg/RPGGameManager.h"

#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "core/saving/SavegameDataManager.h"
#include "database/records/SystemDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/window/Window.h"
#include "overworld/maps/MapLoadingManager.h"
#include "screens/title/MainMenuUIState.h"

namespace Plotwright {

ENGINE_FIELDS(RPGGameManager, mainMenuSceneName, gameOverSceneName)

// --- Ways to go

RPGGameManager::Parameters RPGGameManager::GetNewGameTransitionParams() {
    const TransferPlayerData& start = SystemDatabase::Instance()->playerStartData;
    // A new game goes the way of a loaded one, so pullFromSaveData stays true and the start
    // position comes along in transferPlayerData. With stopSE added to the three channels stopped
    // there, all four fall silent.
    Parameters toStart = GetLoadSavegameSceneTransitionParameters(start.GetFormattedSceneName());
    toStart->transferPlayerData = start;
    toStart->stopSE = true;
    return toStart;
}

RPGGameManager::Parameters RPGGameManager::GetLoadSavegameSceneTransitionParameters(
    const std::string& sceneToLoad) {
    auto toMap = std::make_shared<RPGSceneTransitionParameters>();
    toMap->newSceneName = sceneToLoad;
    toMap->isMapScene = toMap->pullFromSaveData = true;
    toMap->affectSFXAudio = false;
    toMap->stopBGM = toMap->stopBGS = toMap->stopME = true;
    toMap->stopAllHaptics = toMap->stopAllLightbarClips = true;
    return toMap;
}

RPGGameManager::Parameters RPGGameManager::GetQuitGameTransitionParams() {
    auto toTitle = std::make_shared<RPGSceneTransitionParameters>();
    toTitle->newSceneName = Instance()->mainMenuSceneName;
    toTitle->setUIState = MainMenuUIState::Instance();
    toTitle->affectSFXAudio = false;
    toTitle->SetStopAllAudio(true);
    toTitle->stopAllHaptics = toTitle->stopAllLightbarClips = true;
    return toTitle;
}

RPGGameManager::Parameters RPGGameManager::GetTransferPlayerTransitionParams(
    float fadeTime, const TransferPlayerData& transferPlayerData) {
    auto toMap = std::make_shared<RPGSceneTransitionParameters>();
    toMap->newSceneName = transferPlayerData.GetFormattedSceneName();
    toMap->isMapScene = true;
    toMap->transferPlayerData = transferPlayerData;
    // One time serves both fades: 0.5 means 0.5 to darken and 0.5 to brighten, with the loading in
    // between. As pullFromSaveData stays false, LeaveScene lets running cutscenes go on across the
    // transfer.
    toMap->fadeOutTime = toMap->fadeInTime = fadeTime;
    toMap->affectMusicAudio = toMap->affectSFXAudio = toMap->affectAmbientAudio = false;
    return toMap;
}

std::shared_ptr<SceneTransitionParameters> RPGGameManager::ToTitle() const {
    return GetQuitGameTransitionParams();
}

// --- The game that is played

void RPGGameManager::FirstFrameStep() { engine::Game::Current().window->ShowPointer(false); }

void RPGGameManager::EnableStep() {
    auto* saves = SavegameDataManager::Instance();
    saves->NewGamePrepared.Subscribe(this, &RPGGameManager::OnNewGamePrepared);
    saves->LoadGamePrepared.Subscribe(this, &RPGGameManager::OnLoadGamePrepared);
    saves->PrepareCurSaveData.Subscribe(this, &RPGGameManager::OnPrepareSave);
}

void RPGGameManager::DisableStep() {
    // The savegame manager may be gone before this one is disabled; then there is nothing left to
    // unsubscribe from.
    if (!SavegameDataManager::HasInstance()) return;
    auto* saves = SavegameDataManager::Instance();
    saves->NewGamePrepared.Unsubscribe(this);
    saves->LoadGamePrepared.Unsubscribe(this);
    saves->PrepareCurSaveData.Unsubscribe(this);
}

void RPGGameManager::OnNewGamePrepared() {
    InventoryManager::Instance()->ResetInventory();
    ActorManager::Instance()->ResetPartyMembers();
    // Raised last here and in OnLoadGamePrepared, so that listeners find the party and the
    // inventory of the new game and not those of the one before.
    GameSessionChanged->Raise();
}

void RPGGameManager::OnLoadGamePrepared() {
    ActorManager::Instance()->PullPartyMemberSaveData();
    InventoryManager::Instance()->PullInventorySaveData();
    GameSessionChanged->Raise();
}

// The counterpart of OnLoadGamePrepared. Without it a save would miss what changed in the party
// and the inventory since they were last written to the record.
void RPGGameManager::OnPrepareSave() {
    ActorManager::Instance()->PushPartyMemberSaveData();
    InventoryManager::Instance()->PushInventorySaveData();
}

// Only what is played on maps counts.
bool RPGGameManager::CanUpdateGameTimer() const {
    return MapLoadingManager::Instance()->InMapScene() && !IsPaused();
}

}  // namespace Plotwright
