/*
 * Loads a picture while frames keep running and shows that the Ref handed out beforehand can be
 * drawn once loading ends.
 */
#include "engine/kernel/BackgroundLoad.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/picture/SpriteRenderer.h"
#include "picture/PictureFixture.h"

using namespace engine;

TEST(BackgroundLoad, BringsAPictureToTheScreenBeforeItIsSeen) {
    PictureGame game;
    game.Load("Stage",
              R"([{"name": "Camera", "Camera": {}}, {"name": "Foe", "SpriteRenderer": {}}])");
    game.WritePlain("foe.png", red);

    BackgroundLoad load;
    Ref<Sprite> foe = load.Load<Sprite>("foe.png");
    EXPECT_EQ(load.Load<Sprite>("missing.png"), nullptr);
    while (!load.IsDone()) game.RunFrames(1);

    // The file is spoilt after loading, so red can only come from what was already in memory.
    game.WriteContent("foe.png", "nobody reads it again");
    Scenes::FindComponent<SpriteRenderer>()->sprite = foe;
    EXPECT_EQ(game.Draw().ColorAt(34, 26), red);
}
