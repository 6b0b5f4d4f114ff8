// Commands for the pictures that lie over the map. Each picture goes by its number.

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "database/assets/CachedAssetDatabase.h"
#include "engine/data/Fields.h"
#include "screens/pictures/PictureUI.h"

namespace Plotwright {

// The base of these commands.
class PictureCommand : public Command {
    ENGINE_CLASS(PictureCommand, Command)

public:
    int pictureNumber = 0;

    void PropertyDefinition(Properties& properties) const override { properties.infoString = "#"; }

protected:
    PictureCommand() = default;

    // Reports a picture that isn't shown: "Unable to <what> picture #3. ..."
    PictureElement* Find(const CutsceneContext& context, const std::string& what) const {
        PictureElement* picture = PictureUI::Instance()->GetPictureElement(pictureNumber);
        if (!picture)
            AddRuntimeWarning(
                context, "Unable to " + what +
                             ". PictureUI is currently not displaying a picture of that number.");
        return picture;
    }
    std::string Number() const { return "#" + std::to_string(pictureNumber); }
};
ENGINE_FIELDS(PictureCommand, pictureNumber)

// Shows a picture over the map; higher numbers lie in front, and the one that had the number before
// is gone. database/CachedAssets.json tells the pictures' keys, by which savegames know them, too:
// {"ShowPicture": {"pictureNumber": 1, "pictureGraphicCacheKey": "oneLamp"}}
class ShowPictureCommand : public PictureCommand {
    ENGINE_CLASS(ShowPictureCommand, PictureCommand)

public:
    std::string pictureGraphicCacheKey;
    engine::Ref<engine::Sprite> overridingPictureGraphic;  // in place of the key's; isn't saved
    engine::Ref<engine::Template> spawnChildPrefab;        // stands on the picture and goes with it
    engine::Vector2 nullPictureSize;                       // where it has no graphic
    PictureDisplayData displayData;

    void PropertyDefinition(Properties& properties) const override {
        const std::string& graphic =
            overridingPictureGraphic ? overridingPictureGraphic->name : pictureGraphicCacheKey;
        properties.infoString = Number() + (graphic.empty() ? " none" : " '" + graphic + "'");
    }
    void OnCommandStart(CutsceneContext& context) override {
        engine::Sprite* graphic = pictureGraphic();
        if (!graphic && !pictureGraphicCacheKey.empty())
            AddRuntimeError(context, "There is no picture of the key " + pictureGraphicCacheKey);
        PictureElement& picture = PictureUI::Instance()->ShowPicture(
            pictureNumber, graphic, displayData, nullPictureSize, spawnChildPrefab);
        if (!overridingPictureGraphic) picture.pictureGraphicCacheKey = pictureGraphicCacheKey;
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        AddEditorError(displayData.Problem());
        if (!pictureGraphicCacheKey.empty())
            AddEditorError(CachedAssetDatabase::ProblemOf(pictureGraphicCacheKey,
                                                          CachedAssetType::PictureUISprite));
    }

private:
    engine::Sprite* pictureGraphic() const {
        if (overridingPictureGraphic) return overridingPictureGraphic;
        return dynamic_cast<engine::Sprite*>(CachedAssetDatabase::Instance()->GetData(
            pictureGraphicCacheKey, CachedAssetType::PictureUISprite));
    }
};
COMMAND_FIELDS(ShowPictureCommand, uiColor, pictureGraphicCacheKey, overridingPictureGraphic,
               spawnChildPrefab, nullPictureSize, displayData)

// Moves, scales and fades a picture, until it is as displayData says.
class MovePictureCommand : public PictureCommand {
    ENGINE_CLASS(MovePictureCommand, PictureCommand)

public:
    PictureDisplayData displayData;
    float transitionLength = 0;  // seconds
    bool waitForCompletion = false;

    void OnValidateData(const CutsceneScheme&, int) override {
        AddEditorError(displayData.Problem());
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        PictureElement* picture = Find(context, "move picture " + Number());
        if (!picture) co_return;
        const engine::Routine moving = context.cutsceneParser->StartRoutine(
            picture->LerpDisplayRoutine(context, displayData, transitionLength));
        if (waitForCompletion) co_await moving;
    }
    void RunCommandWithSkip(CutsceneContext& context) override {
        if (PictureElement* picture = Find(context, "move picture " + Number()))
            picture->Lerp(picture->GetCurDisplayData(), displayData, 1);
    }
};
COMMAND_FIELDS(MovePictureCommand, uiColor, displayData, transitionLength, waitForCompletion)

// Lets a picture turn on and on.
class RotatePictureCommand : public PictureCommand {
    ENGINE_CLASS(RotatePictureCommand, PictureCommand)

public:
    int rotationSpeed = 0;  // 1: once around in 12 seconds; below 0: clockwise

    void OnCommandStart(CutsceneContext& context) override {
        if (PictureElement* picture = Find(context, "set rotation speed of picture " + Number() +
                                                        " to " + std::to_string(rotationSpeed)))
            picture->rotationSpeed = static_cast<float>(rotationSpeed);
    }
};
COMMAND_FIELDS(RotatePictureCommand, uiColor, rotationSpeed)

// Shifts a picture's colours: {"TintPicture": {"pictureNumber": 1, "tintInfo": {"gray": 1}}}
class TintPictureCommand : public PictureCommand {
    ENGINE_CLASS(TintPictureCommand, PictureCommand)

public:
    TintInfo tintInfo;
    float transitionLength = 0;  // seconds
    bool waitForCompletion = false;

    engine::Routine RunCommand(CutsceneContext& context) override {
        PictureElement* picture = Find(context, "tint picture " + Number());
        if (!picture) co_return;
        const engine::Routine tinting = context.cutsceneParser->StartRoutine(
            picture->LerpTintRoutine(context, tintInfo, transitionLength));
        if (waitForCompletion) co_await tinting;
    }
    void RunCommandWithSkip(CutsceneContext& context) override {
        if (PictureElement* picture = Find(context, "tint picture " + Number()))
            picture->SetTint(tintInfo);
    }
};
COMMAND_FIELDS(TintPictureCommand, uiColor, tintInfo, transitionLength, waitForCompletion)

// Takes a picture away: {"ErasePicture": 1}
class ErasePictureCommand : public PictureCommand {
    ENGINE_CLASS(ErasePictureCommand, PictureCommand)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = Number();
    }
    void OnCommandStart(CutsceneContext& context) override {
        if (!PictureUI::Instance()->TryHidePicture(pictureNumber))
            AddRuntimeWarning(context,
                              "Could not erase picture number " + std::to_string(pictureNumber) +
                                  " because it was not found in the activePool of pictures");
    }
};
COMMAND_FIELDS(ErasePictureCommand, uiColor)

}  // namespace Plotwright
