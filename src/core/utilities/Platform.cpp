/*
 * Sorts the current game's platform into desktop, console or mobile by comparing it with fixed
 * lists. The platform is read anew at each call, and one that is in no list gets false from all
 * three.
 */
#include "core/utilities/Platform.h"

#include "engine/kernel/Game.h"

namespace Plotwright::UtilityFunctions {

using enum engine::RuntimePlatform;

static engine::RuntimePlatform Current() { return engine::Game::Current().options.platform; }

bool IsStandalonePlatform() {
    return Current() == WindowsPlayer || Current() == OSXPlayer || Current() == LinuxPlayer;
}

bool IsConsolePlatform() {
    return Current() == Switch || Current() == PS4 || Current() == PS5 ||
           Current() == GameCoreXboxOne || Current() == GameCoreXboxSeries;
}

bool IsMobilePlatform() { return Current() == Android || Current() == IPhone; }

}  // namespace Plotwright::UtilityFunctions
