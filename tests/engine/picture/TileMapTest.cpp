/*
 * Checks tile maps from their JSON text to the pixels of the window. A scene names a map, the map
 * names its tilesets and a tileset names its picture, so the tests write these files into the
 * game's content before loading the scene. GroundTile and Lantern stand for classes of a game,
 * which the files ask for by name and whose fields they fill from properties. TileMap is tested
 * through a scene, while the test of placed objects loads the TiledMap directly.
 */
#include "engine/picture/TileMap.h"

#include <gtest/gtest.h>

#include "PictureFixture.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

using namespace engine;

namespace {

// A tile as a game may derive it.
class GroundTile : public Tile {
    ENGINE_CLASS(GroundTile, Tile)
public:
    // Zero by default, so the 7 found later can only come from the tileset file.
    int steps = 0;
};
// The name of the field is also the name of the property in the tileset; renaming one without the
// other loses the value.
ENGINE_FIELDS(GroundTile, steps)

// Four tiles of one colour each: red and green above blue and white.
constexpr auto sheet = R"({"image": "../colors.png", "tilewidth": 32, "tileheight": 32,
    "tilecount": 4, "columns": 2, "spacing": 0, "margin": 0, "class": "GroundTile", "tiles": [
        {"id": 1, "properties": [{"name": "steps", "type": "int", "value": 7}]},
        {"id": 3, "type": "AnimatedTile",
         "animation": [{"tileid": 3, "duration": 500}, {"tileid": 2, "duration": 500}]}]})";

// A cell holds 0 for nothing, or the tile's id plus the firstgid of 1: the 4 means id 3, the
// animated tile. The upper row comes first, so 1, 2, 0 is the row y = 1. Regions has a tile in
// each cell but isn't visible, and would show as red if it were drawn.
constexpr auto map = R"({"width": 3, "height": 2, "tilesets": [
        {"firstgid": 1, "source": "../tiles/Ground.tsj"}], "layers": [
    {"type": "tilelayer", "name": "Ground", "data": [1, 2, 0,  0, 0, 4]},
    {"type": "group", "name": "Above", "layers": [
        {"type": "tilelayer", "name": "Roofs", "data": [0, 0, 3,  0, 0, 0],
         "properties": [{"name": "layer", "type": "int", "value": 3}]},
        {"type": "tilelayer", "name": "Regions", "visible": false, "data": [1, 1, 1,  1, 1, 1]}]}
    ]})";

// Both objects use the same map: the first shows what lies outside the group, the second the group
// Above. At -1 the middle cell of the lower row comes to the middle of the window.
constexpr auto scene = R"([{"name": "Camera", "Camera": {}},
    {"name": "Ground", "position": [-1, 0], "TileMap": {"map": "maps/Test.tmj"}},
    {"name": "Above", "position": [-1, 0], "TileMap": {"map": "maps/Test.tmj", "group": "Above"}}])";

// What a game may place on its maps.
class Lantern : public MapObject {
    ENGINE_CLASS(Lantern, MapObject)
public:
    float radius = 1;
};
// As with the tiles, the property "radius" in the map has to match this field's name.
ENGINE_FIELDS(Lantern, radius)

}  // namespace

