#pragma once

#include <string>

#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// The kinds of assets that savegames and move routes know by a key.
enum class CachedAssetType { Audio, HapticClip, Animation, PictureUISprite };
ENUM_NAMES(CachedAssetType, Audio, HapticClip, Animation, PictureUISprite)

// An asset by its key in the CachedAssetDatabase, found when it is asked for and then kept.
class RetrievableCachedAssetObject {
    ENGINE_RECORD(RetrievableCachedAssetObject)

    RetrievableCachedAssetObject() = default;
    RetrievableCachedAssetObject(std::string assetKey, CachedAssetType dataType)
        : assetKey(std::move(assetKey)), dataType(dataType) {}

    std::string assetKey;
    CachedAssetType dataType = CachedAssetType::Audio;

    engine::Asset* GetObject();  // none when there is no such asset; the next call asks again

private:
    engine::Ref<engine::Asset> m_data;
};

}  // namespace Plotwright
