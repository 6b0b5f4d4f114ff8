#pragma once

#include "engine/math/Rect.h"
#include "engine/picture/Texture.h"

namespace engine {

// A texture, or a part of one, to be shown in the world or on the screen. Authored files name the
// picture's file, "art/Well.png", or one of the parts that it is cut into, "art/Hero.png#4":
// counted from 0, row by row from the top. How it is cut stands beside it, in art/Hero.png.json.
class Sprite : public Asset {
    ENGINE_CLASS(Sprite, Asset)

public:
    Sprite() = default;
    explicit Sprite(Texture* whole);
    static Sprite* StandIn() { return new Sprite(Texture::StandIn()); }

    Ref<Texture> texture;
    Rect part;  // in the texture's pixels
    // The point that stands at its object's place, in shares of its size.
    Vector2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 32;
    Border border;  // stays as it is when a UI image stretches the middle

    Vector2 Size() const { return part.Size(); }  // in pixels
    Rect TexturePart() const;                     // in texture coordinates
    // How opaque it is, from 0 to 1, at a place in shares of its size; 0 outside.
    float AlphaAt(Vector2 place) const;

protected:
    void ReadFile(const std::string& path) override;
};

}  // namespace engine
