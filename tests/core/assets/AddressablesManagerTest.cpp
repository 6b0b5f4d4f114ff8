/*
 * Checks how long the manager keeps the assets it loads. A load runs as a routine over some frames
 * and adds one hold under a category; the asset goes once its holds are released and nobody else
 * refers to it. The fixture sets up the manager and two empty asset files.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/managers/GameManagementController.h"
#include "engine/data/Fields.h"
#include "overworld/rpg/RPGAddressablesManager.h"

using namespace engine;
using namespace Plotwright;
using enum RPGAddressableCategory;

namespace {

class LoadedOnDemand : public Asset {
    ENGINE_CLASS(LoadedOnDemand, Asset)
};
ENGINE_FIELDS(LoadedOnDemand)

struct Addressables : testing::Test {
    Addressables() {
        game.Make<GameManagementController>();
        manager = &game.Make<RPGAddressablesManager>();
        game.WriteContent("Spark.json", "{}");
        game.WriteContent("Flame.json", "{}");
    }
    Ref<LoadedOnDemand> Load(const std::string& path) {
        auto loaded = std::make_shared<AddressableLoadResult<LoadedOnDemand>>();
        // The result is shared with the routine, since nothing is loaded yet when StartRoutine
        // returns. Two frames later it is filled, or still null if there is no such file.
        Routine loading = manager->StartRoutine(manager->LoadAsset(path, BattleAssets, loaded));
        EXPECT_FALSE(loading.IsOver());
        EXPECT_FALSE(loaded->value);
        game.RunFrames(2);
        EXPECT_TRUE(loading.IsOver());
        return loaded->value;
    }

    TestGame game;
    RPGAddressablesManager* manager;
};

}  // namespace

TEST_F(Addressables, AreThereUntilEveryLoadIsReleased) {
    Asset* spark = Load("Spark.json");  // as all below, it is held by the manager alone
    int32_t id = spark->InstanceId();
    EXPECT_EQ(Load("Spark.json"), spark);
    EXPECT_FALSE(Load("Nothing.json"));
    EXPECT_FALSE(manager->ReleaseAsset(spark, Audio));
    // Two loads were made, so one release leaves the asset in place. The next load makes two holds
    // again, and the third release after it finds none.
    EXPECT_TRUE(manager->ReleaseAsset(spark, BattleAssets));
    game.RunFrames(2);
    EXPECT_EQ(Load("Spark.json")->InstanceId(), id);
    EXPECT_TRUE(manager->ReleaseAsset(spark, BattleAssets));
    EXPECT_TRUE(manager->ReleaseAsset(spark, BattleAssets));
    EXPECT_FALSE(manager->ReleaseAsset(spark, BattleAssets));
    game.RunFrames(1);
    EXPECT_FALSE(game.game.assets->Find(LoadedOnDemand::ClassInfo(), "Spark.json"));
}

TEST_F(Addressables, GoByCategoryButNotWhileSomeoneUsesThem) {
    Ref<LoadedOnDemand> spark = Load("Spark.json");
    Load("Flame.json");
    // Both assets lose their hold, but the Ref named spark still keeps its own alive.
    manager->ReleaseAssets(BattleAssets);
    game.RunFrames(1);
    EXPECT_TRUE(spark);
    EXPECT_FALSE(game.game.assets->Find(LoadedOnDemand::ClassInfo(), "Flame.json"));
}

TEST_F(Addressables, AreHandedToAnActionOrNotKept) {
    Asset* given = nullptr;
    auto take = [&given](LoadedOnDemand* asset) { given = asset; };
    manager->StartRoutine(manager->LoadAsset<LoadedOnDemand>("Spark.json", Audio, take));
    // With an empty action there is nobody to hand the asset to, and no hold on it remains.
    std::function<void(LoadedOnDemand*)> nothing;
    manager->StartRoutine(manager->LoadAsset<LoadedOnDemand>("Flame.json", Audio, nothing));
    game.RunFrames(2);
    ASSERT_TRUE(given);
    EXPECT_TRUE(given->IsReferred());
    EXPECT_FALSE(Asset::Load<LoadedOnDemand>("Flame.json")->IsReferred());
}
