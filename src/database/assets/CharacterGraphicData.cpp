#include "database/assets/CharacterGraphicData.h"

#include <stdexcept>

#include "engine/data/Fields.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(CharacterGraphicData)

engine::Sprite* CharacterGraphicData::At(int dirIndexer, int frameIndexer) const {
    const Row* row = GetDirSpriteArray(dirIndexer);
    if (!row)
        throw std::out_of_range("CharacterGraphicData; invalid dirIndexer " +
                                std::to_string(dirIndexer) +
                                ". dirIndexer must be in the range of 0-3 and correspond to a "
                                "direction. frameIndexer: " +
                                std::to_string(frameIndexer));
    if (frameIndexer < 0 || frameIndexer >= FRAME_COUNT)
        throw std::out_of_range(
            "CharacterGraphicData: frame index out of range. dirIndexer: " +
            std::to_string(dirIndexer) + "; frameIndexer: " + std::to_string(frameIndexer) +
            "; Length of Sprite[] at dirIndexer: " + std::to_string(FRAME_COUNT));
    return (*row)[static_cast<size_t>(frameIndexer)];
}

const CharacterGraphicData::Row* CharacterGraphicData::GetDirSpriteArray(int dirIndexer) const {
    auto index = static_cast<size_t>(dirIndexer);
    return index < m_rows.size() ? &m_rows[index] : nullptr;
}
const CharacterGraphicData::Row& CharacterGraphicData::GetDirSpriteArray(RPGDir4 direction) const {
    if (const Row* row = GetDirSpriteArray(RURUrezaUtils::RPGDir4ToDirIndexer(direction)))
        return *row;
    throw std::out_of_range("direction");
}

void CharacterGraphicData::SetSpriteAtIndex(int spriteIndex, engine::Sprite* sprite) {
    if (spriteIndex < 0 || spriteIndex >= DIR_COUNT * FRAME_COUNT)
        throw std::out_of_range("SetSpriteAtIndex; spriteIndex out of range: " +
                                std::to_string(spriteIndex));
    auto index = static_cast<size_t>(spriteIndex);
    m_rows[index / FRAME_COUNT][index % FRAME_COUNT] = sprite;
}

void CharacterGraphicData::ReadFile(const std::string&) {
    for (int i = 0; i < DIR_COUNT * FRAME_COUNT; ++i)
        SetSpriteAtIndex(i, Load<engine::Sprite>(Address() + "#" + std::to_string(i)));
}

}  // namespace Plotwright
