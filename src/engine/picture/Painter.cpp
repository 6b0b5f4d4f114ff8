/*
 * Collects textured quads and sends them to OpenGL in as few draw calls as it can. Draw appends
 * corners to m_vertices as long as texture, material and wrapping stay the same; Flush uploads and
 * draws them. Targets form a stack, pushed by Begin and popped by End, and drawing goes to the top
 * one, within its innermost clip. Whatever changes target, clip or batch must flush first, since
 * the waiting corners belong to the state before. Until a window is open at some Begin, drawing
 * and clearing do nothing.
 */
#include "engine/picture/Painter.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <cassert>
#include <cmath>

#include "engine/kernel/Game.h"
#include "engine/math/Overlap.h"
#include "engine/picture/RenderTexture.h"
#include "engine/picture/ShaderProgram.h"
#include "engine/picture/TexturePages.h"
#include "engine/picture/UseMaterial.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

// Four corners each make 65536, numbered 0 to 65535.
constexpr size_t mostQuads = 16384;  // whose corners 16-bit numbers can count

// All is drawn this much of a pixel too far left and down. Where two pixels of a picture meet in
// the very middle of one of the screen's, rounding would choose now the one, now the other.
constexpr float nudge = 1 / 128.0f;

constexpr auto plainSource =
    "void main() { result = _Read(at, _Part) * vec4(tint.rgb * tint.a, tint.a); }";

