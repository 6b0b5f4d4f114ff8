#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/kernel/Event.h"
#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace engine {

class Painter;
class TextLayout;
enum class Axis;

// A plain interface for testing aids, above everything else. Nothing is kept: whoever has something
// to show says so anew in each pass, and learns there whether a button was clicked:
//
//     gui.BeginArea({5, 5, 400, 30});
//     gui.BeginRow();
//     gui.Label("Speed");
//     if (gui.Button("Faster")) ++speed;
//     gui.End();
//     gui.End();
class DebugGui {
public:
    Event<DebugGui&> pass;  // once a frame

    void BeginArea(const Rect& area);  // in the window's pixels, from its upper left
    void BeginRow();
    void BeginColumn();
    void End();  // of what was begun last
    void Space(float pixels);
    void FlexibleSpace();  // takes the room that is left
    void Label(std::string_view text, float size = 12, Color color = Color::White());
    bool Button(std::string_view text);  // grows into what room no flexible space takes

    void RunPass();
    void Draw(Painter& painter) const;
    // Gives false when there is no button at this point of the window.
    bool Click(Vector2 point);

private:
    struct Item {
        enum class Kind { Column, Row, Space, Label, Button } kind;
        std::string text;
        float textSize = 12;
        Color color;
        Vector2 size;      // at least
        float growth = 0;  // its share in the room that is left
        size_t next = 0;   // behind it and what is in it
        Rect place;

        TextLayout LayOut() const;
    };

    Item& Add(Item::Kind kind, std::string_view text = "", float textSize = 12);
    void Begin(Item::Kind kind);
    void Arrange(size_t group);
    static Axis Direction(const Item& group);

    std::vector<Item> m_items;  // each group before what is in it
    std::vector<size_t> m_open;
    std::string m_clicked;  // a button's text
};

}  // namespace engine
