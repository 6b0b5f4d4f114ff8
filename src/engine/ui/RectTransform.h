#pragma once

#include "engine/kernel/Component.h"
#include "engine/math/Rect.h"

namespace engine {

enum class Axis { Horizontal, Vertical };
inline float& Along(Axis axis, Vector2& v) { return axis == Axis::Horizontal ? v.x : v.y; }
inline float Along(Axis axis, const Vector2& v) { return axis == Axis::Horizontal ? v.x : v.y; }

// A rectangle on a canvas. Its anchors are two points of the parent's rectangle, given as fractions
// of it: where they lie together the rectangle keeps its size, where they lie apart it grows with
// the parent. It places its scene object; when someone else moves that, the rectangle goes along.
//
// Files may also say how far it is from the parent's left and upper edge, how wide and how high,
// {"at": [8, 8, 200, 32]}, or that it fills the parent, "Fill".
class RectTransform : public Component {
    ENGINE_CLASS(RectTransform, Component)

public:
    static RectTransform& Of(SceneObject& object);  // made where there is none

    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);
    // The point of the rectangle, as a fraction of it, that stands where the scene object is.
    Vector2 Pivot() const { return pivot; }
    void SetPivot(Vector2 fraction);

    // The pivot, seen from the point at the same fraction between the anchors.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);
    // How much larger it is than the distance between its anchors.
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    // Its lower left corner seen from the lower left anchor, and the same for the upper right.
    Vector2 OffsetMin() const { return AnchoredPosition() - sizeDelta * pivot; }
    Vector2 OffsetMax() const { return OffsetMin() + sizeDelta; }
    void SetOffsets(Vector2 min, Vector2 max);

    // The rectangle in its own units, its pivot at (0, 0).
    const Rect& Area() const {
        if (hiddenAreOutdated) [[unlikely]]
            LayOutIfHidden();
        return m_area;
    }
    Vector2 Size() const { return Area().Size(); }
    void SetSize(Vector2 size);  // whatever the anchors are
    // Along one axis: this large, and so far from the parent's left or upper edge.
    void SetFromUpperLeft(Axis axis, float distance, float size);

    void ReadFrom(const Json& from, References& references);

    // Where a point of the window is in these units; and back.
    Vector2 FromWindow(Vector2 point) const;
    Vector2 ToWindow(Vector2 point) const;

    // The layout of what can't be seen is put off until someone asks for an area there.
    inline static bool hiddenAreOutdated = false;

protected:
    void PlaceStep() override { Place(); }

private:
    void Place();
    void LayOutIfHidden() const;

    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vector2 sizeDelta;
    // The scene object stood at `putAt` when this was true. It may have been moved since.
    Vector2 anchoredPosition, putAt;
    Rect m_area;
};

}  // namespace engine
