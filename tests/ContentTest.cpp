// Everything authored under game/ is read, and a mistake in it fails here with file and line.

#include <gtest/gtest.h>

#include <filesystem>

#include "Folders.h"
#include "TestGame.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Type.h"
#include "engine/kernel/Template.h"
#include "services/localization/AuthoredTexts.h"
#include "services/localization/LocalizationManager.h"

using namespace engine;

static Options WithContent() {
    Options options;
    options.content = tests::ContentFolder();
    options.scene = "Boot";
    return options;
}

TEST(Content, EverySceneComesAlive) {
    TestGame game(WithContent());
    game.RunSeconds(20);  // the splash lets nothing else in
    for (const std::string& name : Scenes::Names()) {
        if (name == "Boot") continue;
        SCOPED_TRACE(name);
        Scenes::Load(name);
        game.RunFrames(3);
    }
}

TEST(Content, EveryTemplateAndRecordIsRead) {
    TestGame game(WithContent());
    for (auto& file : std::filesystem::recursive_directory_iterator(tests::ContentFolder())) {
        std::string address = std::filesystem::relative(file, tests::ContentFolder());
        if (file.path().extension() != ".json" || address.starts_with("scenes/")) continue;
        std::string text;
        ReadFile(file.path(), text);
        JsonDocument document(std::move(text), address);
        EXPECT_EQ(document.error(), "");
        Json className = document.root()["class"];
        if (address.starts_with("templates/")) {
            EXPECT_TRUE(Asset::Load<Template>(address)) << address;
        } else if (className) {
            EXPECT_TRUE(Asset::Load<Asset>(address)) << address;
        }
    }
}

TEST(Content, EveryTextIsInTheLocalizationTable) {
    Options options = WithContent();
    options.headless = true;
    options.scene = "";
    Game game(options);
    Plotwright::AuthoredTexts authored;
    authored.ReadAll();
    Scenes::Load("Boot");
    game.RunFrame();
    const Plotwright::LocCSVContainer& table = *Plotwright::LocalizationManager::Instance()->locCSV;
    for (const Plotwright::LocalizedString& text : authored.texts()) {
        const std::string* known =
            table.Find(Plotwright::ExtendedSystemLanguage::English, text.p_stringID);
        EXPECT_TRUE(known && *known == text.p_string)
            << "run tools/update-texts: " << text.p_stringID << " has a new text";
    }
}
