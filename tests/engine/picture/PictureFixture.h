#pragma once

#include "TestGame.h"
#include "engine/picture/Bitmap.h"
#include "engine/picture/Picture.h"
#include "engine/window/Window.h"

constexpr engine::Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

// A game whose small window is drawn.
class PictureGame : public TestGame {
public:
    explicit PictureGame(engine::Options options = SmallWindow()) : TestGame(std::move(options)) {
        game.window->Open();
    }

    static engine::Options SmallWindow() {
        engine::Options options;
        options.windowWidth = 68;
        options.windowHeight = 52;
        return options;
    }
    // What the window shows now.
    engine::Bitmap Draw() { return game.picture->Read(); }

    void Write(const std::string& address, const engine::Bitmap& picture) {
        std::string problem;
        if (!WritePng(game.options.content + "/" + address, picture, problem))
            throw std::runtime_error(problem);
    }
    // A tile of one colour, one world unit large.
    void WritePlain(const std::string& address, engine::Color color) {
        engine::Bitmap picture(32, 32);
        for (int i = 0; i < 32 * 32; ++i) picture.SetColor(i % 32, i / 32, color);
        Write(address, picture);
    }
    // Four such tiles: red and green above blue and white.
    void WriteFourColors(const std::string& address) {
        engine::Bitmap picture(64, 64);
        const engine::Color colors[] = {blue, engine::Color::White(), red, green};
        for (int y = 0; y < 64; ++y)
            for (int x = 0; x < 64; ++x) picture.SetColor(x, y, colors[x / 32 + y / 32 * 2]);
        Write(address, picture);
    }
};
