#include "engine/ui/Layout.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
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

}  // namespace

SizeWish WishOf(const SceneObject& object, Axis axis) {
    Loudest min, preferred, flexible;
    for (const Component* component : object.Components()) {
        if (!component->IsRunning()) continue;
        const auto* wisher = dynamic_cast<const LayoutWisher*>(component);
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

void UpdateLayout() { Game::Current().ui->UpdateLayout(); }

void UserInterface::UpdateLayout() {
    struct Entry {
        int order;
        LayoutController* controller;
    };
    std::vector<Entry> entries;
    for (LayoutController* controller : layoutControllers) {
        const int order = Depth(controller->Owner()) * 2 + !controller->SizesItself();
        entries.push_back({order, controller});
    }
    std::ranges::stable_sort(entries, {}, &Entry::order);
    for (Axis axis : {Axis::Horizontal, Axis::Vertical})
        for (const Entry& entry : entries) entry.controller->Lay(axis);
}

}  // namespace engine
