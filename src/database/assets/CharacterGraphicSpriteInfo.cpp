/*
 * Holds the choice of one picture, either a tile or a frame of a character's sheet, and fetches it
 * from GraphicsDatabase when it is first needed. Changing the key or the kind through the setters
 * drops the fetched pictures, so that the getters fetch again. The frame is kept as a position in
 * frameOrdering, while the sheet is read by column. ReadFrom accepts a savegame's fields or a
 * shorter form that people write.
 */
#include "database/assets/CharacterGraphicSpriteInfo.h"

#include <algorithm>
#include <stdexcept>

#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(CharacterGraphicSpriteInfo, m_isExplicitTilesetGraphic, explicitTileId,
              m_graphicIndexedStringKey, m_dashingGraphicIndexedStringKey, m_rpgDir4, m_frame)

using Info = CharacterGraphicSpriteInfo;
constexpr int lastFrame = static_cast<int>(Info::frameOrdering.size()) - 1;

Info::CharacterGraphicSpriteInfo(bool isExplicitTilesetGraphic, IndexedStringKey key,
                                 int explicitTileId, RPGDir4 rpgDir4, int frameIndexer)
    : explicitTileId(explicitTileId),
      m_isExplicitTilesetGraphic(isExplicitTilesetGraphic),
      m_rpgDir4(rpgDir4) {
    // Set in the body and not in the list above, because the setter also derives the key for
    // dashing.
    SetGraphicIndexedStringKey(key);
    SetFrameIndexer(frameIndexer);
}

Info Info::Empty() { return {false, IndexedStringKey::Empty, 0, RPGDir4::Up, 0}; }
Info Info::ActorDefault() { return {false, {ACTOR_CHARACTER_GRAPHIC_KEY, 0}, 0, RPGDir4::Up, 0}; }

void Info::SetIsExplicitTilesetGraphic(bool isExplicit) {
    // The comparison has to come before the assignment, or a change would go unnoticed and the old
    // picture would stay.
    if (isExplicit != m_isExplicitTilesetGraphic) ForgetPictures();
    m_isExplicitTilesetGraphic = isExplicit;
    if (!isExplicit) explicitTileId = 0;
}

void Info::SetGraphicIndexedStringKey(const IndexedStringKey& key) {
    if (key != m_graphicIndexedStringKey) ForgetPictures();
    m_graphicIndexedStringKey = key;
    // "Ember" gives "Ember[dsh]" with the same index. Both keys change together, so that GetSprite
    // doesn't mix two characters.
    m_dashingGraphicIndexedStringKey = {key.key() + "[dsh]", key.index()};
}

void Info::SetCharacterGraphicIndexedStringKey(const IndexedStringKey& key) {
    SetIsExplicitTilesetGraphic(false);
    SetGraphicIndexedStringKey(key);
}

void Info::ForgetPictures() {
    m_explicitTilesetSprite = nullptr;
    m_characterGraphicData = m_dashingCharacterGraphicData = nullptr;
}

// Takes a position in frameOrdering, where SetFrameIndexer takes a column of the sheet. A wrong
// value throws here.
void Info::SetFrame(int frame) {
    if (frame < 0 || frame > lastFrame)
        throw std::out_of_range("frameIndexer could not be set to value: " + std::to_string(frame) +
                                ". Out of range. value must be between 0 and " +
                                std::to_string(lastFrame));
    m_frame = frame;
}

void Info::SetFrameIndexer(int frameIndexer) {
    // Finds the first position at which this column comes, also if the ordering has it more than
    // once. For an unknown column the frame stays as it was and an error is logged.
    auto position = std::ranges::find(frameOrdering, frameIndexer);
    if (position != frameOrdering.end())
        m_frame = static_cast<int>(position - frameOrdering.begin());
    else
        engine::LogError(
            "SetFrameIndexer; frameIndexer out of range: " + std::to_string(frameIndexer) +
            ".Must be >= 0 and < " + std::to_string(CharacterGraphicData::FRAME_COUNT));
}

engine::Sprite* Info::explicitSprite() const {
    if (!m_isExplicitTilesetGraphic || IsEmptySprite()) return nullptr;
    // The fetched sprite is remembered, even though the method is const. A null result isn't, so
    // the next call asks the database again.
    if (!m_explicitTilesetSprite)
        m_explicitTilesetSprite =
            GraphicsDatabase::Instance()->GetExplicitTilesetSprite(m_graphicIndexedStringKey);
    return m_explicitTilesetSprite;
}
CharacterGraphicData* Info::characterGraphicData() const {
    // A tile has no sheet, so callers get null for it and needn't check the kind themselves.
    if (m_isExplicitTilesetGraphic || IsEmptySprite()) return nullptr;
    if (!m_characterGraphicData)
        m_characterGraphicData =
            GraphicsDatabase::Instance()->GetCharacterGraphicData(m_graphicIndexedStringKey);
    return m_characterGraphicData;
}
CharacterGraphicData* Info::dashingCharacterGraphicData() const {
    if (m_isExplicitTilesetGraphic || IsEmptySprite()) return nullptr;
    if (!m_dashingCharacterGraphicData)
        m_dashingCharacterGraphicData =
            GraphicsDatabase::Instance()->GetCharacterGraphicData(m_dashingGraphicIndexedStringKey);
    return m_dashingCharacterGraphicData;
}

