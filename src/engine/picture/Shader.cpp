/*
 * Turns a shader's text into its settings and, when needed, into OpenGL programs. Read strips
 * comments, takes out the uniforms' defaults, notes the blending and which inputs the text uses,
 * and queues the shader. Program then links the prelude and the remaining text, once for each way
 * of reading the texture, either when first asked or ahead of time through PrepareNext.
 */
#include "engine/picture/Shader.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <regex>

#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/kernel/Log.h"
#include "engine/picture/ShaderProgram.h"

namespace engine {
namespace {

// Goes before each shader's own text, which must define Paint. Textures hold colours multiplied by
// alpha, so Plain divides it out for Paint, and main multiplies it in again; the lower bound of
// 1/255 avoids dividing by zero. Picture limits reading to half a pixel inside the repeat that the
// place falls in: 1.3 on a texture 64 wide gives 64.5 to 127.5. Light fades smoothly to nothing at
// the distance _LightPlace.z, with half its strength at half of that. The last line makes compile
// errors count from the shader's own first line.
constexpr std::string_view prelude = R"(
uniform sampler2D _Behind;
uniform float _Time;
uniform vec4 _Ambient, _Light, _LightPlace;

vec4 Plain(vec4 color) { return vec4(color.rgb / max(color.a, 1.0 / 255.0), color.a); }
vec4 Picture(vec2 place) {
    vec2 size = vec2(textureSize(_MainTex, 0)), corner = floor(place) * size;
    return Plain(_Read(place, vec4(corner + 0.5, corner + size - 0.5)));
}
vec4 Behind(vec2 pixel) {
    return Plain(texture(_Behind, pixel / vec2(textureSize(_Behind, 0))));
}
vec4 Behind() { return Behind(gl_FragCoord.xy); }
vec3 Light() {
    float near = max(0.0, 1.0 - distance(world, _LightPlace.xy) / _LightPlace.z);
    return _Ambient.rgb + _Light.rgb * near * near * (3.0 - 2.0 * near);
}
vec4 Paint(vec4 color);

void main() {
    vec4 color = Paint(Plain(_Read(at, _Part)) * tint);
    result = vec4(color.rgb * color.a, color.a);
}
#line 1
)";

const std::map<std::string, Shader::Kind, std::less<>> kinds = {
    {"float", Shader::Kind::Float},
    {"int", Shader::Kind::Int},
    {"vec4", Shader::Kind::Vector},
    {"sampler2D", Shader::Kind::Texture},
};

const std::map<std::string, Shader::Blending, std::less<>> blendings = {
    {"normal", Shader::Blending::Normal},     {"add", Shader::Blending::Add},
    {"subtract", Shader::Blending::Subtract}, {"replace", Shader::Blending::Replace},
    {"_Blend", Shader::Blending::ByProperty},
};

// The numbers in "vec4(0, 0.5, 0, 1)" or "3"; "vec4(1)" has four of them.
Color ReadNumbers(const std::string& text) {
    // Parts that the text doesn't give stay 0, so an empty text, from a uniform without a default,
    // gives four zeros.
    Color value{0, 0, 0, 0};
    size_t bracket = text.find('(');
    const char* next = text.c_str() + (bracket == text.npos ? 0 : bracket + 1);
    for (float* part : {&value.r, &value.g, &value.b, &value.a}) {
        char* end = nullptr;
        *part = std::strtof(next, &end);
        // The number ended at something other than a comma, such as the closing bracket or the end
        // of the text.
        if (*end != ',') break;
        next = end + 1;
    }
    // A plain "3" has no bracket and so stays in the first part alone.
    const bool isVectorOfOne = bracket != text.npos && text.find(',') == text.npos;
    return isVectorOfOne ? Color{value.r, value.r, value.r, value.r} : value;
}

// They were read and may still lack a program.
std::vector<const Shader*> unprepared;

}  // namespace

ENGINE_FIELDS(Shader)

Shader::Shader(const std::string& source) { Read(source); }

Shader::~Shader() {
    // The queue holds bare pointers, and PrepareNext would otherwise follow one to a shader that
    // is gone.
    std::erase(unprepared, this);
    for (uint32_t program : m_programs)
        if (program) glDeleteProgram(program);
}

void Shader::ReadFile(const std::string& path) {
    std::string text;
    if (!engine::ReadFile(path, text)) return LogError(Address() + ": the file can't be read");
    Read(text);
}

void Shader::Read(const std::string& text) {
    static const std::regex comment(R"(//[^\n]*)");
    m_source = std::regex_replace(text, comment, "");
    TakeProperties();
    static const std::regex blend(R"(#pragma\s+blend\s+(\w+))");
    if (std::smatch found; std::regex_search(m_source, found, blend)) {
        auto named = blendings.find(found.str(1));
        if (named == blendings.end())
            LogError(Address() + ": no blending is called \"" + found.str(1) + "\"");
        else
            blending = named->second;
    }
    // Whole words are looked for, so the "at" in "float" doesn't count.
    auto uses = [this](const char* words) {
        return std::regex_search(m_source, std::regex(words));
    };
    readsPicture = uses(R"(\b(Picture|at)\b)");
    readsBehind = uses(R"(\bBehind\b)");
    readsLight = uses(R"(\bLight\b)");
    unprepared.push_back(this);
}

// GLSL ES knows no defaults for uniforms: they are taken out of the source.
void Shader::TakeProperties() {
    // From "uniform float speed = 2;" the source keeps "uniform float speed;" and the property
    // speed gets the value 2.
    static const std::regex uniform(R"((uniform\s+(\w+)\s+(\w+))\s*(=([^;]*))?;)");
    std::string source;
    auto end = m_source.cbegin();
    for (std::sregex_iterator each(m_source.begin(), m_source.end(), uniform), none; each != none;
         ++each) {
        // Copies what lies between the last match and this one, then the declaration without its
        // default. The matches point into m_source, so it is replaced only after the loop.
        source.append(end, (*each)[0].first).append((*each)[1]).append(";");
        end = (*each)[0].second;
        auto kind = kinds.find(each->str(2));
        if (kind == kinds.end())
            LogError(Address() + ": " + each->str(3) + " must be a float, int, vec4 or sampler2D");
        else
            properties.push_back({each->str(3), kind->second, ReadNumbers(each->str(5))});
    }
    m_source = source.append(end, m_source.cend());
}

const Shader::Property* Shader::Find(std::string_view property) const {
    auto found = std::ranges::find(properties, property, &Property::name);
    return found == properties.end() ? nullptr : &*found;
}

uint32_t Shader::Program(Reading reading) const {
    uint32_t& program = m_programs[size_t(reading)];
    // A failure with one reading marks the whole shader broken: the error is logged once, and a
    // reading not linked yet gives 0 without another try, while one linked before still works.
    if (program || m_broken) return program;
    std::string problem;
    program = LinkProgram(std::string(prelude) + m_source, reading, problem);
    m_broken = !program;
    if (m_broken) LogError(Address() + ": " + problem);
    return program;
}

// Links at most one program a call, the last read shader first. Shaders that have both programs or
// are broken leave the queue on the way, so once it is empty a call costs nothing.
void Shader::PrepareNext() {
    while (!unprepared.empty()) {
        const Shader& shader = *unprepared.back();
        for (Reading reading : {Reading::Whole, Reading::Even})
            if (!shader.m_programs[size_t(reading)] && !shader.m_broken) {
                shader.Program(reading);
                return;
            }
        unprepared.pop_back();
    }
}

}  // namespace engine
