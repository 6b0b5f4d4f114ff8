#pragma once

#include <string_view>

#include "engine/input/InputDevice.h"

namespace engine {

bool HasControl(DeviceKind kind, std::string_view control);

// The key with this number in the USB standard; empty for a rare one.
std::string_view KeyName(int usbCode);

}  // namespace engine
