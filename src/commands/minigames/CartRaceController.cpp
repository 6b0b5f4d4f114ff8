/*
 * Keeps the player facing right during a cart race and times how long the cart rolls after a push.
 * The commands at the end are called from event lists and pass each press or push on to the
 * controller. FrameStep then counts the roll down, but only on the race's map and while the start
 * variable is true.
 */
#include "commands/minigames/CartRaceController.h"

#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(CartRaceController, mapId, startRaceGVRef, stopAfterDelayTimerDuration, inputIsRight,
              stopAfterDelay)

void CartRaceController::OnCartMove() {
    stopAfterDelay = true;
    // Starts the time afresh instead of adding to it: a push with 0.2 seconds left gives 0.5
    // again, not 0.7.
    stopAfterDelayTimer = stopAfterDelayTimerDuration;
}

void CartRaceController::FrameStep() {
    if (MapLoadingManager::Instance()->curMapId() != mapId) return;
    const GameVariable* isRunning = startRaceGVRef.gameVariable();
    // Outside a running race the countdown stands still too, so stopAfterDelay keeps its value
    // until the race goes on.
    if (!isRunning || !isRunning->boolValue()) return;
    PlayerEventBehaviour& player = *PlayerEventBehaviour::Instance();
    // Sets the direction only when it differs, not on every frame.
    if (player.eventStateData().spriteInfo.rpgDir4() != RPGDir4::Right)
        player.SetEventPropertyValue(EventVariableType::RPGDir4, static_cast<int>(RPGDir4::Right),
                                     true);
    if (!stopAfterDelay) return;
    stopAfterDelayTimer -= engine::Time::Delta();
    if (stopAfterDelayTimer <= 0) stopAfterDelay = false;
}

// The player has pressed the right one of the two buttons; the other one is next.
class CartInputCommand : public Command {
    ENGINE_CLASS(CartInputCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Cart Input Command";
    }
    void OnCommandStart(CutsceneContext&) override {
        // Doesn't check which button it was; the event list has to do that before it calls this.
        // Without a controller nothing happens.
        if (CartRaceController* race = CartRaceController::Instance()) race->OnCartInput();
    }
};
COMMAND_FIELDS(CartInputCommand, RURUrezaColor)

// The player's cart rolls for half a second.
class CartMoveCommand : public Command {
    ENGINE_CLASS(CartMoveCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Cart Move Command";
    }
    void OnCommandStart(CutsceneContext&) override {
        if (CartRaceController* race = CartRaceController::Instance()) race->OnCartMove();
    }
};
COMMAND_FIELDS(CartMoveCommand, RURUrezaColor)

}  // namespace Plotwright
