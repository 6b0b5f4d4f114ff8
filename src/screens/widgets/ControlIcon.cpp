#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "ui/behaviours/SetSpriteByInput.h"

namespace Plotwright {

// Shows the key or button that does something on the device in use, by the default sprite's entry
// among the graphics database's control icons.
class ControlIcon : public SetSpriteByInput {
    ENGINE_CLASS(ControlIcon, SetSpriteByInput)

public:
    ControlIcon() { mode = Mode::Image; }

    void Refresh() override {
        engine::Sprite* icon = GraphicsDatabase::Instance()->GetControlIcon(defaultSprite.Get());
        SetSprite(icon ? icon : defaultSprite.Get());
    }
};
ENGINE_FIELDS(ControlIcon)

}  // namespace Plotwright
