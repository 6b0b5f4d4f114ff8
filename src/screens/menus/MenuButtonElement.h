#pragma once

#include "engine/sound/SoundClip.h"
#include "engine/ui/Handlers.h"

namespace Plotwright {

// What makes a button one of a menu: it is heard. It stands behind the Button of its object.
class MenuButtonElement : public engine::Component, public engine::MoveHandler {
    ENGINE_CLASS(MenuButtonElement, engine::Component)

public:
    engine::Ref<engine::SoundClip> moveSound;    // when the player moves on to another button
    engine::Ref<engine::SoundClip> submitSound;  // by a press or a tap
    bool lockSubmit = false;                     // keeps it from being heard

    void OnMove(engine::MoveDirection direction) override;

protected:
    void WakeStep() override;

private:
    void OnSubmit();
};

}  // namespace Plotwright
