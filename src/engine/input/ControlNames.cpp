/*
 * Holds the names of the controls and answers from them whether a kind of device has a given
 * control, and which name belongs to a USB key number. Both questions read the same keyboard
 * tables, so a name that the number lookup finds is also one that a keyboard has. A key's number
 * follows from its place in its table, so moving or leaving out an entry shifts the keys after it;
 * the mouse and gamepad lists are searched by name, and their order is free.
 */
#include "engine/input/ControlNames.h"

#include <algorithm>
#include <iterator>

namespace engine {
namespace {

// clang-format off
constexpr std::string_view
    // In the order of the USB standard's keyboard page, from 4 on.
    keys[] = {
        "a", "b", "c", "d", "e", "f", "g", "h", "i", "j", "k", "l", "m",
        "n", "o", "p", "q", "r", "s", "t", "u", "v", "w", "x", "y", "z",
        "1", "2", "3", "4", "5", "6", "7", "8", "9", "0",
        "enter", "escape", "backspace", "tab", "space",
        "minus", "equals", "leftBracket", "rightBracket", "backslash", "hash",
        "semicolon", "quote", "backquote", "comma", "period", "slash", "capsLock",
        "f1", "f2", "f3", "f4", "f5", "f6", "f7", "f8", "f9", "f10", "f11", "f12",
        "printScreen", "scrollLock", "pause",
        "insert", "home", "pageUp", "delete", "end", "pageDown",
        "rightArrow", "leftArrow", "downArrow", "upArrow",
        "numLock", "numpadDivide", "numpadMultiply", "numpadMinus", "numpadPlus", "numpadEnter",
        "numpad1", "numpad2", "numpad3", "numpad4", "numpad5",
        "numpad6", "numpad7", "numpad8", "numpad9", "numpad0", "numpadPeriod",
        "angleBracket", "menu"},
    // From 224 on.
    modifiers[] = {
        "leftCtrl", "leftShift", "leftAlt", "leftMeta",
        "rightCtrl", "rightShift", "rightAlt", "rightMeta"},
    mouseControls[] = {"position", "leftButton", "middleButton", "rightButton"},
    gamepadControls[] = {
        "buttonSouth", "buttonEast", "buttonWest", "buttonNorth", "select", "home", "start",
        "dpad", "leftStick", "rightStick", "leftStickPress", "rightStickPress",
        "leftShoulder", "rightShoulder", "leftTrigger", "rightTrigger"};
// clang-format on
constexpr int firstKey = 4, firstModifier = 224;

}  // namespace

bool HasControl(DeviceKind kind, std::string_view control) {
    auto isAmong = [control](const auto& names) {
        return std::ranges::find(names, control) != std::end(names);
    };
    switch (kind) {
        case DeviceKind::Keyboard:
            return isAmong(keys) || isAmong(modifiers);
        case DeviceKind::Mouse:
            return isAmong(mouseControls);
        case DeviceKind::Gamepad:
            // Halves such as "dpad/up" aren't in the list: ControlPath takes the direction off
            // before it asks.
            return isAmong(gamepadControls);
        case DeviceKind::Touchscreen:
            break;
    }
    return control.starts_with("touch") &&
           (control.ends_with("/press") || control.ends_with("/position"));
}

std::string_view KeyName(int usbCode) {
    // For example, 44 gives keys[40], "space". Numbers between the two tables fall through to the
    // empty name.
    if (usbCode >= firstKey && usbCode < firstKey + std::ssize(keys))
        return keys[usbCode - firstKey];
    if (usbCode >= firstModifier && usbCode < firstModifier + std::ssize(modifiers))
        return modifiers[usbCode - firstModifier];
    return "";
}

}  // namespace engine
