#pragma once

#include "Folders.h"
#include "TestGame.h"

// Plays in the gallery of all that the interface can show, in a window as large as its design.
class GalleryGame : public TestGame {
public:
    GalleryGame() : TestGame(GalleryOptions()) { RunFrames(2); }

    template <class T>
    T& Find(std::string_view path) {
        return *engine::Scenes::FindObject("Canvas/" + std::string(path))->GetComponent<T>();
    }

private:
    static engine::Options GalleryOptions() {
        engine::Options options;
        options.content = tests::DataFolder() / "gallery";
        options.scene = "Ui";
        options.windowWidth = 544;
        options.windowHeight = 416;
        return options;
    }
};
