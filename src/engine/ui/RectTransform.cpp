/*
 * Keeps a rectangle's anchors, pivot and offsets in step with the position of its scene object.
 * The setters change fields and end in Place, which works out position and area from the parent's
 * area and hands a changed area on to the children. A move from outside shows as the distance
 * between the object and putAt, which AnchoredPosition adds to the stored value.
 */
#include "engine/ui/RectTransform.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Layout.h"

namespace engine {

// A copy stands where its original was put, so it has to know that too.
ENGINE_FIELDS(RectTransform, anchorMin, anchorMax, pivot, sizeDelta, anchoredPosition, putAt)

void RectTransform::ReadFrom(const Json& from, References& references) {
    if (from.IsText() && from.Text() == "Fill") {
        anchorMin = {0, 0};
        anchorMax = {1, 1};
        sizeDelta = anchoredPosition = {0, 0};
    } else if (const Json at = from["at"]) {
        Rect place;
        TypeOf<Rect>().Read(at, &place, references);
        // With the pivot in the upper left corner, [8, 8, 200, 32] becomes the position (8, -8),
        // as y grows upwards.
        anchorMin = anchorMax = pivot = {0, 1};
        anchoredPosition = {place.x, -place.y};
        sizeDelta = place.Size();
    } else {
        ClassInfo().ReadFields(from, this, references);
    }
}

RectTransform& RectTransform::Of(SceneObject& object) {
    auto* rect = object.GetComponent<RectTransform>();
    return rect ? *rect : *object.AddComponent<RectTransform>();
}

void RectTransform::Place() {
    // Has to come before putAt changes, or a move from outside would be lost.
    anchoredPosition = AnchoredPosition();
    const SceneObject* above = Owner()->Parent();
    const auto* outer = above ? above->GetComponent<RectTransform>() : nullptr;
    // Reads m_area directly, because Area() could start a whole layout from in here.
    const Rect parent = outer ? outer->m_area : Rect();
    const Vector2 spread = anchorMax - anchorMin;
    putAt = parent.Position() + parent.Size() * (anchorMin + spread * pivot) + anchoredPosition;
    Owner()->local.position.x = putAt.x;
    Owner()->local.position.y = putAt.y;

    const Vector2 size = parent.Size() * spread + sizeDelta, corner = -(size * pivot);
    const Rect area{corner.x, corner.y, size.x, size.y};
    // Children are placed relative to this object and depend on its area alone, so a mere move
    // needn't reach them.
    if (area == m_area) return;
    m_area = area;
    for (SceneObject* child : Owner()->Children())
        if (auto* rect = child->GetComponent<RectTransform>()) rect->Place();
}

void RectTransform::LayOutIfHidden() const {
    if (IsHidden(*Owner())) UpdateLayout();
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    anchorMin = min;
    anchorMax = max;
    Place();
}

void RectTransform::SetPivot(Vector2 fraction) {
    pivot = fraction;
    Place();
}

Vector2 RectTransform::AnchoredPosition() const {
    return anchoredPosition + (Vector2(Owner()->local.position) - putAt);
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
    anchoredPosition = position;
    // Without this, Place would add an earlier move from outside to the new position.
    putAt = Vector2(Owner()->local.position);
    Place();
}

void RectTransform::SetSizeDelta(Vector2 delta) {
    sizeDelta = delta;
    Place();
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
    sizeDelta = max - min;
    SetAnchoredPosition(min + sizeDelta * pivot);
}

// Stretched over 300 with a sizeDelta of -20 it is 280 wide; a size of 200 then needs -20 + (200 -
// 280) = -100.
void RectTransform::SetSize(Vector2 size) { SetSizeDelta(sizeDelta + (size - Size())); }

void RectTransform::SetFromUpperLeft(Axis axis, float distance, float size) {
    const bool isVertical = axis == Axis::Vertical;
    const float fraction = Along(axis, pivot);
    Along(axis, anchorMin) = Along(axis, anchorMax) = isVertical ? 1 : 0;
    Along(axis, sizeDelta) = size;
    Vector2 position = AnchoredPosition();
    // With the pivot in the middle, distance 8 and size 32 give 8 + 16 = 24 from the left, or -8 -
    // 16 = -24 from the top.
    Along(axis, position) =
        isVertical ? -distance - size * (1 - fraction) : distance + size * fraction;
    SetAnchoredPosition(position);
}

Vector2 RectTransform::FromWindow(Vector2 point) const {
    return Vector2(Owner()->WorldPlacement().ToInner(Vector3(point)));
}

Vector2 RectTransform::ToWindow(Vector2 point) const {
    return Vector2(Owner()->WorldPlacement().ToOuter(Vector3(point)));
}

}  // namespace engine
