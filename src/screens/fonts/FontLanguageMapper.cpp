/*
 * Moves the current language's preferred font to the front of each linked font's fallbacks, then
 * rebuilds the labels. It does so when enabled and whenever LocalizationManager announces a
 * refresh. The order is changed in the font itself, so everything that uses the font shares it.
 */
#include "screens/fonts/FontLanguageMapper.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Scene.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

ENGINE_FIELDS(FontLanguageLink::FontLanguageList, language, font)
ENGINE_FIELDS(FontLanguageLink, fontAsset, fontLanguageList)
ENGINE_FIELDS(FontLanguageMapper, fontLanguageLinks)

void FontLanguageMapper::EnableStep() {
    LocalizationManager::Instance()->RefreshAction.Subscribe(this, &FontLanguageMapper::Refresh);
    Refresh();
}

void FontLanguageMapper::DisableStep() {
    // The manager may be gone already when this is disabled.
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
}

engine::Font* FontLanguageMapper::GetFont(ExtendedSystemLanguage language,
                                          const engine::Font* font) const {
    for (const FontLanguageLink* link : fontLanguageLinks) {
        if (!link || link->fontAsset != font) continue;
        auto found = std::ranges::find(link->fontLanguageList, language,
                                       &FontLanguageLink::FontLanguageList::language);
        // The first link for the font decides; if it doesn't list the language, later links aren't
        // asked.
        return found == link->fontLanguageList.end() ? nullptr : found->font.Get();
    }
    return nullptr;
}

void FontLanguageMapper::Refresh() {
    for (const FontLanguageLink* link : fontLanguageLinks) {
        if (!link || !link->fontAsset) continue;
        auto& fallbacks = link->fontAsset->fallbacks;
        auto wanted = std::ranges::find(
            fallbacks, GetFont(LocalizationManager::Instance()->curLanguage, link->fontAsset),
            &engine::Ref<engine::Font>::Get);
        // Brings the wanted font forward and keeps the others in their order: A, B, C with C
        // wanted becomes C, A, B. A font that isn't among the fallbacks isn't added.
        if (wanted != fallbacks.end()) std::rotate(fallbacks.begin(), wanted, wanted + 1);
    }
    for (const engine::SceneObject* root : engine::Scenes::AllRoots())
        for (engine::Label* label : root->GetComponentsInChildren<engine::Label>())
            label->Rebuild();
}

}  // namespace Plotwright
