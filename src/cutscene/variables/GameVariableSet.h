#pragma once

#include <optional>
#include <unordered_map>

#include "core/saving/GameVariablesData.h"
#include "cutscene/variables/SupportedGameVariableTypes.h"
#include "cutscene/variables/VariableScope.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

class VariableTable;

// A group of game variables that lives in a scene. The rest of the game finds it by its id, also
// while it is disabled, and the savegame remembers what it holds when the scene is gone.
class GameVariableSet : public engine::Component {
    ENGINE_CLASS(GameVariableSet, engine::Component)

public:
    // The table declares the set's variables, and its id unless one is given here.
    engine::Ref<VariableTable> table;
    bool staticId = false;           // tools never give this set another id
    bool loadGhostVariables = true;  // saved variables that the set lacks are added to it
    bool disableSaving = false;
    bool disableLoading = false;
    int displaySortPriority = 0;  // in lists of sets

    // --- Id; 0 and -1 mean none.
    int id() const { return GameVariable::ValidId(m_id) ? m_id : m_drawnId; }
    void ResetId();  // draws a new one
    bool TrySetDiscreteId(int setId);

    // --- Variables
    GameVariablesData& data() { return m_data; }
    const GameVariablesData& data() const { return m_data; }
    // The first variable with that id, or null. It is found at once in a list of any length.
    GameVariable* FindVariable(int variableId);
    // The set that "self" means for whoever asks, and its variable of that name. Null, with an
    // error that says what is missing, when there is none.
    static GameVariableSet* OfSelf(const VariableScope& scope);
    static GameVariable* FindOfSelf(const VariableScope& scope, std::string_view name);
    // Gives all variables the values that they had when the set came to life. Subscribers stay.
    void ResetGameVariablesData();
    engine::Event<GameVariableSet&, GameVariable&>
        SetUpdated;  // raised for each change that a variable announces

    // --- Savegame
    // Takes the saved values and adds what wasn't saved yet. Runs in the set's first frame, or
    // earlier by whoever needs the values.
    void RunStart();
    bool startHasRun() const { return m_startHasRun; }
    engine::Event<> DataPulled;

    // --- For messages and lists
    std::string GetFormattedPath() const;  // the object's path, in quotes
    // A label for each variable, in their order; variables of other types have an empty one.
    std::vector<std::string> GetPopupOptions(const SupportedGameVariableTypes& supportedTypes,
                                             bool allowPathDisplay) const;

private:
    friend class GameVariablesManager;
    void WakeStep() override;
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override;
    void DestroyStep() override;
    void ListenToVariables();
    void OnValueUpdated(GameVariable& variable) { SetUpdated.Raise(*this, variable); }

    int m_id = 0;
    int m_drawnId = 0;  // in place of an authored one; each copy of the object draws its own
    GameVariablesData m_data;
    std::optional<GameVariablesData>
        m_backupData;  // the variables as they were when the set came to life
    bool m_startHasRun = false;
    bool m_isOfAnotherGame = false;         // another game was begun or loaded while it was there
    std::unordered_map<int, int> m_places;  // where each id was found last
};

}  // namespace Plotwright
