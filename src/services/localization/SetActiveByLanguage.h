#pragma once

#include <vector>

#include "core/settings/ExtendedSystemLanguage.h"
#include "engine/kernel/Component.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

// Switches objects and components on and off by the current language. Of entries that touch the
// same one the last counts.
class SetActiveByLanguage : public engine::Component {
    ENGINE_CLASS(SetActiveByLanguage, engine::Component)

public:
    struct TargetInfo {
        ENGINE_RECORD(TargetInfo)
        std::vector<engine::Ref<engine::SceneObject>> gameObjects;
        std::vector<engine::Ref<engine::Component>> behaviours;

        void Set(bool active) const;
    };
    struct Entry {
        ENGINE_RECORD(Entry)
        bool ifLanguageMatches = false;  // acts when the list has the language, or when it hasn't
        std::vector<ExtendedSystemLanguage> languages;
        TargetInfo setActive, setInactive;
    };
    std::vector<Entry> entries;

    void Refresh();

private:
    void EnableStep() override;
    void DisableStep() override;
};

}  // namespace Plotwright
