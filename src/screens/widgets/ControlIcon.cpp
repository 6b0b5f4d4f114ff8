#include "database/assets/GraphicsDatabase.h"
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

}  // namespace Plotwright
