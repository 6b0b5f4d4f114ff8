#pragma once

#include "engine/kernel/SceneObject.h"

namespace engine {
class Button;
}

namespace Plotwright {

// Where a game leads to until there are maps: one can save it there, and go back to the title, once
// nobody speaks any more.
class RoadsideMenu : public engine::Component {
    ENGINE_CLASS(RoadsideMenu, engine::Component)

public:
    engine::Ref<engine::SceneObject> window;
    engine::Ref<engine::SceneObject> touchButton;  // to go on in a conversation
    engine::Ref<engine::Button> saveButton, titleButton;

protected:
    void FirstFrameStep() override;
    void FrameStep() override;

private:
    void Save();
    void GoToTitle();
};

}  // namespace Plotwright
