#include "engine/picture/TiledProperties.h"

#include <filesystem>

#include "engine/data/Fields.h"

namespace engine {

const Class& ClassNamedInTiled(const Json& named, const Class& base, const Class& standard) {
    if (!named || named.Text().empty()) return standard;
    const Class* found = Class::Find(named.Text());
    if (found && found->IsA(base) && found->create) return *found;
    named.ReportExpected("a class that derives from " + std::string(base.ShortName()));
    return standard;
}

void ReadTiledProperties(const Json& properties, Asset& into) {
    References none;
    const Class& itsClass = into.GetClass();
    for (Json property : properties) {
        Json name = property["name"], value = property["value"];
        if (const Field* field = itsClass.FindField(name.Text()))
            field->type->Read(value, field->In(&into), none);
        else
            name.Report(std::string(itsClass.ShortName()) + " has no field \"" +
                        std::string(name.Text()) + "\"");
    }
}

std::string AddressBeside(std::string_view address, std::string_view path) {
    return (std::filesystem::path(address).parent_path() / path).lexically_normal();
}

}  // namespace engine
