#pragma once

#include <vector>

#include "core/managers/SceneSingleton.h"

namespace Plotwright {

class CanvasGroupFader;

// The icon that tells the player that the game is being saved. It fades with the CanvasGroupFader
// beside it, also while the game stands still.
class SavingIconDisplay : public SceneSingleton<SavingIconDisplay> {
    ENGINE_CLASS(SavingIconDisplay, engine::Component)

public:
    bool useSaveIcon = true;  // false: saves are written at once, without it
    std::vector<engine::Ref<engine::SceneObject>> disableObjectsOnPlay;  // they make room for it
    float holdTime = 1;         // real seconds that it stays after the writing
    float failureHoldTime = 4;  // the same when something couldn't be saved
    // What shows while all goes well, and what shows then.
    engine::Ref<engine::SceneObject> savingObject, failureObject;

    void SetHasFailed(bool hasFailed);

    engine::Routine FadeIn();
    engine::Routine FadeOut();

protected:
    void WakeStep() override;

private:
    CanvasGroupFader& fader() const;
    void UpdateDisableObjects(bool setActive);
};

}  // namespace Plotwright
