#include "engine/picture/ShaderProgram.h"

#include <epoxy/gl.h>

namespace engine {
namespace {

constexpr auto version = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

constexpr auto vertexSource = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 texturePosition;
layout(location = 2) in vec4 color;
uniform vec4 _View;
out vec2 at;
out vec2 quad;
out vec4 tint;
out vec2 world;

void main() {
    int corner = gl_VertexID & 3;
    quad = vec2(corner == 1 || corner == 2, corner >= 2);
    at = texturePosition;
    tint = color;
    world = position;
    gl_Position = vec4(position * _View.xy + _View.zw, 0, 1);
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

uint32_t LinkProgram(const std::string& fragment, std::string& problem) {
    uint32_t fragmentShader = Compile(GL_FRAGMENT_SHADER, fragment, problem);
    if (!fragmentShader) return 0;
    uint32_t vertexShader = Compile(GL_VERTEX_SHADER, vertexSource, problem);
    uint32_t program = glCreateProgram();
    glAttachShader(program, vertexShader);
    glAttachShader(program, fragmentShader);
    glLinkProgram(program);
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
