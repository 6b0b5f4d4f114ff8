/*
 * Switches scene objects and components when the manager raises RefreshAction. The component is
 * subscribed while it is enabled, and each Refresh applies the entries that fit the current
 * language, in their order.
 */
#include "services/localization/SetActiveByLanguage.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

ENGINE_FIELDS(SetActiveByLanguage::TargetInfo, gameObjects, behaviours)
ENGINE_FIELDS(SetActiveByLanguage::Entry, ifLanguageMatches, languages, setActive, setInactive)
ENGINE_FIELDS(SetActiveByLanguage, entries)

void SetActiveByLanguage::EnableStep() {
    // Needed at once, since a change of language while this was disabled went unheard.
    Refresh();
    LocalizationManager::Instance()->RefreshAction.Subscribe(this, &SetActiveByLanguage::Refresh);
}

void SetActiveByLanguage::DisableStep() {
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
}

void SetActiveByLanguage::Refresh() {
    ExtendedSystemLanguage language = LocalizationManager::Instance()->curLanguage;
    for (const Entry& entry : entries) {
        bool isListed = std::ranges::find(entry.languages, language) != entry.languages.end();
        // An entry that doesn't fit undoes nothing, so switching back takes another entry with the
        // opposite ifLanguageMatches. If that is false, a list of only English acts in every other
        // language.
        if (isListed != entry.ifLanguageMatches) continue;
        entry.setActive.Set(true);
        entry.setInactive.Set(false);
    }
}

void SetActiveByLanguage::TargetInfo::Set(bool active) const {
    for (engine::SceneObject* object : gameObjects)
        if (object) object->SetActive(active);
    for (engine::Component* behaviour : behaviours)
        if (behaviour) behaviour->SetEnabled(active);
}

}  // namespace Plotwright
