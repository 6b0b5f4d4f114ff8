#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {

// Owns scene changes, the paused state, the time scale and the played time.
class GameManager : public GameManagementBehaviour<GameManager> {
    ENGINE_CLASS(GameManager, engine::Component)

public:
    // From the moment the game begins to quit. Code that runs while objects are torn down asks this
    // before it reaches for a manager.
    static bool IsQuitting() { return *m_isQuitting; }

protected:
    void QuitStep() override { *m_isQuitting = true; }

private:
    inline static engine::PerGame<bool> m_isQuitting;
};

}  // namespace Plotwright
