/*
 * Turns the names that records hold into pictures, and says what is wrong with a name that has
 * none. Faces, parallaxes and character sheets go through Find, which looks the name up in the
 * list that FilesIn makes of a folder and keeps the loaded asset in m_found. The ProblemOf checks
 * read the same lists, so a check and a later lookup agree on which files exist. Tiles come
 * straight from their sheet's address instead, and control icons from controlIconData by the
 * device in use.
 */
#include "database/assets/GraphicsDatabase.h"

#include <algorithm>
#include <filesystem>

#include "core/containers/SDictionaryType.h"
#include "core/utilities/Text.h"
#include "engine/kernel/Game.h"
#include "services/input/InputSystemHelper.h"

namespace Plotwright {

ENGINE_FIELDS(GraphicsDatabase, controlIconData, stringTagsToControlIcons)
ENGINE_FIELDS(GraphicsDatabase::ControlIconData, switchIcon, xboxIcon, playStationIcon,
              genericKeyboardIcon, playStationSwapXOIcon, touchIcon, anyKeyboardIcon)

using engine::Sprite;

namespace {

// The first sheet of a name goes without a number: ["Ember", 0] gives "Ember", but ["Town", 1]
// gives "Town_1".
std::string FileOf(const IndexedStringKey& character) {
    return character.index() == 0 ? character.key() : character.ToString();
}

}  // namespace

const std::map<std::string, std::string>& GraphicsDatabase::FilesIn(const std::string& folder) {
    // A folder is read once and its list kept, even an empty one, so pictures added later go
    // unnoticed by this instance.
    auto [known, isNew] = m_files.try_emplace(folder);
    if (isNew) {
        std::string address = "art/" + folder + "/";
        // With an error code to fill, a folder that doesn't exist gives an empty list instead of
        // an exception.
        std::error_code isMissing;
        for (const auto& file : std::filesystem::directory_iterator(
                 engine::Game::Current().options.content + "/" + address, isMissing))
            if (file.path().extension() == ".png")
                known->second[UtilityFunctions::ToLowerCase(file.path().stem())] =
                    address + file.path().filename().string();
    }
    return known->second;
}

// Spelled as the files are, but in the order of the names in lower case.
std::vector<std::string> GraphicsDatabase::GetNames(const std::string& folder) {
    std::vector<std::string> names;
    for (const auto& [name, file] : FilesIn(folder))
        names.push_back(std::filesystem::path(file).stem());
    return names;
}

std::string GraphicsDatabase::ProblemOf(const std::string& folder, const std::string& name) {
    // An empty name asks for no picture, and without an instance there is no list to check
    // against; both count as no problem.
    if (name.empty() || !HasInstance() ||
        Instance()->FilesIn(folder).contains(UtilityFunctions::ToLowerCase(name)))
        return "";
    return "there is no art/" + folder + "/" + name + ".png";
}

template <class T>
T* GraphicsDatabase::Find(const std::string& folder, const std::string& name,
                          const std::string& part) {
    const auto& files = FilesIn(folder);
    auto file = files.find(UtilityFunctions::ToLowerCase(name));
    if (file == files.end()) return nullptr;
    // The part belongs to the key because the faces of a sheet share one file: "#0" and "#3" need
    // entries of their own. An entry that is still empty is loaded again by the next call.
    engine::Ref<engine::Asset>& asset = m_found[file->second + part];
    if (!asset) asset = engine::Asset::Load<T>(file->second + part);
    // Nothing checks this cast, so the same address and part must be asked for with the same T
    // each time.
    return static_cast<T*>(asset.Get());
}

Sprite* GraphicsDatabase::GetFaceGraphic(const std::string& faceName, int faceIndex) {
    return GetFaceGraphic(faceName + "_" + std::to_string(faceIndex));
}
Sprite* GraphicsDatabase::GetFaceGraphic(const std::string& fullKeyName) {
    // Only the last underscore counts, as names may have their own: "Town_Guard_3" is part "#3" of
    // "Town_Guard".
    size_t end = fullKeyName.rfind('_');
    if (end == fullKeyName.npos) return nullptr;
    return Find<Sprite>("faces", fullKeyName.substr(0, end), "#" + fullKeyName.substr(end + 1));
}

std::string GraphicsDatabase::ProblemOfFace(const std::string& faceName, int faceIndex) {
    const std::string problem = ProblemOf("faces", faceName);
    // Leaving here keeps names that aren't in the list away from at(), which would throw.
    if (!problem.empty() || faceName.empty() || !HasInstance()) return problem;
    const std::string& file =
        Instance()->FilesIn("faces").at(UtilityFunctions::ToLowerCase(faceName));
    const auto& sheet = *engine::Asset::Load<engine::Texture>(file);
    // Faces count from 0, so a sheet of 4 columns and 2 rows ends with face 7.
    const int last = sheet.columns * sheet.rows - 1;
    if (faceIndex >= 0 && faceIndex <= last) return "";
    return file + " has no face " + std::to_string(faceIndex) + ": they go from 0 to " +
           std::to_string(last);
}

Sprite* GraphicsDatabase::GetParallaxBackgroundSprite(const std::string& key) {
    return Find<Sprite>("parallaxes", key);
}

CharacterGraphicData* GraphicsDatabase::GetCharacterGraphicData(const IndexedStringKey& key) {
    if (key.KeyIsEmpty() || key.index() < 0) return nullptr;
    return Find<CharacterGraphicData>("people", FileOf(key));
}
std::string GraphicsDatabase::ProblemOf(const IndexedStringKey& character) {
    return character.KeyIsEmpty() ? "" : ProblemOf("people", FileOf(character));
}

Sprite* GraphicsDatabase::GetExplicitTilesetSprite(const IndexedStringKey& key) {
    const engine::Tile* tile = GetExplicitTile(key);
    return tile ? tile->sprite.Get() : nullptr;
}
engine::Tile* GraphicsDatabase::GetExplicitTile(const IndexedStringKey& key) {
    const auto* sheet = engine::Asset::Load<engine::TileSheet>("art/tiles/" + key.key() + ".tsj");
    // A negative index turns into a huge number and fails the bound below, just as one past the
    // end does.
    const auto number = static_cast<size_t>(key.index());
    return sheet && number < sheet->tiles.size() ? sheet->tiles[number].Get() : nullptr;
}

Sprite* GraphicsDatabase::GetControlIcon(const std::string& originalSpriteName) const {
    const ControlIconData* icons = controlIconData.TryGetValue(originalSpriteName);
    if (!icons) return nullptr;
    using enum InputSystemHelper::ControlIconsType;
    const auto type = InputSystemHelper::Instance()->controlIconsType();
    // Matters only to the default case below, which serves the types without a case of their own.
    const bool isForAnyKeyboard =
        type == KeyboardArrowKeys || !InputSystemHelper::UsesWASDKeyboardLayout();
    switch (type) {
        case Xbox:
            return icons->xboxIcon;
        case Playstation:
            return icons->playStationIcon;
        case Switch:
            return icons->switchIcon;
        case Touch:
            return icons->touchIcon;
        default:
            return isForAnyKeyboard && icons->anyKeyboardIcon ? icons->anyKeyboardIcon
                                                              : icons->genericKeyboardIcon;
    }
}
Sprite* GraphicsDatabase::GetControlIcon(const Sprite* originalSprite) const {
    return originalSprite ? GetControlIcon(originalSprite->Name()) : nullptr;
}

}  // namespace Plotwright
