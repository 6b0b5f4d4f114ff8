#include "engine/ui/Layout.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UserInterface.h"

namespace engine {
namespace {

// Of several wishes the one with the highest priority counts, and among equals the largest.
struct Loudest {
    float value = 0;
    int priority = -1;

    void Hear(float wish, int from) {
        if (wish < 0 || from < priority) return;
        value = from > priority ? wish : std::max(value, wish);
        priority = from;
    }
};

int Depth(const SceneObject* object) {
    int depth = 0;
    while ((object = object->Parent())) ++depth;
    return depth;
}

// At or above the object, the one whose group makes it invisible; none if it can be seen.
const SceneObject* HiderOf(const SceneObject& object) {
    for (const SceneObject* each = &object; each; each = each->Parent())
        if (const CanvasGroup* group = CanvasGroup::Of(*each); group && group->alpha == 0)
            return each;
    return nullptr;
}

}  // namespace

SizeWish WishOf(const SceneObject& object, Axis axis) {
    Loudest min, preferred, flexible;
    for (Component* component : object.Components()) {
        const auto* wisher =
            component->IsActiveAndEnabled() ? As<CanvasComponent>(component) : nullptr;
        const int priority = wisher ? wisher->LayoutPriority() : -1;
        if (priority < 0) continue;
        const SizeWish wish = wisher->Wish(axis);
        min.Hear(wish.min, priority);
        preferred.Hear(wish.preferred, priority);
        flexible.Hear(wish.flexible, priority);
    }
    return {min.value, std::max(min.value, preferred.value), flexible.value};
}

ENGINE_FIELDS(LayoutController)

void LayoutController::EnableStep() { Game::Current().ui->layoutControllers.push_back(this); }
void LayoutController::DisableStep() { std::erase(Game::Current().ui->layoutControllers, this); }

bool IsHidden(const SceneObject& object) { return HiderOf(object); }

// Those that take their size from what is in them go from the inner ones to the outer ones; then
// those that give sizes to what is in them, the other way.
static void LayOut(const std::vector<LayoutController*>& controllers) {
    std::vector<std::pair<int, LayoutController*>> ordered;
    for (LayoutController* controller : controllers) {
        const int depth = Depth(controller->Owner());
        ordered.emplace_back(controller->SizesItself() ? -depth : depth + 1, controller);
    }
    std::ranges::stable_sort(ordered, {}, &std::pair<int, LayoutController*>::first);
    RectTransform::hiddenAreOutdated = false;
    for (Axis axis : {Axis::Horizontal, Axis::Vertical})
        for (auto& [order, controller] : ordered)
            Attempt(controller, [&, each = controller] { each->Lay(axis); });
}

void UpdateLayout() { LayOut(Game::Current().ui->layoutControllers); }

void UpdateVisibleLayout() {
    std::vector<LayoutController*> visible = Game::Current().ui->layoutControllers;
    // Neighbours in the list mostly stand on the same screen.
    const SceneObject* hider = nullptr;
    const size_t hidden = std::erase_if(visible, [&hider](const LayoutController* each) {
        if (!hider || !each->Owner()->IsInside(hider)) hider = HiderOf(*each->Owner());
        return hider;
    });
    LayOut(visible);
    RectTransform::hiddenAreOutdated = hidden > 0;
}

}  // namespace engine