// Red goes into the lowest byte, so that in little-endian memory the bytes stand as r, g, b, a,
// the order in which the vertex attribute reads them.
uint32_t Pack(Color color) {
    auto byte = [](float part) { return uint32_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

// The first and last pixels of what is drawn: nothing shows of what lies beside them on the page.
using Part = std::array<uint16_t, 4>;
// Limits that cut nothing off.
constexpr Part wholePicture{0, 0, 65535, 65535};

// One part for all the corners of a call. Taking the least and greatest also serves mirrored
// pictures, whose corners run backwards.
Part PartOf(const Texture& texture, const Texture::Place& place, std::span<const Corner> corners) {
    Vector2 low = corners[0].texture, high = low;
    for (const Corner& corner : corners) {
        low = {std::min(low.x, corner.texture.x), std::min(low.y, corner.texture.y)};
        high = {std::max(high.x, corner.texture.x), std::max(high.y, corner.texture.y)};
    }
    constexpr float rounding = 0.01f;
    auto pixel = [](float origin, float size, float share, int pixels) {
        // Gives the pixel on the page without knowing the page's size. A picture 64 pixels wide at
        // pixel 128 of a page of 1024 has origin 0.125 and size 0.0625; its middle is (2 + 0.5) *
        // 64 = 160.
        return (origin / size + share) * float(pixels);
    };
    const auto& [name, origin, size] = place;
    const int width = texture.Width(), height = texture.Height();
    // The small allowance absorbs float errors: 159.999 still begins at 160, and an end at 192.001
    // doesn't become 193.
    return {uint16_t(pixel(origin.x, size.x, low.x, width) + rounding),
            uint16_t(pixel(origin.y, size.y, low.y, height) + rounding),
            uint16_t(std::ceil(pixel(origin.x, size.x, high.x, width) - rounding)),
            uint16_t(std::ceil(pixel(origin.y, size.y, high.y, height) - rounding))};
}

}  // namespace

Painter::Painter() : pages(std::make_unique<TexturePages>()) {}

Painter::~Painter() {
    if (!m_vertexBuffer) return;  // it never drew
    glDeleteBuffers(1, &m_vertexBuffer);
    glDeleteBuffers(1, &m_indexBuffer);
    // Programs that were never needed are 0, which glDeleteProgram ignores.
    for (uint32_t program : m_plainPrograms) glDeleteProgram(program);
}

// Fills the index buffer once for the largest batch: the second quad gets 4, 5, 6 and 4, 6, 7.
// Both buffers stay bound afterwards, and Flush relies on that when it uploads and draws.
void Painter::Prepare() {
    glGenBuffers(1, &m_vertexBuffer);
    glGenBuffers(1, &m_indexBuffer);
    std::vector<uint16_t> indices;
    for (size_t first = 0; first < 4 * mostQuads; first += 4)
        for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(uint16_t(first + corner));
    glBindBuffer(GL_ARRAY_BUFFER, m_vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof indices[0]),
                 indices.data(), GL_STATIC_DRAW);
    auto describe = [](GLuint place, GLint parts, GLenum type, size_t offset) {
        glEnableVertexAttribArray(place);
        // Bytes arrive in the shader as shares of 255, the 16-bit pixel numbers as they are.
        glVertexAttribPointer(place, parts, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    describe(0, 2, GL_FLOAT, offsetof(Vertex, position));
    describe(1, 2, GL_FLOAT, offsetof(Vertex, texture));
    describe(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    describe(3, 4, GL_UNSIGNED_SHORT, offsetof(Vertex, part));
    // Two bytes, from isSmooth on. As shares of 255, a byte of 1 reaches the shader as 1/255, not
    // as 1.
    describe(4, 2, GL_UNSIGNED_BYTE, offsetof(Vertex, isSmooth));
}

uint32_t Painter::PlainProgram() {
    // Linked at the first use, one for each way of reading.
    uint32_t& program = m_plainPrograms[size_t(m_reading)];
    std::string problem;
    if (!program) program = LinkProgram(plainSource, m_reading, problem);
    assert(program);
    return program;
}

void Painter::Begin(const RenderTexture* target, const Rect& part, const Rect& view) {
    if (!m_vertexBuffer && Game::Current().window->IsOpen()) Prepare();
    Flush();
    // The clips begin with the whole part, so there is one to intersect with and to apply even
    // before PushClip.
    m_targets.push_back({target, part, view, {part}});
}

void Painter::End() {
    Flush();
    m_targets.pop_back();
}

void Painter::Clear(Color color) {
    if (!m_vertexBuffer) return;
    Flush();
    // Clearing keeps to the scissor rectangle that this sets, so the rest of the target stays.
    ApplyTarget();
    // Colours stand in the target multiplied by their alpha: half transparent white is 0.5 in all
    // four parts.
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Painter::Draw(const Texture& given, std::span<const Corner> corners,
                   const Material* material) {
    if (!m_vertexBuffer || corners.empty()) return;
    const Shader* shader = material ? material->shader.Get() : nullptr;
    const Texture& texture = material && material->mainTexture ? *material->mainTexture : given;
    Vector2 offset = material ? material->textureOffset : Vector2();
    // Leaves the share from 0 up to 1: 1.25 becomes 0.25, and -0.25 becomes 0.75.
    offset = {offset.x - std::floor(offset.x), offset.y - std::floor(offset.y)};
    bool wraps = (shader && shader->readsPicture) || offset != Vector2();
    // Repeating works on a whole texture, so on a shared page it would run into the neighbours.
    const Texture::Place& place = wraps ? texture.PlaceAlone() : texture.PlaceAmongOthers();

    if (Batch batch{place.texture, material, wraps}; batch != m_batch) {
        Flush();
        m_batch = batch;
    }
    // A picture that moves within its frame comes back at the other edge.
    const Part part = offset == Vector2() ? PartOf(texture, place, corners) : wholePicture;
    const Reading reading = FillsWholePixels(texture, corners) ? Reading::Whole : Reading::Even;
    Color color = corners.front().color;
    uint32_t packed = Pack(color);  // corners mostly share their colour
    for (const Corner& corner : corners) {
        // Corners come in fours and the limit is a multiple of four, so this falls between two
        // quads.
        if (m_vertices.size() == 4 * mostQuads) Flush();
        if (corner.color != color) packed = Pack(color = corner.color);
        Vector2 at = place.origin + (corner.texture + offset) * place.size;
        m_vertices.push_back({corner.position, at, packed, part, texture.smooth, texture.isLetter});
        // Within the loop, because a Flush above sets it back. The whole batch is drawn with the
        // greatest reading among its quads.
        m_reading = std::max(m_reading, reading);
    }
}

// Whether each of the texture's pixels fills a whole number of the target's, both ways.
bool Painter::FillsWholePixels(const Texture& texture, std::span<const Corner> corners) const {
    if (texture.smooth) return false;
    // A single pixel has one colour throughout, so its scale doesn't matter.
    if (texture.Size() == Vector2{1, 1}) return true;
    const Target& target = m_targets.back();
    const Vector2 pixels{target.part.width / target.view.width,
                         target.part.height / target.view.height};
    // Along a slanted edge both directions add up, and hardly ever to a whole number.
    auto isWhole = [&](const Corner& a, const Corner& b) {
        const Vector2 place = (b.position - a.position) * pixels;
        const Vector2 part = (b.texture - a.texture) * texture.Size();
        // With 32 target pixels to a unit, 16 texture pixels over 1 unit give 2, which is whole;
        // over 1.25 units they give 2.5, which isn't. An edge without length on the texture gives
        // infinity or NaN and fails the test below.
        const float scale =
            (std::abs(place.x) + std::abs(place.y)) / (std::abs(part.x) + std::abs(part.y));
        return std::abs(scale - std::round(scale)) < 0.001f && scale > 0.5f;
    };
    // Two edges that meet cover both directions of a quad.
    for (size_t i = 0; i < corners.size(); i += 4)
        if (!isWhole(corners[i], corners[i + 1]) || !isWhole(corners[i + 1], corners[i + 2]))
            return false;
    return true;
}

void Painter::Copy(const Texture& from, const RenderTexture* to, const Rect& part,
                   const Material* material) {
    // With a view from 0 to 1, the unit square drawn below fills the part exactly.
    Begin(to, part, {0, 0, 1, 1});
    Clear(Color::Clear());
    Draw(from, Quad({{{0, 0}, {1, 0}, {1, 1}, {0, 1}}}, {0, 0, 1, 1}, {}), material);
    End();
}

const Texture& Painter::White() {
    if (!m_white) {
        m_white = new Texture(1, 1);
        Bitmap white(1, 1);
        white.SetColor(0, 0, Color::White());
        m_white->Write(0, 0, white);
    }
    return *m_white;
}

Rect Painter::ToPixels(const Rect& area) const {
    const Target& target = m_targets.back();
    Vector2 scale{target.part.width / target.view.width, target.part.height / target.view.height};
    Vector2 low = target.part.Position() + (area.Position() - target.view.Position()) * scale;
    Vector2 high = low + area.Size() * scale;
    // As in Camera::Pixels, the edges are rounded and the size follows, so that areas side by side
    // neither overlap nor gape.
    Rect pixels{std::round(low.x), std::round(low.y), 0, 0};
    pixels.width = std::round(high.x) - pixels.x;
    pixels.height = std::round(high.y) - pixels.y;
    return pixels;
}

Vector2 Painter::NearestPixel(Vector2 position) const {
    const auto& [target, part, view, clips] = m_targets.back();
    Vector2 scale{part.width / view.width, part.height / view.height};
    Vector2 pixel = part.Position() + (position - view.Position()) * scale;
    // Rounded as a pixel of the target, then taken back to the world. At 32 pixels to a unit and a
    // view from 0, 0.51 is pixel 16.32, then 16, which is 0.5.
    pixel = Vector2{std::round(pixel.x), std::round(pixel.y)} - part.Position();
    return view.Position() + Vector2{pixel.x / scale.x, pixel.y / scale.y};
}

void Painter::PushClip(const Rect& area) {
    Flush();
    auto& clips = m_targets.back().clips;
    // An inner clip can narrow the outer one but not reach beyond it.
    clips.push_back(Intersection(clips.back(), ToPixels(area)));
}

// Takes back the last PushClip, which must belong to the same Begin; the clip that Begin laid down
// has to stay.
void Painter::PopClip() {
    Flush();
    m_targets.back().clips.pop_back();
}

void Painter::ApplyTarget() {
    const Target& target = m_targets.back();
    glBindFramebuffer(GL_FRAMEBUFFER, target.texture ? target.texture->Framebuffer() : 0);
    auto apply = [](auto function, const Rect& r) {
        function(int(r.x), int(r.y), int(r.width), int(r.height));
    };
    // The viewport is the whole part even under a clip: a smaller one would squeeze the picture
    // instead of cutting it.
    apply(glViewport, target.part);
    glEnable(GL_SCISSOR_TEST);
    apply(glScissor, target.clips.back());
}

// Copies what stands in the target, for shaders that change it.
void Painter::ReadBehind() {
    const RenderTexture* target = m_targets.back().texture;
    Window& window = *Game::Current().window;
    int width = target ? target->Width() : window.Width();
    int height = target ? target->Height() : window.Height();
    // Kept from one use to the next, and made anew when the target's size differs.
    if (!m_behind || m_behind->Width() != width || m_behind->Height() != height) {
        if (m_behind) Destroy(m_behind);
        m_behind = new RenderTexture(width, height);
    }
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_behind->Framebuffer());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, target ? target->Framebuffer() : 0);
    // The scissor would limit the copy, too. Flush calls ApplyTarget afterwards, which turns it on
    // again and binds the right framebuffer.
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    BindTexture(behindUnit, m_behind->PlaceAlone().texture, false, false);
}

void Painter::Flush() {
    if (m_vertices.empty()) return;
    // The material's values are read now, not when Draw took the corners.
    const Material* material = m_batch.material;
    const Shader* shader = material ? material->shader.Get() : nullptr;
    if (shader && shader->readsBehind) ReadBehind();
    uint32_t program = shader ? UseMaterial(*material, m_reading, White()) : 0;
    // Comes about without a shader, or when UseMaterial gives 0; either way the picture is drawn
    // plainly.
    if (!program) {
        glUseProgram(program = PlainProgram());
        UseBlending(Shader::Blending::Normal);
    }
    ApplyTarget();
    const Rect &view = m_targets.back().view, &part = m_targets.back().part;
    // The shader gets a factor and an offset that take the view to -1 to 1. For a view from 10, 20
    // wide, they are 0.1 and -2, leaving the nudge aside: 10 becomes -1, and 30 becomes 1.
    Vector2 scale{2 / view.width, 2 / view.height};
    Vector2 corner{-1 - 2 * nudge / part.width, -1 - 2 * nudge / part.height};
    corner = corner - view.Position() * scale;
    glUniform4f(glGetUniformLocation(program, "_View"), scale.x, scale.y, corner.x, corner.y);
    BindTexture(mainUnit, m_batch.texture, m_batch.wraps, m_reading == Reading::Even);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(m_vertices.size() * sizeof(Vertex)), m_vertices.data(),
                 GL_STREAM_DRAW);
    // Six indices to four corners: 3 quads have 12 corners and take 18.
    glDrawElements(GL_TRIANGLES, GLsizei(m_vertices.size() / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    ++m_drawCalls;
    m_vertices.clear();
    // Starts low again, so that one batch's reading doesn't carry over to the next.
    m_reading = Reading::Whole;
}

}  // namespace engine
