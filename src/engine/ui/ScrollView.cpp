/*
 * Moves a content rectangle behind a viewport and expresses its place as a fraction of the hidden
 * length. Drags and the wheel become a distance in MoveBy, which turns it into a fraction; MoveTo
 * limits that and shifts the content. The late step repeats the limiting and reports changes,
 * whoever caused them.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/ui/Layout.h"

namespace engine {
namespace {

constexpr float notch = 30;  // how far one of the wheel's goes

// Its lower or left end, as its parent sees it.
float StartAlong(Axis axis, const RectTransform& rect) {
    return Along(axis, Vector2(rect.Owner()->local.position) + rect.Area().Position());
}

}  // namespace

ENGINE_FIELDS(ScrollView, content, viewport, horizontal, vertical)

const RectTransform& ScrollView::Viewport() const { return viewport ? *viewport : Rectangle(); }

// Needs a content, which callers check for. Negative if the content is shorter than the viewport.
float ScrollView::HiddenAlong(Axis axis) const {
    return Along(axis, content->Size()) - Along(axis, Viewport().Size());
}

Vector2 ScrollView::NormalizedPosition() const {
    Vector2 position{0, 1};
    if (!content) return position;
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        // A content of 500 in a viewport of 200 hides 300; if it starts 150 below the viewport,
        // the position is 0.5.
        const float before = Along(axis, Viewport().Area().Position()) - StartAlong(axis, *content);
        if (HiddenAlong(axis) > 0) Along(axis, position) = before / HiddenAlong(axis);
    }
    return position;
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    if (horizontal) MoveTo(Axis::Horizontal, position.x);
    if (vertical) MoveTo(Axis::Vertical, position.y);
}

void ScrollView::MoveTo(Axis axis, float position) {
    if (!content) return;
    const float hidden = HiddenAlong(axis);
    // Content that fits gets 0 across and 1 upwards. If it is 50 shorter, hidden is -50 and its
    // start lies 50 higher, so the upper ends meet.
    position = hidden > 0 ? std::clamp(position, 0.0f, 1.0f) : axis == Axis::Vertical;
    const float start = Along(axis, Viewport().Area().Position()) - position * hidden;
    Vector2 place = content->AnchoredPosition();
    // Shifts by the difference, which works with whatever anchors the content has.
    Along(axis, place) += start - StartAlong(axis, *content);
    content->SetAnchoredPosition(place);
}

void ScrollView::MoveBy(Vector2 way) {
    Vector2 position = NormalizedPosition();
    for (Axis axis : {Axis::Horizontal, Axis::Vertical})
        if (HiddenAlong(axis) > 0) Along(axis, position) -= Along(axis, way) / HiddenAlong(axis);
    SetNormalizedPosition(position);
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (!content || !event.IsDrag()) return;
    // Both points are converted, so that the content keeps up with the pointer on a scaled canvas.
    MoveBy(Viewport().FromWindow(event.position) -
           Viewport().FromWindow(event.position - event.delta));
}

void ScrollView::OnScroll(PointerEvent& event) {
    if (content) MoveBy(event.scroll * -notch);
}

void ScrollView::LateStep() {
    if (IsHidden(*Owner())) return;  // asking for areas there would have everything laid out
    SetNormalizedPosition(NormalizedPosition());  // the content may have become shorter
    const Vector2 position = NormalizedPosition();
    // The new position is stored before the handlers run.
    if (position != std::exchange(m_last, position)) onValueChanged.Raise(position);
}

}  // namespace engine
