/*
 * Turns the active children of a group into slots, a start and a size along one axis, and writes
 * these to the children's rectangles. Lay drives this: FillSlots, which the linear and grid groups
 * supply, works the slots out, and Lay applies them all unless nothing has changed since the last
 * time. The same measurements answer Wish, from which an outer group learns how much room this one
 * needs. A grid's rows depend on its width, so the horizontal pass has to come first.
 */
#include "engine/ui/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/LayoutElement.h"

namespace engine {
namespace {

// The room that `count` cells take, with the gaps between them.
float Span(int count, float cell, float gap) {
    // Three cells of 100 with gaps of 10 take 3 * 110 - 10 = 320. Without the test, no cells would
    // take -10.
    return count > 0 ? static_cast<float>(count) * (cell + gap) - gap : 0;
}

}  // namespace

ENGINE_FIELDS(LayoutGroup, padding, childAlignment)
ENGINE_FIELDS(LinearLayoutGroup, spacing, controlsChildWidth, controlsChildHeight,
              expandsChildWidth, expandsChildHeight)
ENGINE_FIELDS(VerticalLayoutGroup)
ENGINE_FIELDS(HorizontalLayoutGroup)
ENGINE_FIELDS(GridLayoutGroup, cellSize, spacing, columns)

void LayoutGroup::EnableStep() {
    LayoutController::EnableStep();
    // With no slots remembered, the first Lay after enabling writes the children even if their
    // slots come out as before.
    for (auto& slots : m_slots) slots.clear();
}

void LayoutGroup::Lay(Axis axis) {
    std::vector<Slot> slots;
    FillSlots(axis, slots);
    auto keepsSize = [axis](const Slot& slot) {
        return Along(axis, slot.child->Size()) == slot.size;
    };
    // The remembered slots may name children that are gone, so their pointers are compared but not
    // followed.
    std::vector<Slot>& last = m_slots[static_cast<int>(axis)];
    // Sizes can be compared exactly because SetFromUpperLeft puts both anchors together, which
    // makes the size the very number it was given. Positions are not compared, so a child that was
    // only moved stays there.
    if (slots == last && std::ranges::all_of(slots, keepsSize)) return;
    for (const Slot& slot : slots) slot.child->SetFromUpperLeft(axis, slot.start, slot.size);
    last = std::move(slots);
}

std::vector<RectTransform*> LayoutGroup::LaidChildren() const {
    std::vector<RectTransform*> children;
    for (const SceneObject* child : Owner()->Children()) {
        auto* rect = child->IsActive() ? child->GetComponent<RectTransform>() : nullptr;
        const auto* element = rect ? child->GetComponent<LayoutElement>() : nullptr;
        // An ignoring element that is switched off doesn't count, and its child is laid out like
        // the others.
        const bool isLeftOut = element && element->IsEnabled() && element->ignoreLayout;
        if (rect && !isLeftOut) children.push_back(rect);
    }
    return children;
}

float LayoutGroup::PaddingBefore(Axis axis) const {
    return axis == Axis::Horizontal ? padding.left : padding.top;
}

float LayoutGroup::PaddingAlong(Axis axis) const {
    return PaddingBefore(axis) + (axis == Axis::Horizontal ? padding.right : padding.bottom);
}

float LayoutGroup::RoomAlong(Axis axis) const {
    return Along(axis, Rectangle().Size()) - PaddingAlong(axis);
}

float LayoutGroup::AlignmentAlong(Axis axis) const {
    // Relies on the order of Alignment, three to a row: MiddleRight is 5, so 5 % 3 = 2 gives 1
    // across and 5 / 3 = 1 gives 0.5 down.
    const int place = static_cast<int>(childAlignment);
    return static_cast<float>(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
}

// --- Rows and columns

bool LinearLayoutGroup::Controls(Axis axis) const {
    return axis == Axis::Horizontal ? controlsChildWidth : controlsChildHeight;
}

std::vector<LinearLayoutGroup::Child> LinearLayoutGroup::Children(Axis axis) const {
    const bool expands = axis == Axis::Horizontal ? expandsChildWidth : expandsChildHeight;
    std::vector<Child> children;
    for (RectTransform* rect : LaidChildren()) {
        const float own = Along(axis, rect->Size());
        // A child that keeps its own size has equal min and preferred, so it can't be asked to
        // yield. Expanding may still give it a wider slot to stand in.
        SizeWish wish = Controls(axis) ? WishOf(*rect->Owner(), axis) : SizeWish{own, own, 0};
        if (expands) wish.flexible = std::max(wish.flexible, 1.0f);
        children.push_back({rect, wish});
    }
    return children;
}

SizeWish LinearLayoutGroup::WishFor(const std::vector<Child>& children, Axis axis) const {
    // Along the direction wishes add up, across it the largest counts. Three children preferring
    // 50, with spacing 10 and padding 5 on both sides, make 150 + 20 + 10 = 180. The flexible part
    // is a weight and not a length, so it gets no padding.
    const bool isAlong = axis == Direction();
    SizeWish all{0, 0, 0};
    for (const Child& child : children)
        for (auto part : {&SizeWish::min, &SizeWish::preferred, &SizeWish::flexible})
            all.*part =
                isAlong ? all.*part + child.wish.*part : std::max(all.*part, child.wish.*part);
    float around = PaddingAlong(axis);
    if (isAlong) around += Span(static_cast<int>(children.size()), 0, spacing);
    return {all.min + around, all.preferred + around, all.flexible};
}

void LinearLayoutGroup::FillSlots(Axis axis, std::vector<Slot>& slots) const {
    const std::vector<Child> children = Children(axis);
    axis == Direction() ? FillAlong(children, slots) : FillAcross(children, slots);
}

void LinearLayoutGroup::FillAlong(const std::vector<Child>& children,
                                  std::vector<Slot>& slots) const {
    const Axis axis = Direction();
    const SizeWish all = WishFor(children, axis);
    // The padding is added back because the sums from WishFor contain it too.
    const float size = RoomAlong(axis) + PaddingAlong(axis), alignment = AlignmentAlong(axis);
    const float left = std::max(size - all.preferred, 0.0f);
    // Where there isn't room for all, everyone gives way by the same share of what he can.
    const float yielding = all.preferred - all.min;
    // With min 100, preferred 200 and a size of 150 this is 0.5, and a child that wishes for 20 to
    // 60 gets 40. Below the sum of the minima it stays 0, and the children run over the end.
    const float given = yielding > 0 ? std::clamp((size - all.min) / yielding, 0.0f, 1.0f) : 1;
    float start = PaddingBefore(axis) + (all.flexible > 0 ? 0 : left * alignment);
    for (const auto& [rect, wish] : children) {
        float room = wish.min + (wish.preferred - wish.min) * given;
        // If 90 are left and two children have weights 1 and 2, they get 30 and 60 more.
        if (all.flexible > 0) room += left * wish.flexible / all.flexible;
        const float own = Controls(axis) ? room : Along(axis, rect->Size());
        slots.push_back({rect, start + (room - own) * alignment, own});
        // Moves on by the room and not by the child's own size, or a child that keeps its size
        // would pull the next ones into its slot.
        start += room + spacing;
    }
}

void LinearLayoutGroup::FillAcross(const std::vector<Child>& children,
                                   std::vector<Slot>& slots) const {
    const Axis axis = Direction() == Axis::Vertical ? Axis::Horizontal : Axis::Vertical;
    const float room = RoomAlong(axis);
    for (const auto& [rect, wish] : children) {
        // Never below min, since std::clamp needs ordered bounds. With min 20 and preferred 80, a
        // room of 200 gives 80, or 200 if flexible; a room of 10 gives 20.
        const float most = std::max(wish.min, wish.flexible > 0 ? room : wish.preferred);
        const float own =
            Controls(axis) ? std::clamp(room, wish.min, most) : Along(axis, rect->Size());
        slots.push_back({rect, PaddingBefore(axis) + (room - own) * AlignmentAlong(axis), own});
    }
}

// --- Grids

int GridLayoutGroup::Columns() const {
    if (columns > 0) return columns;
    const float cell = cellSize.x + spacing.x;
    // One more gap makes cells and gaps pair up: a room of 320 with cells of 100 and gaps of 10
    // gives 330 / 110 = 3. The small addition below keeps rounding from losing a column, and at
    // least 1 comes out because callers divide by it.
    const float room = RoomAlong(Axis::Horizontal) + spacing.x;
    return cell > 0 ? std::max(1, static_cast<int>(std::floor(room / cell + 0.001f))) : 1;
}

SizeWish GridLayoutGroup::Wish(Axis axis) const {
    const int count = static_cast<int>(LaidChildren().size());
    if (axis == Axis::Horizontal) {
        const float around = PaddingAlong(axis);
        // With a free number of columns, one cell is the least width, and all children in a single
        // row the preferred one.
        return {around + Span(columns > 0 ? columns : std::min(count, 1), cellSize.x, spacing.x),
                around + Span(columns > 0 ? columns : count, cellSize.x, spacing.x), -1};
    }
    // Rounds up: 7 children in 3 columns need (7 + 2) / 3 = 3 rows.
    const int rows = (count + Columns() - 1) / Columns();
    const float height = PaddingAlong(axis) + Span(rows, cellSize.y, spacing.y);
    return {height, height, -1};
}

void GridLayoutGroup::FillSlots(Axis axis, std::vector<Slot>& slots) const {
    const std::vector<RectTransform*> children = LaidChildren();
    const int count = static_cast<int>(children.size()), perRow = Columns();
    // Only columns that hold a child count for the alignment, so two children in a grid with room
    // for five are centred as a pair.
    const int used =
        axis == Axis::Horizontal ? std::min(count, perRow) : (count + perRow - 1) / perRow;
    const float cell = Along(axis, cellSize), gap = Along(axis, spacing);
    const float left = RoomAlong(axis) - Span(used, cell, gap);
    const float first = PaddingBefore(axis) + left * AlignmentAlong(axis);
    for (int i = 0; i < count; ++i) {
        const int place = axis == Axis::Horizontal ? i % perRow : i / perRow;
        slots.push_back({children[static_cast<size_t>(i)],
                         first + static_cast<float>(place) * (cell + gap), cell});
    }
}

}  // namespace engine
