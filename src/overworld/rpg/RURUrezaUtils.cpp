#include "overworld/rpg/RURUrezaUtils.h"

#include <algorithm>

namespace Plotwright {

std::string RURUrezaUtils::GetFormattedSceneName(int mapId) {
    std::string digits = std::to_string(mapId);
    return "Map" + std::string(3 - std::min<size_t>(digits.size(), 3), '0') + digits;
}

int RURUrezaUtils::RPGDir4ToDirIndexer(RPGDir4 direction) {
    switch (direction) {
        case RPGDir4::Down:
            return 0;
        case RPGDir4::Left:
            return 1;
        case RPGDir4::Right:
            return 2;
        case RPGDir4::Up:
            return 3;
        default:
            return -1;
    }
}

}  // namespace Plotwright
