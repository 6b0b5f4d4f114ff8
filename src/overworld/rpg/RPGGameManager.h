#pragma once

#include "core/managers/GameManager.h"
#include "overworld/rpg/RPGSceneTransitionParameters.h"

namespace Plotwright {

// The game's manager. A scene change of this game is asked for with one of the parameters below:
//
//     auto* game = RPGGameManager::Instance();
//     game->LoadScene(game->GetQuitGameTransitionParams());
class RPGGameManager : public DerivedManager<RPGGameManager, GameManager> {
    ENGINE_CLASS(RPGGameManager, GameManager)

public:
    std::string mainMenuSceneName = "MainMenu", gameOverSceneName = "GameOver";

    // Another game is being played: a new one or a loaded one.
    inline static engine::PerGame<engine::Event<>> GameSessionChanged;

    // --- Ways to go. For the first two, the savegame manager has prepared the game before.
    using Parameters = std::shared_ptr<RPGSceneTransitionParameters>;
    static Parameters GetNewGameTransitionParams();
    static Parameters GetLoadSavegameSceneTransitionParameters(const std::string& sceneToLoad);
    static Parameters GetQuitGameTransitionParams();
    // Between maps the sound goes on.
    static Parameters GetTransferPlayerTransitionParams(
        float fadeTime, const TransferPlayerData& transferPlayerData);

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override;

    bool CanUpdateGameTimer() const override;
    engine::Routine LoadSceneProcess(
        std::shared_ptr<SceneTransitionParameters> loadParams) override;
    std::shared_ptr<SceneTransitionParameters> ToTitle() const override;

private:
    void OnNewGamePrepared();
    void OnLoadGamePrepared();
    void OnPrepareSave();

    // --- Scene changes: RPGGameManagerSceneLoading.cpp
    void LeaveScene(const RPGSceneTransitionParameters& loadParams);
    engine::Routine LoadMap(Parameters loadParams);
    engine::Routine LoadOtherScene(std::string newSceneName);
    engine::Routine LoadAddressableDependencies();
};

}  // namespace Plotwright
