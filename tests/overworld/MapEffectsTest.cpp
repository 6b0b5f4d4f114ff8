/*
 * Checks what a map shows and sounds like beyond its tiles: lamp light, footsteps, shadows,
 * weather and the glow of a fire. Each test draws its maps and writes their events first and
 * enters one afterwards, since entering loads what was written. From there state is changed
 * through commands or the controllers' singletons, some frames pass, and renderers, particles or
 * the ambient light are read. Several tests then leave the map, because these effects are to end
 * with the visit, while the controllers and the player are used on across the change.
 */
#include <gtest/gtest.h>

#include "MapGame.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/data/Files.h"
#include "engine/picture/Picture.h"
#include "engine/picture/PointLight.h"
#include "overworld/camera/CameraController.h"
#include "overworld/effects/CampfireGlowController.h"
#include "overworld/effects/MapLight.h"
#include "overworld/effects/RPGEffectsManager.h"
#include "overworld/effects/ShadowController.h"
#include "overworld/effects/ShadowRenderer.h"
#include "overworld/effects/WeatherEffects.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGGameManager.h"

using namespace Plotwright;

namespace {

// The ShadowRenderer sits on a child of the player and its sprite on the same object, so the way
// goes down to the child and back through its owner. No step is checked for null: a map has to be
// entered first, so that the player and the shadow exist.
const engine::SpriteRenderer& PlayersShadow() {
    return *PlayerController::Instance()
                ->Owner()
                ->GetComponentInChildren<ShadowRenderer>()
                ->Owner()
                ->GetComponent<engine::SpriteRenderer>();
}

struct EffectsGame : MapGame {
    // A map where the event A carries out these commands at once.
    explicit EffectsGame(const std::string& commands = "") {
        // Region 3 lies on cell (1, 0) and region 2 on (2, 0); map 102 has no regions at all. The
        // row is long enough for a light at cell 9.
        Draw(101, {"@32..........", "A............"});
        Draw(102, {"@.."});
        WriteEvent(101, "A", R"("starts": "OnStart", "commands": [)" + commands + "]");
        Enter(101);
    }
    // SetMovement only begins the step; the 18 frames carry it out and let the footstep play.
    void Step(int x) {
        Player().SetMovement({x, 0}, CharacterController::ValidateMovement);
        RunFrames(18);
    }
    int Sounds() {
        return static_cast<int>(RPGAudioPool::Instance()
                                    ->GetAudioPoolElementsPlayingRPGSoundType(RPGSoundType::SE)
                                    .size());
    }
    // isPlaying counts as 1 or 0, so animators that are there but idle add nothing.
    int Splashes() {
        int count = 0;
        for (auto* animator : RPGEffectsManager::Instance()
                                  ->Owner()
                                  ->GetComponentsInChildren<FootstepEffectAnimator>())
            count += animator->isPlaying();
        return count;
    }
    const WeatherEffects& Weather() {
        return *CameraController::Instance()->Owner()->GetComponentInChildren<WeatherEffects>();
    }
};

}  // namespace

TEST(MapEffects, ALampLightsTheGroundAndThrowsShadowsWhileItsConditionHolds) {
    MapGame game;
    // 17 by 13 cells of 32 pixels make 544 by 416, so the middle is at 272, 208. That is the
    // centre of cell (8, 6), where the lamp goes.
    std::vector<std::string> rows(13, std::string(17, '.'));  // fills the picture
    rows[6][4] = '@';
    game.Draw(101, rows);
    game.Draw(102, {"@."});
    std::string map;
    engine::ReadFile(game.game.options.content + "/maps/Map101.tmj", map);
    const std::string layers = "\"layers\": [";
    // The new layer goes in front of those that Draw wrote, hence the comma at its end. The first
    // object has an empty type and is refused: 48 / 32 and 16 / 32 give the cell 1, 0 of the
    // expected error.
    map.insert(map.find(layers) + layers.size(),
               R"({"type": "objectgroup", "name": "lights", "objects": [
        {"name": "Light", "type": "", "point": true, "x": 48, "y": 16, "id": 98}, {"name": "Light",
        "type": "MapLamp", "point": true, "x": 272, "y": 208, "id": 99,
        "properties": [{"name": "condition", "value": "[Switches.firstLampBurns]"}]}]}, )");
    game.WriteContent("maps/Map101.tmj", map);
    game.Enter(101);
    game.ExpectError("maps/Map101.tmj: what stands on the layer lights at 1, 0 isn't of the class");
    // Each call lets a second pass before it reads, so that a change made just before has time to
    // show. It adds up the red of 64 pixels from the middle to the right.
    auto brightness = [&] {  // of the map's middle, where the lamp is
        game.RunSeconds(1);
        const engine::Bitmap picture = game.game.picture->Read();
        float sum = 0;
        for (int x = 0; x < 64; ++x)
            sum += picture.ColorAt(picture.width / 2 + x, picture.height / 2).r;
        return sum;
    };
    // The shadow source stands on the lamp's cell. Shadows are switched on here, yet the player's
    // stays hidden until the lamp burns.
    game.Run(R"({"CharacterEffects": {"functionType": "ShadowSource", "pos": [8, 6]}},
        {"CharacterEffects": {"affectedEffects": ["Shadows"], "toggleOn": true}})");
    const float before = brightness();
    EXPECT_FALSE(PlayersShadow().IsEnabled());
    std::string error;
    GameVariableReference::FromName("Switches.firstLampBurns", error)
        .gameVariable()
        ->SetBoolValue(true, true);
    EXPECT_GT(brightness(), before * 1.5f);
    EXPECT_TRUE(PlayersShadow().IsEnabled());

    // The reference is kept apart from the MapLight, so it can still be asked after the map has
    // been left.
    const engine::Ref<engine::Texture> painted =
        engine::Scenes::FindComponent<MapLight>()->picture->sprite->texture;
    ASSERT_TRUE(painted);
    game.Go(102);
    game.RunSeconds(1);
    EXPECT_FALSE(painted) << "it goes with its map";
}

