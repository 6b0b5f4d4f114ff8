#include "screens/names/NameInputProcessingUIState.h"

#include "Menus.h"
#include "engine/ui/TextField.h"

using namespace Plotwright;

// The second screen would come within the usual wait between two of them.
TEST(NameInput, AsksForTwoNamesInARow) {
    MapGame game;
    game.Draw(101, {"@e"});
    game.WriteEvent(101, "e", R"("starts": "Autorun", "commands": [
        {"NameInputProcessing": ["Ember", 8]}, {"NameInputProcessing": ["Rush", 3]}, {"Wait": 100}
    ])");
    SavegameDataManager::Instance()->PrepareNewGame();
    game.Enter(101);
    auto& screen = *NameInputProcessingUIState::Instance();
    for (const char* name : {"Lyn", "Max"}) {
        game.RunSeconds(1);
        ASSERT_TRUE(screen.nameInputMenuActive);
        screen.nameInputField->SetText("");
        screen.nameInputField->Type(std::string(name) + "<>\\");
        engine::EventSystem::Current()->Submit();
        game.RunFrames(4);
    }
    EXPECT_EQ(ActorManager::Instance()->GetActor(1)->characterName(), "Lyn");
    EXPECT_EQ(ActorManager::Instance()->GetActor(2)->characterName(), "Max");
    EXPECT_FALSE(screen.nameInputMenuActive);
}
