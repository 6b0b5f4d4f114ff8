#pragma once

#include "core/settings/ExtendedSystemLanguage.h"
#include "engine/kernel/Component.h"
#include "engine/text/Font.h"

namespace Plotwright {

// Says which font a language wants first when a font lacks a letter: the same characters look
// different in China and in Japan.
class FontLanguageLink : public engine::Asset {
    ENGINE_CLASS(FontLanguageLink, engine::Asset)

public:
    engine::Ref<engine::Font> fontAsset;
    struct FontLanguageList {
        ENGINE_RECORD(FontLanguageList)
        ExtendedSystemLanguage language = ExtendedSystemLanguage::English;
        engine::Ref<engine::Font> font;  // one of the other's fallbacks
    };
    std::vector<FontLanguageList> fontLanguageList;
};

// Puts the fonts' fallbacks in the current language's order.
class FontLanguageMapper : public engine::Component {
    ENGINE_CLASS(FontLanguageMapper, engine::Component)

public:
    std::vector<engine::Ref<FontLanguageLink>> fontLanguageLinks;

    engine::Font* GetFont(ExtendedSystemLanguage language, const engine::Font* font) const;

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void Refresh();
};

}  // namespace Plotwright