TEST(MapEffects, AMapIsAsItWasDrawnWhereNothingShowsItsLight) {
    MapGame game;
    game.Draw(101, {"@.."});
    // This replaces the scene file that Draw has just written, to get a MapLight whose picture is
    // null.
    game.WriteContent("scenes/Map101.json",
                      R"({"name": "Place", "template": "templates/Map.json", "children": [
        {"name": "Map", "MapHandler": {"map": "maps/Map101.tmj"}, "children": [
            {"name": "Light", "MapLight": {"picture": null}}]}]})");
    game.Enter(101);
    game.ExpectError("A reference to a SpriteRenderer is empty");
}

TEST(MapEffects, StepsAreHeardAndSeenByTheirRegion) {
    EffectsGame game;
    // The step leads from (0, 0) to (1, 0), the cell of region 3.
    game.Step(1);
    EXPECT_EQ(game.Sounds(), 1);
    EXPECT_EQ(game.Splashes(), 1);
    game.RunSeconds(0.2);
    EXPECT_EQ(game.Splashes(), 0) << "four frames of 0.05 s";
    // After this second the first sound has ended, so the 2 counted below come from the two calls
    // alone.
    game.RunSeconds(1);

    auto& effects = *RPGEffectsManager::Instance();
    effects.maxFootstepEffects = 1;
    effects.PlayFootstepEffect({1, 0});
    effects.PlayFootstepEffect({2, 0});
    EXPECT_EQ(game.Splashes(), 1);
    EXPECT_EQ(game.Sounds(), 2) << "which is heard all the same";
    game.Go(102);
    EXPECT_EQ(game.Splashes(), 0) << "nothing is left of it on the next map";
    // Earlier sounds run out first. Then cell (1, 0) is used again, which on this map is plain
    // ground without a region.
    game.RunSeconds(1);
    effects.PlayFootstepEffect({1, 0});
    EXPECT_EQ(game.Sounds(), 0) << "no region, no sound";
}

TEST(MapEffects, AShadowFallsAwayFromTheStrongestLight) {
    EffectsGame game(R"(
        {"CharacterEffects": {"functionType": "ShadowSource", "lightSourceId": 0, "pos": [9, 0]}},
        {"CharacterEffects": {"functionType": "ShadowSource", "lightSourceId": 3, "pos": [3, 0]}},
        {"CharacterEffects": {"functionType": "ShadowSource", "lightSourceId": 5, "pos": [1, 0]}},
        {"CharacterEffects": {"affectedEffects": ["Shadows"], "toggleOn": true}})");
    game.ExpectError("lightSourceId goes from 0 to 4");
    game.ExpectError("lightSourceId: 5 is out of range. Max value: 4.");
    auto& shadows = *ShadowController::Instance();
    // The light loses 10 of its 80 with each cell. At (0, 0) the one at cell 3 gives 80 - 30 = 50
    // and the one at cell 9 nothing. Had light 5 at cell 1 been accepted, the result would be 70.
    shadows.lightIntensity = 80;
    shadows.lightFade = 10;
    game.RunFrames(1);
    EXPECT_FLOAT_EQ(PlayersShadow().color.a, 50 / 255.f) << "three cells from the light";
    EXPECT_NEAR(PlayersShadow().Owner()->local.rotation.ToEuler().z, 90, 0.01) << "to the left";
    // On the cell of light 3 only light 0 counts, six cells away: 80 - 60 = 20.
    game.Player().TeleportToPosition({3, 0});
    game.RunFrames(1);
    EXPECT_FLOAT_EQ(PlayersShadow().color.a, 20 / 255.f) << "none from the light one stands at";
    game.Go(102);
    EXPECT_FALSE(PlayersShadow().IsEnabled()) << "it ends with the visit";
}