TEST(TileMap, ShowsItsLayersAndKnowsItsTiles) {
    PictureGame game;
    game.WriteFourColors("colors.png");
    game.WriteContent("tiles/Ground.tsj", sheet);
    game.WriteContent("maps/Test.tmj", map);
    game.Load("Map", scene);

    // The middles of the cells, 4 pixels apart.
    auto colorAt = [](const Bitmap& drawn, int x, int y) {
        // Column 1 and row 0 lie in the middle of the window at (34, 26), and y counts upwards.
        // Cell (2, 1), for example, is read at (38, 30).
        return drawn.ColorAt(34 + 4 * (x - 1), 26 + 4 * y);
    };
    Bitmap drawn = game.Draw();
    EXPECT_EQ(colorAt(drawn, 0, 1), red);
    EXPECT_EQ(colorAt(drawn, 1, 1), green);
    EXPECT_EQ(colorAt(drawn, 2, 1), blue) << "from the group above";
    // The cell is empty in Ground and filled in the hidden Regions, so black also shows that the
    // hidden layer isn't drawn.
    EXPECT_EQ(colorAt(drawn, 0, 0), Color::Black());
    EXPECT_EQ(colorAt(drawn, 2, 0), Color::White());
    // The first picture of the animation lasts 500 ms, so 0.6 s is within the second.
    game.RunSeconds(0.6);
    EXPECT_EQ(colorAt(game.Draw(), 2, 0), blue) << "the second picture of the animation";

    auto* ground = Scenes::FindObject("Ground")->GetComponent<TileMap>();
    auto* above = Scenes::FindObject("Above")->GetComponent<TileMap>();
    // An assertion that ends the test, because the next line casts without a check and would read
    // from a null pointer.
    ASSERT_TRUE(dynamic_cast<GroundTile*>(ground->GetTile(1, 1, 0)));
    EXPECT_EQ(static_cast<GroundTile*>(ground->GetTile(1, 1, 0))->steps, 7);
    // An empty cell, a cell outside the map and a layer that doesn't exist give the same answer, a
    // null pointer.
    EXPECT_EQ(ground->GetTile(0, 0, 0), nullptr);
    EXPECT_EQ(ground->GetTile(-1, 0, 0), nullptr);
    EXPECT_EQ(ground->GetTile(0, 0, 9), nullptr);
    // Roofs has its number 3 from the property "layer". Regions names none and is found at 4, the
    // next one.
    EXPECT_TRUE(above->GetTile(2, 1, 3));
    EXPECT_TRUE(above->GetTile(0, 0, 4)) << "a layer that isn't shown is there";
}

TEST(TileMap, TurnsTilesAsTheEditorDoes) {
    PictureGame game;
    // One tile with four coloured quarters; a quarter turn to the right is "diagonally" and "x".
    game.WriteFourColors("colors.png");
    game.WriteContent("tiles/Ground.tsj", R"({"image": "../colors.png", "tilewidth": 64,
        "tileheight": 64, "tilecount": 1, "columns": 1})");
    // The turns travel in the top bits of the tile's number, so it must stay unsigned or it would
    // be written as a negative one.
    uint32_t turned = 1 | TiledMap::flipX | TiledMap::flipDiagonally;
    game.WriteContent("maps/Test.tmj", R"({"width": 1, "height": 1, "tilesets": [
        {"firstgid": 1, "source": "../tiles/Ground.tsj"}], "layers": [
        {"type": "tilelayer", "data": [)" + std::to_string(turned) +
                                           "]}]}");
    game.Load("Map", R"([{"name": "Camera", "Camera": {}},
                         {"name": "Ground", "TileMap": {"map": "maps/Test.tmj"}}])");
    Bitmap drawn = game.Draw();
    // The tile is 64 pixels wide, 8 in the window, and grows right and up from its cell's lower
    // left corner at (32, 24). Its middle is at (36, 28), which puts (38, 30) in the upper right
    // quarter and (33, 30) in the upper left.
    EXPECT_EQ(drawn.ColorAt(34 + 4, 26 + 4), red) << "was upper left, is upper right";
    EXPECT_EQ(drawn.ColorAt(34 - 1, 26 + 4), blue) << "was lower left, is upper left";
}

