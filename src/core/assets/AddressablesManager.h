#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/BackgroundLoad.h"

namespace Plotwright {

// What a load brought, to be read once its routine is over. None when there is no such asset.
template <std::derived_from<engine::Asset> T>
struct AddressableLoadResult {
    engine::Ref<T> value;
};

// Loads content that no scene refers to, and keeps it until it is released: one asset, or all of a
// category once nothing needs them any more, as after a battle.
//
//     auto flame = std::make_shared<AddressableLoadResult<SoundClip>>();
//     co_await RPGAddressablesManager::Instance()->LoadAsset("sound/Flame.ogg", Audio, flame);
//     if (flame->value) ...
template <class Manager, class Category>
class AddressablesManager : public GameManagementBehaviour<Manager> {
public:
    // The load is over on a later frame. Each load that finds its asset needs a release of its own.
    template <std::derived_from<engine::Asset> T>
    engine::Routine LoadAsset(std::string path, Category category,
                              std::shared_ptr<AddressableLoadResult<T>> loadResultClass) {
        return LoadAsset<T>(std::move(path), category,
                            [loadResultClass](T* asset) { loadResultClass->value = asset; });
    }
    // Calls `action` with the asset, if there is one. Without an action nothing is kept.
    template <std::derived_from<engine::Asset> T>
    engine::Routine LoadAsset(std::string path, Category category, std::function<void(T*)> action) {
        engine::BackgroundLoad load;
        engine::Ref<T> asset = load.Load<T>(path);
        do co_await engine::NextFrame();
        while (!load.IsDone());
        if (!asset || !action) co_return;
        m_loadedAddressables[category].push_back(asset.Get());
        action(asset);
    }

    // Assets that nobody refers to any more are gone when the frame ends.
    // False when the category doesn't have it.
    bool ReleaseAsset(const engine::Asset* asset, Category category) {
        auto& assets = m_loadedAddressables[category];
        auto found = std::ranges::find(assets, asset, &engine::Ref<engine::Asset>::Get);
        if (found == assets.end()) return false;
        assets.erase(found);
        engine::Asset::UnloadUnused();
        return true;
    }
    void ReleaseAssets(Category category) {
        m_loadedAddressables.erase(category);
        engine::Asset::UnloadUnused();
    }

private:
    // References keep an asset from being unloaded with those that nobody uses.
    std::map<Category, std::vector<engine::Ref<engine::Asset>>> m_loadedAddressables;
};

}  // namespace Plotwright
