#include "overworld/rpg/RURUrezaUtils.h"

#include <algorithm>

#include "database/assets/GraphicsDatabase.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/scaling/ScaledCanvasLetterboxer.h"

namespace Plotwright {

std::string RURUrezaUtils::GetFormattedSceneName(int mapId) {
    std::string digits = std::to_string(mapId);
    return "Map" + std::string(3 - std::min<size_t>(digits.size(), 3), '0') + digits;
}

int RURUrezaUtils::GetMapIdFromName(std::string_view mapName) {
    const size_t digits = mapName.find_first_of("0123456789");
    return digits == mapName.npos ? -1 : std::stoi(std::string(mapName.substr(digits)));
}

bool RURUrezaUtils::IsMapSceneName(std::string_view mapName) {
    return mapName.starts_with("Map") && std::isdigit(mapName.back());
}

std::string RURUrezaUtils::GetAudioPath(RPGSoundType type) {
    return "Audio/" + engine::EnumName(type) + "/";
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

std::string RURUrezaUtils::ParseStringForControlIcons(std::string input) {
    const GraphicsDatabase& graphics = *GraphicsDatabase::Instance();
    for (const auto& [tag, icon] : graphics.stringTagsToControlIcons) {
        if (!icon || tag.empty()) continue;
        const engine::Sprite* shown = graphics.GetControlIcon(icon);
        const std::string sprite =
            "<sprite name=\"" + (shown ? shown : icon.Get())->Name() + "\" tint=1>";
        for (size_t at = 0; (at = input.find(tag, at)) != input.npos; at += sprite.size())
            input.replace(at, tag.size(), sprite);
    }
    return input;
}

ScreenScalingMode RURUrezaUtils::EffectiveScalingMode() {
    const ScreenScalingMode chosen =
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().screenScalingMode;
    if (chosen != ScreenScalingMode::LetterboxedIntScale) return chosen;
    const engine::Vector2 size = ScaledCanvasLetterboxer::Instance()->contentReferenceResolution;
    const int scale = UtilityFunctions::MaxIntScaleAtCurrentResolution(static_cast<int>(size.x),
                                                                       static_cast<int>(size.y));
    return scale >= 1 ? chosen : ScreenScalingMode::FitToScreen;
}

}  // namespace Plotwright