TEST(TiledMap, KnowsWhatWasPlacedOnItsObjectLayers) {
    PictureGame game;
    game.WriteContent("maps/Test.tmj",
                      R"({"width": 4, "height": 3, "tilewidth": 32, "tileheight": 32,
        "layers": [{"type": "group", "name": "Above", "layers": [
            {"type": "objectgroup", "name": "events", "objects": [
                {"id": 3, "name": "Baker", "type": "", "point": true, "x": 80, "y": 32,
                 "properties": [{"name": "forTheEditor", "value": 1}]},
                {"id": 4, "name": "Door", "gid": 7, "x": 96, "y": 96, "width": 32, "height": 48}]}]},
            {"type": "objectgroup", "name": "lights", "objects": [
                {"id": 5, "name": "Lamp", "class": "Lantern", "x": 16, "y": 0, "width": 64, "height": 32,
                 "properties": [{"name": "radius", "value": 2.5}]},
                {"id": 6, "name": "Lost", "x": 400, "y": 0}]}]})");
    auto* map = Asset::Load<TiledMap>("maps/Test.tmj");
    // Lost is counted too: an object outside the map is reported and kept.
    ASSERT_EQ(map->objects.size(), 4u);
    const MapObject* baker = map->FindObject("Baker");
    EXPECT_EQ(baker->layer, "events");
    EXPECT_EQ(baker->number, 3);
    // Rows of objects count down from the upper edge, unlike those of GetTile(). Baker is at 80 /
    // 32 = 2.5 and 32 / 32 = 1. The door has a gid, so its y of 96 is its lower edge; that is the
    // end of the third row, and its cell is row 2 and not 3.
    EXPECT_EQ(baker->cell, (Vector2Int{2, 1}));
    EXPECT_EQ(baker->position, (Vector2{2.5f, 1}));
    EXPECT_EQ(map->FindObject("Door")->cell, (Vector2Int{3, 2})) << "where its lower edge stands";
    auto* lamp = dynamic_cast<Lantern*>(map->FindObject("Lamp"));
    ASSERT_TRUE(lamp);
    EXPECT_EQ(lamp->radius, 2.5f);
    // 64 x 32 pixels, given in tiles of 32.
    EXPECT_EQ(lamp->size, (Vector2{2, 1}));
    // The map is 4 tiles wide, and 400 / 32 = 12.5 lies beyond that. The line breaks in the JSON
    // above decide the 10 in the message.
    game.ExpectError("maps/Test.tmj:10: \"Lost\" lies outside the map");
}

TEST(TileMap, APatternStandsInForAMissingPicture) {
    PictureGame game;
    game.WriteContent("tiles/Ground.tsj", sheet);
    game.WriteContent("maps/Test.tmj", R"({"width": 1, "height": 1, "tilesets": [
        {"firstgid": 1, "source": "../tiles/Ground.tsj"}],
        "layers": [{"type": "tilelayer", "data": [3]}]})");
    game.Load("Map", R"([{"name": "Camera", "Camera": {}},
                         {"name": "Ground", "TileMap": {"map": "maps/Test.tmj"}}])");
    game.ExpectError("there is no picture \"../colors.png\"");
    Bitmap drawn = game.Draw();
    // These four pixels meet at the middle of the tile and alternate between black and magenta, so
    // each lies in another square of the pattern.
    EXPECT_EQ(drawn.ColorAt(34, 26), Color::Black());
    EXPECT_EQ(drawn.ColorAt(33, 26), (Color{1, 0, 1, 1}));
    EXPECT_EQ(drawn.ColorAt(33, 25), Color::Black());
    EXPECT_EQ(drawn.ColorAt(34, 25), (Color{1, 0, 1, 1}));
}

TEST(TileMap, MistakesInMapsAreReported) {
    PictureGame game;
    game.WriteContent("maps/Test.tmj", R"({"width": 2, "height": 1, "tilesets": [
        {"firstgid": 1, "source": "Ground.tsx"}],
        "layers": [{"type": "tilelayer", "data": "eJw="}]})");
    game.Load("Map", R"([{"name": "Ground", "TileMap": {"map": "maps/Test.tmj"}}])");
    game.Draw();
    game.ExpectError("maps/Test.tmj:2: expected a tileset in a JSON file of its own");
    game.ExpectError("maps/Test.tmj:3: expected a cell for each place");
}
