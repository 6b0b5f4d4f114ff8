#pragma once

#include "core/containers/SDictionary.h"
#include "core/saving/GameVariablesData.h"
#include "core/saving/SaveableDataBase.h"

namespace Plotwright {

// One game: the one being played, or what a save slot holds. The game derives its own record.
class SavegameData : public SaveableDataBase {
    ENGINE_CLASS(SavegameData, SaveableDataBase)

public:
    // Runs once on a fresh record that has taken the place of an old one.
    virtual void OnDataInitialized() {}

    double gameTimer = 0;                                   // seconds of play
    SDictionary<int, GameVariablesData> gameVariablesData;  // by the id of their set
};

}  // namespace Plotwright
