/*
 * Packs pictures onto square pages and uploads their pixels. Add asks the pages in turn for room
 * and opens a new one when none has any; the Place it returns holds shares of the page, from which
 * Write and Remove work out the pixels again. Pages stay until the whole object goes, even when
 * they are empty.
 */
#include "engine/picture/TexturePages.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace engine {
namespace {

constexpr int pageSide = 2048;       // every OpenGL ES 3.0 can do that
constexpr int firstPageSide = 1024;  // the game's first picture waits until it is cleared
constexpr int largestSide = pageSide / 2;

}  // namespace

// Fills up from below: every column has a height up to which it is taken.
struct TexturePages::Page {
    struct Spot {
        int x, y, width, height;
        bool operator==(const Spot&) const = default;
    };
    explicit Page(int side) : side(side), texture(MakeCardTexture(side, side)) {}
    ~Page() { glDeleteTextures(1, &texture); }

    // The lowest place for this size, the leftmost of those. False when there is none.
    bool Find(int width, int height, int& x, int& y) const {
        // One more than the highest place that fits, so x and y are only set when there is room:
        // for height 100 on side 1024, a top of 924 is the last to pass.
        int best = side - height + 1;
        for (int left = 0; left + width <= side; left += step) {
            auto begin = taken.begin() + left / step;
            // The picture rests on the tallest of the columns below it. As the side is a multiple
            // of step, the range never passes the end of taken.
            int top = *std::max_element(begin, begin + Steps(width));
            if (top < best) best = top, x = left, y = top;
        }
        return best <= side - height;
    }
    void Take(const Spot& spot) {
        pictures.push_back(spot);
        RaiseTo(spot);
    }
    // What lay above the others comes free again.
    void Leave(const Spot& spot) {
        // Needs the very spot that Take got. The heights are then built anew, since a column
        // doesn't know what lies beneath its top.
        std::erase(pictures, spot);
        std::ranges::fill(taken, 0);
        for (const Spot& each : pictures) RaiseTo(each);
    }
    void RaiseTo(const Spot& spot) {
        for (int i = 0; i < Steps(spot.width); ++i) {
            int& top = taken[spot.x / step + i];
            top = std::max(top, spot.y + spot.height);
        }
    }
    // Rounds up: 20 pixels take 2 columns.
    static int Steps(int width) { return (width + step - 1) / step; }

    static constexpr int step = 16;  // columns are counted by so many pixels
    const int side;
    // Uses side, which must therefore be declared before it.
    std::vector<int> taken = std::vector<int>(side / step);
    std::vector<Spot> pictures;
    uint32_t texture;
};

// Both are defined here because unique_ptr needs the complete Page to delete it.
TexturePages::TexturePages() = default;
TexturePages::~TexturePages() = default;

bool TexturePages::Takes(int width, int height) { return std::max(width, height) <= largestSide; }

Texture::Place TexturePages::Add(const Bitmap& picture) {
    // Find leaves these alone when it fails, so a picture on a new page lands at (0, 0).
    int x = 0, y = 0;
    auto hasRoom = [&](const std::unique_ptr<Page>& page) {
        return page->Find(picture.width, picture.height, x, y);
    };
    auto found = std::ranges::find_if(m_pages, hasRoom);
    if (found == m_pages.end()) {
        // A first picture of 512 by 512 gets the smaller page, one of 600 by 40 the larger.
        const bool isSmall = std::max(picture.width, picture.height) <= firstPageSide / 2;
        const int side = m_pages.empty() && isSmall ? firstPageSide : pageSide;
        // Inserting invalidates the old iterator, so the new one is taken over.
        found = m_pages.insert(found, std::make_unique<Page>(side));
    }
    Page& page = **found;
    page.Take({x, y, picture.width, picture.height});
    SendToCard(page.texture, picture, x, y);
    auto share = [&](int a, int b) { return Vector2{float(a), float(b)} / float(page.side); };
    return {page.texture, share(x, y), share(picture.width, picture.height)};
}

TexturePages::Page& TexturePages::PageOf(const Texture::Place& place) {
    // There is no check for a missing page: the place must come from Add.
    return **std::ranges::find(m_pages, place.texture, [](auto& each) { return each->texture; });
}

void TexturePages::Write(const Texture::Place& place, int x, int y, const Bitmap& part) {
    const Vector2 corner = place.origin * float(PageOf(place).side);
    SendToCard(place.texture, part, int(corner.x) + x, int(corner.y) + y);
}

void TexturePages::Remove(const Texture::Place& place) {
    Page& page = PageOf(place);
    // The sides are powers of two, so shares turn back into exactly the same pixels and the casts
    // lose nothing. Leave compares for equality and relies on that.
    const Vector2 corner = place.origin * float(page.side), size = place.size * float(page.side);
    page.Leave({int(corner.x), int(corner.y), int(size.x), int(size.y)});
}

void SendToCard(uint32_t texture, const Bitmap& picture, int x, int y) {
    // Works on a copy, as the caller's picture keeps its plain colours.
    Bitmap multiplied = picture;
    uint8_t* end = multiplied.bytes.data() + multiplied.bytes.size();
    for (uint8_t* pixel = multiplied.bytes.data(); pixel != end; pixel += 4)
        for (int part = 0; part < 3; ++part)
            pixel[part] = uint8_t((pixel[part] * pixel[3] + 127) / 255);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, picture.width, picture.height, GL_RGBA,
                    GL_UNSIGNED_BYTE, multiplied.bytes.data());
}

uint32_t MakeCardTexture(int width, int height) {
    uint32_t texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    // The storage has a single level and its size is fixed for good.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    return texture;
}

}  // namespace engine
