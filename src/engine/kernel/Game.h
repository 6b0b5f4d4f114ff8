#pragma once

#include <memory>

#include "engine/kernel/Clock.h"
#include "engine/kernel/Options.h"
#include "engine/kernel/Scheduler.h"

namespace engine {

class AssetStore;
class Input;
class Painter;
class PlayScript;
class SceneLoader;
class Picture;
class Sound;
class UserInterface;
class Window;
class World;

// One run of the game, from start to end. There is one at a time; a process may run many in turn.
class Game {
public:
    explicit Game(Options options);
    ~Game();  // asks everything to quit, then tears it down
    static Game& Current() { return *m_current; }
    static bool IsRunning() { return m_current; }

    // Runs frames until someone quits; gives the exit code.
    int Run();
    void RunFrame();
    void Quit(int exitCode = 0);  // at the end of this frame

    const Options options;
    Clock clock;
    Scheduler scheduler;
    std::unique_ptr<Window> window;
    std::unique_ptr<Painter> painter;
    std::unique_ptr<UserInterface> ui;
    std::unique_ptr<Picture> picture;
    std::unique_ptr<World> world;
    std::unique_ptr<AssetStore> assets;
    std::unique_ptr<SceneLoader> scenes;
    std::unique_ptr<Sound> sound;
    std::unique_ptr<Input> input;

private:
    inline static Game* m_current = nullptr;

    std::unique_ptr<PlayScript> m_script;
    const bool m_dropsSaves;  // at its end
    bool m_quitAsked = false;
    int m_exitCode = 0;
};

}  // namespace engine
