/*
 * Shows one of two trigger icons, or neither, and makes the shown one blink between its two
 * sprites. RouletteCommand sets the mode from an event list, and FrameStep swaps the sprite at
 * each interval on either of the two maps. Which icon is on isn't stored apart: the enabled state
 * of the renderers tells it, so both have to be assigned.
 */
#include "commands/minigames/RussianRouletteController.h"

#include "commands/RPGCustomCommand.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(RussianRouletteController, mapId1, mapId2, leftIconSpriteRenderer,
              rightIconSpriteRenderer, iconSprites, frameIntervalLength)

namespace {

// With the key that stands on it.
void Show(engine::SpriteRenderer& icon, bool isShown) {
    // Switches off only the renderer, not its object, so the keys below it have to be switched one
    // by one.
    icon.SetEnabled(isShown);
    for (engine::SceneObject* key : icon.Owner()->Children()) key->SetActive(isShown);
}

}  // namespace

void RussianRouletteController::SetMode(SetTriggerMode mode) {
    // Reset matches neither side, so both icons go dark.
    Show(*leftIconSpriteRenderer, mode == SetTriggerMode::LeftTrigger);
    Show(*rightIconSpriteRenderer, mode == SetTriggerMode::RightTrigger);
    // Gives the new icon its sprite at once instead of at the next blink.
    RefreshIconSprite();
}

void RussianRouletteController::FrameStep() {
    const int map = MapLoadingManager::Instance()->curMapId();
    if (map != mapId1 && map != mapId2) return;
    if (!leftIconSpriteRenderer->IsEnabled() && !rightIconSpriteRenderer->IsEnabled()) return;
    frameTimer -= engine::Time::Delta();
    if (frameTimer > 0) return;
    // Adds the interval to what is left, so lateness doesn't pile up: at -0.02 the next wait is
    // 0.48 seconds.
    frameTimer += frameIntervalLength;
    isOnFrame = !isOnFrame;
    RefreshIconSprite();
}

void RussianRouletteController::RefreshIconSprite() {
    const bool isLeft = leftIconSpriteRenderer->IsEnabled();
    engine::SpriteRenderer& icon = isLeft ? *leftIconSpriteRenderer : *rightIconSpriteRenderer;
    // Left gives 0 or 1 and right 2 or 3, with the lower number while isOnFrame is true.
    const size_t number = (isLeft ? 0 : 2) + (isOnFrame ? 0 : 1);
    // With neither icon shown, the right one is chosen above and stopped here.
    if (icon.IsEnabled() && number < iconSprites.size()) icon.sprite = iconSprites[number];
}

// Shows at the roulette which trigger the player is to pull, or neither: {"Roulette": "Reset"}
class RouletteCommand : public RPGCustomCommand {
    ENGINE_CLASS(RouletteCommand, RPGCustomCommand)

public:
    RussianRouletteController::SetTriggerMode mode =
        RussianRouletteController::SetTriggerMode::LeftTrigger;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Roulette Command";
        properties.infoString = engine::EnumName(mode);
    }
    void OnCommandStart(CutsceneContext&) override {
        if (auto* roulette = RussianRouletteController::Instance()) roulette->SetMode(mode);
    }
};
COMMAND_FIELDS(RouletteCommand, RURUrezaColor, mode)

}  // namespace Plotwright
