#include "database/assets/GraphicsDatabase.h"

#include <algorithm>
#include <filesystem>

#include "core/containers/SDictionaryType.h"
#include "core/utilities/Text.h"
#include "engine/kernel/Game.h"

namespace Plotwright {

ENGINE_FIELDS(GraphicsDatabase, controlIconData, stringTagsToControlIcons)
ENGINE_FIELDS(GraphicsDatabase::ControlIconData, switchIcon, xboxIcon, playStationIcon,
              genericKeyboardIcon, playStationSwapXOIcon, touchIcon)

using engine::Sprite;

const std::string* GraphicsDatabase::FileOf(const std::string& folder, const std::string& name) {
    auto [known, isNew] = m_files.try_emplace(folder);
    if (isNew) {
        std::string address = "art/" + folder + "/";
        std::error_code isMissing;
        for (const auto& file : std::filesystem::directory_iterator(
                 engine::Game::Current().options.content + "/" + address, isMissing))
            if (file.path().extension() == ".png")
                known->second[UtilityFunctions::ToLowerCase(file.path().stem())] =
                    address + file.path().filename().string();
    }
    auto file = known->second.find(UtilityFunctions::ToLowerCase(name));
    return file == known->second.end() ? nullptr : &file->second;
}

template <class T>
T* GraphicsDatabase::Find(const std::string& folder, const std::string& name,
                          const std::string& part) {
    const std::string* file = FileOf(folder, name);
    if (!file) return nullptr;
    engine::Ref<engine::Asset>& asset = m_found[*file + part];
    if (!asset) asset = engine::Asset::Load<T>(*file + part);
    return static_cast<T*>(asset.Get());
}

Sprite* GraphicsDatabase::GetFaceGraphic(const std::string& faceName, int faceIndex) {
    return GetFaceGraphic(faceName + "_" + std::to_string(faceIndex));
}
Sprite* GraphicsDatabase::GetFaceGraphic(const std::string& fullKeyName) {
    size_t end = fullKeyName.rfind('_');
    if (end == fullKeyName.npos) return nullptr;
    return Find<Sprite>("faces", fullKeyName.substr(0, end), "#" + fullKeyName.substr(end + 1));
}

Sprite* GraphicsDatabase::GetParallaxBackgroundSprite(const std::string& key) {
    return Find<Sprite>("parallaxes", key);
}

CharacterGraphicData* GraphicsDatabase::GetCharacterGraphicData(const IndexedStringKey& key) {
    if (key.KeyIsEmpty() || key.index() < 0) return nullptr;
    return Find<CharacterGraphicData>("people", key.index() == 0 ? key.key() : key.ToString());
}

Sprite* GraphicsDatabase::GetExplicitTilesetSprite(const IndexedStringKey& key) {
    if (key.KeyIsEmpty() || key.index() < 0) return nullptr;
    return Find<Sprite>("tiles", key.key(), "#" + std::to_string(key.index()));
}

Sprite* GraphicsDatabase::GetControlIcon(const std::string& originalSpriteName) const {
    const ControlIconData* icons = controlIconData.TryGetValue(originalSpriteName);
    return icons ? icons->touchIcon.Get() : nullptr;
}
Sprite* GraphicsDatabase::GetControlIcon(const Sprite* originalSprite) const {
    return originalSprite ? GetControlIcon(originalSprite->Name()) : nullptr;
}

}  // namespace Plotwright
