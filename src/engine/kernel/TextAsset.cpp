/*
 * Fills an asset's one field with the text of its file.
 */
#include "engine/kernel/TextAsset.h"

#include "engine/data/Fields.h"
#include "engine/data/Files.h"

namespace engine {

ENGINE_FIELDS(TextAsset, text)

void TextAsset::ReadFile(const std::string& path) { engine::ReadFile(path, text); }

}  // namespace engine
