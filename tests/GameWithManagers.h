#pragma once

#include "TestGame.h"

// All that the real game has authored, but for its scenes, in a folder of its own.
struct ContentWithoutScenes {
    ContentWithoutScenes();
    ~ContentWithoutScenes();
    std::string path;
};

// A test's game with the real content and managers. Several of them in turn with the same `saves`
// are one player's game, started again.
class GameWithManagers : ContentWithoutScenes, public TestGame {
public:
    explicit GameWithManagers(engine::Options options = {});

    // What lies in a file of the save folder; empty when there is none.
    std::string Stored(const std::string& file) const;
    void Store(const std::string& file, std::string_view text) const;
};
