#pragma once

#include "engine/ui/Handlers.h"

namespace engine {
class LayoutGroup;
class ScrollView;
class Selectable;
}  // namespace engine

namespace Plotwright {

class CanvasGroupFader;

// Scrolls the view beside it just as far as it takes to show a control, and shows where there is
// more to see. Where somebody else scrolls it, the selection stays in sight.
class ScrollRectExt : public engine::Component {
    ENGINE_CLASS(ScrollRectExt, engine::Component)

public:
    engine::Ref<engine::LayoutGroup> scrollVerticalLayoutGroup;  // its padding stays clear
    engine::Ref<CanvasGroupFader> upArrow, downArrow;

    engine::ScrollView* scrollRect() const { return m_scrollRect; }
    void RefreshScrollFromSelectedControl(const engine::Selectable* control);
    void UpdateArrows(bool instant, engine::Vector2 normalizedPosition);

protected:
    void WakeStep() override;
    void FirstFrameStep() override;

private:
    engine::Routine ShowFirstArrows();
    float WayToShow(const engine::Component& control) const;
    void KeepSelectionInSight();

    engine::Ref<engine::ScrollView> m_scrollRect;
};

// Stands on a control in such a view, and shows it when it is selected.
class ScrollRectExtSelectHandler : public engine::Component, public engine::SelectHandler {
    ENGINE_CLASS(ScrollRectExtSelectHandler, engine::Component)

public:
    engine::Ref<ScrollRectExt> scrollRectExt;  // none: the nearest one that the control is in

    void OnSelect() override;
};

}  // namespace Plotwright
