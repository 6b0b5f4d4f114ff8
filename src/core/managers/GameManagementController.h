#pragma once

#include "core/managers/SceneSingleton.h"

namespace Plotwright {

// The persistent root. It stands in the boot scene with the managers below it, and all of them
// survive every scene load.
class GameManagementController : public SceneSingleton<GameManagementController> {
    ENGINE_CLASS(GameManagementController, engine::Component)

public:
    // Throws when the game has no root: none is made at run time.
    static GameManagementController* Instance();

    // The first active component of that class, below the root or else anywhere; it is moved below
    // the root. Throws when there is none, but gives none while the game quits.
    static engine::Component* FindManager(const engine::Class& managerClass);
    // Moves the object directly below the root, unless it is somewhere below it already.
    void AddChild(engine::SceneObject* object);
    // For a manager that the game has already: its whole object goes.
    static void RemoveSecond(engine::Component& manager);

private:
    void WakeStep() override;
};

}  // namespace Plotwright
