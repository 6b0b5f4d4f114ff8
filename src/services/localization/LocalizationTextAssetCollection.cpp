/*
 * Hands out the localization tables of a collection, either as loaded assets or read anew from
 * their files. An entry keeps a table with its folder and file name, from which Address and
 * FilePath build the place to read. LocalizationManager asks GetTextAsset for one index after
 * another. A table read from a file stays with its entry until the next reading replaces it.
 */
#include "services/localization/LocalizationTextAssetCollection.h"

#include "core/utilities/FromText.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(LocalizationTextAssetCollection, locTextAssets)
ENGINE_FIELDS(LocalizationTextAssetCollection::TextAssetInfo, fileName, textAsset,
              streamingAssetsFolderPath)

LocalizationTextAssetCollection::TextAssetInfo::TextAssetInfo(engine::TextAsset* textAsset,
                                                              std::string streamingAssetsFolderPath)
    : fileName(textAsset ? textAsset->Name() : ""),
      textAsset(textAsset),
      streamingAssetsFolderPath(std::move(streamingAssetsFolderPath)) {}

void LocalizationTextAssetCollection::TextAssetInfo::ReadFrom(const engine::Json& from,
                                                              engine::References& references) {
    // Anything but a plain text is read field by field. A plain text is the table's address, and
    // the folder has to be cut out of it.
    if (!from.IsText()) return ClassInfo().ReadFields(from, this, references);
    engine::TypeOf<decltype(textAsset)>().Read(from, &textAsset, references);
    std::string_view folder = from.Text(), localization = "Localization/";
    // "Localization/Quests/Act1.csv" is cut after its last "/" and then loses the prefix, which
    // leaves "Quests/". Without any "/" rfind gives npos, and adding 1 wraps to 0, so the folder
    // is empty.
    folder = folder.substr(0, folder.rfind('/') + 1);
    if (folder.starts_with(localization)) folder.remove_prefix(localization.size());
    *this = TextAssetInfo(textAsset, std::string(folder));
}

std::string LocalizationTextAssetCollection::TextAssetInfo::Address() const {
    return "Localization/" + streamingAssetsFolderPath + fileName + ".csv";
}

std::string LocalizationTextAssetCollection::TextAssetInfo::FilePath() const {
    return engine::Game::Current().options.content + "/" + Address();
}

engine::TextAsset* LocalizationTextAssetCollection::GetTextAsset(int index,
                                                                 bool fromStreamingAssets) {
    if (index < 0 || index >= static_cast<int>(locTextAssets.size())) {
        engine::LogError("LocalizationTextAssetCollection.GetTextAsset: index out of range: " +
                             std::to_string(index),
                         this);
        return nullptr;
    }
    TextAssetInfo& info = locTextAssets[static_cast<size_t>(index)];
    if (!fromStreamingAssets) return info.textAsset;
    if (Trim(info.fileName).empty()) {
        engine::LogError("LocalizationTextAssetCollection.GetTextAsset: locTextAsset at index " +
                             std::to_string(index) + " has an empty streamingAssetsFileName string",
                         this);
        return nullptr;
    }
    std::string path = info.FilePath(), text;
    // The file is read before the former table is touched, so a failure leaves the entry as it
    // was.
    if (!engine::ReadFile(path, text)) {
        engine::LogError("The file can't be read: " + path, this);
        engine::LogWarning(
            "LocalizationTextAssetCollection.GetTextAsset: Failed to load loc CSV from disk. "
            "Attempted filePath:\n" +
                path,
            this);
        return nullptr;
    }
    // One that an earlier reading made has no address, and nobody else.
    if (info.textAsset && info.textAsset->Address().empty()) engine::Destroy(info.textAsset);
    // The entry takes the new table, so that the next reading can find and destroy it; callers
    // mustn't hold on to it past then. fileName stays, since the path is built from it and not
    // from the table's name.
    info.textAsset = new engine::TextAsset;
    info.textAsset->name = info.Address();  // messages about the table begin with it
    info.textAsset->text = std::move(text);
    return info.textAsset;
}

// Compares the objects themselves and not their names. If a table is listed twice, the first entry
// counts.
int LocalizationTextAssetCollection::IndexOf(const engine::TextAsset* textAsset) const {
    for (size_t i = 0; textAsset && i < locTextAssets.size(); ++i)
        if (locTextAssets[i].textAsset.Get() == textAsset) return static_cast<int>(i);
    return -1;
}

}  // namespace Plotwright
