/*
 * Puts a sprite on a renderer or an image, or as a tag into a label's text, depending on the mode.
 * Enabling subscribes to changes of input type and language and refreshes at once, which catches
 * up on what changed while it was disabled; later events lead to Refresh again.
 */
#include "ui/behaviours/SetSpriteByInput.h"

#include <stdexcept>

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

ENGINE_FIELDS(SetSpriteByInput, spritesByInput, defaultSprite, mode, replaceToken,
              spriteDrivesImageSizeDelta)

void SetSpriteByInput::EnableStep() {
    InputSystemHelper::Instance()->inputTypeChanged.Subscribe(
        this, &SetSpriteByInput::OnInputTypeChanged);
    LocalizationManager::Instance()->RefreshAction.Subscribe(
        this, &SetSpriteByInput::OnLocalizationRefresh);
    Refresh();
}

void SetSpriteByInput::DisableStep() {
    // Either manager may be gone before this component, and then there is nothing to unsubscribe
    // from.
    if (InputSystemHelper::HasInstance())
        InputSystemHelper::Instance()->inputTypeChanged.Unsubscribe(this);
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
}

void SetSpriteByInput::Refresh() {
    engine::Sprite* forTouch = spritesByInput[InputType::Touch];
    SetSprite(forTouch ? forTouch : defaultSprite.Get());
}

void SetSpriteByInput::SetSprite(engine::Sprite* sprite) {
    if (mode == Mode::SpriteRenderer) {
        if (auto* renderer = Owner()->GetComponent<engine::SpriteRenderer>())
            renderer->sprite = sprite;
    } else if (mode == Mode::Image) {
        auto* image = Owner()->GetComponent<engine::Image>();
        if (!image) return;
        image->sprite = sprite;
        // Without a sprite there is no size to take, so the rectangle keeps its own.
        if (spriteDrivesImageSizeDelta && sprite) image->Rectangle().SetSizeDelta(sprite->Size());
    } else if (auto* label = Owner()->GetComponent<engine::Label>()) {
        // Fetched anew each time, because the last call replaced the tokens in the label.
        label->text = GetLocalizedString();
        // An empty token would be found at every position, and the loop would never end.
        if (!sprite || replaceToken.empty()) return;
        const std::string tag = "<sprite name=\"" + sprite->Name() + "\">";
        // The search goes on behind the inserted tag, so a token that also occurs in the tag isn't
        // replaced again.
        for (size_t at = 0; (at = label->text.find(replaceToken, at)) != std::string::npos;
             at += tag.size())
            label->text.replace(at, replaceToken.size(), tag);
    }
}

std::string SetSpriteByInput::GetLocalizedString() const {
    throw std::logic_error(
        "SetSpriteByInput: only a derived class that has a text can show its "
        "sprite in a label");
}

}  // namespace Plotwright
