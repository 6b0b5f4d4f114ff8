/*
 * Cuts a walking picture into a grid of sprites, one row for each direction, and keeps a short
 * description beside each sprite. ReadFile fills the grid through SetSpriteAtIndex and then reads
 * the descriptions from a second file, if there is one. Sprites are found by the number of their
 * row, descriptions by direction, and RURUrezaUtils converts between the two.
 */
#include "database/assets/CharacterGraphicData.h"

#include <filesystem>
#include <stdexcept>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

// The sprites aren't among the fields, since ReadFile takes them from the picture; the description
// file only fills these four.
ENGINE_FIELDS(CharacterGraphicData, downSpriteDescriptions, leftSpriteDescriptions,
              rightSpriteDescriptions, upSpriteDescriptions)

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
    // Both indices are checked by now, but the sprite itself is null if none was set.
    return (*row)[static_cast<size_t>(frameIndexer)];
}

const CharacterGraphicData::Row* CharacterGraphicData::GetDirSpriteArray(int dirIndexer) const {
    // A negative index becomes a huge number here, so the one comparison below refuses it, too.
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
    // Index 7 is row 7 / 3 = 2 and column 7 % 3 = 1.
    m_rows[index / FRAME_COUNT][index % FRAME_COUNT] = sprite;
    const RPGDir4 direction = RURUrezaUtils::DirIndexerToRPGDir4(spriteIndex / FRAME_COUNT);
    const int column = spriteIndex % FRAME_COUNT;
    if (!SpriteDescription(direction, column).empty())
        engine::LogWarning("CharacterGraphicData - " + name + ": updated Sprite for direction " +
                           engine::EnumName(direction) + " with frame index " +
                           std::to_string(column) +
                           " that already had a sprite description defined for it - description "
                           "may need updating if new sprite is different.");
}

// --- What the frames show

const CharacterGraphicData::Descriptions& CharacterGraphicData::SpriteDescriptionsForDirection(
    RPGDir4 rpgDir) const {
    switch (rpgDir) {
        case RPGDir4::Down:
            return downSpriteDescriptions;
        case RPGDir4::Left:
            return leftSpriteDescriptions;
        case RPGDir4::Right:
            return rightSpriteDescriptions;
        case RPGDir4::Up:
            return upSpriteDescriptions;
        // An enum can hold a number that none of its names has, so this can be reached.
        default:
            throw std::out_of_range("rpgDir");
    }
}
const std::string& CharacterGraphicData::SpriteDescription(RPGDir4 rpgDir, int frameIndex) const {
    // at() throws for a column beyond the last, and for a negative one, which the cast makes huge.
    return SpriteDescriptionsForDirection(rpgDir).at(static_cast<size_t>(frameIndex));
}
void CharacterGraphicData::SetSpriteDescription(RPGDir4 rpgDir, int frameIndex,
                                                const std::string& description) {
    // Goes through the reading method for its checks of direction and column. Casting the const
    // away is allowed because this method isn't const, so the string belongs to an object that may
    // be changed.
    const_cast<std::string&>(SpriteDescription(rpgDir, frameIndex)) = description;
}

std::vector<std::string> CharacterGraphicData::AllSpriteDescriptions() const {
    std::vector<std::string> all;
    // This gives 12 texts, empty ones included. The order of the rows has to stay the one that
    // SetSpriteAtIndex counts in, so that text 7 belongs to sprite 7.
    for (const Descriptions& row : {downSpriteDescriptions, leftSpriteDescriptions,
                                    rightSpriteDescriptions, upSpriteDescriptions})
        all.insert(all.end(), row.begin(), row.end());
    return all;
}

void CharacterGraphicData::ReadFile(const std::string& path) {
    // The sprites come before the descriptions: SetSpriteAtIndex warns about a frame that is
    // already described, which would otherwise happen while loading.
    for (int i = 0; i < DIR_COUNT * FRAME_COUNT; ++i)
        SetSpriteAtIndex(i, Load<engine::Sprite>(Address() + "#" + std::to_string(i)));
    // Makes "art/people/Chest.frames.json" of "art/people/Chest.png". The name needs a point, or
    // replace() throws.
    auto described = [](std::string file) {
        return file.replace(file.rfind('.'), file.npos, ".frames.json");
    };
    // With an error code exists() doesn't throw. Without such a file the descriptions stay as they
    // are.
    if (std::error_code error; std::filesystem::exists(described(path), error))
        ReadJson(engine::JsonDocument::FromFile(described(path), described(Address()))->root());
}

}  // namespace Plotwright
