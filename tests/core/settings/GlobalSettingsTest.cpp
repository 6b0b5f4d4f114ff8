/*
 * Loads a boot scene under three pairs of build kind and production switch, and checks when its
 * settings allow debugging. Each case makes its own TestGame, because the build kind is an option
 * that has to be set before the game is made.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/settings/GlobalSettings.h"

using namespace engine;
using namespace Plotwright;

TEST(GlobalSettings, SayWhereDebuggingIsAvailable) {
    struct {
        BuildKind build;
        std::string allowed;
        bool debugAvailable;
    } cases[] = {{BuildKind::Development, "false", true},
                 {BuildKind::Production, "false", false},
                 {BuildKind::Production, "true", true}};
    for (auto& each : cases) {
        Options options;
        options.build = each.build;
        TestGame game(options);
        game.Load("Boot", R"([{"GameManagementController": {}, "RPGGlobalSettings": {
            "m_rpgGameSettingsData": {"m_allowYButtonSkip": true,
                "allowDebugModeInProductionBuilds": )" +
                              each.allowed + "}}}]");
        const GameSettingsData& settings = GlobalSettings::Instance()->gameSettings();
        EXPECT_EQ(settings.debugAvailable(), each.debugAvailable);
        // The file says true in each case, yet false is expected for a production build without
        // the switch.
        EXPECT_EQ(settings.allowYButtonSkip(), each.debugAvailable);
        EXPECT_EQ(settings.standaloneSaveFolderPath(), game.game.options.saves + "/");
        EXPECT_EQ(settings.standaloneSaveFileExt, ".dat");
    }
}
