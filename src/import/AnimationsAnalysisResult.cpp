/*
 * Files each pair of animation and empty sprite into a list three levels deep: the sheet, the
 * sprite within it, and the animations that show that sprite. Each call finds or adds an entry at
 * the first two levels and then adds the animation to the third. A list is sorted again by
 * lower-case asset name after something is added to it, so callers can read the result in order at
 * any time.
 */
#include "import/AnimationsAnalysisResult.h"

#include <algorithm>

#include "core/utilities/Text.h"
#include "engine/data/Fields.h"

namespace Plotwright {

using Result = AnimationsAnalysisResult;

ENGINE_FIELDS(AnimationsAnalysisResult::AnimationReferencedSprite, referencedSprite,
              referencedByAnimations)
ENGINE_FIELDS(AnimationsAnalysisResult::SheetWithEmptySpriteUse, spritesheet, problemSprites)
ENGINE_FIELDS(AnimationsAnalysisResult, sheetsWithEmptySpriteUsage)

namespace {

void SortByName(auto& list, const auto& assetOf) {
    std::ranges::stable_sort(list, {}, [&](const auto& each) {
        return UtilityFunctions::ToLowerCase(assetOf(each)->name);
    });
}

}  // namespace

void AnimationsAnalysisResult::LogFoundEmptySprite(AnimationData* animation,
                                                   engine::Sprite* sprite) {
    auto& sheets = sheetsWithEmptySpriteUsage;
    auto sheetOf = [&] {
        return std::ranges::find_if(sheets, [sprite](const SheetWithEmptySpriteUse& sheet) {
            // Sheets are matched by texture name, not by identity, so two textures of the same
            // name share one entry.
            return sheet.spritesheet->name == sprite->texture->name;
        });
    };
    if (sheetOf() == sheets.end()) {
        sheets.push_back({sprite->texture, {}});
        SortByName(sheets, [](const auto& sheet) { return sheet.spritesheet.Get(); });
    }
    // The search runs again because adding and sorting may have moved the entries, which would
    // leave an earlier iterator or reference invalid.
    auto& sprites = sheetOf()->problemSprites;
    auto entryOf = [&] {
        return std::ranges::find_if(sprites, [sprite](const AnimationReferencedSprite& entry) {
            return entry.referencedSprite.Get() == sprite;
        });
    };
    if (entryOf() == sprites.end()) {
        sprites.push_back({sprite, {}});
        SortByName(sprites, [](const auto& entry) { return entry.referencedSprite.Get(); });
    }
    auto& animations = entryOf()->referencedByAnimations;
    animations.push_back(animation);
    SortByName(animations, [](const auto& each) { return each.Get(); });
}

}  // namespace Plotwright
