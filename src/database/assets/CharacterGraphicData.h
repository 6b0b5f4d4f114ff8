#pragma once

#include <array>

#include "database/records/RPGDir.h"
#include "engine/kernel/Asset.h"
#include "engine/picture/Sprite.h"

namespace Plotwright {

// How somebody looks on the map: a picture of three frames of walking in each of four rows, who
// faces down, left, right and up. Loaded from that picture, "art/people/Ember.png".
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

protected:
    void ReadFile(const std::string& path) override;

private:
    std::array<Row, DIR_COUNT> m_rows;
};

}  // namespace Plotwright
