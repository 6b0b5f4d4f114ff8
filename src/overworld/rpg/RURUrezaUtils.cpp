/*
 * Gathers stateless helpers that translate between the forms in which maps, sounds, speeds,
 * directions, events and texts are described. Most are plain calculations on their arguments, and
 * the inverse pairs share one formula or table. The others ask the managers of audio, maps,
 * graphics, settings and the window for their present state, so these must exist by then. Input
 * that doesn't fit mostly yields a marker such as -1, null, false or a given default.
 */
#include "overworld/rpg/RURUrezaUtils.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <filesystem>

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "database/assets/GraphicsDatabase.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/SceneObject.h"
#include "engine/window/Window.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/scaling/ScaledCanvasLetterboxer.h"
#include "services/audio/AudioManager.h"

namespace Plotwright {

using engine::Vector2;
using engine::Vector2Int;

namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// The whole text must be a number that fits an int: "", "+5" and "5 " fail, "-5" passes. After
// "12a" the result is false although number already holds 12.
bool ReadWholeNumber(std::string_view text, int& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

// The position in this table is the indexer, and both directions of the conversion read it, so a
// new order changes both.
constexpr RPGDir4 directionsByIndexer[] = {RPGDir4::Down, RPGDir4::Left, RPGDir4::Right,
                                           RPGDir4::Up};

}  // namespace

// --- Places

Vector2Int RURUrezaUtils::WorldPositionToMapPosition(Vector2 worldPosition, int mapHeight,
                                                     MathExt::RoundMode roundMode) {
    // With a mapHeight of 10, world y 9 becomes row 0 and y 0 becomes row 9. The same flip leads
    // back, so whole cells survive the round trip.
    return {MathExt::Round(worldPosition.x, roundMode),
            mapHeight - 1 - MathExt::Round(worldPosition.y, roundMode)};
}
Vector2 RURUrezaUtils::MapPositionToWorldPosition(Vector2Int mapPosition, int mapHeight) {
    return {static_cast<float>(mapPosition.x), static_cast<float>(mapHeight - 1 - mapPosition.y)};
}

// --- Scenes of maps

std::string RURUrezaUtils::GetFormattedSceneName(int mapId) {
    std::string digits = std::to_string(mapId);
    // 7 gives "Map007" and 1234 gives "Map1234". The min keeps the unsigned subtraction from
    // wrapping around for longer numbers.
    return "Map" + std::string(3 - std::min<size_t>(digits.size(), 3), '0') + digits;
}
int RURUrezaUtils::GetMapIdFromName(std::string_view mapName) {
    std::string digits;
    // Digits are joined wherever they stand: "Map012" gives 12, but "Map12_v3" gives 123. Too many
    // for an int give -1.
    std::ranges::copy_if(mapName, std::back_inserter(digits), IsDigit);
    int id = -1;
    return ReadWholeNumber(digits, id) ? id : -1;
}
std::string RURUrezaUtils::GetMapNameFromPath(std::string_view mapPath) {
    return std::filesystem::path(mapPath).stem();
}
bool RURUrezaUtils::IsMapSceneName(std::string_view mapName) {
    // The prefix is tested first, which also ensures that back() isn't called on an empty name.
    return mapName.starts_with("Map") && IsDigit(mapName.back());
}

// --- Sound

std::string RURUrezaUtils::GetAudioPath(RPGSoundType type) {
    switch (type) {
        case RPGSoundType::BGM:
            return "Audio/BGM/";
        case RPGSoundType::BGS:
            return "Audio/BGS/";
        case RPGSoundType::ME:
            return "Audio/ME/";
        case RPGSoundType::SE:
            return "Audio/SE/";
    }
    return "Error";
}
engine::SoundGroup* RURUrezaUtils::GetAudioMixerGroup(RPGSoundType type) {
    using Group = AudioManager::MixerGroupType;
    auto group = [&] {
        switch (type) {
            case RPGSoundType::BGM:
            // ME shares the music group with BGM, so whatever is set on that group affects both.
            case RPGSoundType::ME:
                return Group::Music;
            case RPGSoundType::BGS:
                return Group::Ambient;
            case RPGSoundType::SE:
                return Group::SFX;
        }
        return Group::None;
    };
    return AudioManager::Instance()->GetAudioMixerGroup(group());
}
float RURUrezaUtils::DeprecatedRURUrezaVolumeAdjustment(float naiveVolume) {
    constexpr float quietest = 35;  // decibels below full volume
    if (naiveVolume <= 0) return 0;
    if (naiveVolume >= 1) return 1;
    // The share runs evenly in decibels: 0.5 is 17.5 dB below full, about 0.13. Just above 0 the
    // result is still about 0.018, so silence needs its own case above.
    return std::pow(10.f, quietest * (naiveVolume - 1) / 20);
}

// --- Speed

float RURUrezaUtils::GetMoveSpeed(MoveSpeed moveSpeed) {
    return BASE_MOVE_SPEED * GetMoveSpeedEnumMultiplier(moveSpeed, false);
}
float RURUrezaUtils::GetMoveSpeedEnumMultiplier(MoveSpeed moveSpeed, bool isDashing) {
    int step = static_cast<int>(moveSpeed) - static_cast<int>(MoveSpeed::Normal);
    bool isKnown = moveSpeed >= MoveSpeed::x8Slower && moveSpeed <= MoveSpeed::x4Faster;
    // Each step from Normal doubles or halves: one step up gives 2, or 4 when dashing, and one
    // down gives 0.5. This needs the enumerators to be consecutive and in order of speed. Unknown
    // values count as Normal.
    return std::ldexp(isDashing ? 2.f : 1.f, isKnown ? step : 0);
}

// --- Directions

int RURUrezaUtils::RPGDir4ToDirIndexer(RPGDir4 direction) {
    auto found = std::ranges::find(directionsByIndexer, direction);
    return found == std::end(directionsByIndexer)
               ? -1
               : static_cast<int>(found - std::begin(directionsByIndexer));
}
int RURUrezaUtils::RPGDir8ToDirIndexer(RPGDir8 direction) {
    // Needs both enums to give the four straight directions the same numbers. A diagonal then
    // isn't in the table and gives -1.
    return RPGDir4ToDirIndexer(static_cast<RPGDir4>(direction));
}
RPGDir4 RURUrezaUtils::DirIndexerToRPGDir4(int indexer) {
    return indexer >= 0 && indexer < 4 ? directionsByIndexer[indexer] : RPGDir4::Undefined;
}
RPGDir8 RURUrezaUtils::DirIndexerToRPGDir8(int indexer) {
    return static_cast<RPGDir8>(DirIndexerToRPGDir4(indexer));
}
Vector2 RURUrezaUtils::RPGDir4ToNormalizedVector(RPGDir4 direction) {
    Vector2Int step = RPGDirExtensions::ToStageVector2Int(direction);
    return {static_cast<float>(step.x), static_cast<float>(step.y)};
}
RPGDir4 RURUrezaUtils::GetRandomRPGDir4() {
    // Yields 2, 4, 6 or 8, which must be the values of RPGDir4; this counts on Range leaving out
    // its upper bound.
    return static_cast<RPGDir4>(engine::Random::Range(1, 5) * 2);
}
RPGDir4 RURUrezaUtils::VectorToRPGDir4(Vector2 direction) {
    // y grows downward here, so (3, -3) is Up. A zero vector gives Down.
    if (std::abs(direction.y) >= std::abs(direction.x))
        return direction.y >= 0 ? RPGDir4::Down : RPGDir4::Up;
    return direction.x >= 0 ? RPGDir4::Right : RPGDir4::Left;
}
RPGDir4 RURUrezaUtils::CardinalDirectionVectorToRPGDir4(Vector2Int normalizedDirVector,
                                                        RPGDir4 defaultDirIfNoMatch) {
    auto [x, y] = normalizedDirVector;
    // True when both parts are zero or neither is: (0, 0) and (1, 1) get the default, while (0,
    // -1) goes on.
    if ((x == 0) == (y == 0)) return defaultDirIfNoMatch;
    return RPGDirExtensions::StageVector2IntToRPGDir4(normalizedDirVector);
}

// --- Events

EventBehaviour* RURUrezaUtils::GetEventBehaviourById(int eventId, const CutsceneContext& context) {
    if (eventId == -1) return PlayerEventBehaviour::Instance();
    if (eventId == 0) {
        CutsceneParser* parser = context.cutsceneParser;
        // The running graph's parser sits on the same object as its event, so the event is found
        // through the parser's owner.
        return parser ? parser->Owner()->GetComponent<EventBehaviour>() : nullptr;
    }
    MapHandler* map = MapHandler::Instance();
    return map ? map->GetTileEventById(eventId) : nullptr;
}

// --- Texts

bool RURUrezaUtils::ParseIndexedGraphicString(const std::string& graphicString,
                                              std::string& graphicKey, int& graphicIndex) {
    // The last blank divides, so a key may contain blanks: "Dark Ember 2" gives "Dark Ember" and
    // 2.
    size_t blank = graphicString.rfind(' ');
    if (blank == std::string::npos) return false;
    graphicKey = graphicString.substr(0, blank);
    // The key is already written when this fails, so callers should use neither output after
    // false.
    return ReadWholeNumber(std::string_view(graphicString).substr(blank + 1), graphicIndex);
}

std::string RURUrezaUtils::ParseStringForControlIcons(std::string input) {
    GraphicsDatabase* graphics = GraphicsDatabase::Instance();
    for (const auto& [tag, sprite] : graphics->stringTagsToControlIcons) {
        // An empty tag would be found at every position, and the loop below would never end.
        if (!sprite || tag.empty() || input.find(tag) == std::string::npos) continue;
        const engine::Sprite* icon = graphics->GetControlIcon(sprite.Get());
        std::string inlineSprite =
            "<sprite name=\"" + (icon ? icon : sprite.Get())->Name() + "\" tint=1>";
        // Goes on behind the inserted text, so a tag that occurs in its own replacement isn't
        // replaced again.
        for (size_t at = 0; (at = input.find(tag, at)) != std::string::npos;
             at += inlineSprite.size())
            input.replace(at, tag.size(), inlineSprite);
    }
    return input;
}

// --- The map's picture on the screen

namespace {

// The largest whole scale at which the picture fits on a screen of this size.
int LargestScale(int screenWidth, int screenHeight) {
    const Vector2 size = ScaledCanvasLetterboxer::Instance()->contentReferenceResolution;
    return UtilityFunctions::MaxIntScaleAtResolution(
        screenWidth, screenHeight, static_cast<int>(size.x), static_cast<int>(size.y));
}

}  // namespace

ScreenScalingMode RURUrezaUtils::EffectiveScalingMode() {
    const ScreenScalingMode chosen =
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().screenScalingMode;
    const engine::Window& window = *engine::Game::Current().window;
    // The window is measured only for the whole-number mode. If not even scale 1 fits, this call
    // answers FitToScreen, but the stored choice stays and counts again once the window is large
    // enough.
    if (chosen != ScreenScalingMode::LetterboxedIntScale ||
        LargestScale(window.Width(), window.Height()) > 0)
        return chosen;
    return ScreenScalingMode::FitToScreen;
}

std::map<int, Vector2> RURUrezaUtils::SupportedIntScaledResolutions() {
    std::map<int, Vector2> sizes;
    const auto modes = engine::Game::Current().window->display.Modes();
    // Only the first mode is measured, so the list has to begin with the largest. Without modes
    // the result is empty; a largest scale of 3 gives the keys 1, 2 and 3.
    const int largest = modes.empty() ? 0 : LargestScale(modes[0].width, modes[0].height);
    for (int scale = 1; scale <= largest; ++scale)
        sizes[scale] = ScaledCanvasLetterboxer::Instance()->contentReferenceResolution *
                       static_cast<float>(scale);
    return sizes;
}

}  // namespace Plotwright
