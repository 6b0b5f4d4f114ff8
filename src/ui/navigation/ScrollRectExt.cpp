#include "ui/navigation/ScrollRectExt.h"

#include "engine/data/Fields.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {
namespace {

// How far the scroll view has to move down for the control from `top` to `bottom` to show.
float WayToShow(float top, float bottom, float viewTop, float viewBottom) {
    const bool isTooLarge = top < viewTop && bottom > viewBottom;
    if (top == bottom || isTooLarge) return 0;
    if (bottom > viewBottom) return bottom - viewBottom;
    return top < viewTop ? top - viewTop : 0;
}

}  // namespace

ENGINE_FIELDS(ScrollRectExt, scrollVerticalLayoutGroup, upArrow, downArrow)
ENGINE_FIELDS(ScrollRectExtSelectHandler, scrollRectExt)

void ScrollRectExt::WakeStep() {
    m_scrollRect = Owner()->GetComponent<engine::ScrollView>();
    if (m_scrollRect)
        m_scrollRect->onValueChanged.Subscribe(this, [this](engine::Vector2 position) {
            if (IsActiveAndEnabled()) UpdateArrows(false, position);
        });
}

void ScrollRectExt::FirstFrameStep() { StartRoutine(ShowFirstArrows()); }

engine::Routine ScrollRectExt::ShowFirstArrows() {
    co_await engine::EndOfFrame();  // only then is the content laid out
    if (m_scrollRect) UpdateArrows(true, m_scrollRect->NormalizedPosition());
}

void ScrollRectExt::UpdateArrows(bool instant, engine::Vector2 normalizedPosition) {
    const bool scrolls = m_scrollRect && m_scrollRect->vertical;
    if (upArrow) upArrow->SetIsVisible(scrolls && normalizedPosition.y < 0.99f, instant);
    if (downArrow) downArrow->SetIsVisible(scrolls && normalizedPosition.y > 0.01f, instant);
}

void ScrollRectExt::RefreshScrollFromSelectedControl(const engine::Selectable* control) {
    const auto* rect = control ? control->Owner()->GetComponent<engine::RectTransform>() : nullptr;
    if (!rect || !m_scrollRect || !m_scrollRect->content) return;
    const engine::RectTransform& content = *m_scrollRect->content;
    const float height = m_scrollRect->Viewport().Size().y;
    const float hidden = content.Size().y - height;
    if (hidden <= 0) return;

    // All of these are measured downward from the content's upper edge.
    auto below = [&](engine::Vector2 corner) {
        return content.Area().Top() - content.FromWindow(rect->ToWindow(corner)).y;
    };
    engine::Vector2 position = m_scrollRect->NormalizedPosition();
    float viewTop = hidden * (1 - position.y), viewBottom = viewTop + height;
    if (scrollVerticalLayoutGroup) {
        viewTop += scrollVerticalLayoutGroup->padding.top;
        viewBottom -= scrollVerticalLayoutGroup->padding.bottom;
    }
    const engine::Rect& area = rect->Area();
    const float way =
        WayToShow(below({area.x, area.Top()}), below(area.Position()), viewTop, viewBottom);
    if (way == 0) return;
    position.y -= way / hidden;
    m_scrollRect->SetNormalizedPosition(position);
}

void ScrollRectExtSelectHandler::OnSelect() {
    if (!scrollRectExt) scrollRectExt = Owner()->GetComponentInParents<ScrollRectExt>();
    if (scrollRectExt)
        scrollRectExt->RefreshScrollFromSelectedControl(
            Owner()->GetComponent<engine::Selectable>());
}

}  // namespace Plotwright
