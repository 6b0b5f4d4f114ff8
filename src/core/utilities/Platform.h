#pragma once

namespace Plotwright::UtilityFunctions {

// The kind of device that the game runs on.
bool IsStandalonePlatform();  // a desktop computer
bool IsConsolePlatform();
bool IsMobilePlatform();

}  // namespace Plotwright::UtilityFunctions
