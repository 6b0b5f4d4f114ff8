#pragma once

#include <cstdint>

#include "engine/picture/Material.h"

namespace engine {

// The places where OpenGL finds a draw call's textures; those of properties follow.
enum TextureUnit : uint32_t { mainUnit, behindUnit, firstPropertyUnit };
// A texture that wraps begins again beyond its edges; another one shows its edge there.
void BindTexture(uint32_t unit, uint32_t texture, bool wraps, bool smooth);

// Colours come multiplied by their alpha.
void UseBlending(Shader::Blending blending);
// Makes OpenGL ready to draw with the material, and gives its program; 0 when that is broken.
uint32_t UseMaterial(const Material& material, Reading reading, const Texture& white);

}  // namespace engine
