#pragma once

#include <vector>

#include "engine/kernel/SceneObject.h"
#include "ui/UIStaticFunctions.h"

namespace engine {
class Selectable;
}

namespace Plotwright {

// Links the controls in a layout group in their order, so that the player can move from one to the
// next, and links them anew when one is shown or hidden.
class LayoutGroupNavigationHelper : public engine::Component {
    ENGINE_CLASS(LayoutGroupNavigationHelper, engine::Component)

public:
    std::vector<engine::Ref<engine::Selectable>> selectables;  // in order
    bool autoFindSelectables = true;                           // the active ones below its object

    void SetSelectedUIElementToFirst(UIStaticFunctions::SelectSelectableMode mode);
    void RefreshSelectableNavigation();
    // For screens that add rows while they run; they refresh the navigation themselves.
    void RefreshSelectablesFromChildren();

    const std::vector<engine::Selectable*>& activeSelectables() const { return m_active; }
    engine::Selectable* GetFirstActive() const;
    engine::Selectable* GetLastActive() const;
    engine::Selectable* GetFirstInactiveOrActive() const;
    engine::Selectable* GetLastInactiveOrActive() const;

protected:
    void FirstFrameStep() override { Begin(); }
    void LateStep() override;

    virtual bool IsWanted(const engine::Selectable&) const { return true; }
    // Whether moving on from the last control leads to the first, and back.
    virtual bool LoopsToFirst() const = 0;
    virtual bool LoopsToLast() const = 0;
    virtual void Link(engine::Selectable& control, engine::Selectable* previous,
                      engine::Selectable* next) const = 0;

private:
    void Begin();
    void HandleSetActiveEvent();

    std::vector<engine::Selectable*> m_active;
    bool updatedThisFrame = false, started = false;
};

class VerticalLayoutGroupNavigationHelper : public LayoutGroupNavigationHelper {
    ENGINE_CLASS(VerticalLayoutGroupNavigationHelper, LayoutGroupNavigationHelper)

public:
    bool immediateChildrenOnly = false;
    bool loopTopToBottom = true, loopBottomToTop = true;

protected:
    bool IsWanted(const engine::Selectable& control) const override;
    bool LoopsToFirst() const override { return loopBottomToTop; }
    bool LoopsToLast() const override { return loopTopToBottom; }
    void Link(engine::Selectable& control, engine::Selectable* previous,
              engine::Selectable* next) const override;
};

class HorizontalLayoutGroupNavigationHelper : public LayoutGroupNavigationHelper {
    ENGINE_CLASS(HorizontalLayoutGroupNavigationHelper, LayoutGroupNavigationHelper)

public:
    bool loopLeftToRight = true, loopRightToLeft = true;

protected:
    bool LoopsToFirst() const override { return loopRightToLeft; }
    bool LoopsToLast() const override { return loopLeftToRight; }
    void Link(engine::Selectable& control, engine::Selectable* previous,
              engine::Selectable* next) const override;
};

}  // namespace Plotwright
