#include "engine/input/ControlPath.h"

#include <algorithm>
#include <array>

namespace engine {
namespace {

// In the order of the USB standard's keyboard page, from 4 on.
constexpr std::string_view keys[] = {"a",
                                     "b",
                                     "c",
                                     "d",
                                     "e",
                                     "f",
                                     "g",
                                     "h",
                                     "i",
                                     "j",
                                     "k",
                                     "l",
                                     "m",
                                     "n",
                                     "o",
                                     "p",
                                     "q",
                                     "r",
                                     "s",
                                     "t",
                                     "u",
                                     "v",
                                     "w",
                                     "x",
                                     "y",
                                     "z",
                                     "1",
                                     "2",
                                     "3",
                                     "4",
                                     "5",
                                     "6",
                                     "7",
                                     "8",
                                     "9",
                                     "0",
                                     "enter",
                                     "escape",
                                     "backspace",
                                     "tab",
                                     "space",
                                     "minus",
                                     "equals",
                                     "leftBracket",
                                     "rightBracket",
                                     "backslash",
                                     "hash",
                                     "semicolon",
                                     "quote",
                                     "backquote",
                                     "comma",
                                     "period",
                                     "slash",
                                     "capsLock",
                                     "f1",
                                     "f2",
                                     "f3",
                                     "f4",
                                     "f5",
                                     "f6",
                                     "f7",
                                     "f8",
                                     "f9",
                                     "f10",
                                     "f11",
                                     "f12",
                                     "printScreen",
                                     "scrollLock",
                                     "pause",
                                     "insert",
                                     "home",
                                     "pageUp",
                                     "delete",
                                     "end",
                                     "pageDown",
                                     "rightArrow",
                                     "leftArrow",
                                     "downArrow",
                                     "upArrow",
                                     "numLock",
                                     "numpadDivide",
                                     "numpadMultiply",
                                     "numpadMinus",
                                     "numpadPlus",
                                     "numpadEnter",
                                     "numpad1",
                                     "numpad2",
                                     "numpad3",
                                     "numpad4",
                                     "numpad5",
                                     "numpad6",
                                     "numpad7",
                                     "numpad8",
                                     "numpad9",
                                     "numpad0",
                                     "numpadPeriod",
                                     "angleBracket",
                                     "menu"};
constexpr int firstKey = 4;

// From 224 on.
constexpr std::string_view modifiers[] = {"leftCtrl",  "leftShift",  "leftAlt",  "leftMeta",
                                          "rightCtrl", "rightShift", "rightAlt", "rightMeta"};
constexpr int firstModifier = 224;

constexpr std::string_view mouseControls[] = {"position", "leftButton", "middleButton",
                                              "rightButton"};
constexpr std::string_view gamepadControls[] = {
    "buttonSouth", "buttonEast",   "buttonWest",     "buttonNorth",
    "select",      "home",         "start",          "leftStick",
    "rightStick",  "dpad",         "leftShoulder",   "rightShoulder",
    "leftTrigger", "rightTrigger", "leftStickPress", "rightStickPress"};

bool HasControl(DeviceKind kind, std::string_view control) {
    auto among = [control](const auto& names) {
        return std::ranges::find(names, control) != std::end(names);
    };
    switch (kind) {
        case DeviceKind::Keyboard:
            return among(keys) || among(modifiers);
        case DeviceKind::Mouse:
            return among(mouseControls);
        case DeviceKind::Gamepad:
            return among(gamepadControls);
        case DeviceKind::Touchscreen:
            return control.starts_with("touch") &&
                   (control.ends_with("/press") || control.ends_with("/position"));
    }
    return false;
}

// A star stands for any text.
bool Fits(std::string_view pattern, std::string_view name) {
    size_t star = pattern.find('*');
    if (star == std::string_view::npos) return pattern == name;
    return name.size() + 1 >= pattern.size() && name.starts_with(pattern.substr(0, star)) &&
           name.ends_with(pattern.substr(star + 1));
}

}  // namespace

ControlPath::ControlPath(std::string_view path) {
    if (path.starts_with('/')) path.remove_prefix(1);
    size_t slash = std::min(path.find('/'), path.size());
    device = path.substr(0, slash);
    control = path.substr(std::min(slash + 1, path.size()));
    size_t last = control.rfind('/');
    if (last == std::string::npos) return;
    half = DirectionNamed(std::string_view(control).substr(last + 1));
    if (half != Vector2()) control.resize(last);
}

std::optional<DeviceKind> ControlPath::Kind() const {
    if (device == "<Keyboard>") return DeviceKind::Keyboard;
    if (device == "<Mouse>") return DeviceKind::Mouse;
    if (device == "<Touchscreen>") return DeviceKind::Touchscreen;
    if (device == "<Gamepad>") return DeviceKind::Gamepad;
    return {};
}

bool ControlPath::Matches(const InputDevice& changed, std::string_view changedControl) const {
    std::optional<DeviceKind> kind = Kind();
    return (kind ? *kind == changed.kind : device == changed.name) && Fits(control, changedControl);
}

Vector2 ControlPath::Read(Vector2 value) const {
    if (half == Vector2()) return value;
    return {std::max(0.f, value.x * half.x + value.y * half.y), 0};
}

std::string ControlPath::Mistake() const {
    std::optional<DeviceKind> kind = Kind();
    if (control.empty()) return "a control is named like \"<Keyboard>/space\"";
    if (!kind && device.starts_with('<')) return "there is no kind of device " + device;
    if (kind && !HasControl(*kind, control))
        return "a " + device + " has no control \"" + control + "\"";
    return "";
}

Vector2 DirectionNamed(std::string_view name) {
    if (name == "up") return {0, 1};
    if (name == "down") return {0, -1};
    if (name == "left") return {-1, 0};
    if (name == "right") return {1, 0};
    return {};
}

std::string_view KeyName(int usbCode) {
    if (usbCode >= firstKey && usbCode < firstKey + std::ssize(keys))
        return keys[usbCode - firstKey];
    if (usbCode >= firstModifier && usbCode < firstModifier + std::ssize(modifiers))
        return modifiers[usbCode - firstModifier];
    return "";
}

}  // namespace engine
