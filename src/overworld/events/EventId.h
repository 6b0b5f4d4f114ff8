#pragma once

namespace engine {
class Type;
}

namespace Plotwright {

// Somebody on the map, as commands name them: 0 is the event whose graph runs, -1 the player, and
// any other number the id of an event. Code takes it for an int. An authored file has "Self",
// "Player" or the event's name in the map editor.
struct EventId {
    static constexpr int self = 0, player = -1;
    int value = self;

    constexpr EventId(int value = self) : value(value) {}
    constexpr operator int() const { return value; }
    static const engine::Type& FieldType();
};

}  // namespace Plotwright