TEST(MapEffects, RainBeginsWithinItsTime) {
    EffectsGame game(R"({"SetWeatherEffects": {"effectKey": "rain", "power": 5, "duration": 120,
        "waitForCompletion": true}}, {"Set": ["Global.gold", 7]})");
    EXPECT_TRUE(game.Weather().rainParticles->Owner()->IsActive());
    // The rate starts at about four fifths of its goal, 200 of 250, and climbs the rest of the way
    // within the duration.
    EXPECT_NEAR(game.Weather().rainParticles->rate, 0.8f * 250, 2);
    game.RunSeconds(2.1);
    EXPECT_EQ(game.Weather().rainParticles->rate, 250);
}

TEST(MapEffects, TheWeatherEndsWithTheVisitWhereTheMapStaysLoaded) {
    MapGame game;
    // Each map names the other as adjacent, which keeps 101 loaded while the player is on 102.
    // Coming back doesn't build it anew, so the storm has to be ended by the change of map itself.
    game.Draw(101, {"@.."}, R"("adjacentMapIds": [102])");
    game.Draw(102, {"@.."}, R"("adjacentMapIds": [101])");
    game.Enter(101);
    game.Run(R"({"SetWeatherEffects": ["storm", 5]})");
    game.Go(102);
    game.Go(101);
    auto* camera = CameraController::Instance()->Owner();
    auto* weather = camera->GetComponentInChildren<WeatherEffects>();
    EXPECT_FALSE(weather->stormParticles->Owner()->IsActive());
}

// Whoever stood in its light is as before when it is out.
TEST(MapEffects, AFireLightsTheMapUntilThePlayerLeaves) {
    EffectsGame game;
    auto& fire = *CampfireGlowController::Instance();
    // This refers to the live value, while `before` is a copy to compare it with.
    engine::Color& ambientLight = game.game.picture->ambientLight;
    const engine::Color before = ambientLight;
    auto* player = game.Player().Owner()->GetComponent<engine::SpriteRenderer>();
    fire.Extinguish();
    EXPECT_EQ(ambientLight, before) << "none has burned yet";

    fire.SetCampfireGlowAtMapPosition({4, 0}, 0.5f);
    EXPECT_EQ(player->material, fire.litSpritesMaterial);
    game.RunSeconds(5);
    // The light moves at once, to the lower of the map's two rows, which is y 0 in the world. The
    // ambient light is still at half its value and needs the next seconds to reach 0.8.
    fire.SetCampfireGlowAtMapPosition({2, 1}, 0.8f);
    auto* light = game.Map().Owner()->GetComponentInChildren<engine::PointLight>();
    EXPECT_EQ(engine::Vector2(light->Owner()->Position()), engine::Vector2(2, 0));
    EXPECT_NEAR(ambientLight.r, before.r / 2, 0.001);
    game.RunSeconds(5);
    EXPECT_NEAR(ambientLight.r, before.r * 0.8f, 0.001);
    game.Go(102);
    EXPECT_EQ(ambientLight, before);
    EXPECT_FALSE(player->material);
    game.Go(101);
    EXPECT_FALSE(game.Map().Owner()->GetComponentInChildren<engine::PointLight>());
}

// They aren't saved: the map itself sees to them whenever it is entered.
TEST(MapEffects, AreThereInALoadedGame) {
    MapGame game;
    // The text closes the MapHandler's brace itself, adds a CutsceneTrigger and leaves the
    // CutsceneGraph open, because Draw writes the brace that ends the last component.
    game.Draw(101, {"@.."},
              R"("disableDashing": false}, "CutsceneTrigger": {"triggerType": "OnStart",
        "runAsParallel": true, "cutsceneParams": {"allowParallelParsingDuringMainParsing": true}},
        "CutsceneGraph": {"cutsceneScheme": [
            {"CharacterEffects": {"affectedEffects": ["Shadows"], "toggleOn": true}}])");
    game.Enter(101);
    EXPECT_TRUE(ShadowController::Instance()->shadowsOn());
    SavegameDataManager::Instance()->SaveData(0);
    game.RunFrames(2);
    SavegameDataManager::Instance()->PrepareLoadedGame(0);
    // The loop after this call waits until the shadows of the old map are off. Without it the last
    // check could be met by the state from before the load.
    RPGGameManager::Instance()->LoadScene(
        RPGGameManager::GetLoadSavegameSceneTransitionParameters("Map101"));
    while (ShadowController::Instance()->shadowsOn()) game.RunFrames(1);
    game.RunSeconds(3);
    EXPECT_TRUE(ShadowController::Instance()->shadowsOn());
}
