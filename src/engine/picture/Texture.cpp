/*
 * Keeps a picture's pixels in memory only as long as they are needed. ReadFile learns the size at
 * once and leaves the decoding to the background or to the first use. Pixels() is the one way to
 * the content, and the two Place methods send it to the graphics card when first asked, then drop
 * what can be read from the file again.
 */
#include "engine/picture/Texture.h"

#include <epoxy/gl.h>

#include <cassert>
#include <filesystem>

#include "engine/data/Fields.h"
#include "engine/kernel/BackgroundLoad.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/picture/Painter.h"
#include "engine/picture/TexturePages.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

// Squares of 8 pixels: (8, 0) is magenta, (8, 8) black again.
Bitmap LoudPattern(int width, int height) {
    Bitmap pattern(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            pattern.SetColor(x, y, (x / 8 + y / 8) % 2 ? Color{1, 0, 1, 1} : Color::Black());
    return pattern;
}

}  // namespace

ENGINE_FIELDS(Texture, smooth, columns, rows, pivot, pixelsPerUnit, border)

Texture::Texture() : Texture(32, 32) {
    // Painted once; each such texture gets a copy that it may write to.
    static const Bitmap pattern = LoudPattern(32, 32);
    m_pixels = pattern;
}

Texture::Texture(int width, int height) : m_width(width), m_height(height) {}

Texture::~Texture() {
    // A texture may have both places at once, as each is made on its own demand.
    if (m_alone.texture) glDeleteTextures(1, &m_alone.texture);
    if (m_onPage.texture) Game::Current().painter->pages->Remove(m_onPage);
}

void Texture::ReadJson(const Json& content) {
    Asset::ReadJson(content);
    // More columns than pixels would give parts narrower than one pixel. The size must be known by
    // now.
    if (columns < 1 || rows < 1 || columns > m_width || rows > m_height) {
        content.ReportExpected("columns and rows, no more than there are pixels");
        columns = rows = 1;
    }
    // Written this way round, it refuses NaN too. Sprites divide by this number.
    if (!(pixelsPerUnit > 0)) {
        content["pixelsPerUnit"].ReportExpected("a number above 0");
        pixelsPerUnit = 32;
    }
}

void Texture::ReadFile(const std::string& path) {
    std::string settings = path + ".json", problem;
    // Comes before the settings, because ReadJson checks columns and rows against the size.
    const bool isPicture = ReadPngSize(path, m_width, m_height, problem);
    if (std::error_code error; std::filesystem::exists(settings, error))
        ReadJson(JsonDocument::FromFile(settings, Address() + ".json")->root());
    // Leaves before m_file and m_pixels change, so the pattern from the default constructor stays.
    if (!isPicture)
        return LogError(Address() + ": " + problem + "; a pattern stands in for the picture");
    m_file = path;
    m_pixels = {};
    BackgroundLoad* load = BackgroundLoad::Current();
    if (!load || !Game::Current().window->IsOpen()) return;
    // The path is copied, as the decoding may outlast this call.
    m_ahead = DecodedAhead<Decoded>([path] { return Decode(path); });
    load->Await([texture = Ref<Texture>(this)](bool waits) {
        // Nothing is left to do if the texture is gone or if Pixels() has already taken the
        // decoded picture.
        if (!texture || !texture->m_ahead) return true;
        if (!waits && !texture->m_ahead.IsReady()) return false;
        texture->PlaceAmongOthers();
        return true;
    });
}

Texture::Decoded Texture::Decode(const std::string& path) {
    Decoded decoded;
    // An empty problem tells Pixels() that the reading itself went well.
    if (ReadPng(path, decoded.pixels, decoded.problem)) decoded.problem.clear();
    return decoded;
}

const Bitmap& Texture::Pixels() const {
    if (!m_pixels.bytes.empty()) return m_pixels;
    if (m_file.empty()) return m_pixels = Bitmap(m_width, m_height);
    auto [pixels, problem] = m_ahead ? std::move(m_ahead.Get()) : Decode(m_file);
    m_ahead = {};
    m_pixels = std::move(pixels);
    // The size must stay what ReadFile found, since sprites have computed their parts from it.
    if (m_pixels.width != m_width || m_pixels.height != m_height) {
        if (problem.empty()) problem = "its size has changed";  // painted while the game runs
        LogError(Address() + ": " + problem + "; a pattern stands in for the picture");
        m_pixels = LoudPattern(m_width, m_height);
    }
    return m_pixels;
}

float Texture::AlphaAt(int x, int y) const {
    if (x < 0 || y < 0 || x >= m_width || y >= m_height) return 0;
    return Pixels().ColorAt(x, y).a;
}

void Texture::Write(int x, int y, const Bitmap& part) {
    // Fetches the pixels first, as m_pixels may be empty and the rows below are copied into it.
    Pixels();
    assert(x >= 0 && y >= 0 && x + part.width <= m_width && y + part.height <= m_height);
    for (int row = 0; row < part.height; ++row)
        std::copy_n(part.At(0, row), part.width * 4, m_pixels.At(x, y + row));
    if (m_alone.texture) SendToCard(m_alone.texture, part, x, y);
    if (m_onPage.texture) Game::Current().painter->pages->Write(m_onPage, x, y, part);
}

const Texture::Place& Texture::PlaceAmongOthers() const {
    if (m_onPage.texture) return m_onPage;
    if (!TexturePages::Takes(m_width, m_height)) return PlaceAlone();
    m_onPage = Game::Current().painter->pages->Add(Pixels());
    // Pixels without a file are kept, for nothing could bring them back.
    if (!m_file.empty()) m_pixels = {};
    return m_onPage;
}

// The default origin and size of Place already mean the whole texture, so only the name is filled
// in.
const Texture::Place& Texture::PlaceAlone() const {
    if (m_alone.texture) return m_alone;
    m_alone.texture = MakeCardTexture(m_width, m_height);
    SendToCard(m_alone.texture, Pixels(), 0, 0);
    if (!m_file.empty()) m_pixels = {};
    return m_alone;
}

}  // namespace engine
