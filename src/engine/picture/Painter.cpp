#include "engine/picture/Painter.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <cassert>
#include <cmath>

#include "engine/kernel/Game.h"
#include "engine/picture/RenderTexture.h"
#include "engine/picture/ShaderProgram.h"
#include "engine/picture/TexturePages.h"
#include "engine/picture/UseMaterial.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

constexpr size_t mostQuads = 16384;  // whose corners 16-bit numbers can count

// Pixel art is drawn this much of a pixel too far left and down. Where a sprite ends in the very
// middle of a pixel, rounding would show its neighbour on the sheet.
constexpr float nudge = 1 / 128.0f;

constexpr auto plainSource = R"(
uniform sampler2D _MainTex;
in vec2 at;
in vec4 tint;
out vec4 result;
void main() { result = texture(_MainTex, at) * vec4(tint.rgb * tint.a, tint.a); }
)";

uint32_t Pack(Color color) {
    auto byte = [](float part) { return uint32_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

Rect Intersection(const Rect& a, const Rect& b) {
    float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.Right(), b.Right()) - x),
            std::max(0.0f, std::min(a.Top(), b.Top()) - y)};
}

}  // namespace

Painter::Painter() : pages(std::make_unique<TexturePages>()) {}

Painter::~Painter() {
    if (!m_plainProgram) return;  // it never drew
    glDeleteBuffers(1, &m_vertexBuffer);
    glDeleteBuffers(1, &m_indexBuffer);
    glDeleteProgram(m_plainProgram);
}

void Painter::Prepare() {
    std::string problem;
    m_plainProgram = LinkProgram(plainSource, problem);
    assert(m_plainProgram);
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
        glVertexAttribPointer(place, parts, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    describe(0, 2, GL_FLOAT, offsetof(Vertex, position));
    describe(1, 2, GL_FLOAT, offsetof(Vertex, texture));
    describe(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
}

void Painter::Begin(const RenderTexture* target, const Rect& part, const Rect& view) {
    if (!m_plainProgram && Game::Current().window->IsOpen()) Prepare();
    Flush();
    m_targets.push_back({target, part, view, {part}});
}

void Painter::End() {
    Flush();
    m_targets.pop_back();
}

void Painter::Clear(Color color) {
    if (!m_plainProgram) return;
    Flush();
    ApplyTarget();
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Painter::Draw(const Texture& given, std::span<const Corner> corners,
                   const Material* material) {
    if (!m_plainProgram || corners.empty()) return;
    const Shader* shader = material ? material->shader.Get() : nullptr;
    const Texture& texture = material && material->mainTexture ? *material->mainTexture : given;
    Vector2 offset = material ? material->textureOffset : Vector2();
    bool wraps = (shader && shader->readsPicture) || offset != Vector2();
    const Texture::Place& place = wraps ? texture.PlaceAlone() : texture.PlaceAmongOthers();

    if (Batch batch{place.texture, material, wraps, texture.smooth}; batch != m_batch) {
        Flush();
        m_batch = batch;
    }
    Color color = corners.front().color;
    uint32_t packed = Pack(color);  // corners mostly share their colour
    for (const Corner& corner : corners) {
        if (m_vertices.size() == 4 * mostQuads) Flush();
        if (corner.color != color) packed = Pack(color = corner.color);
        Vector2 at = place.origin + (corner.texture + offset) * place.size;
        m_vertices.push_back({corner.position, at, packed});
    }
}

void Painter::Copy(const Texture& from, const RenderTexture* to, const Rect& part,
                   const Material* material) {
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
    Rect pixels{std::round(low.x), std::round(low.y), 0, 0};
    pixels.width = std::round(high.x) - pixels.x;
    pixels.height = std::round(high.y) - pixels.y;
    return pixels;
}

Vector2 Painter::NearestPixel(Vector2 position) const {
    const auto& [target, part, view, clips] = m_targets.back();
    Vector2 scale{part.width / view.width, part.height / view.height};
    Vector2 pixel = part.Position() + (position - view.Position()) * scale;
    pixel = Vector2{std::round(pixel.x), std::round(pixel.y)} - part.Position();
    return view.Position() + Vector2{pixel.x / scale.x, pixel.y / scale.y};
}

void Painter::PushClip(const Rect& area) {
    Flush();
    auto& clips = m_targets.back().clips;
    clips.push_back(Intersection(clips.back(), ToPixels(area)));
}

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
    if (!m_behind || m_behind->Width() != width || m_behind->Height() != height) {
        if (m_behind) Destroy(m_behind);
        m_behind = new RenderTexture(width, height);
    }
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_behind->Framebuffer());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, target ? target->Framebuffer() : 0);
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    BindTexture(behindUnit, m_behind->PlaceAlone().texture, false);
}

void Painter::Flush() {
    if (m_vertices.empty()) return;
    const Material* material = m_batch.material;
    const Shader* shader = material ? material->shader.Get() : nullptr;
    if (shader && shader->readsBehind) ReadBehind();
    uint32_t program = shader ? UseMaterial(*material, White()) : 0;
    if (!program) {
        glUseProgram(program = m_plainProgram);
        UseBlending(Shader::Blending::Normal);
    }
    ApplyTarget();
    const Rect &view = m_targets.back().view, &part = m_targets.back().part;
    Vector2 scale{2 / view.width, 2 / view.height}, corner{-1, -1};
    if (!m_batch.wraps && !m_batch.isSmooth)
        corner = corner - Vector2{2 * nudge / part.width, 2 * nudge / part.height};
    corner = corner - view.Position() * scale;
    glUniform4f(glGetUniformLocation(program, "_View"), scale.x, scale.y, corner.x, corner.y);
    BindTexture(mainUnit, m_batch.texture, m_batch.wraps);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(m_vertices.size() * sizeof(Vertex)), m_vertices.data(),
                 GL_STREAM_DRAW);
    glDrawElements(GL_TRIANGLES, GLsizei(m_vertices.size() / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    ++m_drawCalls;
    m_vertices.clear();
}

}  // namespace engine
