/*
 * Picks one sprite by the platform in the game's options and puts it on the image and the sprite
 * renderer of the same object, whichever are there. This happens in the first frame step, so a
 * sprite field that is changed later has no effect on what is shown.
 */
#include "core/utilities/Platform.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/ui/Image.h"

namespace Plotwright {

// Shows the sprite of the platform that the game runs on.
class RuntimePlatformSetSprite : public engine::Component {
    ENGINE_CLASS(RuntimePlatformSetSprite, engine::Component)

public:
    engine::Ref<engine::Sprite> defaultSprite, xboxSprite, playstationSprite, switchSprite,
        mobileSprite;

protected:
    void FirstFrameStep() override {
        if (auto* image = Owner()->GetComponent<engine::Image>()) image->sprite = PlatformSprite();
        if (auto* renderer = Owner()->GetComponent<engine::SpriteRenderer>())
            renderer->sprite = PlatformSprite();
    }

private:
    // A platform's field left empty isn't replaced by defaultSprite: on PS4 without a
    // playstationSprite the image ends up with none.
    engine::Sprite* PlatformSprite() const {
        switch (engine::Game::Current().options.platform) {
            case engine::RuntimePlatform::XboxOne:
                return xboxSprite;
            case engine::RuntimePlatform::PS4:
                return playstationSprite;
            case engine::RuntimePlatform::Switch:
                return switchSprite;
            default:
                return UtilityFunctions::IsMobilePlatform() ? mobileSprite : defaultSprite;
        }
    }
};
ENGINE_FIELDS(RuntimePlatformSetSprite, defaultSprite, xboxSprite, playstationSprite, switchSprite,
              mobileSprite)

}  // namespace Plotwright
