/*
 * Sets up OpenGL's state for a draw with a material: program, uniforms, textures and blending.
 * UseMaterial makes the program current before anything else, because glUniform calls act on the
 * current program. It then walks the shader's properties, giving textures their units in turn, and
 * sets the blending last.
 */
#include "engine/picture/UseMaterial.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Picture.h"
#include "engine/picture/PointLight.h"

namespace engine {
namespace {

void UseLight(uint32_t program) {
    const Picture& picture = *Game::Current().picture;
    // Searched from the back, so the last active light in the list wins. With none, the colour
    // stays clear.
    auto running =
        std::ranges::find_if(picture.lights.rbegin(), picture.lights.rend(),
                             [](PointLight* light) { return light->IsActiveAndEnabled(); });
    Vector3 place{0, 0, 1};
    Color light = Color::Clear();
    if (running != picture.lights.rend()) {
        place = (*running)->Owner()->Position();
        // The shader gets the light's range in z, in place of its depth, and never less than
        // 0.001.
        place.z = std::max((*running)->range, 0.001f);
        light = (*running)->color * (*running)->intensity;
    }
    glUniform4fv(glGetUniformLocation(program, "_Ambient"), 1, &picture.ambientLight.r);
    glUniform4fv(glGetUniformLocation(program, "_Light"), 1, &light.r);
    glUniform4f(glGetUniformLocation(program, "_LightPlace"), place.x, place.y, place.z, 0);
}

// Plain numbers lie in the first component of the material's colour value. A name that the program
// doesn't use has place -1, which OpenGL ignores.
void UseProperty(const Shader::Property& property, const Material& material, GLint place) {
    Color value = material.GetColor(property.name);
    if (property.kind == Shader::Kind::Float) glUniform1f(place, value.r);
    if (property.kind == Shader::Kind::Int) glUniform1i(place, int(value.r));
    if (property.kind == Shader::Kind::Vector) glUniform4fv(place, 1, &value.r);
}

}  // namespace

void BindTexture(uint32_t unit, uint32_t texture, bool wraps, bool smooth) {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, texture);
    GLint edge = wraps ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
    // OpenGL's default here expects mipmaps, and a texture without them would count as incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    // Unit 0 is active again afterwards, so a later glBindTexture without a unit of its own
    // doesn't replace a property's texture.
    glActiveTexture(GL_TEXTURE0);
}

void UseBlending(Shader::Blending blending) {
    if (blending == Shader::Blending::Replace) return glDisable(GL_BLEND);
    glEnable(GL_BLEND);
    glBlendEquationSeparate(
        blending == Shader::Blending::Subtract ? GL_FUNC_REVERSE_SUBTRACT : GL_FUNC_ADD,
        GL_FUNC_ADD);
    // The colour already contains its alpha, so it is added whole: 0.5 at alpha 0.5 over 0.4 gives
    // 0.5 + 0.4 * 0.5 = 0.7. The other kinds add or subtract the colour and leave the target's
    // alpha as it is.
    if (blending == Shader::Blending::Normal)
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    else
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
}

uint32_t UseMaterial(const Material& material, Reading reading, const Texture& white) {
    const Shader& shader = *material.shader;
    uint32_t program = shader.Program(reading);
    // Nothing in OpenGL has been changed yet, and the caller has no program to draw with.
    if (!program) return 0;
    glUseProgram(program);
    uint32_t unit = firstPropertyUnit;
    for (const Shader::Property& property : shader.properties) {
        GLint place = glGetUniformLocation(program, property.name.c_str());
        if (property.kind != Shader::Kind::Texture) {
            UseProperty(property, material, place);
            continue;
        }
        const Texture* given = material.GetTexture(property.name);
        const Texture& texture = given ? *given : white;
        BindTexture(unit, texture.PlaceAlone().texture, true, texture.smooth);
        glUniform1i(place, int(unit++));
    }
    // This only names the unit; no texture is bound to it here.
    glUniform1i(glGetUniformLocation(program, "_Behind"), behindUnit);
    glUniform1f(glGetUniformLocation(program, "_Time"), float(Time::Now()));
    if (shader.readsLight) UseLight(program);
    UseBlending(shader.blending == Shader::Blending::ByProperty
                    ? Shader::Blending(material.GetInt("_Blend"))
                    : shader.blending);
    return program;
}

}  // namespace engine
