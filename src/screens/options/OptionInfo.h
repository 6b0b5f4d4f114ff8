#pragma once

#include "core/containers/SDictionary.h"
#include "database/text/TermReference.h"
#include "engine/kernel/Component.h"
#include "engine/kernel/Platform.h"

namespace Plotwright {

// What the options screen says about a row while it is selected.
class OptionInfo : public engine::Component {
    ENGINE_CLASS(OptionInfo, engine::Component)

public:
    struct DescriptionInfo {
        ENGINE_RECORD(DescriptionInfo)
        TermReference line1TermReference{}, line2TermReference{};
    };
    DescriptionInfo defaultDescription;
    SDictionary<engine::RuntimePlatform, DescriptionInfo> platformDescriptionOverrides;

    std::string GetDescriptionText() const;
};

}  // namespace Plotwright
