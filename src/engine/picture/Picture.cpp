/*
 * Composes the picture of the window: black first, then the cameras by their order, then the UI.
 * DrawFrame does this for the running game, and Read does it again to hand back the pixels, which
 * the play script's screenshot statement writes to a file. ReadShaders holds references to the
 * shaders it loads, and DrawFrame links one program of theirs after each frame shown.
 */
#include "engine/picture/Picture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "engine/kernel/Game.h"
#include "engine/kernel/PlayScript.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Painter.h"
#include "engine/picture/Shader.h"
#include "engine/ui/UserInterface.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

// The initializer registers the statement before main runs; the constant itself is only there to
// make that happen.
const bool screenshot = PlayScript::AddStatement("screenshot", [](const PlayScript::Line& line) {
    // The statements before it are seen from the next frame on.
    if (line.framesSoFar == 0) return PlayScript::Progress::Waits;
    if (!Game::Current().window->Open()) throw std::runtime_error("nothing can be drawn here");
    std::filesystem::path path = line[1];
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    std::string problem;
    if (!WritePng(path, Game::Current().picture->Read(), problem))
        throw std::runtime_error(problem);
    return PlayScript::Progress::Done;
});

}  // namespace

void Picture::ReadShaders() {
    const std::string folder = "shaders";
    std::error_code none;
    // Given an error code, the iterator doesn't throw when the folder is missing but starts at its
    // end, so a game without shaders loads none.
    for (const auto& file :
         std::filesystem::directory_iterator(Game::Current().options.content + "/" + folder, none))
        if (file.path().extension() == ".glsl")
            m_shaders.emplace_back(
                Asset::Load<Shader>(folder + "/" + file.path().filename().string()));
}

void Picture::DrawFrame() {
    Window& window = *Game::Current().window;
    if (Game::Current().options.headless || !window.IsOpen()) return;
    if (!window.WantsPicture()) return window.display.LeaveOut();
    Draw();
    window.Show();
    // Comes after Show, so that the time for linking a program doesn't hold up the frame just
    // drawn.
    Shader::PrepareNext();
}

Bitmap Picture::Read() {
    Window& window = *Game::Current().window;
    if (!window.Open()) return Bitmap(window.Width(), window.Height());
    Draw();
    // Drawing may leave a render texture's framebuffer bound; 0 is the window's own.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return ReadFramebuffer(window.Width(), window.Height());
}

void Picture::Draw() {
    Painter& painter = *Game::Current().painter;
    Vector2 size = Game::Current().window->Size();
    Rect whole{0, 0, size.x, size.y};
    // A null target means the window. Clearing all of it first leaves black wherever no camera
    // draws.
    painter.Begin(nullptr, whole, whole);
    painter.Clear(Color::Black());
    painter.End();
    Game::Current().ui->LookForGrounds();
    // A copy is sorted, because the member must keep the order of making. The stable sort lets
    // cameras of equal order draw in that order too.
    auto inOrder = cameras;
    std::ranges::stable_sort(inOrder, {}, &Camera::order);
    for (Camera* camera : inOrder)
        if (camera->IsActiveAndEnabled() && camera->isSeen()) camera->Draw();
    Game::Current().ui->Draw();
}

}  // namespace engine
