/*
 * Works out where a transfer leads, from fixed numbers or from game variables. The location's
 * designation decides for the cell and the map alike: GetFinalMapPosition() and GetMap() return
 * stored numbers if it is direct, and otherwise read variables through WholeNumber(), which logs
 * an error and falls back if one is missing.
 */
#include "database/events/TransferPlayerData.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(LocationData, locationDesignation, pos, xPosGVRef, yPosGVRef)
ENGINE_FIELDS(TransferPlayerData, locationData, map, mapGVRef, ignoreFade, direction, fade)

namespace {

// The cast cuts off a fraction, so 7.9 would give 7. A missing variable is logged on each call,
// not just once.
int WholeNumber(const GameVariableReference& reference, int otherwise, const char* error) {
    if (const GameVariable* variable = reference.gameVariable())
        return static_cast<int>(variable->numValue());
    engine::LogError(error);
    return otherwise;
}

}  // namespace

engine::Vector2Int LocationData::GetFinalMapPosition() const {
    if (IsDirect()) return pos;
    return {WholeNumber(xPosGVRef, 0,
                        "Failed to retrieve pos x from xPosGVRef. gameVariable is null. x pos will "
                        "default to 0."),
            WholeNumber(yPosGVRef, 0,
                        "Failed to retrieve pos y from yPosGVRef. gameVariable is null. y pos will "
                        "default to 0.")};
}

std::string LocationData::ToString() const {
    std::string place = "pos: (" + std::to_string(pos.x) + ", " + std::to_string(pos.y) + "); ";
    return "{ LocationDesignation." + engine::EnumName(locationDesignation) + "; " +
           (IsDirect() ? place : "") + "}";
}

void LocationData::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from.IsObject()) return ClassInfo().ReadFields(from, this, references);
    if (!from.IsList() || from.Count() != 2) return from.ReportExpected("a cell, such as [12, 7]");
    // The first entry decides for both. A number sends the pair to pos, so [12, 7] becomes x 12
    // and y 7; a text makes both entries variable references.
    bool isDirect = !(*from.begin()).IsText();
    if (isDirect) return engine::TypeOf<engine::Vector2Int>().Read(from, &pos, references);
    locationDesignation = LocationDesignation::DesignationWithVariables;
    engine::TypeOf<GameVariableReference>().Read(*from.begin(), &xPosGVRef, references);
    engine::TypeOf<GameVariableReference>().Read(*++from.begin(), &yPosGVRef, references);
}

int TransferPlayerData::GetMap() const {
    if (locationData.IsDirect()) return map;
    // The fallback is -1 and not 0, since 0 is the default of a directly given map and has to stay
    // distinct from a failure.
    return WholeNumber(mapGVRef, -1,
                       "Failed to find map index from mapGVRef. gameVariable is null.");
}

std::string TransferPlayerData::GetFormattedSceneName() const {
    int id = GetMap();
    // A map that is directly set to -1 gives "Error" as well.
    return id == -1 ? "Error" : RURUrezaUtils::GetFormattedSceneName(id);
}

std::string TransferPlayerData::ToString() const {
    return "{ locationData: " + locationData.ToString() +
           (locationData.IsDirect() ? "; map: " + std::to_string(map) : "") +
           "; direction: " + engine::EnumName(direction) + "; FadeType: " + engine::EnumName(fade) +
           "}";
}

}  // namespace Plotwright
