#pragma once

#include <string>
#include <vector>

#include "cutscene/variables/GameVariableReference.h"
#include "database/records/BlendType.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// Where a picture over the map is, and how it looks there.
struct PictureDisplayData {
    ENGINE_RECORD(PictureDisplayData)

    // The point of the picture that lies at its position, and from which point of the screen that
    // is counted.
    enum class Origin { UpperLeft, Center };
    MEMBER_ENUM_NAMES(Origin, UpperLeft, Center)
    Origin origin = Origin::UpperLeft;

    enum class Designation { Constant, Variable };
    MEMBER_ENUM_NAMES(Designation, Constant, Variable)
    Designation designation = Designation::Constant;
    engine::Vector2Int constantPos;              // in the game's pixels, to the right and down
    GameVariableReference gvRefPosX, gvRefPosY;  // the same for Variable

    engine::Vector3 scale{1, 1, 1};
    float alpha = 1;
    BlendType blendType = BlendType::Normal;

    engine::Vector2Int GetPosition() const;  // to the right and up; asks the variables anew
    std::string Problem() const;             // of authored content; empty: none
};

// A picture as savegames keep it.
struct PictureElementSaveData {
    ENGINE_RECORD(PictureElementSaveData)

    int pictureNumber = 0;
    std::string pictureGraphicCacheKey;
    PictureDisplayData pictureDisplayData;
};

struct PictureUISaveData {
    ENGINE_RECORD(PictureUISaveData)

    std::vector<PictureElementSaveData> pictureElementsSaveData;
};

}  // namespace Plotwright
