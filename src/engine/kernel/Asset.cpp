/*
 * Loads assets by address, keeps them, and destroys them once they are unused. The static methods
 * of Asset pass their work to the current game's AssetStore, which an asset joins in its
 * constructor and leaves through Forget. Load reads a file only when its address isn't known yet,
 * and Read lets the asset's class take in the content. UnloadUnused clears up in portions, and may
 * have to run several times, since an asset that goes can free others.
 */
#include "engine/kernel/Asset.h"

#include <algorithm>
#include <filesystem>
#include <ranges>

#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/World.h"

namespace engine {
namespace {

// The class that the content names in "class", or else the expected one.
const Class* ClassOfContent(const Json& content, const Class& expected) {
    Json className = content["class"];
    const Class* named = className ? Class::Find(className.Text()) : &expected;
    // The named class has to be of the expected kind, and one that can be created.
    if (named && named->IsA(expected) && named->create) return named;
    (className ? className : content)
        .ReportExpected("the class of a " + std::string(expected.ShortName()));
    return nullptr;
}

}  // namespace

ENGINE_FIELDS(Asset)

Asset::Asset() { Game::Current().assets->m_all.push_back(this); }

Asset* Asset::Load(const Class& assetClass, std::string_view address) {
    return Game::Current().assets->Load(assetClass, address);
}

Asset* Asset::ReadInPlace(const Class& assetClass, const Json& content, References& references) {
    const Class* named = ClassOfContent(content, assetClass);
    if (!named) return nullptr;
    auto* asset = static_cast<Asset*>(named->create());
    asset->name = content.Place();
    // It gets no address, so Load can't find it; this mark lets UnloadUnused take it once no Ref
    // points at it.
    asset->standsInPlace = true;
    named->Read(content, asset, references);
    return asset;
}

// Only puts it on the list; it is destroyed by a later UnloadUnused that finds it without a Ref.
void Asset::GoWithLastRef() { Game::Current().assets->m_passing.push_back(this); }

void Asset::UnloadUnused() { Game::Current().assets->unloadsUnused = true; }

void Asset::ReadJson(const Json& content) {
    References none;
    GetClass().Read(content, this, none);
}

void Asset::ReadFile(const std::string&) {
    LogError(m_address + ": a " + std::string(GetClass().ShortName()) + " isn't such a file");
}

std::pair<std::string_view, std::string_view> Asset::SplitAddress(std::string_view address) {
    size_t end = address.find('#');
    if (end == address.npos) return {address, {}};
    return {address.substr(0, end), address.substr(end + 1)};
}

// Climbs to the class right below Asset, so a derived class and its base share one entry, while a
// texture and a sprite at the same address have one each.
AssetStore::Key AssetStore::KeyOf(const Class& assetClass, std::string_view address) {
    const Class* kind = &assetClass;
    while (kind->base && kind->base != &Asset::ClassInfo()) kind = kind->base;
    return {kind, std::string(address)};
}

Asset* AssetStore::Find(const Class& assetClass, std::string_view address) const {
    auto known = m_byAddress.find(KeyOf(assetClass, address));
    return known == m_byAddress.end() ? nullptr : known->second;
}

Asset* AssetStore::Load(const Class& assetClass, std::string_view address) {
    // The empty entry marks the address as being read. An asset that refers back to itself gets
    // none here, where it would otherwise be read without end.
    auto [known, isNew] = m_byAddress.try_emplace(KeyOf(assetClass, address), nullptr);
    if (!isNew) {
        Asset* asset = known->second;
        return asset && asset->GetClass().IsA(assetClass) ? asset : nullptr;
    }
    Asset* asset = Read(assetClass, std::string(address));
    // Erased by key, since an asset that destroyed itself while being read has taken the entry
    // away through Forget. After a failure no entry stays, so the next Load tries again.
    m_byAddress.erase(KeyOf(assetClass, address));
    if (asset) m_byAddress[KeyOf(asset->GetClass(), address)] = asset;
    return asset;
}

Asset* AssetStore::Read(const Class& assetClass, const std::string& address) {
    auto [file, part] = Asset::SplitAddress(address);
    if (!IsInContent(file)) return nullptr;
    std::filesystem::path path = Game::Current().options.content + "/" + std::string(file);
    World::Authoring authoring;
    auto make = [&, part = part](const Class& which) {
        auto* asset = static_cast<Asset*>(which.create());
        asset->m_address = address;
        // "art/Hero.png#4" is named "Hero_4".
        asset->name = path.stem().string() + (part.empty() ? "" : "_" + std::string(part));
        return asset;
    };
    if (path.extension() != ".json") {
        Ref<Asset> asset = make(assetClass);  // one that finds itself missing destroys itself
        asset->ReadFile(path);
        return asset;
    }
    auto document = JsonDocument::FromFile(path, std::string(file));
    const Class* named = ClassOfContent(document->root(), assetClass);
    if (!named) return nullptr;
    Asset* asset = make(*named);
    // A document without content leaves the asset with its defaults.
    if (document->root()) asset->ReadJson(document->root());
    return asset;
}

void AssetStore::Add(Asset& asset, std::string_view address) {
    asset.m_address = address;
    m_byAddress[KeyOf(asset.GetClass(), address)] = &asset;
}

// Thousands at once, as after a long way, would hold up the game.
bool AssetStore::UnloadUnused() {
    constexpr size_t most = 500;
    std::vector<Asset*> unused;
    // Those made to go with their last Ref are taken whatever the flags say, and don't count
    // towards the limit.
    std::ranges::copy_if(m_passing, std::back_inserter(unused),
                         [](const Asset* asset) { return !asset->IsReferred(); });
    if (unloadsUnused || m_hasSceneGone) {
        size_t count = 0;
        auto stays = [&](const Asset* asset) {
            // What stands in place may go in either case, what has an address only when asked for.
            // One with neither goes only by way of m_passing.
            const bool isMeant =
                asset->standsInPlace || (unloadsUnused && !asset->Address().empty());
            // The order matters: only an asset that could go is counted, so the 501st stays for
            // another time.
            return !isMeant || asset->IsReferred() || ++count > most;
        };
        // At the end of the list each is found at once, beginning with the last.
        const auto going = std::ranges::stable_partition(m_all, stays);
        unused.insert(unused.end(), going.begin(), going.end());
    }
    // The last goes first, which suits Forget's search from the end.
    for (Asset* asset : unused | std::views::reverse) DestroyAtOnce(asset);
    // The flags stay until a run finds nothing, because what has just gone may have held the last
    // Ref to something else.
    if (unused.empty()) unloadsUnused = m_hasSceneGone = false;
    // After 120 the caller may go on at once, to find what they freed; after 500 or none it is
    // told to stop.
    return !unused.empty() && unused.size() < most;
}

// The object must still be whole, as both the cast and the key depend on its actual class.
void AssetStore::Forget(Object& object) {
    auto* asset = dynamic_cast<Asset*>(&object);
    if (!asset) {
        m_hasSceneGone = true;
        return;
    }
    // What goes was mostly made late, or moved there.
    const auto place = std::find(m_all.rbegin(), m_all.rend(), asset);
    // A reverse iterator's base lies one element behind it, hence the step before the conversion.
    if (place != m_all.rend()) m_all.erase(std::next(place).base());
    std::erase(m_passing, asset);
    if (!asset->m_address.empty()) m_byAddress.erase(KeyOf(asset->GetClass(), asset->m_address));
}

// Ends because an asset that is destroyed leaves m_all. The last is looked up anew each time,
// since destroying one may change the list.
void AssetStore::DestroyAll() {
    while (!m_all.empty()) DestroyAtOnce(m_all.back());
}

}  // namespace engine
