#pragma once

#include "engine/kernel/Component.h"

namespace engine {
class Button;
}

namespace Plotwright {

// Where a game leads to until there are maps: one can save it there, and go back to the title.
class RoadsideMenu : public engine::Component {
    ENGINE_CLASS(RoadsideMenu, engine::Component)

public:
    engine::Ref<engine::Button> saveButton, titleButton;

protected:
    void FirstFrameStep() override;

private:
    void Save();
    void GoToTitle();
};

}  // namespace Plotwright
