#pragma once

#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/kernel/Asset.h"
#include "engine/math/Color.h"
#include "engine/picture/Sprite.h"

namespace Plotwright {

enum class LetterboxLayer { BG, Details, Frame };
ENUM_NAMES(LetterboxLayer, BG, Details, Frame)

// What fills a screen beside the game's own view: three pictures, one before the other.
class LetterboxArtPreset : public engine::Asset {
    ENGINE_CLASS(LetterboxArtPreset, engine::Asset)

public:
    std::string identifier;  // by which commands ask for it
    engine::Ref<engine::Sprite> letterboxBG, letterboxDetails, letterboxFrame;
    bool smoothTransitions = true;
    bool applyTintColors = false;
    engine::Color bgTintColor{1, 1, 1, 1}, detailsTintColor{1, 1, 1, 1}, frameTintColor{1, 1, 1, 1};

    engine::Sprite* SpriteForLayer(LetterboxLayer layer) const;
    // Whether or not it is applied.
    engine::Color TintColorForLayer(LetterboxLayer layer) const;
};

// Which of them the game shows where.
class LetterboxArtConfiguration : public engine::Asset {
    ENGINE_CLASS(LetterboxArtConfiguration, engine::Asset)

public:
    struct LetterboxArtMapAssignment {
        ENGINE_RECORD(LetterboxArtMapAssignment)
        int mapId = 0;
        engine::Ref<LetterboxArtPreset> letterboxArtPreset;
    };

    engine::Ref<LetterboxArtPreset> defaultLetterboxArtPreset, mainMenuLetterboxArtPreset,
        gameOverLetterboxArtPreset, noArtLetterboxArtPreset;
    std::vector<LetterboxArtMapAssignment> letterboxArtMapAssignments;
    std::vector<engine::Ref<LetterboxArtPreset>> identifiableLetterboxArtPresets;

    // For imports (src/import/): in place of what the map had; none leaves it the default one.
    void AssignPresetToMap(LetterboxArtPreset* letterboxPresetOption, int mapId);

private:
    void ReadJson(const engine::Json& content) override;
};

}  // namespace Plotwright
