#pragma once

#include <vector>

#include "database/assets/AnimationData.h"
#include "engine/picture/Sprite.h"

namespace Plotwright {

// Which animations show sprites that are empty: sheet by sheet, all in the order of their names.
class AnimationsAnalysisResult : public engine::Asset {
    ENGINE_CLASS(AnimationsAnalysisResult, engine::Asset)

public:
    struct AnimationReferencedSprite {
        ENGINE_RECORD(AnimationReferencedSprite)
        engine::Ref<engine::Sprite> referencedSprite;
        std::vector<engine::Ref<AnimationData>> referencedByAnimations;
    };
    struct SheetWithEmptySpriteUse {
        ENGINE_RECORD(SheetWithEmptySpriteUse)
        engine::Ref<engine::Texture> spritesheet;
        std::vector<AnimationReferencedSprite> problemSprites;
    };
    std::vector<SheetWithEmptySpriteUse> sheetsWithEmptySpriteUsage;

    void LogFoundEmptySprite(AnimationData* animation, engine::Sprite* sprite);
    int SheetsWithProblemsCount() const {
        return static_cast<int>(sheetsWithEmptySpriteUsage.size());
    }
};

}  // namespace Plotwright
