#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/picture/ShaderProgram.h"

namespace engine {

class Material;
class RenderTexture;
class Texture;
class TexturePages;

struct Corner {
    Vector2 position;
    Vector2 texture;  // from (0, 0), the lower left corner of the whole texture, to (1, 1)
    Color color;
};

// The corners of a quad that shows a part of a texture: counter-clockwise from the lower left.
inline std::array<Corner, 4> Quad(const std::array<Vector2, 4>& places, const Rect& part,
                                  Color color) {
    return {{{places[0], {part.x, part.y}, color},
             {places[1], {part.Right(), part.y}, color},
             {places[2], {part.Right(), part.Top()}, color},
             {places[3], {part.x, part.Top()}, color}}};
}

// Draws textured quads, in as few calls as their order allows. While the window isn't open all of
// it does nothing.
class Painter {
public:
    Painter();
    ~Painter();

    // Draws into this target, or into the window, until End. What lies within `view`, in the
    // caller's own coordinates, fills `part` of the target, in pixels. Another Begin may come
    // before the End; the outer one then goes on behind the inner one's End.
    void Begin(const RenderTexture* target, const Rect& part, const Rect& view);
    void End();

    void Clear(Color color);
    // Four corners to a quad.
    void Draw(const Texture& texture, std::span<const Corner> corners,
              const Material* material = nullptr);
    // Fills a rectangle of the target, in pixels, with the texture: as sharp or smooth as the
    // texture is, or through a material.
    void Copy(const Texture& from, const RenderTexture* to, const Rect& part,
              const Material* material = nullptr);
    const Texture& White();  // for quads of plain colour

    // Nothing is drawn outside `area` until PopClip. Clips within clips narrow each other.
    void PushClip(const Rect& area);
    void PopClip();

    // The nearest place where four pixels of the target meet.
    Vector2 NearestPixel(Vector2 position) const;

    int DrawCalls() const { return m_drawCalls; }  // since the game began

    const std::unique_ptr<TexturePages> pages;

private:
    struct Vertex {
        Vector2 position, texture;
        uint32_t color;
        std::array<uint16_t, 4> part;  // of the card's texture, in pixels
        uint8_t isSmooth, isLetter;
    };
    struct Target {
        const RenderTexture* texture;
        Rect part, view;
        std::vector<Rect> clips;  // in pixels
    };
    struct Batch {
        uint32_t texture = 0;
        const Material* material = nullptr;
        bool wraps = false;
        bool operator==(const Batch&) const = default;
    };

    void Prepare();
    uint32_t PlainProgram();
    void Flush();
    void ApplyTarget();
    void ReadBehind();
    bool FillsWholePixels(const Texture& texture, std::span<const Corner> corners) const;
    Rect ToPixels(const Rect& area) const;

    std::vector<Target> m_targets;
    std::vector<Vertex> m_vertices;  // not drawn yet, all of one batch
    Batch m_batch;
    Reading m_reading = Reading::Whole;  // what these need
    int m_drawCalls = 0;
    uint32_t m_vertexBuffer = 0, m_indexBuffer = 0;
    std::array<uint32_t, 2> m_plainPrograms{};  // by how they read the texture
    Texture* m_white = nullptr;
    RenderTexture* m_behind = nullptr;
};

}  // namespace engine
