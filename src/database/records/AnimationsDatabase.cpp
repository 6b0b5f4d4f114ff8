/*
 * Turns the animations' JSON table into addresses indexed by id, and answers lookups in it.
 * Reading must come before any lookup, since an unfilled table gives an empty address for every
 * id.
 */
#include "database/records/AnimationsDatabase.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(AnimationsCollection)
ENGINE_FIELDS(AnimationsDatabase, animationsCollection, forceShowAnimations)

void AnimationsCollection::ReadJson(const engine::Json& content) {
    for (engine::Json animation : content) {
        if (animation.key() == "class") continue;
        size_t id = 0;
        if (!animation.ReadNumber(id) || id < 1 || id > 9999) {
            animation.ReportExpected("the animation's id");
            continue;
        }
        // Makes room for the id itself: 5 needs a size of 6. The ids skipped on the way stay empty
        // strings.
        if (animationAddresses.size() <= id) animationAddresses.resize(id + 1);
        // A repeated id is reported, and the later entry then replaces the earlier one.
        if (!animationAddresses[id].empty())
            animation.Report("another animation has the id " + std::to_string(id));
        animationAddresses[id] = "database/animations/" + std::string(animation.key()) + ".json";
    }
}

bool AnimationsDatabase::ForceShowAnimation(int animationIndex) const {
    return std::ranges::count(forceShowAnimations, animationIndex) > 0;
}

std::string AnimationsDatabase::GetAnimationAddress(int animationIndex) {
    const AnimationsCollection* collection = Instance()->animationsCollection;
    auto id = static_cast<size_t>(animationIndex);
    // The sign is tested on the int, because a negative index would turn into a huge size_t.
    bool isValid = collection && animationIndex > 0 && id < collection->animationAddresses.size();
    return isValid ? collection->animationAddresses[id] : "";
}

}  // namespace Plotwright
