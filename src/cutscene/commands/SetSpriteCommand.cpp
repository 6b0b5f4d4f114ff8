/*
 * Writes a sprite, a colour or both straight into each listed picture. One generic Change serves
 * both lists, as SpriteRenderer and Image both have sprite and color members. Skipping makes the
 * same writes, so later commands find the same pictures.
 */
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/ui/Image.h"

namespace Plotwright {

// Changes the sprite or the colour of pictures in the world and in the interface.
class SetSpriteCommand : public Command {
    ENGINE_CLASS(SetSpriteCommand, Command)

public:
    std::vector<engine::Ref<engine::SpriteRenderer>> targetSpriteRenderers;
    std::vector<engine::Ref<engine::Image>> targetImages;
    bool setSprite = false;  // also to none
    engine::Ref<engine::Sprite> newSprite;
    bool setColorRGB = false, setColorAlpha = false;
    engine::Color newColor;

    void OnCommandStart(CutsceneContext&) override {
        for (engine::SpriteRenderer* target : targetSpriteRenderers) Change(target);
        for (engine::Image* target : targetImages) Change(target);
    }
    void RunCommandWithSkip(CutsceneContext& context) override { OnCommandStart(context); }

private:
    void Change(auto* target) const {
        // An empty entry is passed over, and the rest of the list is still changed.
        if (!target) return;
        if (setSprite) target->sprite = newSprite;
        // Alpha is chosen apart from the other channels: with setColorRGB alone, (1, 0, 0, 0.5)
        // and a new (0, 0, 1, 1) give (0, 0, 1, 0.5).
        const float alpha = setColorAlpha ? newColor.a : target->color.a;
        target->color = (setColorRGB ? newColor : target->color).WithAlpha(alpha);
    }
};
COMMAND_FIELDS(SetSpriteCommand, dataColor, targetSpriteRenderers, targetImages, setSprite,
               newSprite, setColorRGB, setColorAlpha, newColor)

}  // namespace Plotwright
