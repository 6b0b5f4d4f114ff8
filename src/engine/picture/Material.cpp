/*
 * Keeps a shader's property values that were set for one material, and falls back on the shader's
 * defaults for the rest. Reading goes through Find, which gives null for what wasn't set; writing
 * goes through Change, which adds an entry when the shader knows the property. ReadJson fills the
 * same list from a file.
 */
#include "engine/picture/Material.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(Material::Value, name, value, texture)
ENGINE_FIELDS(Material, shader, mainTexture, textureOffset, values)

void Material::ReadFile(const std::string&) { shader = Load<Shader>(Address()); }

// Goes through the entries in the file's order. Properties are looked up in the shader, so
// "shader" has to be read before the first name with an underscore.
void Material::ReadJson(const Json& content) {
    References references;
    for (Json value : content) {
        if (value.key().starts_with('_'))
            ReadProperty(value);
        else if (const Field* field = ClassInfo().FindField(value.key()))
            field->type->Read(value, field->In(this), references);
        else
            value.Report("a material has no \"" + std::string(value.key()) + "\"");
    }
}

void Material::ReadProperty(const Json& from) {
    References references;
    const Shader::Property* property = shader ? shader->Find(from.key()) : nullptr;
    if (!property) return from.Report("the shader, which stands first, has no such property");
    // Not null here, since the shader was just found to have the property.
    Value& value = *Change(from.key());
    if (property->kind == Shader::Kind::Texture)
        TypeOf<Ref<Texture>>().Read(from, &value.texture, references);
    else if (property->kind == Shader::Kind::Vector)
        TypeOf<Color>().Read(from, &value.value, references);
    else
        TypeOf<float>().Read(from, &value.value.r, references);
}

bool Material::Has(std::string_view property) const { return shader && shader->Find(property); }

const Material::Value* Material::Find(std::string_view property) const {
    auto found = std::ranges::find(values, property, &Value::name);
    return found == values.end() ? nullptr : &*found;
}

// The entry to write to, or null if the shader has no such property. The pointer holds until the
// next entry is added, which may move the list.
Material::Value* Material::Change(std::string_view property) {
    if (!Has(property)) return nullptr;
    if (auto* known = Find(property)) return const_cast<Value*>(known);
    // Begins with the shader's default, so that a number, which is written to r alone, leaves the
    // other three parts at theirs.
    return &values.emplace_back(Value{std::string(property), shader->Find(property)->value, {}});
}

Color Material::Get(std::string_view property) const {
    if (auto* own = Find(property)) return own->value;
    return Has(property) ? shader->Find(property)->value : Color::Clear();
}

void Material::Set(std::string_view property, Color value) {
    if (Value* own = Change(property)) own->value = value;
}

// Null also when the property exists but no texture was set for it.
Texture* Material::GetTexture(std::string_view property) const {
    auto* own = Find(property);
    return own ? own->texture.Get() : nullptr;
}

void Material::SetTexture(std::string_view property, Texture* texture) {
    if (Value* own = Change(property)) own->texture = texture;
}

}  // namespace engine
