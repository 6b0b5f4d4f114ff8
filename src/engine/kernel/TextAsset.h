#pragma once

#include "engine/kernel/Asset.h"

namespace engine {

// A text file, as it stands.
class TextAsset : public Asset {
    ENGINE_CLASS(TextAsset, Asset)

public:
    std::string text;

protected:
    void ReadFile(const std::string& path) override;
};

}  // namespace engine
