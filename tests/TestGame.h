#pragma once

#include <string>
#include <string_view>

#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scene.h"

// A game for a test: without a window, a sixtieth of a second a frame, with a content folder and a
// save folder of its own that begin empty. An error that the test doesn't expect fails it.
class TestGame {
    struct Folder {
        Folder();
        ~Folder();
        std::string path;
    } m_folder;

public:
    explicit TestGame(engine::Options options = {});
    ~TestGame();

    void RunFrames(int count);
    void RunSeconds(double seconds);
    // Writes the file below the content folder.
    void WriteContent(const std::string& address, std::string_view text);
    // Writes the scene, loads it and lets it come alive.
    engine::Scene& Load(const std::string& name, std::string_view objects,
                        engine::Scenes::Mode mode = engine::Scenes::Mode::Alone);
    // An object with one component T, in the active scene.
    template <class T>
    T& Make(const std::string& name = "Object") {
        return *engine::SceneObject::Create(name)->template AddComponent<T>();
    }
    // An error that contains this was logged; it no longer fails the test.
    void ExpectError(std::string_view part);

    engine::LogCapture log;
    engine::Game game;
};
