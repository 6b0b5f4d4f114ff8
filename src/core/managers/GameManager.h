#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "core/scenes/IAddressableDependencyHandler.h"
#include "core/scenes/IGamePauser.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"

namespace engine {
class Scene;
class SceneOperation;
}  // namespace engine

namespace Plotwright {

struct SceneTransitionParameters;

// Owns scene changes, the paused state, the time scale and the played time.
class GameManager : public GameManagementBehaviour<GameManager> {
    ENGINE_CLASS(GameManager, engine::Component)

public:
    // From the moment the game begins to quit. Code that runs while objects are torn down asks this
    // before it reaches for a manager.
    static bool IsQuitting() { return *m_isQuitting; }

    // --- Scene changes: GameManagerSceneLoading.cpp. The screen fades out, the scene changes, the
    // screen fades in. Meanwhile the game is paused, and no other scene can be asked for.
    virtual void LoadScene(std::shared_ptr<SceneTransitionParameters> loadParams);
    bool inSceneLoadProcess() const { return m_inSceneLoadProcess; }

    std::string loadSceneName = "LoadingScreen";
    std::string savingScreenName = "SavingScreen";
    float minLoadScreenWaitTime = 1;  // seconds for which the loading screen stays at least

    // Owners of assets add themselves; every scene change makes them let go of these.
    std::vector<engine::Ref<IAddressableDependencyHandler>> addressableDependencyHandlers;

    inline static engine::PerGame<engine::Event<engine::Scene*>>
        SceneUnloaded;  // it is about to go
    inline static engine::PerGame<engine::Event<const SceneTransitionParameters&>> SceneLoaded;
    inline static engine::PerGame<engine::Event<const SceneTransitionParameters&>>
        SceneFadeInFinished;

    // --- Pausing: GameManagerPausing.cpp. The game stands still while a scene loads or a pause
    // source is registered.
    void AddPauseSource(IGamePauser* pauseSource);
    void RemovePauseSource(IGamePauser* pauseSource);
    bool ContainsPauseSource(const IGamePauser* pauseSource) const;
    void RemoveAllPauseSources();
    const std::vector<engine::Ref<IGamePauser>>& PauseSources() const { return m_pauseSources; }
    bool IsPaused() const { return m_isPaused; }
    inline static engine::PerGame<engine::Event<bool>> GamePausedUpdated;

    // The time scale of the game while it isn't paused.
    float timeScaleMultiplier() const { return m_timeScaleMultiplier; }
    void SetTimeScaleMultiplier(float multiplier);

    // --- Played time: GameManagerPlayedTime.cpp
    virtual std::string FormatGameTime(double gameTime) const;  // seconds as "01:02:05"

protected:
    void QuitStep() override { *m_isQuitting = true; }
    void FrameStep() override { UpdateGameTimer(); }
    virtual void UpdateGameTimer();
    virtual bool CanUpdateGameTimer() const { return !m_isPaused; }

    virtual engine::Routine LoadSceneProcess(std::shared_ptr<SceneTransitionParameters> loadParams);
    virtual void LoadSceneProcessFinished();

    // --- What each way of loading a scene is made of
    void BeginSceneLoad();
    void FadeForSceneLoad(bool fadeIn, const SceneTransitionParameters& loadParams);
    engine::Routine WaitForScreenFade();
    void UnloadAddressableDependencies();
    static void SendNavigation(bool send);  // from the keys to the interface
    engine::Routine SeeSceneLoadThrough(std::shared_ptr<SceneTransitionParameters> loadParams);
    // Reports why the load can't go on, ends it and brings the player to the title.
    void GiveUpSceneLoad(const std::string& message, const std::string& sceneName);
    virtual std::shared_ptr<SceneTransitionParameters> ToTitle() const;

    void SetInSceneLoadProcess(bool isLoading) { m_inSceneLoadProcess = isLoading; }
    void RefreshGameIsPaused();

private:
    engine::Routine ShowSavingScreen(std::shared_ptr<engine::SceneOperation> loading);
    engine::Routine ShowLoadingScreen(std::shared_ptr<engine::SceneOperation> loading);
    void SetGameIsPaused(bool newPauseState);

    engine::Routine sceneLoadProcess;  // none while no scene loads

    inline static engine::PerGame<bool> m_isQuitting;
    bool m_inSceneLoadProcess = false;
    std::vector<engine::Ref<IGamePauser>> m_pauseSources;
    bool m_isPaused = false;
    float m_timeScaleMultiplier = 0;  // whoever starts the game sets it
};

}  // namespace Plotwright
