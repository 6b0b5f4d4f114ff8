// Commands for what is painted round the game's view. game/letterbox/ has the pictures' names.

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/LetterboxArtManager.h"

namespace Plotwright {

// Paints something else round the game, or the map's own again:
// {"LetterboxArtOverride": "Lamps out"}
class LetterboxArtOverrideCommand : public Command {
    ENGINE_CLASS(LetterboxArtOverrideCommand, Command)

public:
    std::string letterboxArtPresetId;  // its identifier; empty: the map's own

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "LetterboxArtOverrideCommand";
    }
    void OnCommandStart(CutsceneContext&) override {
        LetterboxArtManager& art = *LetterboxArtManager::Instance();
        if (letterboxArtPresetId.empty())
            return art.SwitchToPreset(
                art.LetterboxArtForMap(MapLoadingManager::Instance()->curMapId(), true));
        if (LetterboxArtPreset* preset = art.LetterboxArtForId(letterboxArtPresetId))
            art.SwitchToPreset(preset);
        else
            engine::LogError(
                "LetterboxArtOverrideCommand: No letterbox art preset exists with identifier '" +
                letterboxArtPresetId + "'");
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (!letterboxArtPresetId.empty() && LetterboxArtManager::HasInstance() &&
            !LetterboxArtManager::Instance()->LetterboxArtForId(letterboxArtPresetId))
            AddEditorError("no file of letterbox/ has the identifier \"" + letterboxArtPresetId +
                           "\"");
    }
};
COMMAND_FIELDS(LetterboxArtOverrideCommand, uiColor, letterboxArtPresetId)

// Keeps what is painted round the game, also on other maps, or ends that.
class LetterboxArtLockCommand : public Command {
    ENGINE_CLASS(LetterboxArtLockCommand, Command)

public:
    bool lockArt = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "LetterboxArtLockCommand";
    }
    void OnCommandStart(CutsceneContext&) override {
        LetterboxArtManager::Instance()->LockInArt(lockArt);
    }
};
COMMAND_FIELDS(LetterboxArtLockCommand, uiColor, lockArt)

// Fades out what is painted round the game, or in again, without waiting for it.
// The touch controls stay away as long, so that a picture can be seen alone, unless the player has
// to press something. On the next map and on the title it is back.
class FadeLetterboxArtCommand : public Command {
    ENGINE_CLASS(FadeLetterboxArtCommand, Command)

public:
    bool fadeIn = false;
    int fadeFrames = 0;  // 60 are a second

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "FadeLetterboxArtCommand";
    }
    void OnCommandStart(CutsceneContext&) override {
        LetterboxArtManager::Instance()->FadeLetterboxArtOverFrames(fadeFrames, fadeIn);
    }
};
COMMAND_FIELDS(FadeLetterboxArtCommand, uiColor, fadeIn, fadeFrames)

// Lets what is painted round the game go and come with the next screen fade.
class SyncLetterboxArtWithScreenFadeCommand : public Command {
    ENGINE_CLASS(SyncLetterboxArtWithScreenFadeCommand, Command)

public:
    bool sync = true;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "SyncLetterboxArtWithScreenFadeCommand";
    }
    void OnCommandStart(CutsceneContext&) override {
        LetterboxArtManager::Instance()->SyncLetterboxFadeWithNextScreenFade(sync);
    }
};
COMMAND_FIELDS(SyncLetterboxArtWithScreenFadeCommand, uiColor, sync)

}  // namespace Plotwright
