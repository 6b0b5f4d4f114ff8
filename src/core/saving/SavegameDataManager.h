#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/saving/SavegameData.h"

namespace Plotwright {

// Owns the record of the game that is being played. The game derives the manager that holds it.
class SavegameDataManager : public GameManagementBehaviour<SavegameDataManager> {
    ENGINE_CLASS(SavegameDataManager, engine::Component)

public:
    SavegameData& curSavegameData() { return GetDerivedData(); }

protected:
    virtual SavegameData& GetDerivedData() = 0;
};

}  // namespace Plotwright
