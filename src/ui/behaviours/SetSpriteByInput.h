#pragma once

#include "core/containers/SDictionary.h"
#include "engine/data/Enum.h"
#include "engine/picture/Sprite.h"
#include "services/input/InputSystemHelper.h"

namespace Plotwright {

// Shows the sprite that belongs to the player's input: on the sprite or image beside it, or between
// the letters of a label.
class SetSpriteByInput : public engine::Component {
    ENGINE_CLASS(SetSpriteByInput, engine::Component)

public:
    using InputType = InputSystemHelper::InputType;

    // The one for touch comes first, whatever the player uses.
    SDictionary<InputType, engine::Ref<engine::Sprite>> spritesByInput =
        SDictionary<InputType, engine::Ref<engine::Sprite>>::OfEnum();
    engine::Ref<engine::Sprite> defaultSprite;
    enum class Mode { SpriteRenderer, Image, Label };
    MEMBER_ENUM_NAMES(Mode, SpriteRenderer, Image, Label)
    Mode mode = Mode::SpriteRenderer;
    std::string replaceToken;                // of the label's text: the sprite stands there
    bool spriteDrivesImageSizeDelta = true;  // an image becomes as large as the sprite

    virtual void Refresh();
    virtual void SetSprite(engine::Sprite* sprite);
    // The label's text. A class that has one overrides this.
    virtual std::string GetLocalizedString() const;

protected:
    void EnableStep() override;
    void DisableStep() override;
    virtual void OnInputTypeChanged() { Refresh(); }
    virtual void OnLocalizationRefresh() { Refresh(); }
};

}  // namespace Plotwright
