#include "engine/data/Fields.h"
#include "services/localization/SetActiveByLanguage.h"

namespace Plotwright {

// Switches objects and components on as it wakes, or off.
class SetEnabledAtRuntime : public engine::Component {
    ENGINE_CLASS(SetEnabledAtRuntime, engine::Component)

public:
    SetActiveByLanguage::TargetInfo targetObjects;
    bool disableOnAwake = false;

protected:
    void WakeStep() override { targetObjects.Set(!disableOnAwake); }
};
ENGINE_FIELDS(SetEnabledAtRuntime, targetObjects, disableOnAwake)

}  // namespace Plotwright
