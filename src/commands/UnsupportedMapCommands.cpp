// Commands that older event lists have and this game doesn't carry out.

#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Isn't supported: battles take their background from the map.
class ChangeBattleBackgroundCommand : public Command {
    ENGINE_CLASS(ChangeBattleBackgroundCommand, Command)

public:
    std::string stringParam1, stringParam2;

    void OnValidateData(const CutsceneScheme&, int) override {
        AddEditorError("isn't supported: battles take their background from the map");
    }
    void OnCommandStart(CutsceneContext& context) override {
        AddRuntimeError(context, "ChangeBattleBackgroundCommand not yet supported. stringParam1: " +
                                     stringParam1 + "; stringParam2: " + stringParam2);
    }
};
COMMAND_FIELDS(ChangeBattleBackgroundCommand, dataColor, stringParam1, stringParam2)

// Isn't supported: a map's tiles stay as they are painted.
class ChangeTilesetCommand : public Command {
    ENGINE_CLASS(ChangeTilesetCommand, Command)

public:
    int tilesetId = 0;

    void OnValidateData(const CutsceneScheme&, int) override {
        AddEditorError("isn't supported: a map's tiles stay as they are painted");
    }
    void OnCommandStart(CutsceneContext& context) override {
        AddRuntimeError(context, "ChangeTilesetCommand not yet supported. tilesetId: " +
                                     std::to_string(tilesetId));
    }
};
COMMAND_FIELDS(ChangeTilesetCommand, dataColor, tilesetId)

}  // namespace Plotwright
