// The part of the GameManager that counts the played time.

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <limits>
#include <sstream>

#include "core/managers/GameManager.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/kernel/Time.h"

namespace Plotwright {

void GameManager::UpdateGameTimer() {
    constexpr int startUpFrames = 2;
    if (!CanUpdateGameTimer() || engine::Time::FrameCount() < startUpFrames) return;
    double& gameTimer = SavegameDataManager::Instance()->curSavegameData().gameTimer;
    gameTimer =
        std::min(gameTimer + engine::Time::UnscaledDelta(), std::numeric_limits<double>::max());
}

std::string GameManager::FormatGameTime(double gameTime) const {
    // Whole numbers as doubles: a damaged save file may hold a time that no integer can.
    double hours = std::floor(gameTime / 3600);
    double rest = gameTime - hours * 3600;
    double minutes = std::floor(rest / 60);
    double seconds = std::floor(rest - minutes * 60);
    std::ostringstream text;
    text << std::fixed << std::setprecision(0) << std::setfill('0') << std::setw(2) << hours << ':'
         << std::setw(2) << minutes << ':' << std::setw(2) << seconds;
    return text.str();
}

}  // namespace Plotwright
