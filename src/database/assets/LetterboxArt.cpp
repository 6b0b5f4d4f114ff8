#include "database/assets/LetterboxArt.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(LetterboxArtPreset, identifier, letterboxBG, letterboxDetails, letterboxFrame,
              smoothTransitions, applyTintColors, bgTintColor, detailsTintColor, frameTintColor)
ENGINE_FIELDS(LetterboxArtConfiguration, defaultLetterboxArtPreset, mainMenuLetterboxArtPreset,
              gameOverLetterboxArtPreset, noArtLetterboxArtPreset, letterboxArtMapAssignments,
              identifiableLetterboxArtPresets)
ENGINE_FIELDS(LetterboxArtConfiguration::LetterboxArtMapAssignment, mapId, letterboxArtPreset)

engine::Sprite* LetterboxArtPreset::SpriteForLayer(LetterboxLayer layer) const {
    switch (layer) {
        case LetterboxLayer::BG:
            return letterboxBG;
        case LetterboxLayer::Details:
            return letterboxDetails;
        case LetterboxLayer::Frame:
            return letterboxFrame;
    }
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
    return {1, 1, 1, 1};
}

}  // namespace Plotwright
