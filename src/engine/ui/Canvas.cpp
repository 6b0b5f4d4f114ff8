/*
 * Flattens the objects below a canvas into a list of graphics in drawing order, each with its
 * place, the sum of its groups and the index of its innermost clip; clips link outwards to the one
 * around them. Drawing runs through that list forwards, while HitTest and Look go backwards to
 * meet the uppermost first. Look fills the list and blanks what is hidden, and DrawSeen draws what
 * it left, so no HitTest may come between them, as that collects anew.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/Overlap.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Painter.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/UserInterface.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

constexpr float veryFar = 1e6f;  // beyond any window, in pixels

// The upright box around an area once it is placed. All four corners are needed, as a turn can
// make any of them the lowest or leftmost.
Rect Around(const Rect& area, const Placement& place) {
    const Vector2 corners[] = {
        area.Position(), {area.Right(), area.y}, {area.x, area.Top()}, {area.Right(), area.Top()}};
    Vector2 low{veryFar, veryFar}, high{-veryFar, -veryFar};
    for (Vector2 corner : corners) {
        const Vector3 point = place.ToOuter(Vector3(corner));
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

ENGINE_FIELDS(Canvas, camera, takesPointers, referenceSize)

// A copy gets its components one by one, and its rectangle may be still to come.
void Canvas::PlaceStep() {
    if (Owner()->GetComponent<RectTransform>()) Fit();
}

void Canvas::EnableStep() {
    Game::Current().ui->canvases.push_back(this);
    Fit();
}

void Canvas::DisableStep() { std::erase(Game::Current().ui->canvases, this); }

void Canvas::SetReferenceSize(Vector2 size) {
    referenceSize = size;
    Fit();
}

bool Canvas::IsWithinAnother() const {
    return Owner()->Parent() && Owner()->Parent()->GetComponentInParents<Canvas>();
}

// Only when something changed, so that a canvas can be shaken.
void Canvas::Fit() {
    const Vector2 window = Game::Current().window->Size();
    const Rect room = camera ? camera->View() : Rect{0, 0, window.x, window.y};
    if (IsWithinAnother() || (room == m_room && referenceSize == m_fittedSize)) return;
    m_room = room;
    m_fittedSize = referenceSize;
    float scale = 1;
    // The smaller ratio wins, so nothing of the reference size is lost: 1920 by 1080 in a window
    // of 1280 by 1024 gives a scale of 2/3 and a canvas of 1920 by 1536.
    if (referenceSize.x > 0 && referenceSize.y > 0)
        scale = std::min(room.width / referenceSize.x, room.height / referenceSize.y);
    RectTransform& rect = RectTransform::Of(*Owner());
    Owner()->local.scale = {scale, scale, 1};
    // The position is that of the pivot, so it has to lie as far into the room as the pivot does
    // into the rectangle.
    const Vector2 place = room.Position() + room.Size() * rect.Pivot();
    Owner()->SetPosition(Vector3(place, Owner()->Position().z));
    rect.SetSize(room.Size() / scale);
}

// --- What there is to see

void Canvas::Collect() {
    m_items.clear();
    m_clips.clear();
    const SceneObject* parent = Owner()->Parent();
    // Starts from what the parent comes to, since the walk adds the canvas's own placement and
    // group itself.
    Collect(*Owner(), parent ? parent->WorldPlacement() : Placement(),
            parent ? CanvasGroup::At(*parent) : CanvasGroup::Sum(), -1);
}

void Canvas::Collect(SceneObject& object, const Placement& outer, CanvasGroup::Sum groups,
                     int clip) {
    if (!object.IsActive()) return;
    const Placement place = outer.ToOuter(object.local);
    // Where this object's graphics begin, so that they can be dropped again if a later component
    // is a canvas or its groups hide it.
    const size_t first = m_items.size();
    const Mask* mask = nullptr;
    for (Component* component : object.Components()) {
        if (!component->IsActiveAndEnabled()) continue;
        if (component != this && As<Canvas>(component))
            return m_items.resize(first);  // it draws itself
        if (const auto* group = As<CanvasGroup>(component)) groups = group->Within(groups);
        if (auto* graphic = As<Graphic>(component))
            m_items.push_back({graphic, place, {}, graphic->isMasked ? clip : -1});
        if (!mask) mask = As<Mask>(component);
    }
    // So are whole screens while they are closed.
    if (groups.alpha == 0 && !groups.blocksTouches) return m_items.resize(first);
    // Only now, as a group may come after the graphic among the components.
    for (size_t i = first; i < m_items.size(); ++i) m_items[i].groups = groups;
    // The mask becomes the clip of the children alone; the object's own graphic keeps the outer
    // one.
    if (mask) {
        m_clips.push_back({Around(mask->Rectangle().Area(), place), mask->isCutOut, clip});
        clip = static_cast<int>(m_clips.size()) - 1;
    }
    for (SceneObject* child : object.Children()) Collect(*child, place, groups, clip);
}

SceneObject* Canvas::HitTest(Vector2 point) {
    if (!takesPointers) return nullptr;
    Collect();
    for (const Item& item : m_items | std::views::reverse) {
        // Alpha isn't asked for: a fully faded graphic can still be hit while its groups block
        // touches.
        if (!item.graphic->takesPointers || !item.groups.blocksTouches) continue;
        // Walks outwards as long as each clip lets the point through; reaching -1 means that all
        // did.
        int clip = item.clip;
        while (clip >= 0 && m_clips[clip].Lets(point)) clip = m_clips[clip].outer;
        const Vector2 inner(item.place.ToInner(Vector3(point)));
        if (clip < 0 && item.graphic->IsHitAt(inner)) return item.graphic->Owner();
    }
    return nullptr;
}

// --- Drawing

Color Canvas::ColorOf(const Item& item) {
    Color color = item.graphic->color * item.graphic->tint;
    color.a *= item.groups.alpha;
    return color;
}

void Canvas::CollectToDraw() {
    Fit();  // the camera may have moved
    // Nothing hidden is drawn, so nobody has to lay it out for that.
    const bool areOutdated = std::exchange(RectTransform::hiddenAreOutdated, false);
    Collect();
    RectTransform::hiddenAreOutdated = areOutdated;
}

void Canvas::Draw(Painter& painter, const Placement&, const Rect&) {
    CollectToDraw();
    DrawSeen(painter);
}

// Goes from front to back and adds opaque areas to a list that the canvases share, so those in
// front have to look first.
void Canvas::Look() {
    CollectToDraw();
    UserInterface& ui = *Game::Current().ui;
    for (Item& item : m_items | std::views::reverse) {
        const bool isGround = IsGround(item);
        if (ui.grounds.empty() && !isGround) continue;
        const Rect pixels = PixelsOf(item);
        if (ui.IsCovered(pixels))
            item.groups.alpha = 0;
        else if (isGround)
            ui.grounds.push_back(pixels);
    }
}

// Nothing behind it can be seen, and nothing can be touched. What lets pointers through, like the
// curtain between two scenes, doesn't count: what comes next gets its first picture behind that.
bool Canvas::IsGround(const Item& item) const {
    const auto* image = As<Image>(item.graphic);
    if (!image || image->sprite || image->material || ColorOf(item).a < 1) return false;
    // A hole would make the area more than what is painted; ordinary clips are fine, as PixelsOf
    // cuts the area down to them.
    for (int clip = item.clip; clip >= 0; clip = m_clips[clip].outer)
        if (m_clips[clip].isCutOut) return false;
    return takesPointers && image->takesPointers && item.groups.blocksTouches &&
           image->fillMethod == Image::FillMethod::None && item.place.rotation == Quaternion();
}

// Those of the window that it can reach. A pixel is drawn when its middle is.
Rect Canvas::PixelsOf(const Item& item) const {
    const Vector2 window = Game::Current().window->Size();
    Rect area = Intersection({0, 0, window.x, window.y},
                             Around(item.graphic->Rectangle().Area(), item.place));
    for (int clip = item.clip; clip >= 0; clip = m_clips[clip].outer)
        if (!m_clips[clip].isCutOut) area = Intersection(area, m_clips[clip].area);
    // An edge at 0.4 gives pixel 0, whose middle 0.5 lies within, and one at 0.6 gives pixel 1.
    auto pixel = [](float edge) { return std::ceil(edge - 0.5f); };
    const float x = pixel(area.x), y = pixel(area.y);
    return {x, y, pixel(area.Right()) - x, pixel(area.Top()) - y};
}

void Canvas::DrawSeen(Painter& painter) {
    // Neighbours behind the same mask are drawn in one go.
    for (size_t from = 0, to; from < m_items.size(); from = to) {
        to = from;
        while (to < m_items.size() && m_items[to].clip == m_items[from].clip) ++to;
        DrawItems(painter, from, to, m_items[from].clip);
    }
}

void Canvas::DrawItems(Painter& painter, size_t from, size_t to, int clip) {
    // Peels off one clip per call, from the innermost outwards, and draws the items once none is
    // left.
    if (clip >= 0) {
        const Rect& area = m_clips[clip].area;
        auto drawWithin = [&](const Rect& part) {
            painter.PushClip(part);
            DrawItems(painter, from, to, m_clips[clip].outer);
            painter.PopClip();
        };
        if (!m_clips[clip].isCutOut) return drawWithin(area);
        const float wide = 2 * veryFar;
        // Four strips around the hole: full height to the left and right, then below and above it.
        // They don't overlap, so see-through items aren't blended twice at any spot.
        drawWithin({-veryFar, -veryFar, area.x + veryFar, wide});
        drawWithin({area.Right(), -veryFar, wide, wide});
        drawWithin({area.x, -veryFar, area.width, area.y + veryFar});
        drawWithin({area.x, area.Top(), area.width, wide});
        return;
    }
    for (size_t i = from; i < to; ++i) {
        const Item& item = m_items[i];
        const Color color = ColorOf(item);
        // This also skips what Look has blanked.
        if (color.a <= 0) continue;
        Attempt(item.graphic, [&] { item.graphic->Draw(painter, item.place, color); });
    }
}

}  // namespace engine
