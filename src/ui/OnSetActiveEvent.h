#pragma once

#include "engine/kernel/Component.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

// Tells when its own object is switched off and on. A parent that is switched off is no news.
class OnSetActiveEvent : public engine::Component {
    ENGINE_CLASS(OnSetActiveEvent, engine::Component)

public:
    engine::Event<bool> OnSetActive_Param;
    engine::Event<> OnSetActive;

protected:
    void WakeStep() override;
    void EnableStep() override { Tell(true); }
    void DisableStep() override { Tell(false); }

private:
    void Tell(bool active);
    bool internalState = false;
};

}  // namespace Plotwright
