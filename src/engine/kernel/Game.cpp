/*
 * Builds the parts of a game, runs them frame by frame and tears them down. The parts find each
 * other through the current game, so it is set before the first is made and cleared after the last
 * is gone. Within a frame the order is fixed: time, scenes, input, fixed steps, frame steps, late
 * steps, drawing, and then the world's end of frame. Quitting only sets a flag, which is looked at
 * between frames.
 */
#include "engine/kernel/Game.h"

#include <cassert>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "engine/input/Input.h"
#include "engine/kernel/Asset.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/SceneLoader.h"
#include "engine/kernel/World.h"
#include "engine/picture/Painter.h"
#include "engine/picture/Picture.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UserInterface.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

// Where the user's data goes by the desktop's convention.
std::string DefaultSaveFolder(const std::string& product) {
    // An unset variable reads like an empty one.
    auto folder = [](const char* name) {
        const char* value = std::getenv(name);
        return std::string(value ? value : "");
    };
    std::string data = folder("XDG_DATA_HOME"), home = folder("HOME");
    if (data.empty() && !home.empty()) data = home + "/.local/share";
    if (!data.empty()) return data + "/" + product;
    const std::string here = std::filesystem::current_path() / ".local/share" / product;
    LogWarning("There is no HOME, so games are saved in " + here);
    return here;
}

std::string NewEmptyFolder() {
    // mkdtemp writes the name it chose over the X's, in the string itself, so the path then names
    // the new folder.
    std::string path = std::filesystem::temp_directory_path() / "savesXXXXXX";
    return mkdtemp(path.data()) ? path : throw std::runtime_error("No folder can be made: " + path);
}

// A script mustn't play on in the player's own games.
bool HasSavesOfItsOwn(const Options& options) {
    return options.saves.empty() && !options.script.empty();
}

Options Complete(Options options) {
    SetLogFile(options.logFile);
    if (HasSavesOfItsOwn(options)) options.saves = NewEmptyFolder();
    if (options.saves.empty()) options.saves = DefaultSaveFolder(options.product);
    return options;
}

}  // namespace

// The options are const, so they are completed before anything reads them. Whether the saves are
// dropped is asked of the options as given, because the completed ones have a folder filled in.
Game::Game(Options given)
    : options(Complete(given)), clock(options.frameTime), m_dropsSaves(HasSavesOfItsOwn(given)) {
    assert(!m_current && "one game at a time");
    // Has to come before the parts: an Object's constructor already asks the current game's world
    // for an id.
    m_current = this;
    Random::Seed(options.seed);
    window = std::make_unique<Window>(options);
    painter = std::make_unique<Painter>();
    ui = std::make_unique<UserInterface>();
    picture = std::make_unique<Picture>();
    world = std::make_unique<World>();
    assets = std::make_unique<AssetStore>();
    sound = std::make_unique<Sound>(!options.headless);
    world->kept = std::make_unique<Scene>("", true);
    world->unborn = std::make_unique<Scene>("", false);
    scenes = std::make_unique<SceneLoader>();
    input = std::make_unique<Input>();
    input->LoadActions();
    if (!options.headless) {
        input->ListenTo(*window);
        picture->ReadShaders();
    }
    // When this fails, Run finds the flag set and gives 1 without running a frame.
    if (!options.scene.empty() && !Scenes::Load(options.scene)) {
        LogError("There is no scene \"" + options.scene + "\" to begin with");
        Quit(1);
    }
    if (!options.script.empty()) m_script = std::make_unique<PlayScript>(options.script);
    if (m_script && m_script->MayHave("screenshot")) window->Open();
}

Game::~Game() {
    world->RunQuitSteps();
    scenes->RemoveAll();
    world->kept.reset();
    world->unborn.reset();
    assets->DestroyAll();
    // What was destroyed at once keeps its memory until the frame's end, so one more end is needed
    // while the world still stands.
    world->EndFrame();
    PerGameBase::ResetAll();
    input.reset();
    scenes.reset();
    assets.reset();
    world.reset();
    sound.reset();
    ui.reset();
    picture.reset();
    painter.reset();
    window.reset();
    if (m_dropsSaves) std::filesystem::remove_all(options.saves);
    // Closed this late so that lines logged during the teardown still reach the file.
    SetLogFile("");
    // The log outlives the game, so the next one in this process begins with it on.
    SetLogEnabled(true);
    m_current = nullptr;
}

void Game::RunFrame() {
    clock.BeginFrame();
    scheduler.BeginFrame();
    sound->RunFrame();
    scenes->CarryOut();
    world->RunFirstFrameSteps();
    if (m_script) m_script->RunFrame();
    window->PumpEvents();
    input->Sample();
    ui->SendEvents();
    // Runs not at all in a short frame and several times in a long one.
    while (clock.TakeFixedStep()) {
        world->RunFixedSteps();
        scheduler.ResumeFixedStep();
    }
    world->RunFrameSteps();
    scheduler.ResumeFrameWaits();
    world->RunLateSteps();
    ui->PrepareDrawing();
    picture->DrawFrame();
    scheduler.ResumeEndOfFrame();
    world->EndFrame();
}

int Game::Run() {
    while (!m_quitAsked) {
        RunFrame();
        // The first frame has count 0: with 3 frames asked for, the one with count 2 is the last,
        // as 2 + 1 >= 3.
        if (options.frames > 0 && clock.frameCount + 1 >= options.frames) Quit();
    }
    if (m_script) m_script->OnGameEnded();
    return m_exitCode;
}

void Game::Quit(int exitCode) {
    m_quitAsked = true;
    m_exitCode = exitCode;
}

}  // namespace engine
