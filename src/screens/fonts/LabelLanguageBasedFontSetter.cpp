/*
 * Swaps a label's font according to the current language, and puts its own font back where no
 * other is named. WakeStep has to come before EnableStep, because Refresh needs the label and the
 * font noted there. After that, each refresh of LocalizationManager runs it again.
 */
#include "core/settings/ExtendedSystemLanguage.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

// Gives the label beside it another font in some languages.
class LabelLanguageBasedFontSetter : public engine::Component {
    ENGINE_CLASS(LabelLanguageBasedFontSetter, engine::Component)

public:
    struct FontAssignment {
        ENGINE_RECORD(FontAssignment)
        ExtendedSystemLanguage language = ExtendedSystemLanguage::English;
        engine::Ref<engine::Font> font;
    };
    std::vector<FontAssignment> perLanguageOverrides;

protected:
    void WakeStep() override {
        m_label = Owner()->GetComponent<engine::Label>();
        // Noted before Refresh first replaces it, or the way back would be lost.
        if (m_label) m_nativeFont = m_label->font;
    }
    void EnableStep() override {
        LocalizationManager::Instance()->RefreshAction.Subscribe(
            this, &LabelLanguageBasedFontSetter::Refresh);
        Refresh();
    }
    void DisableStep() override {
        if (LocalizationManager::HasInstance())
            LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
    }

private:
    void Refresh() {
        if (!m_label) return;
        // Starting from the label's own font undoes what the previous language set.
        m_label->font = m_nativeFont;
        for (const FontAssignment& each : perLanguageOverrides) {
            if (each.language != LocalizationManager::Instance()->curLanguage) continue;
            // The first entry for the language decides, even one without a font, which keeps the
            // label's own.
            if (each.font) m_label->font = each.font;
            return;
        }
    }

    engine::Ref<engine::Label> m_label;
    engine::Ref<engine::Font> m_nativeFont;
};
ENGINE_FIELDS(LabelLanguageBasedFontSetter::FontAssignment, language, font)
ENGINE_FIELDS(LabelLanguageBasedFontSetter, perLanguageOverrides)

}  // namespace Plotwright
