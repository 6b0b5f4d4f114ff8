#pragma once

#include <string>
#include <vector>

#include "engine/picture/Bitmap.h"

namespace engine {

class Camera;
class Renderer;

// Puts each frame together: what the cameras see, and over it the UI.
class Picture {
public:
    Picture();

    // A headless run is faster when it draws nothing: it does so only where it is watched, and of
    // the frames only those that someone asks for.
    bool isWatched;
    bool CanDraw() const;

    void DrawFrame();  // once a frame
    // What the window shows, drawn now.
    Bitmap Read();

    // In the order in which they were made.
    std::vector<Camera*> cameras;
    std::vector<Renderer*> renderers;

private:
    void Draw();
};

}  // namespace engine
