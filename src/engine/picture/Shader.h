#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/kernel/Asset.h"
#include "engine/math/Color.h"
#include "engine/picture/ShaderProgram.h"

namespace engine {

// How a material colours what it is on. Its file is the body of a GLSL program; docs/shaders.md
// tells how to write one.
class Shader : public Asset {
    ENGINE_CLASS(Shader, Asset)

public:
    Shader() = default;
    explicit Shader(const std::string& source);  // what a file of it would hold
    ~Shader() override;

    enum class Kind { Float, Int, Vector, Texture };
    struct Property {
        std::string name;
        Kind kind;
        Color value;  // the default; a number stands in its first part
    };
    const Property* Find(std::string_view property) const;

    // The numbers are those that `_Blend` takes.
    enum class Blending { Normal, Add, Subtract, Replace, ByProperty };

    std::vector<Property> properties;
    Blending blending = Blending::Normal;
    bool readsPicture = false;  // elsewhere than at the spot that it colours, or where that lies
    bool readsBehind = false;   // what was drawn so far
    bool readsLight = false;

    uint32_t Program(Reading reading) const;  // OpenGL's name, for Painter; 0 when it is broken
    // Makes one program that nobody has needed yet, if any is left. That takes some milliseconds,
    // which a first use in the middle of a fight would cost otherwise.
    static void PrepareNext();

protected:
    void ReadFile(const std::string& path) override;

private:
    void Read(const std::string& source);
    void TakeProperties();

    std::string m_source;
    mutable std::array<uint32_t, 2> m_programs{};
    mutable bool m_broken = false;
};

}  // namespace engine
