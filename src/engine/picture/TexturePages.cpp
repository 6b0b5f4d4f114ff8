#include "engine/picture/TexturePages.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace engine {
namespace {

constexpr int pageSide = 2048;  // every OpenGL ES 3.0 can do that
constexpr int margin = 1;       // repeats a picture's edge, so that no neighbour shines in
constexpr int largestSide = pageSide / 2 - 2 * margin;

Bitmap WithMargin(const Bitmap& picture) {
    Bitmap wide(picture.width + 2 * margin, picture.height + 2 * margin);
    for (int y = 0; y < wide.height; ++y) {
        const uint8_t* row = picture.At(0, std::clamp(y - margin, 0, picture.height - 1));
        const uint8_t* last = row + 4 * (picture.width - 1);
        std::copy_n(row, 4, wide.At(0, y));
        std::copy_n(row, 4 * picture.width, wide.At(margin, y));
        std::copy_n(last, 4, wide.At(picture.width + margin, y));
    }
    return wide;
}

}  // namespace

// Fills up from below: every column has a height up to which it is taken.
struct TexturePages::Page {
    explicit Page(bool smooth)
        : texture(MakeCardTexture(pageSide, pageSide, smooth)), smooth(smooth) {}
    ~Page() { glDeleteTextures(1, &texture); }

    // The lowest place for this size, the leftmost of those. False when there is none.
    bool Find(int width, int height, int& x, int& y) const {
        int best = pageSide - height + 1;
        for (int left = 0; left + width <= pageSide; left += step) {
            auto begin = taken.begin() + left / step;
            int top = *std::max_element(begin, begin + Steps(width));
            if (top < best) best = top, x = left, y = top;
        }
        return best <= pageSide - height;
    }
    void Take(int x, int y, int width, int height) {
        auto begin = taken.begin() + x / step;
        std::fill(begin, begin + Steps(width), y + height);
        ++count;
    }
    static int Steps(int width) { return (width + step - 1) / step; }

    static constexpr int step = 16;  // columns are counted by so many pixels
    std::vector<int> taken = std::vector<int>(pageSide / step);
    int count = 0;
    uint32_t texture;
    bool smooth;
};

TexturePages::TexturePages() = default;
TexturePages::~TexturePages() = default;

bool TexturePages::Takes(int width, int height) { return std::max(width, height) <= largestSide; }

Texture::Place TexturePages::Add(const Bitmap& picture, bool smooth) {
    Bitmap wide = WithMargin(picture);
    int x = 0, y = 0;
    auto hasRoom = [&](const std::unique_ptr<Page>& page) {
        return page->smooth == smooth && page->Find(wide.width, wide.height, x, y);
    };
    auto found = std::ranges::find_if(m_pages, hasRoom);
    if (found == m_pages.end()) found = m_pages.insert(found, std::make_unique<Page>(smooth));
    Page& page = **found;
    page.Take(x, y, wide.width, wide.height);
    SendToCard(page.texture, wide, x, y);
    auto share = [](int a, int b) { return Vector2{float(a), float(b)} / float(pageSide); };
    return {page.texture, share(x + margin, y + margin), share(picture.width, picture.height)};
}

void TexturePages::Write(const Texture::Place& place, int x, int y, const Bitmap& part) {
    Vector2 corner = place.origin * float(pageSide);
    SendToCard(place.texture, part, int(corner.x) + x, int(corner.y) + y);
}

void TexturePages::Remove(const Texture::Place& place) {
    for (auto& page : m_pages)
        if (page->texture == place.texture && --page->count == 0) std::ranges::fill(page->taken, 0);
}

void SendToCard(uint32_t texture, const Bitmap& picture, int x, int y) {
    Bitmap multiplied = picture;
    uint8_t* end = multiplied.bytes.data() + multiplied.bytes.size();
    for (uint8_t* pixel = multiplied.bytes.data(); pixel != end; pixel += 4)
        for (int part = 0; part < 3; ++part)
            pixel[part] = uint8_t((pixel[part] * pixel[3] + 127) / 255);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, picture.width, picture.height, GL_RGBA,
                    GL_UNSIGNED_BYTE, multiplied.bytes.data());
}

uint32_t MakeCardTexture(int width, int height, bool smooth) {
    uint32_t texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    return texture;
}

}  // namespace engine
