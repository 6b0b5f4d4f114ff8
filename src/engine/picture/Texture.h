#pragma once

#include <cstdint>

#include "engine/data/DecodedAhead.h"
#include "engine/kernel/Asset.h"
#include "engine/math/Rect.h"
#include "engine/picture/Bitmap.h"

namespace engine {

// A picture to draw with: a PNG file, or one made while the game runs. Texture coordinates go from
// (0, 0) in its lower left corner to (1, 1). A file's settings, the fields below, may stand beside
// it: those of art/Hero.png in art/Hero.png.json.
class Texture : public Asset {
    ENGINE_CLASS(Texture, Asset)

public:
    Texture();                       // a loud pattern, which stands for a picture that is missing
    Texture(int width, int height);  // transparent, to be written to
    ~Texture() override;
    static Texture* StandIn() { return new Texture; }

    int Width() const { return m_width; }  // in pixels
    int Height() const { return m_height; }
    Vector2 Size() const { return {float(m_width), float(m_height)}; }
    float AlphaAt(int x, int y) const;  // from 0 to 1; 0 outside the picture

    // Puts `part` into the picture, its lower left corner at this pixel.
    void Write(int x, int y, const Bitmap& part);

    // Blends neighbouring pixels when drawn larger, as painted pictures want and pixel art doesn't.
    bool smooth = false;
    // Drawn smaller, its thin strokes keep their full brightness. For letters, which are white.
    bool isLetter = false;
    // How it is cut into sprites, unless it is one as a whole; and what they take from it.
    int columns = 1, rows = 1;
    Vector2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 32;
    Border border;

    // Where the graphics card has it: alone, or on a page among others so that they can be drawn
    // together. For Painter; brings it there if need be.
    struct Place {
        uint32_t texture = 0;  // OpenGL's name
        Vector2 origin, size{1, 1};
    };
    virtual const Place& PlaceAmongOthers() const;
    const Place& PlaceAlone() const;

protected:
    void ReadJson(const Json& content) override;  // its settings
    void ReadFile(const std::string& path) override;

    int m_width, m_height;
    mutable Place m_alone;

private:
    const Bitmap& Pixels() const;

    struct Decoded {
        Bitmap pixels;
        std::string problem;
    };
    static Decoded Decode(const std::string& path);

    std::string m_file;  // the pixels are read again when they are asked for
    mutable DecodedAhead<Decoded> m_ahead;
    mutable Bitmap m_pixels;  // empty while nobody needs them
    mutable Place m_onPage;
};

}  // namespace engine
