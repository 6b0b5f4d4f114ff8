/*
 * Builds the corners of a sprite's picture and hands them to the painter in one call. Each axis is
 * split into the two borders and the middle, which together give up to nine quads; a radial fill
 * makes a fan around the middle instead. DrawnArea gives the place for drawing and hit testing
 * alike. IsHitAt goes the other way, from a point back to the sprite's share, through the same
 * parts.
 */
#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/data/Fields.h"
#include "engine/picture/Painter.h"

namespace engine {
namespace {

// Along one axis: where the sprite's parts begin and end in the rectangle, and which shares of the
// sprite that are. Only the middle one is stretched.
struct Parts {
    float at[4], share[4];

    // With a size of 100 and borders of 10 in a sprite of 50 pixels, the parts end at 10, 90 and
    // 100, and their shares at 0.2, 0.8 and 1. With a size of 10 the borders shrink to 5 each and
    // the middle is empty. The 1 in the maximum avoids a division by zero where there are no
    // borders.
    Parts(float start, float size, float pixels, float before, float after) {
        // Where there is too little room even for the borders, they share it.
        const float shrink = std::min(1.0f, size / std::max(before + after, 1.0f));
        at[0] = start, at[3] = start + size;
        at[1] = start + before * shrink, at[2] = start + size - after * shrink;
        share[0] = 0, share[3] = 1;
        share[1] = before / pixels, share[2] = 1 - after / pixels;
    }
    // Leaves the middle part alone, from the start on. An amount of 0.25 over 100 units shows the
    // first quarter of the sprite on 25 units, unstretched by the cut.
    void Cut(float amount) {
        at[1] = at[0], at[2] = at[3] = at[0] + (at[3] - at[0]) * amount;
        share[1] = 0, share[2] = share[3] = amount;
    }
    float ShareAt(float place) const {
        int part = place < at[1] ? 0 : place < at[2] ? 1 : 2;
        const float size = at[part + 1] - at[part];
        // An empty part has no inside to measure, so its beginning counts.
        const float within = size > 0 ? (place - at[part]) / size : 0;
        return share[part] + (share[part + 1] - share[part]) * within;
    }
};

struct Mesh {
    const Placement& place;
    Rect texture;
    Color color;
    std::vector<Corner> corners;

