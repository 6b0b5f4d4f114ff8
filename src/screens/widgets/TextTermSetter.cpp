/*
 * Writes a localized term into the label on the same object, when enabled and again whenever the
 * LocalizationManager's RefreshAction calls. The subscription lasts from EnableStep to
 * DisableStep.
 */
#include "screens/widgets/TextTermSetter.h"

#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

ENGINE_FIELDS(TextTermSetter, termReference, termReplacementParameters)

void TextTermSetter::EnableStep() {
    LocalizationManager::Instance()->RefreshAction.Subscribe(this, &TextTermSetter::RefreshText);
    RefreshText();
}

void TextTermSetter::DisableStep() {
    // Asked first, because the manager may already be gone when this is disabled.
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
}

engine::Label* TextTermSetter::targetText() {
    // Looked up on first use and then kept; while there is no label, RefreshText does nothing.
    if (!m_targetText) m_targetText = Owner()->GetComponent<engine::Label>();
    return m_targetText;
}

void TextTermSetter::RefreshText() {
    if (!targetText()) return;
    const std::string text =
        TermsDatabase::Instance()->GetString(termReference, termReplacementParameters);
    // The error is logged with term and object name, and its text still goes into the label.
    if (text == TermsDatabase::ERROR)
        engine::LogError(
            "TextTermSetter.RefreshText: error getting localized term; "
            "termReference: " +
                termReference.ToString() + "; gameObject.name: " + Name(),
            this);
    targetText()->text = text;
}

}  // namespace Plotwright
