#pragma once

#include <string_view>

#include "engine/kernel/Asset.h"

namespace engine {

// The class that the Tiled editor's text names, which derives from `base`; `standard` when it names
// none.
const Class& ClassNamedInTiled(const Json& named, const Class& base, const Class& standard);

// Puts the custom properties of a tile or an object into the fields of their names.
void ReadTiledProperties(const Json& properties, Asset& into);

// The content address of a file that another one names by its path from itself.
std::string AddressBeside(std::string_view address, std::string_view path);

}  // namespace engine
