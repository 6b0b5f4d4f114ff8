#pragma once

#include "engine/picture/Texture.h"

namespace engine {

// A picture that can be drawn into.
class RenderTexture : public Texture {
    ENGINE_CLASS(RenderTexture, Texture)

public:
    RenderTexture(int width, int height, bool smooth = false);
    ~RenderTexture() override;

    Bitmap Read() const;

    uint32_t Framebuffer() const;  // OpenGL's name, for Painter
    const Place& PlaceAmongOthers() const override { return PlaceAlone(); }

private:
    mutable uint32_t m_framebuffer = 0, m_stencil = 0;
};

// What was drawn into OpenGL's current framebuffer.
Bitmap ReadFramebuffer(int width, int height);

}  // namespace engine
