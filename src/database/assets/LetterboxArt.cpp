/*
 * Reads the letterbox presets and their assignment to maps, and gives a preset's picture and tint
 * for each layer. While reading, it reports maps that are assigned twice.
 */
#include "database/assets/LetterboxArt.h"

#include <set>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(LetterboxArtPreset, identifier, letterboxBG, letterboxDetails, letterboxFrame,
              smoothTransitions, applyTintColors, bgTintColor, detailsTintColor, frameTintColor)
ENGINE_FIELDS(LetterboxArtConfiguration, defaultLetterboxArtPreset, mainMenuLetterboxArtPreset,
              gameOverLetterboxArtPreset, noArtLetterboxArtPreset, letterboxArtMapAssignments,
              identifiableLetterboxArtPresets)
ENGINE_FIELDS(LetterboxArtConfiguration::LetterboxArtMapAssignment, mapId, letterboxArtPreset)

void LetterboxArtConfiguration::ReadJson(const engine::Json& content) {
    // The base class reads first; what follows only checks the same content and changes no field.
    Asset::ReadJson(content);
    std::set<int> maps;
    for (engine::Json assignment : content["letterboxArtMapAssignments"]) {
        int map = 0;
        // An entry without a readable mapId is passed over. Of three entries for maps 4, 7 and 4,
        // the third is reported, since insert finds 4 already there.
        if (assignment["mapId"].ReadNumber(map) && !maps.insert(map).second)
            assignment.Report("map " + std::to_string(map) + " has its art further up");
    }
}

engine::Sprite* LetterboxArtPreset::SpriteForLayer(LetterboxLayer layer) const {
    switch (layer) {
        case LetterboxLayer::BG:
            return letterboxBG;
        case LetterboxLayer::Details:
            return letterboxDetails;
        case LetterboxLayer::Frame:
            return letterboxFrame;
    }
    // Reached only by a value that is none of the three layers.
    return nullptr;
}

engine::Color LetterboxArtPreset::TintColorForLayer(LetterboxLayer layer) const {
    switch (layer) {
        case LetterboxLayer::BG:
            return bgTintColor;
        case LetterboxLayer::Details:
            return detailsTintColor;
        case LetterboxLayer::Frame:
            return frameTintColor;
    }
    // White, like the default of the tint fields.
    return {1, 1, 1, 1};
}

}  // namespace Plotwright
