#include "ui/navigation/ScrollRectExt.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {
namespace {

// How far the scroll view has to move down for the control from `top` to `bottom` to show.
float WayBetween(float top, float bottom, float viewTop, float viewBottom) {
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
            if (!IsActiveAndEnabled()) return;
            UpdateArrows(false, position);
            KeepSelectionInSight();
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

// In pixels of the content, downward; 0 where it is wholly in view or nothing can be scrolled.
float ScrollRectExt::WayToShow(const engine::Component& control) const {
    const auto* rect = control.Owner()->GetComponent<engine::RectTransform>();
    if (!rect || !m_scrollRect || !m_scrollRect->content) return 0;
    const engine::RectTransform& content = *m_scrollRect->content;
    const float height = m_scrollRect->Viewport().Size().y;
    const float hidden = content.Size().y - height;
    if (hidden <= 0) return 0;

    // All of these are measured downward from the content's upper edge.
    auto below = [&](engine::Vector2 corner) {
        return content.Area().Top() - content.FromWindow(rect->ToWindow(corner)).y;
    };
    float viewTop = hidden * (1 - m_scrollRect->NormalizedPosition().y);
    float viewBottom = viewTop + height;
    if (scrollVerticalLayoutGroup) {
        viewTop += scrollVerticalLayoutGroup->padding.top;
        viewBottom -= scrollVerticalLayoutGroup->padding.bottom;
    }
    const engine::Rect& area = rect->Area();
    return WayBetween(below({area.x, area.Top()}), below(area.Position()), viewTop, viewBottom);
}

void ScrollRectExt::RefreshScrollFromSelectedControl(const engine::Selectable* control) {
    const float way = control ? WayToShow(*control) : 0;
    if (way == 0) return;
    const float hidden = m_scrollRect->content->Size().y - m_scrollRect->Viewport().Size().y;
    engine::Vector2 position = m_scrollRect->NormalizedPosition();
    position.y -= way / hidden;
    m_scrollRect->SetNormalizedPosition(position);
}

// Keys go to what is selected, and nobody should change what he can't see.
void ScrollRectExt::KeepSelectionInSight() {
    constexpr float rounding = 0.5f;
    engine::EventSystem* events = engine::EventSystem::Current();
    const engine::SceneObject* selected = events ? events->Selected() : nullptr;
    const auto* row = selected ? selected->GetComponent<ScrollRectExtSelectHandler>() : nullptr;
    if (!row || row->Owner()->GetComponentInParents<ScrollRectExt>() != this) return;
    const float way = WayToShow(*row);
    if (std::abs(way) < rounding) return;

    // The rows stand in their order, so the nearest one comes first from the edge that hides it.
    std::vector<ScrollRectExtSelectHandler*> rows =
        Owner()->GetComponentsInChildren<ScrollRectExtSelectHandler>();
    if (way > 0) std::ranges::reverse(rows);
    for (const ScrollRectExtSelectHandler* next : rows) {
        if (std::abs(WayToShow(*next)) >= rounding) continue;
        RPGAudioPool::Instance()->MuteNextSelectedSound();
        return events->Select(next->Owner());
    }
}

void ScrollRectExtSelectHandler::OnSelect() {
    if (!scrollRectExt) scrollRectExt = Owner()->GetComponentInParents<ScrollRectExt>();
    if (scrollRectExt)
        scrollRectExt->RefreshScrollFromSelectedControl(
            Owner()->GetComponent<engine::Selectable>());
}

}  // namespace Plotwright
