/*
 * Turns what Tiled's JSON says by name into the engine's own classes, fields and addresses. A name
 * that fits nothing is reported and then passed over, so reading goes on.
 */
#include "engine/picture/TiledProperties.h"

#include <filesystem>

#include "engine/data/Fields.h"
#include "engine/math/Color.h"

namespace engine {

const Class& ClassNamedInTiled(const Json& named, const Class& base, const Class& standard) {
    if (!named || named.Text().empty()) return standard;
    const Class* found = Class::Find(named.Text());
    // Without `create` the class can't be instantiated, which callers do with the result.
    if (found && found->IsA(base) && found->create) return *found;
    named.ReportExpected("a class that derives from " + std::string(base.ShortName()));
    return standard;
}

void ReadTiledProperties(const Json& properties, Asset& into) {
    References none;
    const Class& itsClass = into.GetClass();
    for (Json property : properties) {
        Json name = property["name"], value = property["value"];
        const Field* field = itsClass.FindField(name.Text());
        if (!field) {
            name.Report(std::string(itsClass.ShortName()) + " has no field \"" +
                        std::string(name.Text()) + "\"");
            continue;
        }
        field->type->Read(value, field->In(&into), none);
        if (field->type != &TypeOf<Color>() || value.Text().size() != 9) continue;
        Color& color = *static_cast<Color*>(field->In(&into));
        // "#80FF0000" was read in order as r = 80, g = FF, b = 00, a = 00; shifted by one it is
        // opaque red at alpha 80. "#RRGGBB" has 7 characters and is left alone.
        color = {color.g, color.b, color.a, color.r};  // the editor writes alpha first
    }
}

// "maps/town.tmj" and "../tiles/a.tsj" give "tiles/a.tsj". Only the text is worked on, not the
// disk.
std::string AddressBeside(std::string_view address, std::string_view path) {
    return (std::filesystem::path(address).parent_path() / path).lexically_normal();
}

}  // namespace engine
