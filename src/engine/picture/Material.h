#pragma once

#include "engine/picture/Shader.h"
#include "engine/picture/Texture.h"

namespace engine {

class Json;

// A shader with values for its properties. Its file names both:
//
//     {"shader": "shaders/Wave.glsl", "_Strength": 0.5, "_Color": "#ff8000",
//      "_Noise": "art/Noise.png"}
//
// A shader's file can stand for a material, too: with the shader's defaults. Whoever shares a
// material sees its changes; a copy (engine::Copy) can be changed alone. Setting a property that
// the shader doesn't have does nothing.
class Material : public Asset {
    ENGINE_CLASS(Material, Asset)

public:
    Ref<Shader> shader;  // null to draw pictures as they are
    // Drawn in place of the picture that the material is on.
    Ref<Texture> mainTexture;
    // Moves the picture by shares of its size; what leaves at one edge comes back at the other.
    Vector2 textureOffset;

    bool Has(std::string_view property) const;
    float GetFloat(std::string_view property) const { return Get(property).r; }
    int GetInt(std::string_view property) const { return int(Get(property).r); }
    Color GetColor(std::string_view property) const { return Get(property); }  // or any 4 numbers
    Texture* GetTexture(std::string_view property) const;

    void SetFloat(std::string_view property, float value) { Set(property, {value, 0, 0, 0}); }
    void SetInt(std::string_view property, int value) { SetFloat(property, float(value)); }
    void SetColor(std::string_view property, Color value) { Set(property, value); }
    void SetTexture(std::string_view property, Texture* texture);

    // Only what differs from the shader's defaults.
    struct Value {
        ENGINE_RECORD(Value)
        std::string name;
        Color value;
        Ref<Texture> texture;
    };
    std::vector<Value> values;

protected:
    void ReadJson(const Json& content) override;
    void ReadFile(const std::string& path) override;

private:
    void ReadProperty(const Json& from);
    Color Get(std::string_view property) const;
    void Set(std::string_view property, Color value);
    const Value* Find(std::string_view property) const;
    Value* Change(std::string_view property);
};

}  // namespace engine
