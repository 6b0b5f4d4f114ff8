#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// Loads content that no scene refers to, and keeps it until it is released: one asset, or all of a
// category once nothing needs them any more, as after a battle.
template <class Manager, class Category>
class AddressablesManager : public GameManagementBehaviour<Manager> {
public:
    // None when there is no such asset. Each load needs a release of its own.
    template <std::derived_from<engine::Asset> T>
    T* LoadAsset(std::string_view path, Category category) {
        T* asset = engine::Asset::Load<T>(path);
        if (asset) m_loadedAddressables[category].push_back(asset);
        return asset;
    }
    // False when the category doesn't have it.
    bool ReleaseAsset(const engine::Asset* asset, Category category) {
        auto& assets = m_loadedAddressables[category];
        auto found = std::ranges::find(assets, asset, &engine::Ref<engine::Asset>::Get);
        if (!asset || found == assets.end()) return false;
        assets.erase(found);
        return true;
    }
    void ReleaseAssets(Category category) { m_loadedAddressables.erase(category); }

private:
    // References keep an asset from being unloaded with those that nobody uses.
    std::map<Category, std::vector<engine::Ref<engine::Asset>>> m_loadedAddressables;
};

}  // namespace Plotwright
