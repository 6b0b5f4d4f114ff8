/*
 * Decides in EnableStep whether the settings allow the object on the running platform, and
 * switches it off if not. IsWanted combines the settings, ModeOfKind supplies the one for the
 * platform's kind, and IsShownAnyway lets a development build keep the object regardless.
 */
#include "core/containers/SDictionaryType.h"
#include "core/utilities/Platform.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

// Takes its object away on some platforms. It never brings one back.
class PlatformDependentSetActive : public engine::Component {
    ENGINE_CLASS(PlatformDependentSetActive, engine::Component)

public:
    // None is what {} gives and means no opinion: another setting decides, and where none does,
    // the object stays.
    enum class SetActiveMode { None, Enable, Disable };
    MEMBER_ENUM_NAMES(SetActiveMode, None, Enable, Disable)

    // What says more about the platform counts: first the overrides, then the first of these, then
    // the one for its kind.
    SetActiveMode allPlatformsMode{}, standalonePlatformsMode{}, consolePlatformsMode{},
        mobilePlatformsMode{};
    SDictionary<engine::RuntimePlatform, SetActiveMode> explicitPlatformOverrides;
    bool showUnsupportedInDevelopmentBuild = false;

protected:
    // Runs at each enabling, so an object that other code switches on again goes off again.
    void EnableStep() override {
        if (!IsWanted() && !IsShownAnyway()) Owner()->SetActive(false);
    }

private:
    bool IsWanted() const {
        SetActiveMode mode = allPlatformsMode;
        if (mode == SetActiveMode::None) mode = ModeOfKind();
        const engine::RuntimePlatform platform = engine::Game::Current().options.platform;
        const SetActiveMode* own = explicitPlatformOverrides.TryGetValue(platform);
        // With allPlatformsMode on Disable and an override of Enable for Switch, the object stays
        // on Switch only; an override of None changes nothing.
        if (own && *own != SetActiveMode::None) mode = *own;
        return mode != SetActiveMode::Disable;
    }
    SetActiveMode ModeOfKind() const {
        if (UtilityFunctions::IsStandalonePlatform()) return standalonePlatformsMode;
        if (UtilityFunctions::IsConsolePlatform()) return consolePlatformsMode;
        if (UtilityFunctions::IsMobilePlatform()) return mobilePlatformsMode;
        return SetActiveMode::None;
    }
    bool IsShownAnyway() const {
        return showUnsupportedInDevelopmentBuild &&
               engine::Game::Current().options.build == engine::BuildKind::Development;
    }
};
ENGINE_FIELDS(PlatformDependentSetActive, allPlatformsMode, standalonePlatformsMode,
              consolePlatformsMode, mobilePlatformsMode, explicitPlatformOverrides,
              showUnsupportedInDevelopmentBuild)

}  // namespace Plotwright
