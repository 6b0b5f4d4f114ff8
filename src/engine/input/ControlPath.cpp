/*
 * Splits a path at its first slash into a device and a control, and takes a direction off the
 * control's end if there is one; matching and reading then work on these parts. A malformed path
 * is still taken apart, and Mistake is what tells that it is wrong.
 */
#include "engine/input/ControlPath.h"

#include <algorithm>

#include "engine/input/ControlNames.h"

namespace engine {
namespace {

std::optional<DeviceKind> KindNamed(std::string_view device) {
    for (const EnumValue& kind : EnumValues(DeviceKind()))
        if (device == "<" + std::string(kind.name) + ">") return DeviceKind(kind.value);
    return {};
}

// A star stands for any text.
bool Fits(std::string_view pattern, std::string_view name) {
    size_t star = pattern.find('*');
    if (star == std::string_view::npos) return pattern == name;
    // The length check keeps the two ends from overlapping: "ab*ba" must not fit "aba". A second
    // star would be compared as a plain character.
    return name.size() + 1 >= pattern.size() && name.starts_with(pattern.substr(0, star)) &&
           name.ends_with(pattern.substr(star + 1));
}

}  // namespace

ControlPath::ControlPath(std::string_view path) {
    if (path.starts_with('/')) path.remove_prefix(1);
    size_t slash = std::min(path.find('/'), path.size());
    device = path.substr(0, slash);
    kind = KindNamed(device);
    // Without a slash the control is empty; the limit keeps substr from starting past the end,
    // which would throw.
    control = path.substr(std::min(slash + 1, path.size()));
    size_t last = control.rfind('/');
    if (last == std::string::npos) return;
    half = DirectionNamed(std::string_view(control).substr(last + 1));
    if (half != Vector2()) control.resize(last);
}

bool ControlPath::Matches(const InputDevice& changed, std::string_view changedControl) const {
    return (kind ? *kind == changed.kind : device == changed.name) && Fits(control, changedControl);
}

Vector2 ControlPath::Read(Vector2 value) const {
    if (half == Vector2()) return value;
    // The part of the value that points along the half: at (-0.8, 0) the left half reads 0.8 and
    // the right half 0.
    return {std::max(0.f, value.x * half.x + value.y * half.y), 0};
}

std::string ControlPath::Mistake() const {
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

}  // namespace engine
