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

}  // namespace

TEST(AddressablesManager, KeepsAnAssetUntilEveryLoadIsReleased) {
    TestGame game;
    game.Make<GameManagementController>();
    auto& manager = game.Make<RPGAddressablesManager>();
    game.WriteContent("Spark.json", "{}");
    game.WriteContent("Flame.json", "{}");

    Ref<Asset> spark = manager.LoadAsset<LoadedOnDemand>("Spark.json", BattleAssets);
    EXPECT_EQ(manager.LoadAsset<LoadedOnDemand>("Spark.json", BattleAssets), spark);
    EXPECT_EQ(manager.LoadAsset<LoadedOnDemand>("Nothing.json", BattleAssets), nullptr);
    EXPECT_FALSE(manager.ReleaseAsset(spark, Audio));
    EXPECT_TRUE(manager.ReleaseAsset(spark, BattleAssets));
    EXPECT_TRUE(manager.ReleaseAsset(spark, BattleAssets));
    EXPECT_FALSE(manager.ReleaseAsset(spark, BattleAssets));

    Asset* flame = manager.LoadAsset<LoadedOnDemand>("Flame.json", BattleAssets);
    spark = nullptr;
    EXPECT_TRUE(flame->IsReferred());
    manager.ReleaseAssets(BattleAssets);
    EXPECT_FALSE(flame->IsReferred());
}
