/*
 * Puts the texts of a vertex and a fragment shader together and links them into one OpenGL
 * program. The vertex half is fixed; the fragment half is the shared inputs, one of two versions
 * of _Read, and the caller's own text, in that order, so the caller's text can use all that comes
 * before it.
 */
#include "engine/picture/ShaderProgram.h"

#include <epoxy/gl.h>

namespace engine {
namespace {

// GLSL wants #version before anything else, so Compile puts this in front of every text.
constexpr auto version = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

// gl_VertexID & 3 gives the corner, so a quad's four vertices must begin at a multiple of four and
// go lower left, lower right, upper right, upper left: vertex 6 is corner 2, at (1, 1).
constexpr auto vertexSource = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 texturePosition;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 part;
layout(location = 4) in vec2 look;
uniform vec4 _View;
out vec2 at;
out vec2 quad;
out vec4 tint;
out vec2 world;
flat out vec4 _Part;
flat out vec2 _Look;

void main() {
    int corner = gl_VertexID & 3;
    quad = vec2(corner == 1 || corner == 2, corner >= 2);
    at = texturePosition;
    tint = color;
    world = position;
    _Part = vec4(part.xy + 0.5, part.zw - 0.5);
    _Look = look;
    gl_Position = vec4(position * _View.xy + _View.zw, 0, 1);
}
)";

// Names and types must match the outputs of vertexSource, or the program doesn't link.
constexpr auto inputSource = R"(
uniform sampler2D _MainTex;
in vec2 at;
in vec2 quad;
in vec4 tint;
in vec2 world;
flat in vec4 _Part;  // the middles of its first and last pixels
flat in vec2 _Look;  // x: smooth; y: a letter
out vec4 result;
)";

constexpr auto wholeReading =
    "vec4 _Read(vec2 place, vec4 part) { return texture(_MainTex, place); }";

// A single smooth read: within a pixel of the picture it takes that one's middle, and where two of
// them share a pixel of the screen, it mixes them by what each covers.
constexpr auto evenReading = R"(
vec4 _Read(vec2 place, vec4 part) {
    vec2 size = vec2(textureSize(_MainTex, 0)), pixel = place * size, border = floor(pixel + 0.5);
    vec2 covered = max(fwidth(pixel), 1e-5), scale = 1.0 / covered;
    bvec2 isWhole = lessThan(abs(scale - floor(scale + 0.5)), vec2(0.01));  // nothing to mix
    scale = _Look.x > 0.0 ? vec2(1) : scale + 1e4 * vec2(isWhole);
    pixel = border + clamp((pixel - border) * scale, -0.5, 0.5);
    vec4 color = texture(_MainTex, clamp(pixel, part.xy, part.zw) / size);
    // Letters smaller than designed keep their full brightness.
    return _Look.y > 0.0 ? min(color * max(covered.x, 1.0), 1.0) : color;
}
)";

uint32_t Compile(uint32_t kind, const std::string& source, std::string& problem) {
    uint32_t shader = glCreateShader(kind);
    std::string whole = version + source;
    const char* text = whole.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;
    char log[1024] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    problem = log;
    glDeleteShader(shader);
    return 0;
}

}  // namespace

uint32_t LinkProgram(const std::string& fragment, Reading reading, std::string& problem) {
    // An example for the even one, at 2.5 screen pixels to a pixel: place 7.1 lies 0.1 past border
    // 7, which becomes 0.25. A linear filter at 7.25 takes 75% of pixel 7, just what the screen's
    // pixel, from 6.9 to 7.3, covers of it.
    const std::string read = reading == Reading::Whole ? wholeReading : evenReading;
    uint32_t fragmentShader = Compile(GL_FRAGMENT_SHADER, inputSource + read + fragment, problem);
    if (!fragmentShader) return 0;
    uint32_t vertexShader = Compile(GL_VERTEX_SHADER, vertexSource, problem);
    uint32_t program = glCreateProgram();
    glAttachShader(program, vertexShader);
    glAttachShader(program, fragmentShader);
    glLinkProgram(program);
    // Attached shaders are only marked here; OpenGL frees them together with the program.
    glDeleteShader(vertexShader);
    glDeleteShader(fragmentShader);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return program;
    char log[1024] = "";
    glGetProgramInfoLog(program, sizeof log, nullptr, log);
    problem = log;
    glDeleteProgram(program);
    return 0;
}

}  // namespace engine
