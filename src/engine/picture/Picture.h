#pragma once

#include <string>
#include <vector>

#include "engine/kernel/Object.h"
#include "engine/picture/Bitmap.h"

namespace engine {

class Camera;
class PointLight;
class Renderer;
class Shader;

// Puts each frame together: what the cameras see, and over it the UI.
class Picture {
public:
    // Reads all of the game's. One that came with the first map to need it would hold that up.
    void ReadShaders();
    void DrawFrame();  // once a frame; a headless run leaves it out
    void Draw();
    // What the window shows, drawn now.
    Bitmap Read();

    Color ambientLight;  // falls on everything whose material lets it be lit

    // In the order in which they were made.
    std::vector<Camera*> cameras;
    std::vector<Renderer*> renderers;  // the kernel takes out those that are destroyed
    std::vector<PointLight*> lights;

private:
    std::vector<Ref<Shader>> m_shaders;
};

}  // namespace engine
