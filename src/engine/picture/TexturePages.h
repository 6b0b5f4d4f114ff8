#pragma once

#include <memory>
#include <vector>

#include "engine/picture/Texture.h"

namespace engine {

// Large textures on which many pictures lie side by side. Pictures on the same page can be drawn in
// one call. Where pictures have gone, others take their room, unless one lies above it.
class TexturePages {
public:
    TexturePages();
    ~TexturePages();

    static bool Takes(int width, int height);
    Texture::Place Add(const Bitmap& picture);
    void Write(const Texture::Place& place, int x, int y, const Bitmap& part);
    void Remove(const Texture::Place& place);

private:
    struct Page;
    Page& PageOf(const Texture::Place& place);

    std::vector<std::unique_ptr<Page>> m_pages;
};

// A texture of OpenGL's, without any content yet.
uint32_t MakeCardTexture(int width, int height);
// Puts a picture into it, with colours multiplied by their alpha.
void SendToCard(uint32_t texture, const Bitmap& picture, int x, int y);

}  // namespace engine
