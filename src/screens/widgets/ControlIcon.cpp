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
        const std::string name = defaultSprite ? defaultSprite->Name() : "";
        const auto* icons = GraphicsDatabase::Instance()->controlIconData.TryGetValue(name);
        SetSprite(icons ? For(InputSystemHelper::Instance()->inputTypeForControlIcons(), *icons)
                        : defaultSprite.Get());
    }

private:
    static engine::Sprite* For(InputType type, const GraphicsDatabase::ControlIconData& icons) {
        switch (type) {
            case InputType::Touch:
                return icons.touchIcon;
            case InputType::Switch:
                return icons.switchIcon;
            case InputType::DualSense:
                return icons.playStationIcon;
            case InputType::Xbox:
                return icons.xboxIcon;
            default:
                return icons.genericKeyboardIcon;
        }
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
