/*
 * Tints the image on its own object with the dialogue box colour from the user's settings. While
 * enabled it listens for both updated and loaded settings, and each of them leads to
 * RefreshImageColor.
 */
#include "screens/messages/SetBoxBackgroundColor.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Image.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"

namespace Plotwright {

ENGINE_FIELDS(SetBoxBackgroundColor)

void SetBoxBackgroundColor::WakeStep() { m_image = Owner()->GetComponent<engine::Image>(); }

void SetBoxBackgroundColor::EnableStep() {
    auto* settings = RPGUserSettingsDataManager::Instance();
    settings->DataUpdated.Subscribe(this, &SetBoxBackgroundColor::RefreshImageColor);
    settings->DataLoaded.Subscribe(this, [this](bool, int) { RefreshImageColor(); });
    // Changes made while it was disabled weren't heard, so the colour is fetched anew.
    RefreshImageColor();
}

void SetBoxBackgroundColor::DisableStep() {
    // The settings may be gone before this component when everything is torn down.
    if (!UserSettingsDataManager::HasInstance()) return;
    auto* settings = RPGUserSettingsDataManager::Instance();
    settings->DataUpdated.Unsubscribe(this);
    settings->DataLoaded.Unsubscribe(this);
}

void SetBoxBackgroundColor::RefreshImageColor() {
    if (m_image)
        m_image->color =
            RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().dialogueBoxColor();
}

}  // namespace Plotwright