engine::Sprite* Info::GetSprite(bool isDashing) const {
    if (m_isExplicitTilesetGraphic) return explicitSprite();
    CharacterGraphicData* sheet = isDashing ? dashingCharacterGraphicData() : nullptr;
    // Somebody without a sheet for dashing is shown with the ordinary one.
    if (!sheet) sheet = characterGraphicData();
    if (!sheet) return nullptr;
    // Asking by number gives null for a row that isn't there, where the overload for a direction
    // throws.
    auto* row = sheet->GetDirSpriteArray(RURUrezaUtils::RPGDir4ToDirIndexer(m_rpgDir4));
    return row ? (*row)[static_cast<size_t>(Column())].Get() : nullptr;
}

bool Info::SpriteIsMissingError() const {
    // Having no graphic at all is a valid choice and no error. A sheet for dashing that can't be
    // found doesn't count either, as GetSprite does without it.
    if (IsEmptySprite()) return false;
    return m_isExplicitTilesetGraphic ? !explicitSprite() : !characterGraphicData();
}

std::string Info::FrameDescription(FrameDescriptionMode mode) const {
    switch (mode) {
        case FrameDescriptionMode::SetCharFormat:
            // The direction is written as its number in the enum, and the frame as its column.
            return m_graphicIndexedStringKey.key() + ", " +
                   std::to_string(m_graphicIndexedStringKey.index()) + ", " +
                   std::to_string(static_cast<int>(m_rpgDir4)) + ", " + std::to_string(Column());
        case FrameDescriptionMode::SpriteDescription: {
            const CharacterGraphicData* sheet = characterGraphicData();
            // A tile ends up here without a sheet, too, and so gets the placeholder.
            return sheet ? sheet->SpriteDescription(m_rpgDir4, Column()) : "[Undetermined]";
        }
    }
    // Reached only with a number that isn't one of the modes handled above.
    throw std::out_of_range("mode");
}

// The frame shown here is the position in frameOrdering, so it can differ from the column that
// FrameDescription writes.
std::string Info::ToString() const {
    return "{" +
           (m_isExplicitTilesetGraphic ? "tile " + std::to_string(explicitTileId) + " of "
                                       : std::string()) +
           m_graphicIndexedStringKey.ToString() + ", " + engine::EnumName(m_rpgDir4) + ", frame " +
           std::to_string(m_frame) + "}";
}

namespace {

// The form that people write.
struct Authored {
    ENGINE_RECORD(Authored)
    IndexedStringKey graphic, tile;
    RPGDir4 facing = RPGDir4::Down;
};
ENGINE_FIELDS(Authored, graphic, tile, facing)

}  // namespace

void Info::ReadFrom(const engine::Json& from, engine::References& references) {
    // The field's name tells the two forms apart, as the one that people write doesn't have it.
    if (from["m_graphicIndexedStringKey"]) {  // a savegame's form
        ClassInfo().ReadFields(from, this, references);
        // The fields are filled without SetFrame, so its range is kept here. A bad frame from a
        // savegame becomes 0 and doesn't throw.
        if (m_frame < 0 || m_frame > lastFrame) m_frame = 0;
        return;
    }
    Authored authored;
    // A bare list is short for a graphic that faces down.
    if (from.IsList())
        engine::TypeOf<IndexedStringKey>().Read(from, &authored.graphic, references);
    else
        engine::TypeOf<Authored>().Read(from, &authored, references);
    // If both a tile and a graphic are written, the tile wins.
    bool isTile = !authored.tile.KeyIsEmpty();
    // This is a column, which the constructor turns into a position through SetFrameIndexer.
    // Assigning a whole new object also drops pictures that were fetched before.
    int standing = 1;  // the middle column
    *this = {isTile, isTile ? authored.tile : authored.graphic, isTile ? authored.tile.index() : 0,
             authored.facing, standing};
    const IndexedStringKey& key = m_graphicIndexedStringKey;
    // The key that ActorDefault uses isn't looked up among the graphics, so it is never reported.
    if (key.key() == ACTOR_CHARACTER_GRAPHIC_KEY) return;
    const std::string problem =
        isTile ? GraphicsDatabase::ProblemOf("tiles", key.key()) : GraphicsDatabase::ProblemOf(key);
    // The choice stays set even when its key is reported.
    if (!problem.empty()) from.Report(problem);
}

}  // namespace Plotwright
