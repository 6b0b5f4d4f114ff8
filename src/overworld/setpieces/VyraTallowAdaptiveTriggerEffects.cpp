/*
 * Polls the state of two vehicles each frame and turns it into trigger clips. FrameStep first
 * settles whether a map scene is on: off the map it resets the triggers once and leaves the
 * vehicles alone. On a map, the motorcycle's clip follows buttons that are held, while the
 * bicycle's two clips answer a press and replace each other. AdaptiveTriggerClipManager does the
 * playing, so the one thing remembered here between frames is whether the last one was on a map.
 */
#include <algorithm>

#include "battlers/InventoryManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "services/feedback/AdaptiveTriggerClipManager.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

// Lets the player feel his vehicles in the gamepad's triggers: the motorcycle as it rears up, and
// the bicycle as he gets on and off.
class VyraTallowAdaptiveTriggerEffects : public engine::Component {
    ENGINE_CLASS(VyraTallowAdaptiveTriggerEffects, engine::Component)

public:
    GameVariableReference motorcycleGVRef{{GameVariableType::Bool}};  // he rides it
    engine::Ref<AdaptiveTriggerClip> wheelieClip;
    std::vector<int> motorcycleMaps;

    GameVariableReference bikeGVRef{{GameVariableType::Bool}};  // he is on it
    engine::Ref<AdaptiveTriggerClip> bikeMountClip, bikeDismountClip;
    GameVariableReference pauseMenuAccessGVRef{{GameVariableType::Bool}};

protected:
    void FirstFrameStep() override { Owner()->name = "VyraTallowAdaptiveTriggerEffects"; }
    void FrameStep() override {
        if (!MapLoadingManager::Instance()->InMapScene()) {
            // The exchange clears the flag as it reads it, so the reset comes in the first frame
            // off the map and isn't repeated in the frames after it.
            if (std::exchange(m_isOnMap, false))
                AdaptiveTriggerHandler::ResetAllTriggers(
                    AdaptiveTriggerHandler::TriggerEffectTarget::Both);
            return;
        }
        m_isOnMap = true;
        UpdateMotorcycle();
        UpdateBike();
    }

private:
    using Manager = AdaptiveTriggerClipManager;
    using Action = InputWrapperAction;

    void UpdateMotorcycle() const {
        const int map = MapLoadingManager::Instance()->curMapId();
        if (std::ranges::count(motorcycleMaps, map) == 0) return;
        const bool isHeld = InputWrapper::IsActionPressed(Action::RUR_UREZA_L, false) ||
                            InputWrapper::IsActionPressed(Action::RUR_UREZA_R, false);
        // Either button is enough, but a move route that steers the player stops the clip even
        // while one is held. This runs each frame, so a clip that plays already must be left
        // alone: restarting it would keep it at its beginning.
        if (!isHeld || PlayerController::Instance()->HasActiveMoveRouteController())
            Manager::Instance()->StopClip(wheelieClip);
        else if (IsOn(motorcycleGVRef))
            Manager::Instance()->StartClip(wheelieClip,
                                           Manager::DuplicateClipMode::DontPlayIfAlreadyPlaying);
    }

    void UpdateBike() const {
        // Whatever takes the bicycle away, such as a cutscene that begins, also cuts off a clip
        // that is still playing.
        if (!CanUseBike()) {
            Manager::Instance()->StopClip(bikeMountClip);
            Manager::Instance()->StopClip(bikeDismountClip);
        } else if (InputWrapper::IsActionPressed(Action::RUR_UREZA_A, true)) {
            // If the variable is on, the press means getting off: the dismount clip starts and the
            // mount clip stops. Otherwise it is the other way round.
            const bool getsOff = IsOn(bikeGVRef);
            Manager::Instance()->StartClip(getsOff ? bikeDismountClip : bikeMountClip,
                                           Manager::DuplicateClipMode::RestartIfAlreadyPlaying);
            Manager::Instance()->StopClip(getsOff ? bikeMountClip : bikeDismountClip);
        }
    }

    bool CanUseBike() const {
        constexpr int bike = 17;  // the item
        return IsOn(pauseMenuAccessGVRef) && !CutsceneParsingManager::Instance()->inCutscene() &&
               !IsOn(RURUrezaSaveHelper::Instance()->disablePlayerDashingGVRef) &&
               !UIStateController::Instance()->stateInterface() &&
               InventoryManager::Instance()->GetItemCountInInventory(bike) > 0;
    }

    // A reference without a variable counts as off. For the pause menu's access that rules the
    // bicycle out, for disabled dashing it doesn't.
    static bool IsOn(const GameVariableReference& reference) {
        const GameVariable* variable = reference.gameVariable();
        return variable && variable->boolValue();
    }

    bool m_isOnMap = false;
};
ENGINE_FIELDS(VyraTallowAdaptiveTriggerEffects, motorcycleGVRef, wheelieClip, motorcycleMaps,
              bikeGVRef, bikeMountClip, bikeDismountClip, pauseMenuAccessGVRef)

}  // namespace Plotwright
