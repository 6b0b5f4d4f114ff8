/*
 * Draws the active renderers near a camera's view into its part of a target. A camera stands in
 * the picture's list from construction to destruction. Draw works out the view, hands it to the
 * painter, gathers what lies within it, sorts that from back to front and lets it draw between the
 * painter's Begin and End.
 */
#include "engine/picture/Camera.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Painter.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Renderer.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

struct Item {
    Renderer* renderer;
    Placement place;
};

// By layer, then by order, then the farther first, as z grows away from the viewer: at equal layer
// and order, z 5 is drawn before z 2 and gets covered by it.
bool IsBefore(const Item& a, const Item& b) {
    if (a.renderer->sortingLayer != b.renderer->sortingLayer)
        return a.renderer->sortingLayer < b.renderer->sortingLayer;
    if (a.renderer->sortingOrder != b.renderer->sortingOrder)
        return a.renderer->sortingOrder < b.renderer->sortingOrder;
    return a.place.position.z > b.place.position.z;
}

bool IsWithin(const Rect& view, const Placement& place, float reach) {
    // The reach is given before scaling. The larger scale serves both directions, so it may let in
    // too much but doesn't cut anything off.
    reach *= std::max(std::abs(place.scale.x), std::abs(place.scale.y));
    const auto& [x, y, z] = place.position;
    return !(x + reach < view.x || x - reach > view.Right() || y + reach < view.y ||
             y - reach > view.Top());
}

}  // namespace

ENGINE_FIELDS(Camera, halfHeight, background, target, part, order)

Camera::Camera() { Game::Current().picture->cameras.push_back(this); }
Camera::~Camera() { std::erase(Game::Current().picture->cameras, this); }

Rect Camera::Pixels() const {
    Vector2 size = target ? target->Size() : Game::Current().window->Size();
    Vector2 low = part.Position() * size, high = low + part.Size() * size;
    // Edges are rounded, not sizes, so that neighbours meet without a gap. On a target 101 wide,
    // two halves share the edge at 50.5, which becomes 51: one is 51 wide, the other 50.
    low = {std::round(low.x), std::round(low.y)};
    return {low.x, low.y, std::round(high.x) - low.x, std::round(high.y) - low.y};
}

Rect Camera::View() const {
    Rect pixels = Pixels();
    Vector2 half{halfHeight * pixels.width / pixels.height, halfHeight};
    Vector2 low = Vector2(Owner()->Position()) - half;
    return {low.x, low.y, half.x * 2, half.y * 2};
}

void Camera::Draw() {
    if (!Game::Current().window->IsOpen()) return;
    // Comes before View(), so that what a subscriber changes counts for this drawing.
    BeforeDraw.Raise();
    Rect view = View();
    Painter& painter = *Game::Current().painter;
    painter.Begin(target, Pixels(), view);
    painter.Clear(background);
    std::vector<Item> items;
    for (Renderer* renderer : Game::Current().picture->renderers) {
        if (!renderer->IsActiveAndEnabled()) continue;
        const Placement place = renderer->Owner()->WorldPlacement();
        if (IsWithin(view, place, renderer->Reach()) && renderer->IsSeenBy(*this))
            items.push_back({renderer, place});
    }
    // Stable, so that equals keep the order of the picture's list and don't swap from frame to
    // frame.
    if (!std::ranges::is_sorted(items, IsBefore)) std::ranges::stable_sort(items, IsBefore);
    for (const Item& item : items)
        Attempt(item.renderer, [&] { item.renderer->Draw(painter, item.place, view); });
    painter.End();
    // After End, when the painter has sent everything off and left this target.
    AfterDraw.Raise();
}

}  // namespace engine
