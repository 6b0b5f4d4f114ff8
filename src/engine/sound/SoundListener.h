#pragma once

#include "engine/kernel/Component.h"

namespace engine {

// The ear of the game: sources in the world are heard from here. When there are several, the one
// that was enabled last listens.
class SoundListener : public Component {
    ENGINE_CLASS(SoundListener, Component)

protected:
    void EnableStep() override;
    void DisableStep() override;
};

}  // namespace engine
