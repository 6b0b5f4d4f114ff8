#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/kernel/Object.h"

namespace engine {

class Json;
class References;

// Authored content that is shared and not changed while the game runs: a picture, a sound, a
// record. It is found by its address, which is its path in the content folder, and loaded once.
// "art/Hero.png#4" is a part of what the file holds. One file may give assets of several kinds: a
// texture and a sprite.
class Asset : public Object {
    ENGINE_CLASS(Asset, void)

public:
    Asset();
    const std::string& Name() const override { return name; }
    const std::string& Address() const { return m_address; }  // empty for one made at run time

    // Gives none when there is no such asset, or it is of another class. What is wrong in its file
    // is reported and keeps its default.
    template <class T>
    static T* Load(std::string_view address) {
        return static_cast<T*>(Load(T::ClassInfo(), address));
    }
    static Asset* Load(const Class& assetClass, std::string_view address);
    // An asset that was made at run time goes, from then on, once no Ref points at it any more.
    void GoWithLastRef();
    // Makes an asset from content that stands where it is referred to, in place of an address.
    static Asset* ReadInPlace(const Class& assetClass, const Json& content, References& references);
    // Takes away the loaded assets that no Ref points at, some at the end of each frame.
    static void UnloadUnused();

    std::string name;            // the file's, without folder and ending
    bool standsInPlace = false;  // in a file that refers to it; copies share it if they can

    // "art/Hero.png#4" as "art/Hero.png" and "4".
    static std::pair<std::string_view, std::string_view> SplitAddress(std::string_view address);

protected:
    // Takes its content from an authored JSON file: by default its described fields. The file may
    // name a derived class in "class", which the asset then is.
    virtual void ReadJson(const Json& content);
    // Takes its content from a file of another format.
    virtual void ReadFile(const std::string& path);

private:
    friend class AssetStore;
    std::string m_address;
};

// Owns a game's assets.
class AssetStore {
public:
    Asset* Load(const Class& assetClass, std::string_view address);
    // The loaded asset at this address, or none.
    Asset* Find(const Class& assetClass, std::string_view address) const;
    // Gives an address to an asset that has no file of its own, but a part of another's.
    void Add(Asset& asset, std::string_view address);
    bool unloadsUnused = false;   // until there are none
    bool UnloadUnused();          // false: that's all for this frame
    void Forget(Object& object);  // it is being destroyed
    void DestroyAll();

private:
    friend class Asset;
    Asset* Read(const Class& assetClass, const std::string& address);

    std::vector<Asset*> m_all;
    std::vector<Asset*> m_passing;  // those that go with their last Ref
    // Nobody can ask again for what stood in place in a scene, so that goes soon after it. What has
    // an address stays for whoever needs it next.
    bool m_hasSceneGone = false;
    using Key = std::pair<const Class*, std::string>;  // the kind is the class right below Asset
    static Key KeyOf(const Class& assetClass, std::string_view address);
    std::map<Key, Asset*> m_byAddress;  // none while it is being read
};

}  // namespace engine
