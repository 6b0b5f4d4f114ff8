#pragma once

#include <map>
#include <string>
#include <unordered_map>

#include "core/containers/SDictionary.h"
#include "core/managers/GameManagementBehaviour.h"
#include "database/assets/CharacterGraphicData.h"
#include "database/assets/IndexedStringKey.h"
#include "engine/picture/TileSheet.h"

namespace Plotwright {

// Finds the pictures that records and savegames name by a key. A picture is there once it lies in
// its folder of game/art/: people/ (character sheets; of two people ["Town", 1] is Town_1.png),
// faces/, tiles/ and parallaxes/. None is given for what isn't there.
class GraphicsDatabase final : public GameManagementBehaviour<GraphicsDatabase> {
    ENGINE_CLASS(GraphicsDatabase, engine::Component)

public:
    // The pictures of a button on each kind of device.
    struct ControlIconData {
        ENGINE_RECORD(ControlIconData)
        engine::Ref<engine::Sprite> switchIcon, xboxIcon, playStationIcon, genericKeyboardIcon,
            playStationSwapXOIcon, touchIcon;
        // A key that is the same on every keyboard, for those whose letters lie elsewhere. None:
        // the generic one is.
        engine::Ref<engine::Sprite> anyKeyboardIcon;
    };

    // By the name of the sprite that stands in texts and records.
    SDictionary<std::string, ControlIconData> controlIconData;
    // What texts write for the icon of a control.
    SDictionary<std::string, engine::Ref<engine::Sprite>> stringTagsToControlIcons;

    // Letter case doesn't matter.
    engine::Sprite* GetFaceGraphic(const std::string& faceName, int faceIndex);
    engine::Sprite* GetFaceGraphic(const std::string& fullKeyName);  // "Ember_0"
    engine::Sprite* GetParallaxBackgroundSprite(const std::string& key);
    CharacterGraphicData* GetCharacterGraphicData(const IndexedStringKey& key);
    // ["Village", 12] is the tile of that number in the map editor.
    engine::Tile* GetExplicitTile(const IndexedStringKey& key);
    engine::Sprite* GetExplicitTilesetSprite(const IndexedStringKey& key);

    std::vector<std::string> GetNames(const std::string& folder);  // of its pictures, "people"
    // What is wrong with a name that authored content gives; empty: nothing.
    static std::string ProblemOf(const std::string& folder, const std::string& name);
    static std::string ProblemOf(const IndexedStringKey& character);
    static std::string ProblemOfFace(const std::string& faceName, int faceIndex);

    // The icon for the device in use, for a sprite that stands for a control.
    engine::Sprite* GetControlIcon(const std::string& originalSpriteName) const;
    engine::Sprite* GetControlIcon(const engine::Sprite* originalSprite) const;

private:
    // Each picture's address, by its name in lower case.
    const std::map<std::string, std::string>& FilesIn(const std::string& folder);
    template <class T>
    T* Find(const std::string& folder, const std::string& name, const std::string& part = "");

    std::unordered_map<std::string, std::map<std::string, std::string>> m_files;  // by folder
    // Keeps in memory what was asked for once.
    std::unordered_map<std::string, engine::Ref<engine::Asset>> m_found;
};

}  // namespace Plotwright
