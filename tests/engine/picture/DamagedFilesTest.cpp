// Files that claim more than any honest one: each is reported with its place, and the game goes on.

#include <gtest/gtest.h>

#include <fstream>

#include "Folders.h"
#include "PictureFixture.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/sound/SoundClip.h"

using namespace engine;

namespace {

// The beginning of a PNG file of that size, whose picture is missing.
std::string HollowPng() {
    // The array holds zero bytes in many places, so the length has to come from sizeof below. A
    // string made from the pointer alone would end at the first zero.
    const unsigned char bytes[] = {
        0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0x00, 0x00, 0x00, 0x0d, 0x49, 0x48, 0x44,
        0x52, 0x00, 0x00, 0x20, 0x00, 0x00, 0x00, 0x20, 0x00, 0x08, 0x06, 0x00, 0x00, 0x00, 0x72,
        0xaa, 0xca, 0x59, 0x00, 0x00, 0x00, 0x00, 0x49, 0x44, 0x41, 0x54, 0x35, 0xaf, 0x06, 0x1e};
    return {reinterpret_cast<const char*>(bytes), sizeof bytes};
}

// The map is 2 x 1 with the cells 1 and 2, and the tileset entry is what a case varies. It is
// pasted in as raw JSON, so the caller must pass a whole object.
std::string MapWith(std::string_view tileset) {
    return R"({"width": 2, "height": 1, "tilesets": [)" + std::string(tileset) +
           R"(], "layers": [{"type": "tilelayer", "data": [1, 2]}]})";
}

}  // namespace

TEST(DamagedFiles, AreReportedAndSurvived) {
    // The text stops after "tilecount": so that a case can append its number and the closing
    // brace.
    constexpr auto sheet = R"({"image": "red.png", "tilewidth": 32, "tileheight": 32, "columns": 1,
        "tilecount": )";
    // Some of these numbers overflow when multiplied: 2000000000 x 2 cells and 3 columns x
    // 2147483647 rows are both beyond a signed 32-bit int. 4000000000000 doesn't fit into 32 bits
    // at all. In the rows of f.json and h.json the mistake sits in the component, so the file
    // itself is just {}.
    const struct {
        const char* file;
        std::string content;
        std::string component;
        const char* error;
    } cases[] = {
        {"a.tmj", "{}", R"("TileMap": {"map": "a.tmj"})", "a.tmj:1: expected a map with a width"},
        {"b.tmj", R"({"width": 2000000000, "height": 2})", R"("TileMap": {"map": "b.tmj"})",
         "b.tmj:1: expected a map with a width"},
        {"c.tmj", MapWith(R"({"firstgid": 4000000000000, "source": "c.tsj"})"),
         R"("TileMap": {"map": "c.tmj"})",
         "c.tmj:1: expected the number of the tileset's first tile"},
        {"d.tsj", std::string(sheet) + "2000000000}", R"("TileMap": {"map": "d.tmj"})",
         "d.tsj:1: expected a tileset with tiles"},
        {"e.png", HollowPng(), R"("SpriteRenderer": {"sprite": "e.png"})",
         "e.png: the file is too short for its picture"},
        {"f.json", "{}", R"("ParticleEmitter": {"sprite": "red.png", "rate": 1e9})",
         "F.json:3: at this rate there would be more than 10000 particles"},
        {"g.png.json", R"({"columns": 0})", R"("SpriteRenderer": {"sprite": "g.png"})",
         "expected columns and rows"},
        {"g.png.json", R"({"columns": 3, "rows": 2147483647})",
         R"("SpriteRenderer": {"sprite": "g.png#0"})", "expected columns and rows"},
        {"h.json", "{}", R"("SpriteRenderer": {"sprite": ")" + std::string(300, 'x') + R"(.png"})",
         "there is no Sprite \"xxx"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.error);
        PictureGame game;
        game.WritePlain("red.png", red);
        game.WritePlain("g.png", red);
        // Written for each row, though just the row of d.tsj loads it. There the mistake lies one
        // step behind the file that the component names.
        game.WriteContent("d.tmj", MapWith(R"({"firstgid": 1, "source": "d.tsj"})"));
        game.WriteContent(each.file, each.content);
        // The line breaks matter: the component lands on the third line of the scene, which is
        // where the "F.json:3" of the particle row comes from.
        game.Load("F", "[{\"name\": \"Camera\", \"Camera\": {}},\n{\"name\": \"It\",\n" +
                           each.component + "}]");
        // Running and drawing come before the check, so a row also fails if the damaged content
        // stops the game in either of them.
        game.RunSeconds(0.2);
        game.Draw();
        game.ExpectError(each.error);
    }
}

TEST(DamagedFiles, WhatLacksItsMaterialIsDrawnAsItIs) {
    PictureGame game;
    game.WritePlain("red.png", red);
    game.Load("F", R"([{"name": "Camera", "Camera": {}},
        {"name": "It", "SpriteRenderer": {"sprite": "red.png", "material": "shaders/Gone.glsl"}}])");
    game.ExpectError("there is no Material \"shaders/Gone.glsl\"");
    // OwnMaterial() must still give something to write to after the named material failed to load.
    // The test has no check of pixels: getting through this line and the drawing is what counts.
    Scenes::FindObject("It")->GetComponent<SpriteRenderer>()->OwnMaterial()->SetFloat("_Tint", 1);
    game.Draw();
}

TEST(DamagedFiles, ASoundWithoutItsEndIsSilent) {
    TestGame game;
    // Binary mode keeps the bytes as they are; a text mode that translates line ends would damage
    // the sound in another way than by cutting it.
    std::ifstream whole(tests::ContentFolder() / "sound/splash/Chime.ogg", std::ios::binary);
    std::string sound(20'000, ' ');
    whole.read(sound.data(), std::ssize(sound));
    game.WriteContent("cut.ogg", sound);
    auto* clip = Asset::Load<SoundClip>("cut.ogg");
    game.ExpectError("cut.ogg: this sound can't be played. It is damaged");
    // A clip that can't be played still claims one second, not zero, so code that waits for its
    // length goes on.
    EXPECT_EQ(clip->Seconds(), 1);
}
