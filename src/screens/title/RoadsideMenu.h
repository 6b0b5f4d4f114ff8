#pragma once

#include "engine/kernel/Component.h"

namespace engine {
class Button;
}

namespace Plotwright {

// Where a game leads to until there are maps: from there one can go back to the title.
class RoadsideMenu : public engine::Component {
    ENGINE_CLASS(RoadsideMenu, engine::Component)

public:
    engine::Ref<engine::Button> titleButton;

protected:
    void FirstFrameStep() override;

private:
    void GoToTitle();
};

}  // namespace Plotwright
