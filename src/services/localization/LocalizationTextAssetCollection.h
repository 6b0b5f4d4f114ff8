#pragma once

#include <string>
#include <vector>

#include "engine/kernel/Asset.h"
#include "engine/kernel/TextAsset.h"

namespace Plotwright {

// Localization tables that belong together, in the order in which they are read. Its file lists
// their addresses: {"locTextAssets": ["Localization/Texts.csv"]}.
class LocalizationTextAssetCollection : public engine::Asset {
    ENGINE_CLASS(LocalizationTextAssetCollection, engine::Asset)

public:
    struct TextAssetInfo {
        ENGINE_RECORD(TextAssetInfo)

        TextAssetInfo() = default;
        TextAssetInfo(engine::TextAsset* textAsset, std::string streamingAssetsFolderPath);

        std::string fileName;  // without its ending
        engine::Ref<engine::TextAsset> textAsset;
        std::string streamingAssetsFolderPath;  // below Localization/, with a "/" at its end
        std::string Address() const;
        std::string FilePath() const;

        void ReadFrom(const engine::Json& from, engine::References& references);
    };
    std::vector<TextAssetInfo> locTextAssets;

    // The table as it was built in, or as its file is now. None, with an error, when it isn't
    // there.
    engine::TextAsset* GetTextAsset(int index, bool fromStreamingAssets);
    int IndexOf(const engine::TextAsset* textAsset) const;  // -1 for none
};

}  // namespace Plotwright
