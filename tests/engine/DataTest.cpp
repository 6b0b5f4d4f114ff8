/*
 * Defines small record, component and asset types with named fields and runs them through the JSON
 * reader and writer. Read turns a text into a Chest and logs the error of a text that can't be
 * parsed; Write turns a Chest back into text. With these two the tests compare round trips, look
 * for errors with their lines and feed in damaged texts. The last test asks a scene for components
 * whose classes share a name.
 */
#include <gtest/gtest.h>

#include <cfloat>
#include <cmath>
#include <random>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Asset.h"
#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "overworld/rpg/RPGSavegameData.h"

using namespace engine;

namespace {

// Gold is 7, not 1, so its position in the list can't pass for its value.
enum class Metal { Tin, Gold = 7 };
ENUM_NAMES(Metal, Tin, Gold)

class Coin : public Asset {
    ENGINE_CLASS(Coin, Asset)
};
ENGINE_FIELDS(Coin)

struct Thing {
    ENGINE_RECORD(Thing)
    std::string label;
    bool open = false;
};
ENGINE_FIELDS(Thing, label, open)

struct Chest : Thing {
    // The fields of Thing come before its own when a Chest is written, and the order in
    // ENGINE_FIELDS is the order in the text; fullChest must follow both.
    ENGINE_RECORD(Chest, Thing)
    int count = 0;
    int64_t distance = 0;
    float weight = 0;
    double seconds = 0;
    Metal metal = Metal::Tin;
    Vector2 size;
    Vector3 place;
    Rect area;
    Color tint;
    std::vector<Thing> things;
    std::vector<std::vector<int>> table;
    std::array<int, 2> range{};
    Ref<Coin> coin;
    std::vector<std::optional<Thing>> slots;
};
ENGINE_FIELDS(Chest, count, distance, weight, seconds, metal, size, place, area, tint, things,
              table, range, coin, slots)

Chest Read(std::string text) {
    JsonDocument document(std::move(text), "Chest.json");
    Chest chest;
    References references;
    if (document.error().empty())
        Chest::ClassInfo().Read(document.root(), &chest, references);
    else
        LogError(document.error());
    return chest;
}

std::string Write(const Chest& chest) {
    JsonWriter out;
    Chest::ClassInfo().Write(out, &chest);
    return out.TakeText();
}

// Must be exactly what Write produces, without spaces. The distance is 2^53 + 1, which a double
// can't hold, and 0.1 must come out equally short for the float and the double. An empty slot is
// null.
const std::string fullChest =
    R"({"label":"A \"chest\"\n\\ \u0001ü","open":true,"count":-3,"distance":9007199254740993,)"
    R"("weight":0.1,"seconds":0.1,"metal":7,"size":{"x":1,"y":2},"place":{"x":1,"y":2,"z":3},)"
    R"("area":{"x":1,"y":2,"width":3,"height":4},"tint":{"r":1,"g":0.5,"b":0,"a":1},)"
    R"("things":[{"label":"Rope","open":false},{"label":"","open":true}],"table":[[1,2],[],[3]],)"
    R"("range":[4,5],"coin":"coins/Old.json",)"
    R"("slots":[null,{"label":"Key","open":false},null]})";

}  // namespace

namespace north {
class Gate : public Component {
    ENGINE_CLASS(Gate, Component)
};
ENGINE_FIELDS(Gate)
}  // namespace north

namespace south {
class Gate : public Component {
    ENGINE_CLASS(Gate, Component)
};
ENGINE_FIELDS(Gate)
}  // namespace south

TEST(Data, EveryTypeOfFieldIsReadAsItWasWritten) {
    TestGame game;
    // The coin needs a file, or the reference to it would be reported as missing.
    game.WriteContent("coins/Old.json", "{}");
    EXPECT_EQ(Write(Read(fullChest)), fullChest);
}

