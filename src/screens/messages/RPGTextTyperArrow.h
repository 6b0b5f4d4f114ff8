#pragma once

#include "engine/picture/Sprite.h"
#include "ui/text/TextTyperArrow.h"

namespace Plotwright {

// The message window's arrow, which moves while it is seen.
class RPGTextTyperArrow : public TextTyperArrow {
    ENGINE_CLASS(RPGTextTyperArrow, TextTyperArrow)

public:
    std::vector<engine::Ref<engine::Sprite>> arrowSprites;
    std::vector<engine::Ref<engine::Sprite>> arrowOverlapSprites;  // as many, for `showOverlap`
    bool showOverlap = false;                                      // it lies over the window
    float arrowAnimationInterval = 0.26666668f;                    // seconds for each

protected:
    void FrameStep() override;

private:
    size_t m_frame = 0;
    float m_frameTimer = 0;
};

}  // namespace Plotwright
