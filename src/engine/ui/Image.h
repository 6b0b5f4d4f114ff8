#pragma once

#include "engine/data/Enum.h"
#include "engine/picture/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Fills its rectangle with a sprite, or with plain colour where it has none. A sprite's border
// isn't stretched.
class Image : public Graphic {
    ENGINE_CLASS(Image, Graphic)

public:
    Ref<Sprite> sprite;
    bool keepsAspect = false;  // the sprite's, with room left at two sides

    // Shows a part only: from the left, from below, or around the middle, beginning at the top. A
    // sprite whose left and right ends have a border is drawn shorter in place of being cut.
    enum class FillMethod { None, Horizontal, Vertical, Radial };
    MEMBER_ENUM_NAMES(FillMethod, None, Horizontal, Vertical, Radial)
    FillMethod fillMethod = FillMethod::None;
    float fillAmount = 1;
    bool fillsClockwise = true;

    // When this is above 0, pointers pass where the sprite's alpha is lower. No colour changes
    // that.
    float hitAlpha = 0;

    void SetNativeSize();  // a canvas unit for each of the sprite's pixels

    void Draw(Painter& painter, const Placement& place, Color finalColor) override;
    bool IsHitAt(Vector2 point) const override;
    SizeWish Wish(Axis axis) const override;

private:
    Rect DrawnArea() const;
};

}  // namespace engine
