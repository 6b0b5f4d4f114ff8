#pragma once

#include "engine/kernel/PerGame.h"
#include "overworld/events/EventBehaviour.h"

namespace Plotwright {

// The player on the map. There is one for as long as the game is on maps.
class PlayerEventBehaviour : public EventBehaviour {
    ENGINE_CLASS(PlayerEventBehaviour, EventBehaviour)

public:
    static PlayerEventBehaviour* Instance() { return *m_instance; }
    static void SetInstance(PlayerEventBehaviour* player) { *m_instance = player; }

    // Looks like whoever leads the party.
    void LoadCharacterGraphicDataFromActorDatabase();
    bool SetSelfSwitchValue(EventVariableType selfSwitch, bool value) override;

protected:
    void WakeStep() override;
    void OnStateDataRefreshed(const RefreshStateCallbackOptions& options) override;

private:
    inline static engine::PerGame<engine::Ref<PlayerEventBehaviour>> m_instance;
};

}  // namespace Plotwright
