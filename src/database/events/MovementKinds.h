/*
 * Names the ways things on the map move and are drawn, and turns a display priority into a layer
 * name. Each enum is followed by a list of its enumerators, so a new one has to be entered in both
 * places.
 */
#pragma once

#include "engine/data/Enum.h"

namespace Plotwright {

// How those on the map move and are drawn.

enum class MoveFrequency { Undefined, Lowest, Lower, Normal, Higher, Highest };
ENUM_NAMES(MoveFrequency, Undefined, Lowest, Lower, Normal, Higher, Highest)

enum class MoveSpeed { Undefined, x8Slower, x4Slower, x2Slower, Normal, x2Faster, x4Faster };
ENUM_NAMES(MoveSpeed, Undefined, x8Slower, x4Slower, x2Slower, Normal, x2Faster, x4Faster)

enum class AutonomousMovementType { Fixed, Random, Approach, Custom };
ENUM_NAMES(AutonomousMovementType, Fixed, Random, Approach, Custom)

enum class DisplayPriority { BelowCharacters, SameAsCharacters, AboveCharacters };
ENUM_NAMES(DisplayPriority, BelowCharacters, SameAsCharacters, AboveCharacters)

struct DisplayPriortiyExtensions {
    static const char* GetLayerName(DisplayPriority priority, bool explicitTileSet) {
        switch (priority) {
            case DisplayPriority::BelowCharacters:
                return "BelowPlayer";
            case DisplayPriority::SameAsCharacters:
                // With explicitTileSet the event shares the layer below the player, so
                // SameAsCharacters and BelowCharacters give the same name.
                return explicitTileSet ? "BelowPlayer" : "Player";
            case DisplayPriority::AboveCharacters:
                return "AbovePlayer";
        }
        // Reached only by a value outside the enum, such as a cast number.
        return "Default";
    }
};

}  // namespace Plotwright
