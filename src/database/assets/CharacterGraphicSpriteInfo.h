#pragma once

#include <array>
#include <string>

#include "database/assets/CharacterGraphicData.h"
#include "database/assets/IndexedStringKey.h"

namespace Plotwright {

// What a character on the map shows: a sheet, whom it faces and the frame of its steps, or a single
// tile. A file writes the sheet, ["Ember", 0], or {"graphic": ["Ember", 0], "facing": "Left"} and
// for a tile {"tile": ["Village", 12]}.
class CharacterGraphicSpriteInfo {
    ENGINE_RECORD(CharacterGraphicSpriteInfo)

    // Stands for the sheet of whoever leads the party.
    static constexpr const char* ACTOR_CHARACTER_GRAPHIC_KEY = "<ACTOR_GRAPHIC>";
    // The sheet's column for each frame of a walk.
    static constexpr std::array frameOrdering = {1, 2, 1, 0};

    CharacterGraphicSpriteInfo() = default;
    CharacterGraphicSpriteInfo(bool isExplicitTilesetGraphic, IndexedStringKey key,
                               int explicitTileId, RPGDir4 rpgDir4, int frameIndexer);
    static CharacterGraphicSpriteInfo Empty();
    static CharacterGraphicSpriteInfo ActorDefault();

    // --- Sheet or tile
    bool isExplicitTilesetGraphic() const { return m_isExplicitTilesetGraphic; }
    void SetIsExplicitTilesetGraphic(bool isExplicit);
    int explicitTileId = 0;
    const IndexedStringKey& graphicIndexedStringKey() const { return m_graphicIndexedStringKey; }
    void SetGraphicIndexedStringKey(const IndexedStringKey& key);
    void SetCharacterGraphicIndexedStringKey(const IndexedStringKey& key);  // a sheet, no tile
    // The same name with "[dsh]": the sheet for who runs, if there is one.
    const IndexedStringKey& dashingGraphicIndexedStringKey() const {
        return m_dashingGraphicIndexedStringKey;
    }

    // --- Pose
    RPGDir4 rpgDir4() const { return m_rpgDir4; }
    void SetRPGDir4(RPGDir4 direction) { m_rpgDir4 = direction; }
    int frame() const { return m_frame; }
    void SetFrame(int frame);                // 0 to 3, or it throws
    void SetFrameIndexer(int frameIndexer);  // the first frame that shows this column

    // --- Pictures; none where there is none
    engine::Sprite* explicitSprite() const;
    CharacterGraphicData* characterGraphicData() const;
    CharacterGraphicData* dashingCharacterGraphicData() const;
    engine::Sprite* GetSprite(bool isDashing) const;
    bool IsEmptySprite() const { return m_graphicIndexedStringKey.KeyIsEmpty(); }
    bool SpriteIsMissingError() const;

    // What is shown: as "Chest, 0, 8, 1", by sheet, facing and column, or as the sheet describes
    // it.
    enum class FrameDescriptionMode { SetCharFormat, SpriteDescription };
    std::string FrameDescription(FrameDescriptionMode mode) const;
    std::string ToString() const;
    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    void ForgetPictures();
    int Column() const { return frameOrdering[static_cast<size_t>(m_frame)]; }

    bool m_isExplicitTilesetGraphic = false;
    IndexedStringKey m_graphicIndexedStringKey, m_dashingGraphicIndexedStringKey;
    RPGDir4 m_rpgDir4 = RPGDir4::Up;
    int m_frame = 0;
    // What was found for the keys. A picture that is missing is looked for again.
    mutable engine::Ref<engine::Sprite> m_explicitTilesetSprite;
    mutable engine::Ref<CharacterGraphicData> m_characterGraphicData, m_dashingCharacterGraphicData;
};

}  // namespace Plotwright
