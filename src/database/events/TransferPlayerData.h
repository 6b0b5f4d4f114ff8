#pragma once

#include "cutscene/variables/GameVariableReference.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// A cell of a map, given directly or by two variables. A file writes [12, 7] or
// ["Global.returnX", "Global.returnY"].
class LocationData {
    ENGINE_RECORD(LocationData)

    enum class LocationDesignation { DirectDesignation, DesignationWithVariables };
    MEMBER_ENUM_NAMES(LocationDesignation, DirectDesignation, DesignationWithVariables)

    LocationDesignation locationDesignation = LocationDesignation::DirectDesignation;
    engine::Vector2Int pos;
    GameVariableReference xPosGVRef, yPosGVRef;

    bool IsDirect() const { return locationDesignation == LocationDesignation::DirectDesignation; }
    engine::Vector2Int GetFinalMapPosition() const;  // a variable that isn't there counts as 0
    std::string ToString() const;

    void ReadFrom(const engine::Json& from, engine::References& references);
};

// Where the player goes. With a location by variables the map comes from one, too.
//     {"map": 3, "locationData": [12, 7], "direction": "Up"}
class TransferPlayerData {
    ENGINE_RECORD(TransferPlayerData)

    enum class DirectionType { Retain = 0, Down = 2, Left = 4, Right = 6, Up = 8 };
    MEMBER_ENUM_NAMES(DirectionType, Retain, Down, Left, Right, Up)
    enum class FadeType { Normal, White, None };
    MEMBER_ENUM_NAMES(FadeType, Normal, White, None)

    LocationData locationData;
    int map = 0;
    GameVariableReference mapGVRef;
    bool ignoreFade = false;
    DirectionType direction = DirectionType::Retain;
    FadeType fade = FadeType::Normal;

    int GetMap() const;                         // -1: its variable isn't there
    std::string GetFormattedSceneName() const;  // "Error" then
    std::string ToString() const;
};

}  // namespace Plotwright
