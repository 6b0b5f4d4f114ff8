/*
 * Passes an achievement's name and progress to AchievementsWrapper as soon as the command starts,
 * with nothing to wait for. Validation looks the name up in the wrapper's collection beforehand,
 * so that a misspelt one is reported with the content.
 */
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "screens/achievements/AchievementCollection.h"
#include "services/accounts/AchievementsWrapper.h"

namespace Plotwright {

// Unlocks an achievement, or brings it nearer.
class AchievementCommand : public Command {
    ENGINE_CLASS(AchievementCommand, Command)

public:
    enum class Mode { UnlockAchievement, ProgressAchievement };
    MEMBER_ENUM_NAMES(Mode, UnlockAchievement, ProgressAchievement)

    std::string achievementAPIName;  // its name in Achievements.json
    Mode mode = Mode::UnlockAchievement;
    // Read only in ProgressAchievement mode.
    int achievementProgress = 0;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = engine::EnumName(mode);
    }

    void OnCommandStart(CutsceneContext&) override {
        // Both modes share one call, in which -1 takes the place of a progress figure for an
        // unlock.
        constexpr int whole = -1;
        AchievementsWrapper::Instance()->UpdateAchievement(
            achievementAPIName, mode == Mode::UnlockAchievement ? whole : achievementProgress);
    }
    // What the player has earned must last, so a skipped run updates it too.
    void RunCommandWithSkip(CutsceneContext& context) override { OnCommandStart(context); }
    void OnValidateData(const CutsceneScheme&, int) override {
        const AchievementCollection* known =
            AchievementsWrapper::HasInstance() ? AchievementsWrapper::Instance()->Achievements.Get()
                                               : nullptr;
        // With no wrapper or no collection there is nothing to compare with, and the name goes
        // unchecked.
        if (known && !known->GetAchievementFromAPIName(achievementAPIName))
            AddEditorError("there is no achievement \"" + achievementAPIName + "\"");
    }
};
COMMAND_FIELDS(AchievementCommand, systemColor, achievementAPIName, mode, achievementProgress)

}  // namespace Plotwright
