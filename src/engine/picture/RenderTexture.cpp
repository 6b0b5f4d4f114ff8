/*
 * Gives a texture a framebuffer to draw into, made on the first call of Framebuffer, so that
 * constructing one needs no OpenGL. Reading goes through ReadFramebuffer, which also serves the
 * window and turns premultiplied colours back into plain ones.
 */
#include "engine/picture/RenderTexture.h"

#include <epoxy/gl.h>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/picture/TexturePages.h"
#include "engine/window/Window.h"

namespace engine {

ENGINE_FIELDS(RenderTexture)

RenderTexture::RenderTexture(int width, int height, bool isSmooth) : Texture(width, height) {
    smooth = isSmooth;
}

RenderTexture::~RenderTexture() {
    if (!m_framebuffer) return;
    glDeleteFramebuffers(1, &m_framebuffer);
    glDeleteRenderbuffers(1, &m_stencil);
}

// Making it leaves the new framebuffer bound, but a later call only returns the name, so callers
// must bind it themselves.
uint32_t RenderTexture::Framebuffer() const {
    if (m_framebuffer) return m_framebuffer;
    if (!m_alone.texture) m_alone.texture = MakeCardTexture(Width(), Height());
    glGenRenderbuffers(1, &m_stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, m_stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, Width(), Height());
    glGenFramebuffers(1, &m_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, m_framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_alone.texture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER,
                              m_stencil);
    // glClear respects the scissor rectangle; one left on from earlier drawing would leave part of
    // the new texture with undefined contents.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    return m_framebuffer;
}

Bitmap RenderTexture::Read() const {
    // Without an open window no OpenGL call is made, and the bitmap still has the right size.
    if (!Game::Current().window->IsOpen()) return Bitmap(Width(), Height());
    glBindFramebuffer(GL_FRAMEBUFFER, Framebuffer());
    return ReadFramebuffer(Width(), Height());
}

Bitmap ReadFramebuffer(int width, int height) {
    Bitmap picture(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.bytes.data());
    // Colours are stored multiplied by alpha: 64 at alpha 128 becomes 64 * 255 / 128 = 127. Alpha
    // 0 would divide by zero, and 255 changes nothing. The limit of 255 catches colours brighter
    // than their alpha, which adding can leave behind.
    for (size_t i = 0; i < picture.bytes.size(); i += 4)
        if (int alpha = picture.bytes[i + 3]; alpha > 0 && alpha < 255)
            for (size_t part = i; part < i + 3; ++part)
                picture.bytes[part] = uint8_t(std::min(255, picture.bytes[part] * 255 / alpha));
    return picture;
}

}  // namespace engine