TEST(Data, IsWrittenByPeopleAsTheyLike) {
    TestGame game;
    Chest chest = Read(R"({
        // what it is made of
        "metal": "Gold", "tint": "#ff000080",
        "place": [1, 2],  /* on the ground */
        "things": [{"label": "Rope",},],
    })");
    EXPECT_EQ(chest.metal, Metal::Gold);
    // The last two digits are alpha: 80 in hex is 128 of 255.
    EXPECT_EQ(chest.tint, (Color{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(chest.place, Vector3(1, 2, 0));
    EXPECT_EQ(chest.things.at(0).label, "Rope");
}

TEST(Data, NumbersAreShortAndExact) {
    for (float number : {0.1f, 16777216.0f, -1e-7f, FLT_MAX, FLT_MIN, FLT_TRUE_MIN, 1 / 3.0f}) {
        Chest chest;
        chest.weight = number;
        // Dividing as double gives digits that a float couldn't keep, so seconds tests the longer
        // form.
        chest.seconds = number / 3.0;
        Chest read = Read(Write(chest));
        EXPECT_EQ(read.weight, number);
        EXPECT_EQ(read.seconds, chest.seconds);
    }
    Chest chest;
    // JSON has no notation for NaN or infinity; both are written as 0.
    chest.weight = NAN;
    chest.seconds = -INFINITY;
    EXPECT_NE(Write(chest).find(R"("weight":0,"seconds":0,)"), std::string::npos);
}

TEST(Data, ABrokenTextDoesNotSpoilTheFile) {
    Chest chest;
    // Neither byte is valid UTF-8 here: \xfc can't begin a character, and \xc3 lacks its second
    // byte. Each becomes U+FFFD.
    chest.label = "M\xfcller\xc3";
    EXPECT_EQ(Read(Write(chest)).label, "M\uFFFDller\uFFFD");
}

TEST(Data, AMistakeIsReportedWithItsPlaceAndPassedOver) {
    TestGame game;
    const std::pair<std::string, std::string> cases[] = {
        {"\"count\": 1.5", "expected a whole number for \"count\", found 1.5"},
        {"\"count\": 3000000000", "expected a whole number for \"count\", found 3000000000"},
        {"\"weight\": \"heavy\"", "expected a number for \"weight\", found \"heavy\""},
        {"\"open\": 1", "expected true or false for \"open\", found 1"},
        {"\"things\": [{\"label\": null}]", "expected a text for \"label\", found null"},
        {"\"metal\": \"Lead\"", "expected one of Tin, Gold for \"metal\", found \"Lead\""},
        {"\"tint\": \"red\"", "expected a colour such as \"#ffcc00\" for \"tint\", found \"red\""},
        {"\"things\": {}", "expected a list for \"things\", found an object"},
        {"\"size\": [1, 2, 3]", "more values than fields"},
        {"\"range\": [1, 2, 3]", "more values than there is room for"},
        {"\"coin\": \"coins/Lost.json\"", "there is no Coin \"coins/Lost.json\""},
        {"\"cuont\": 1", "Chest has no field \"cuont\""},
        {"\"label\": \"again\"", "\"label\" is given twice"},
    };
    for (auto& [mistake, message] : cases) {
        SCOPED_TRACE(mistake);
        Chest chest = Read("{\n\"label\": \"first\",\n" + mistake + ",\n\"distance\": 4}");
        EXPECT_EQ(chest.label, "first");
        EXPECT_EQ(chest.distance, 4);
        game.ExpectError("Chest.json:3: " + message);
    }
    Read("{\"label\": \"first\",\n\"open\" true}");
    game.ExpectError("Chest.json:2: Missing a colon after a name of object member.");
    Read("{\"label\": \"first\"  // where the comma belongs\n\n\"open\": true}");
    game.ExpectError("Chest.json:1: Missing a comma or '}' after an object member.");
    Read("{\"label\": \"first,\n\"open\": true}");
    game.ExpectError("Chest.json:1: a quote is missing: a text ends in the line where it begins");
}

// What a player's damaged file may hold is reported, not trusted.
TEST(Data, DamagedTextsDoNoHarm) {
    TestGame game;
    game.log.quiet = true;
    Plotwright::RPGSavegameData savegame;
    // One entry with one variable gives the saved text nested content to damage.
    savegame.gameVariablesData.Add(7, {});
    savegame.gameVariablesData[7].gameVariables().emplace_back();
    JsonWriter out;
    savegame.GetClass().Write(out, &savegame);

    // The fixed seed starts each run with the same sequence of random numbers, so a failure can be
    // met again.
    std::mt19937 random(1);
    const std::string savedGame = out.TakeText(), pieces = "\"{}[],:\\/*-.0123456789eut\n\x80\xff";
    for (int i = 0; i < 1000; ++i) {
        bool isChest = i % 2;
        std::string text = isChest ? fullChest : savedGame;
        // One to four changes are made, each replacing up to two characters with up to two copies
        // of one from pieces.
        for (auto changes = random() % 4 + 1; changes > 0; --changes) {
            size_t at = random() % text.size(), length = random() % 3;
            text.replace(at, length, random() % 3, pieces[random() % pieces.size()]);
        }
        if (i % 10 == 0) text.resize(random() % text.size());
        SCOPED_TRACE(text);
        if (isChest) {
            // Writing what was read shows that half-read values don't trip the writer either.
            Write(Read(text));
        } else {
            JsonDocument document(text, "save.dat");
            References references;
            savegame.GetClass().Read(document.root(), &savegame, references);
        }
    }
    // Lists nested this deeply would exhaust the stack of a reader that calls itself without a
    // limit.
    Read(std::string(100000, '['));
    EXPECT_GT(game.log.lines.size(), 100u);
    game.log.lines.clear();
}

TEST(Data, ClassesOfOneNameAreAskedForInFull) {
    TestGame game;
    Scene& scene = game.Load("A", R"([{"south::Gate": {}}, {"Gate": {}}])");
    EXPECT_TRUE(scene.Roots()[0]->GetComponent<south::Gate>());
    // The object is still made, but without a component, since the bare name fits two classes.
    EXPECT_TRUE(scene.Roots()[1]->Components().empty());
    game.ExpectError("More than one class is called Gate: write north::Gate or south::Gate");
    game.ExpectError("scenes/A.json:1: there is no component \"Gate\"");
}
