/*
 * Turns presses, drags and sideways moves into a number within a range. They all go through
 * SetValue, which clamps, places the fill and handle through their anchors and raises the event
 * last, so listeners find the picture up to date.
 */
#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(Slider, minValue, maxValue, value, step, fill, handle)

void Slider::SetValue(float newValue) {
    // The inner max keeps the bounds in order, as clamp requires: with a maxValue below minValue
    // the result is minValue.
    newValue = std::clamp(newValue, minValue, std::max(minValue, maxValue));
    if (newValue == value) return;
    value = newValue;
    Show();
    onValueChanged.Raise(value);
}

void Slider::Show() {
    const float range = maxValue - minValue;
    const float share = range > 0 ? std::clamp((value - minValue) / range, 0.0f, 1.0f) : 0;
    if (fill) fill->SetAnchors({0, fill->AnchorMin().y}, {share, fill->AnchorMax().y});
    if (handle) handle->SetAnchors({share, handle->AnchorMin().y}, {share, handle->AnchorMax().y});
}

void Slider::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    OnDrag(event);
}

void Slider::OnDrag(PointerEvent& event) {
    const RectTransform* moving = handle ? handle : fill;
    const RectTransform& track = RectTransform::Of(moving ? *moving->Owner()->Parent() : *Owner());
    if (!IsInteractable() || track.Size().x <= 0) return;
    const float along = track.FromWindow(event.position).x - track.Area().x;
    // From 0 to 10 on a track 200 wide, a pointer 50 from its left gives 2.5.
    SetValue(minValue + (maxValue - minValue) * along / track.Size().x);
}

void Slider::OnMove(MoveDirection direction) {
    const bool isLeft = direction == MoveDirection::Left,
               isRight = direction == MoveDirection::Right;
    const bool leads = isLeft ? navigation.left : navigation.right;
    if ((!isLeft && !isRight) || leads || !IsInteractable()) return Selectable::OnMove(direction);
    SetValue(value + (isLeft ? -step : step));
}

}  // namespace engine
