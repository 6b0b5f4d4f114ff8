#include "engine/data/Fields.h"
#include "engine/kernel/Component.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/picture/Bitmap.h"
#include "engine/window/Window.h"

namespace Plotwright {

// Gives the mouse a pointer of the game's own. It points with its upper left corner.
class MousePointer : public engine::Component {
    ENGINE_CLASS(MousePointer, engine::Component)

public:
    std::string picture;  // the file's address

protected:
    void FirstFrameStep() override {
        const engine::Game& game = engine::Game::Current();
        engine::Bitmap pixels;
        std::string problem;
        if (ReadPng(game.options.content + "/" + picture, pixels, problem))
            game.window->SetPointer(pixels);
        else
            engine::LogError("The mouse has no pointer of its own: " + problem, this);
    }
};
ENGINE_FIELDS(MousePointer, picture)

}  // namespace Plotwright
