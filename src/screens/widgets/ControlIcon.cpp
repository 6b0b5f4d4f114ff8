#include "database/assets/GraphicsDatabase.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "ui/behaviours/SetSpriteByInput.h"

namespace Plotwright {

// Shows the key or button that does something on the device in use: what the graphics database's
// control icons have in place of the default sprite.
class ControlIcon : public SetSpriteByInput {
    ENGINE_CLASS(ControlIcon, SetSpriteByInput)

public:
    ControlIcon() { mode = Mode::Image; }

    void Refresh() override {
        engine::Sprite* icon = GraphicsDatabase::Instance()->GetControlIcon(defaultSprite);
        SetSprite(icon ? icon : defaultSprite.Get());
    }
};
ENGINE_FIELDS(ControlIcon)

// The same between the letters of a term, in place of `replaceToken`.
class VyraSetSpriteByInput : public ControlIcon {
    ENGINE_CLASS(VyraSetSpriteByInput, ControlIcon)

public:
    VyraSetSpriteByInput() { mode = Mode::Label; }

    TermReference termReference;

    std::string GetLocalizedString() const override {
        if (termReference.termType == TermType::None) return "";
        return TermsDatabase::Instance()->GetString(termReference, {});
    }
};
ENGINE_FIELDS(VyraSetSpriteByInput, termReference)

}  // namespace Plotwright
