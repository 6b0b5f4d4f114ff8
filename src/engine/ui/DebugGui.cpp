/*
 * Builds a simple interface anew in each pass: whoever listens to it declares areas, rows, labels
 * and buttons, which land in one flat list, every group before its content. Sizes add up from the
 * inside out as groups end, and places are handed out from the outside in once an area ends. Click
 * looks at the places of the last pass and remembers the button's text, and the next pass lets
 * Button return true for it. Draw shows the same list.
 */
#include "engine/ui/DebugGui.h"

#include <algorithm>
#include <cassert>

#include "engine/kernel/Game.h"
#include "engine/picture/Painter.h"
#include "engine/text/DrawText.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

constexpr Vector2 buttonMargin{8, 3};

// Places here count downwards from the window's top, and everywhere else upwards.
float WindowHeight() { return static_cast<float>(Game::Current().window->Height()); }

Axis Other(Axis axis) { return axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal; }

}  // namespace

Axis DebugGui::Direction(const Item& group) {
    return group.kind == Item::Kind::Row ? Axis::Horizontal : Axis::Vertical;
}

// Called once to measure, before the item has its place, and again for each drawing. Without
// wrapping the preferred size doesn't depend on the place.
TextLayout DebugGui::Item::LayOut() const {
    TextStyle style;
    style.size = textSize;
    style.wraps = false;
    if (kind == Kind::Button) style.horizontal = HorizontalAlignment::Center;
    style.vertical = VerticalAlignment::Middle;
    TextLayout layout;
    layout.LayOut(text, style, place.Size());
    return layout;
}

DebugGui::Item& DebugGui::Add(Item::Kind kind, std::string_view text, float textSize) {
    assert((kind == Item::Kind::Column || !m_open.empty()) && "it belongs into an area");
    Item& item = m_items.emplace_back();
    item.kind = kind;
    item.text = text;
    item.textSize = textSize;
    // The index behind the item; End moves a group's behind its whole content, so that going by
    // next leads from sibling to sibling.
    item.next = m_items.size();
    if (!text.empty()) {
        const TextLayout layout = item.LayOut();
        item.size = {layout.PreferredWidth(), layout.PreferredHeight()};
    }
    return item;
}

void DebugGui::Begin(Item::Kind kind) {
    Add(kind);
    m_open.push_back(m_items.size() - 1);
}

void DebugGui::BeginArea(const Rect& area) {
    assert(m_open.empty() && "an area can't be within another");
    Begin(Item::Kind::Column);
    m_items.back().place = area;
}

void DebugGui::BeginRow() { Begin(Item::Kind::Row); }
void DebugGui::BeginColumn() { Begin(Item::Kind::Column); }

void DebugGui::End() {
    const size_t open = m_open.back();
    m_open.pop_back();
    Item& group = m_items[open];
    group.next = m_items.size();
    const Axis along = Direction(group), across = Other(along);
    // Inner groups have ended before, so their sizes are summed up already: 50 by 20 and 30 by 10
    // in a row make 80 by 20.
    for (size_t i = open + 1; i < group.next; i = m_items[i].next) {
        Along(along, group.size) += Along(along, m_items[i].size);
        Along(across, group.size) =
            std::max(Along(across, group.size), Along(across, m_items[i].size));
    }
    if (m_open.empty()) Arrange(open);
}

void DebugGui::Arrange(size_t open) {
    const Item& group = m_items[open];
    const Axis along = Direction(group);
    float growth = 0;
    for (size_t i = open + 1; i < group.next; i = m_items[i].next) growth += m_items[i].growth;
    const float left = std::max(Along(along, group.place.Size() - group.size), 0.0f);
    // In a row that is too long for the window everything gets smaller.
    const float room = group.place.width, needed = group.size.x;
    const float squeeze = needed > room ? room / needed : 1;
    Vector2 at = group.place.Position();
    for (size_t i = open + 1; i < group.next; i = m_items[i].next) {
        Item& item = m_items[i];
        if (along == Axis::Horizontal) {
            item.size.x *= squeeze;
            item.textSize *= squeeze;
        }
        Vector2 size = group.place.Size();
        Along(along, size) = Along(along, item.size);
        if (growth > 0) Along(along, size) += left * item.growth / growth;
        item.place = {at.x, at.y, size.x, size.y};
        Along(along, at) += Along(along, size);
        // Needs the item's place, so it comes after that. An item without content ends at once, as
        // its next is i + 1.
        Arrange(i);
    }
}

void DebugGui::Space(float pixels) {
    Item& item = Add(Item::Kind::Space);
    Along(Direction(m_items[m_open.back()]), item.size) = pixels;
}

// So much more than a button's 1 that it takes nearly all: of 100 pixels left, 99.9 beside one
// button.
void DebugGui::FlexibleSpace() { Add(Item::Kind::Space).growth = 1000; }

void DebugGui::Label(std::string_view text, float size, Color color) {
    Add(Item::Kind::Label, text, size).color = color;
}

bool DebugGui::Button(std::string_view text) {
    Item& item = Add(Item::Kind::Button, text);
    // The margin counts on both sides: a text of 60 by 16 makes a button of 76 by 22.
    item.size += buttonMargin * 2;
    item.growth = 1;
    if (m_clicked != text) return false;
    // Forgotten at once, so that a second button with this text doesn't answer too.
    m_clicked.clear();
    return true;
}

void DebugGui::RunPass() {
    m_items.clear();
    m_open.clear();
    pass.Raise(*this);
    // A click whose button didn't turn up in this pass is dropped.
    m_clicked.clear();
}

bool DebugGui::Click(Vector2 point) {
    point.y = WindowHeight() - point.y;
    for (const Item& item : m_items) {
        if (item.kind != Item::Kind::Button || !item.place.Contains(point)) continue;
        m_clicked = item.text;
        return true;
    }
    return false;
}

void DebugGui::Draw(Painter& painter) const {
    const float top = WindowHeight();
    for (const Item& item : m_items) {
        if (item.text.empty()) continue;
        const Rect& place = item.place;
        // In a window 600 high, a place at 10 with a height of 20 has its lower edge at 570,
        // counted upwards.
        const Vector2 corner{place.x, top - place.Top()};
        if (item.kind == Item::Kind::Button) {
            const float right = place.Right(), bottom = corner.y, upper = top - place.y;
            const Color color{0.15f, 0.15f, 0.2f, 0.85f};
            const Corner corners[] = {{{place.x, bottom}, {}, color},
                                      {{right, bottom}, {}, color},
                                      {{right, upper}, {}, color},
                                      {{place.x, upper}, {}, color}};
            painter.Draw(painter.White(), corners);
        }
        DrawText(painter, item.LayOut(), Placement(), corner, {item.color, Color::White()});
    }
}

}  // namespace engine
