#pragma once

#include <unordered_map>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "database/assets/RetrievableCachedAssetObject.h"

namespace Plotwright {

// An asset that has a key of its own.
struct CachedAssetObject {
    std::string baseKey;
    CachedAssetType dataType = CachedAssetType::Audio;
    std::string address;

    engine::Asset* GetData() const;  // loads it if need be; none when it isn't there
    RetrievableCachedAssetObject ToRetrievableCachedAssetObject() const {
        return {baseKey, dataType};
    }
};

// The keys, as files write them:
//     {"PictureUISprite": {"sky": "art/pictures/Sky.png"}, "Audio": {"bell": "sound/Bell.ogg"}}
class CachedAssetDatabaseCollection : public engine::Asset {
    ENGINE_CLASS(CachedAssetDatabaseCollection, engine::Asset)

public:
    std::vector<CachedAssetObject> cachedAssets;

private:
    void ReadJson(const engine::Json& content) override;
};

// Finds assets that savegames, pictures on the screen and move routes name by a key. The key of an
// asset never changes, wherever its file goes.
class CachedAssetDatabase final : public GameManagementBehaviour<CachedAssetDatabase> {
    ENGINE_CLASS(CachedAssetDatabase, engine::Component)

public:
    using DataType = CachedAssetType;

    engine::Ref<CachedAssetDatabaseCollection> globalCachedAssets;

    static std::string GetKey(const std::string& baseKey,
                              DataType dataType);  // "sky_PictureUISprite"
    static std::string GetKey(const CachedAssetObject& asset) {
        return GetKey(asset.baseKey, asset.dataType);
    }
    void GenerateGlobalAssetsDictionary();
    engine::Asset* GetData(const std::string& baseKey, DataType dataType) const;
    // What is wrong with a key that a file names; nothing if it is there. It needs no instance, so
    // that what is read before the first scene is checked, too.
    static std::string ProblemOf(const std::string& baseKey, DataType dataType);

private:
    void OnAwake() override { GenerateGlobalAssetsDictionary(); }

    std::unordered_map<std::string, CachedAssetObject> m_globalAssets;
};

}  // namespace Plotwright
