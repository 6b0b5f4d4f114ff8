/*
 * Maps a key and a kind of asset to an address, and loads the asset when somebody asks for it. The
 * collection reads the keys from JSON into a flat list, and GenerateGlobalAssetsDictionary turns
 * that list into the dictionary that GetData searches. The dictionary is a copy, so it has to be
 * generated again when globalCachedAssets changes.
 */
#include "database/assets/CachedAssetDatabase.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/data/Files.h"

namespace Plotwright {

ENGINE_FIELDS(CachedAssetDatabaseCollection)
ENGINE_FIELDS(CachedAssetDatabase, globalCachedAssets)

engine::Asset* CachedAssetObject::GetData() const {
    // The number of the CachedAssetType picks the class, so this order must match the order of
    // that enum.
    constexpr const char* classes[] = {"SoundClip", "HapticClip", "AnimationData", "Sprite"};
    const engine::Class* type = engine::Class::Find(classes[static_cast<size_t>(dataType)]);
    return type ? engine::Asset::Load(*type, address) : nullptr;
}

void CachedAssetDatabaseCollection::ReadJson(const engine::Json& content) {
    for (engine::Json kind : content) {
        // The asset's own class name stands beside the kinds and isn't one of them.
        if (kind.key() == "class") continue;
        auto type = engine::EnumFromName<CachedAssetType>(kind.key());
        if (!type) {
            kind.Name().ReportExpected("Audio, HapticClip, Animation or PictureUISprite");
            continue;
        }
        for (engine::Json asset : kind) {
            // Looking a key up gives one entry, so a key that is written twice shows as an entry
            // that differs from what its key finds.
            if (!asset.IsText() || kind[asset.key()] != asset) {
                asset.Report("a key stands here once, with the address of its asset");
                continue;
            }
            const std::string address(asset.Text());
            // Only the file part of the address is looked for. The entry is kept even if the file
            // isn't there.
            if (!engine::IsInContent(engine::Asset::SplitAddress(address).first))
                asset.Report("there is no " + address);
            cachedAssets.push_back({std::string(asset.key()), *type, address});
        }
    }
}

std::string CachedAssetDatabase::GetKey(const std::string& baseKey, DataType dataType) {
    return baseKey + "_" + engine::EnumName(dataType);
}

std::string CachedAssetDatabase::ProblemOf(const std::string& baseKey, DataType dataType) {
    // What the running instance knows is accepted first; the file is only asked for other keys. If
    // the file can't be loaded, no key is reported.
    if (HasInstance() && Instance()->m_globalAssets.contains(GetKey(baseKey, dataType))) return "";
    const std::string file = "database/CachedAssets.json";
    if (!engine::IsInContent(file)) return "";  // a test's game
    const auto* known = engine::Asset::Load<CachedAssetDatabaseCollection>(file);
    if (!known || std::ranges::any_of(known->cachedAssets, [&](const CachedAssetObject& asset) {
            return asset.dataType == dataType && asset.baseKey == baseKey;
        }))
        return "";
    const std::string kind =
        dataType == DataType::PictureUISprite ? "picture" : engine::EnumName(dataType);
    return file + " has no " + kind + " \"" + baseKey + "\"";
}

void CachedAssetDatabase::GenerateGlobalAssetsDictionary() {
    m_globalAssets.clear();
    if (!globalCachedAssets) return;
    // The kind is part of the dictionary's key, so a sound and a picture may share a base key. Of
    // two entries with the same key and kind, the first stays.
    for (const CachedAssetObject& asset : globalCachedAssets->cachedAssets)
        m_globalAssets.try_emplace(GetKey(asset), asset);
}

engine::Asset* CachedAssetDatabase::GetData(const std::string& baseKey, DataType dataType) const {
    auto found = m_globalAssets.find(GetKey(baseKey, dataType));
    return found == m_globalAssets.end() ? nullptr : found->second.GetData();
}

}  // namespace Plotwright
