/*
 * Works out where a picture stands, from constants or from game variables, and checks authored
 * settings. Content counts y downwards while GetPosition answers with y upwards, so both ways of
 * giving a position flip its sign.
 */
#include "database/records/PictureDisplayData.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/math/Truncate.h"

namespace Plotwright {

ENGINE_FIELDS(PictureDisplayData, origin, designation, constantPos, gvRefPosX, gvRefPosY, scale,
              alpha, blendType)
ENGINE_FIELDS(PictureElementSaveData, pictureNumber, pictureGraphicCacheKey, pictureDisplayData)
ENGINE_FIELDS(PictureUISaveData, pictureElementsSaveData)

namespace {

int Coordinate(const GameVariableReference& reference, const std::string& axis,
               const std::string& field) {
    // The variable is looked up on each call, so the picture can follow its changes. If there is
    // none, the log names the field and the coordinate is 0.
    if (const GameVariable* variable = reference.gameVariable())
        return engine::Truncate(variable->numValue());
    engine::LogError("Can't get position " + axis + " from variable. " + field +
                     ".gameVariable is null. Defaulting to 0");
    return 0;
}

}  // namespace

engine::Vector2Int PictureDisplayData::GetPosition() const {
    // A constant (100, 40) comes out as (100, -40).
    if (designation == Designation::Constant) return {constantPos.x, -constantPos.y};
    return {Coordinate(gvRefPosX, "x", "gvRefPosX"), -Coordinate(gvRefPosY, "y", "gvRefPosY")};
}

std::string PictureDisplayData::Problem() const {
    if (alpha < 0 || alpha > 1) return "alpha goes from 0 to 1";
    // Checks only that both references are filled in. Whether their variables exist shows when
    // GetPosition asks for them.
    if (designation == Designation::Variable && (gvRefPosX.IsNone() || gvRefPosY.IsNone()))
        return "the designation Variable needs gvRefPosX and gvRefPosY";
    return "";
}

}  // namespace Plotwright
