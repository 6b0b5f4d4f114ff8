#pragma once

#include "core/scenes/VisualSceneLoader.h"

namespace Plotwright {

// A splash that plays the maker's animated logo. Its Animator, on the object or below it, goes from
// a state "PWLogoHold" to "PWLogoOutroHold" on the trigger "StartOutro". Nobody is signed in.
class PWLogoController : public VisualSceneLoader {
    ENGINE_CLASS(PWLogoController, VisualSceneLoader)

protected:
    engine::Routine TimedAnimationRoutine() override;
};

}  // namespace Plotwright
