// The part of the GameManager that pauses the game and keeps its time.

#include <algorithm>

#include "core/managers/GameManager.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Time.h"

namespace Plotwright {
namespace {

const bool pausedState = engine::PlayScript::AddState(
    "paused", [] { return GameManager::Instance()->IsPaused() ? "true" : "false"; });

}  // namespace

void GameManager::AddPauseSource(IGamePauser* pauseSource) {
    if (ContainsPauseSource(pauseSource)) return;
    m_pauseSources.push_back(pauseSource);
    RefreshGameIsPaused();
}

void GameManager::RemovePauseSource(IGamePauser* pauseSource) {
    if (std::erase(m_pauseSources, pauseSource)) RefreshGameIsPaused();
}

bool GameManager::ContainsPauseSource(const IGamePauser* pauseSource) const {
    return std::ranges::count(m_pauseSources, pauseSource) > 0;
}

void GameManager::RemoveAllPauseSources() {
    // A source may remove itself or others when it hears of this.
    for (size_t i = 0; i < m_pauseSources.size(); ++i)
        if (IGamePauser* source = m_pauseSources[i]) source->OnForceUnpause();
    m_pauseSources.clear();
    RefreshGameIsPaused();
}

void GameManager::RefreshGameIsPaused() {
    std::erase(m_pauseSources, nullptr);  // those that were destroyed
    // While a scene loads this also holds for a paused game: the load lets the time run meanwhile.
    if (m_inSceneLoadProcess || (!m_pauseSources.empty() && !m_isPaused))
        SetGameIsPaused(true);
    else if (m_pauseSources.empty() && m_isPaused)
        SetGameIsPaused(false);
}

void GameManager::SetGameIsPaused(bool newPauseState) {
    m_isPaused = newPauseState;
    engine::Time::SetScale(m_isPaused ? 0 : m_timeScaleMultiplier);
    GamePausedUpdated->Raise(m_isPaused);
}

void GameManager::SetTimeScaleMultiplier(float multiplier) {
    m_timeScaleMultiplier = multiplier;
    if (!m_isPaused) engine::Time::SetScale(multiplier);
}

}  // namespace Plotwright