    void Add(Vector2 position, Vector2 share) {
        corners.push_back({Vector2(place.ToOuter(Vector3(position))),
                           texture.Position() + texture.Size() * share, color});
    }
    void AddParts(const Parts& x, const Parts& y) {
        for (int row = 0; row < 3; ++row) {
            for (int column = 0; column < 3; ++column) {
                // Parts without a border, cut away or squeezed to nothing give no quad.
                if (x.at[column] >= x.at[column + 1] || y.at[row] >= y.at[row + 1]) continue;
                const int right = column + 1, top = row + 1;
                Add({x.at[column], y.at[row]}, {x.share[column], y.share[row]});
                Add({x.at[right], y.at[row]}, {x.share[right], y.share[row]});
                Add({x.at[right], y.at[top]}, {x.share[right], y.share[top]});
                Add({x.at[column], y.at[top]}, {x.share[column], y.share[top]});
            }
        }
    }
    // A fan around the middle, from the top on, corner by corner.
    void AddSector(const Rect& area, float amount, bool clockwise) {
        auto add = [&](Vector2 share) { Add(area.Position() + area.Size() * share, share); };
        auto edge = [&](float turn) {
            const float angle = turn * 2 * std::numbers::pi_v<float>;
            Vector2 way{std::sin(clockwise ? angle : -angle), std::cos(angle)};
            // Dividing by the longer side moves the point from the circle to the edge of a square.
            // An eighth of a turn clockwise gives (1, 1), and so the upper right corner.
            way = way / std::max(std::abs(way.x), std::abs(way.y));
            return Vector2{0.5f, 0.5f} + way * 0.5f;
        };
        // The turns at which the edge bends, with the start and end at the top. An amount of 0.25
        // gives two slices, up to 0.125 and on to 0.25; without the stop at the bend, the corner
        // would be cut off.
        const float corners[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
        for (int i = 0; i < 5 && corners[i] < amount; ++i) {
            const Vector2 from = edge(corners[i]), to = edge(std::min(corners[i + 1], amount));
            add({0.5f, 0.5f});
            // Swapped so that the corners run the same way round for both directions. The middle
            // comes twice because a slice has to fill a quad's four corners.
            add(clockwise ? to : from);
            add(clockwise ? from : to);
            add({0.5f, 0.5f});
        }
    }
};

Parts PartsAcross(const Sprite* sprite, const Rect& area) {
    if (!sprite) return {area.x, area.width, 1, 0, 0};
    return {area.x, area.width, sprite->part.width, sprite->border.left, sprite->border.right};
}
Parts PartsUp(const Sprite* sprite, const Rect& area) {
    if (!sprite) return {area.y, area.height, 1, 0, 0};
    return {area.y, area.height, sprite->part.height, sprite->border.bottom, sprite->border.top};
}

}  // namespace

ENGINE_FIELDS(Image, sprite, keepsAspect, fillMethod, fillAmount, fillsClockwise, hitAlpha)

void Image::SetNativeSize() {
    if (sprite) Rectangle().SetSize(sprite->Size());
}

Rect Image::DrawnArea() const {
    const Rect& area = Rectangle().Area();
    if (!keepsAspect || !sprite || sprite->Size().x <= 0 || sprite->Size().y <= 0) return area;
    const Vector2 pixels = sprite->Size();
    const Vector2 size = pixels * std::min(area.width / pixels.x, area.height / pixels.y);
    // The pivot divides the room left over: a sprite of 200 by 100 in a square of 100 is 50 high,
    // and a pivot of 0.5 puts it 25 above the lower side.
    const Vector2 corner = area.Position() + (area.Size() - size) * Rectangle().Pivot();
    return {corner.x, corner.y, size.x, size.y};
}

void Image::Draw(Painter& painter, const Placement& place, Color finalColor) {
    const Texture& texture = sprite && sprite->texture ? *sprite->texture : painter.White();
    Mesh mesh{place, sprite ? sprite->TexturePart() : Rect{0, 0, 1, 1}, finalColor, {}};
    const Rect area = DrawnArea();
    const float amount = std::clamp(fillAmount, 0.0f, 1.0f);
    if (fillMethod == FillMethod::Radial) {
        mesh.AddSector(area, amount, fillsClockwise);
    } else {
        // Cutting would lose the right end. A bar 100 wide with ends of 10 is drawn 30 wide at
        // 0.3, with both ends whole and 10 between them.
        const bool hasEnds = sprite && sprite->border.left + sprite->border.right > 0;
        const bool isShort = fillMethod == FillMethod::Horizontal && hasEnds;
        const Rect filled{area.x, area.y, area.width * (isShort ? amount : 1), area.height};
        Parts x = PartsAcross(sprite, filled), y = PartsUp(sprite, filled);
        if (fillMethod == FillMethod::Horizontal && !hasEnds) x.Cut(amount);
        if (fillMethod == FillMethod::Vertical) y.Cut(amount);
        mesh.AddParts(x, y);
    }
    painter.Draw(texture, mesh.corners, material);
}

bool Image::IsHitAt(Vector2 point) const {
    const Rect area = DrawnArea();
    if (!Rectangle().Area().Contains(point)) return false;
    if (hitAlpha <= 0 || !sprite) return true;
    const Vector2 share{PartsAcross(sprite, area).ShareAt(point.x),
                        PartsUp(sprite, area).ShareAt(point.y)};
    // Beside a sprite that keeps its aspect there is rectangle but no picture, so the point must
    // lie in the drawn area too.
    return area.Contains(point) && sprite->AlphaAt(share) >= hitAlpha;
}

SizeWish Image::Wish(Axis axis) const {
    if (!sprite) return {};
    const Border& border = sprite->border;
    const bool isWidth = axis == Axis::Horizontal;
    const float fixed = isWidth ? border.left + border.right : border.bottom + border.top;
    // The middle can stretch, so a sprite with borders of 10 asks for just 20 along this axis,
    // however large it is.
    return {-1, fixed > 0 ? fixed : Along(axis, sprite->Size()), -1};
}

}  // namespace engine
