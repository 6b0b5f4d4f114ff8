/*
 * Searches the game's list of sprites by name, loading it when it is first needed, and remembers
 * which missing names were already reported.
 */
#include "engine/text/InlineSprites.h"

#include <algorithm>
#include <set>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"

namespace engine {

ENGINE_FIELDS(InlineSprites, sprites)

const Sprite* InlineSprites::Find(std::string_view name) {
    static PerGame<Ref<InlineSprites>> all;
    if (!*all) *all = Load<InlineSprites>("fonts/Sprites.json");
    if (*all)
        for (const Sprite* sprite : (*all)->sprites)
            if (sprite && sprite->name == name) return sprite;
    // std::less<> lets the set be searched with a string_view, without making a string for each
    // lookup.
    static PerGame<std::set<std::string, std::less<>>> reported;
    if (reported->find(name) == reported->end()) {
        reported->emplace(name);
        LogError("fonts/Sprites.json: there is no sprite \"" + std::string(name) + "\" for texts");
    }
    return nullptr;
}

}  // namespace engine
