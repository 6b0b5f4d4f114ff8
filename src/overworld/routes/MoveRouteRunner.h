#pragma once

#include <string>
#include <vector>

#include "database/assets/CharacterGraphicSpriteInfo.h"
#include "database/events/MoveRoute.h"
#include "database/records/RPGDir.h"
#include "overworld/routes/MoveRouteResult.h"

namespace Plotwright {

class CharacterController;

// Carries out the commands of move routes.
struct MoveRouteRunner {
    // What a Script command says about the PlaySE right behind it: from whom it is heard.
    struct Sound3D {
        int targetEventId = 0;
        std::string presetKey;
        engine::Vector2 targetOffset;
    };
    using WrapperCommands = std::vector<Sound3D>;

    static MoveRouteResult Execute(MoveRouteData& data, CharacterController& character,
                                   MoveRoute::TargetEventType targetEventType,
                                   WrapperCommands& wrapperCommands);

    // --- Shared with the scripts
    static MoveRouteResult Step(CharacterController& character, RPGDir8 direction,
                                bool keepsFacing = false);
    static MoveRouteResult StepAtRandom(CharacterController& character);
    static MoveRouteResult StepForward(CharacterController& character);
    static MoveRouteResult MoveToPlayer(CharacterController& character, bool toPlayer);
    // In so many 255ths a frame; the route waits for it.
    static MoveRouteResult Fade(CharacterController& character, int speed, bool fadeIn);
    // A pose doesn't turn, and its feet don't move.
    static MoveRouteResult SetLook(CharacterController& character,
                                   const CharacterGraphicSpriteInfo& look, bool isPose);
};

// Carries out a Script command: one of a fixed set of scripts, by the name in `stringValue`.
struct MoveRouteCustomScriptRunner {
    static bool Knows(std::string_view script);
    static MoveRouteResult Execute(MoveRouteData& data, CharacterController& character,
                                   MoveRouteRunner::WrapperCommands& wrapperCommands);
};

}  // namespace Plotwright
