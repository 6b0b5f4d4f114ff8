#pragma once

#include <array>
#include <string>
#include <vector>

#include "database/records/RPGDir.h"
#include "engine/kernel/Asset.h"
#include "engine/picture/Sprite.h"

namespace Plotwright {

// How somebody looks on the map: a picture of three frames of walking in each of four rows, who
// faces down, left, right and up. Loaded from that picture, "art/people/Ember.png". What the frames
// of a thing show can be told beside it, in "art/people/Chest.frames.json".
class CharacterGraphicData : public engine::Asset {
    ENGINE_CLASS(CharacterGraphicData, engine::Asset)

public:
    static constexpr int DIR_COUNT = 4, FRAME_COUNT = 3;
    using Row = std::array<engine::Ref<engine::Sprite>, FRAME_COUNT>;

    // An index that isn't there throws, here and below.
    engine::Sprite* At(int dirIndexer, int frameIndexer) const;
    const Row* GetDirSpriteArray(int dirIndexer) const;  // none for another index
    const Row& GetDirSpriteArray(RPGDir4 direction) const;
    void SetSpriteAtIndex(int spriteIndex, engine::Sprite* sprite);  // counted row by row

    // --- What the frames show, in a few words for authors. Another direction throws.
    using Descriptions = std::array<std::string, FRAME_COUNT>;
    const Descriptions& SpriteDescriptionsForDirection(RPGDir4 rpgDir) const;
    const std::string& SpriteDescription(RPGDir4 rpgDir, int frameIndex) const;
    void SetSpriteDescription(RPGDir4 rpgDir, int frameIndex, const std::string& description);
    std::vector<std::string> AllSpriteDescriptions() const;  // row by row

protected:
    void ReadFile(const std::string& path) override;

private:
    std::array<Row, DIR_COUNT> m_rows;
    Descriptions downSpriteDescriptions, leftSpriteDescriptions, rightSpriteDescriptions,
        upSpriteDescriptions;
};

}  // namespace Plotwright
