#pragma once

#include <vector>

#include "core/managers/SceneSingleton.h"
#include "engine/data/Enum.h"
#include "engine/picture/SpriteRenderer.h"

namespace Plotwright {

// The roulette's two icons, for a choice between left and right. The one that is shown blinks.
class RussianRouletteController : public SceneSingleton<RussianRouletteController> {
    ENGINE_CLASS(RussianRouletteController, engine::Component)

public:
    int mapId1 = 251, mapId2 = 225;
    engine::Ref<engine::SpriteRenderer> leftIconSpriteRenderer, rightIconSpriteRenderer;
    // Two for the left icon, then two for the right one.
    std::vector<engine::Ref<engine::Sprite>> iconSprites;
    float frameIntervalLength = 0.5f;  // seconds

    enum class SetTriggerMode { LeftTrigger, RightTrigger, Reset };
    MEMBER_ENUM_NAMES(SetTriggerMode, LeftTrigger, RightTrigger, Reset)
    void SetMode(SetTriggerMode mode);

protected:
    void EnableStep() override { SetMode(SetTriggerMode::Reset); }
    void FrameStep() override;

private:
    void RefreshIconSprite();

    float frameTimer = 0;
    bool isOnFrame = false;
};

}  // namespace Plotwright
