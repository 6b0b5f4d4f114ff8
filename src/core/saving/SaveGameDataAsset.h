#pragma once

#include "core/saving/SavegameData.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// An authored game to start from. The game derives an asset that holds its own record.
class SaveGameDataAsset : public engine::Asset {
    ENGINE_CLASS(SaveGameDataAsset, engine::Asset)

public:
    virtual const SavegameData& data() const = 0;
    virtual void SetData(const SavegameData& data) = 0;
};

}  // namespace Plotwright
