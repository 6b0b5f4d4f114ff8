#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/utilities/Numbers.h"
#include "core/utilities/Screen.h"
#include "database/events/MovementKinds.h"
#include "database/records/RPGDir.h"
#include "engine/math/Vector.h"
#include "overworld/rpg/RPGSoundType.h"

namespace engine {
class SoundGroup;
}

namespace Plotwright {

class CutsceneContext;
class EventBehaviour;

// What many parts of the role-playing game ask for. On a map's grid y grows downward from the top
// row; the world has a unit for each cell and y grows upward.
struct RURUrezaUtils {
    // --- Game variables that the code knows
    static constexpr int GLOBAL_VARIABLES_GVSETID = 174078220;
    static constexpr int GOLD_GVID = 604378349;
    static constexpr int STEP_COUNT_GVID = -1677376397;
    static constexpr int SAVE_COUNT_GVID = -941163964;
    static constexpr int BATTLE_COUNT_GVID = -1904736820;
    static constexpr int CONDITION_SWITCHES_GVSETID = -1656302817;
    static constexpr int INT_VARIABLES_GVSETID = -754699330;

    static constexpr const char* SHADOW_NAME = "Shadow";  // the object below a character

    // --- Places
    static engine::Vector2Int WorldPositionToMapPosition(
        engine::Vector2 worldPosition, int mapHeight,
        MathExt::RoundMode roundMode = MathExt::RoundMode::Nearest);
    static engine::Vector2 MapPositionToWorldPosition(engine::Vector2Int mapPosition,
                                                      int mapHeight);

    // --- Scenes of maps
    static std::string GetFormattedSceneName(int mapId);    // "Map007"
    static int GetMapIdFromName(std::string_view mapName);  // all its digits; -1 without any
    static std::string GetMapNameFromPath(std::string_view mapPath);
    static bool IsMapSceneName(std::string_view mapName);

    // --- Sound
    static std::string GetAudioPath(RPGSoundType type);  // the folder
    static engine::SoundGroup* GetAudioMixerGroup(RPGSoundType type);
    // The volume that sounds as loud as this share of the whole.
    static float DeprecatedRURUrezaVolumeAdjustment(float naiveVolume);

    // --- Speed
    static constexpr float BASE_MOVE_SPEED = 3.75f;  // cells a second
    static float GetMoveSpeed(MoveSpeed moveSpeed);
    static float GetMoveSpeedEnumMultiplier(MoveSpeed moveSpeed, bool isDashing);

    // --- Directions. The indexer is the row of a character sheet: down, left, right, up.
    static int RPGDir4ToDirIndexer(RPGDir4 direction);  // -1 for all others, here and below
    static int RPGDir8ToDirIndexer(RPGDir8 direction);
    static RPGDir4 DirIndexerToRPGDir4(int indexer);
    static RPGDir8 DirIndexerToRPGDir8(int indexer);
    static engine::Vector2 RPGDir4ToNormalizedVector(RPGDir4 direction);  // in the world
    static RPGDir4 GetRandomRPGDir4();
    // On the grid. The longer part decides; of equal ones the vertical.
    static RPGDir4 VectorToRPGDir4(engine::Vector2 direction);
    // In the world, and only of a straight way.
    static RPGDir4 CardinalDirectionVectorToRPGDir4(engine::Vector2Int normalizedDirVector,
                                                    RPGDir4 defaultDirIfNoMatch);

    // --- Events, as commands name them: 0 is the one whose graph runs, -1 the player, any other
    // id one of the current map. None when there is no such event.
    static EventBehaviour* GetEventBehaviourById(int eventId, const CutsceneContext& context);

    // --- Texts
    // "Ember 2" as its key and its index; false when that isn't a number.
    static bool ParseIndexedGraphicString(const std::string& graphicString, std::string& graphicKey,
                                          int& graphicIndex);
    // Puts the icons of controls in the place of their tags.
    static std::string ParseStringForControlIcons(std::string input);

    // --- The map's picture on the screen
    static ScreenScalingMode EffectiveScalingMode();  // what the user chose, if the screen allows
    // The sizes in which all pixels are alike, each with its whole scale.
    static std::map<int, engine::Vector2> SupportedIntScaledResolutions();
};

}  // namespace Plotwright
