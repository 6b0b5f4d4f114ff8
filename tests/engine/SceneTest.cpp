// Scene files, loading, copies and the tree.

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneLoader.h"
#include "engine/kernel/Template.h"

using namespace engine;

namespace {

struct Offer {
    ENGINE_RECORD(Offer)
    std::string item;
    int price = 1;
    Ref<SceneObject> shelf;
};
ENGINE_FIELDS(Offer, item, price, shelf)

class Ware : public Asset {
    ENGINE_CLASS(Ware, Asset)

public:
    // Counts the wares alive in the whole process, not in one test. The tests compare exact
    // numbers, so a ware left over from an earlier test would make them fail.
    Ware() { ++inMemory; }
    ~Ware() override { --inMemory; }
    inline static int inMemory = 0;
    std::string maker;
    Ref<SceneObject> box;
};
ENGINE_FIELDS(Ware, maker, box)

class Shop : public Component {
    ENGINE_CLASS(Shop, Component)

public:
    std::vector<Offer> offers;
    Ref<Shop> rival;
    Ref<Ware> ware;
    int visits = 0;  // not described
    std::string sign, signWhenItWoke;
    // Keeps the sign as it was on waking, which shows whether a scene's changes to a template
    // arrive before that. Were the shop woken first, the text would still be empty.
    void WakeStep() override { signWhenItWoke = sign; }
};
ENGINE_FIELDS(Shop, offers, rival, ware, sign)

}  // namespace

TEST(Scene, ReadsObjectsAsPeopleWriteThem) {
    TestGame game;
    // The text has a comment and trailing commas, and both must be accepted. Paths come in three
    // forms: from the root, from the object itself with ./ and from its parent with ../.
    game.Load("Town", R"([
        // The market stands still until noon.
        {"name": "Market", "position": [3, 2], "rotation": 90, "scale": 2, "children": [
            {"name": "Bakery", "position": [1, 0], "Shop": {
                "offers": [{"item": "bread", "shelf": "./Shelf"}, {"item": "cake", "price": 5}],
                "rival": "Market/Grocer",
            }, "children": [{"name": "Shelf"}]},
            {"name": "Grocer", "Shop": {"rival": "../Bakery"}},
        ]},
    ])");
    auto* bakery = Scenes::FindObject("Market/Bakery")->GetComponent<Shop>();
    auto* grocer = Scenes::FindObject("Market/Grocer")->GetComponent<Shop>();
    EXPECT_EQ(bakery->offers[0].price, 1);
    EXPECT_EQ(bakery->offers[1].price, 5);
    EXPECT_EQ(bakery->offers[0].shelf->Path(), "Market/Bakery/Shelf");
    EXPECT_EQ(bakery->rival, grocer);
    EXPECT_EQ(grocer->rival, bakery);
    // The bakery's (1, 0) is doubled by the market's scale to (2, 0), turned by 90 degrees to (0,
    // 2) and moved by (3, 2), which gives (3, 4).
    Vector3 place = bakery->Owner()->Position();
    EXPECT_NEAR(place.x, 3, 1e-5);
    EXPECT_NEAR(place.y, 4, 1e-5);
    EXPECT_GT(bakery->InstanceId(), 0);
}

TEST(Scene, NamesTheLineOfAMistakeAndGoesOn) {
    TestGame game;
    game.Load("Town", R"([
        {"name": "A", "Shop": {"offer": []}},
        {"name": "B", "Shopp": {}},
        {"name": "C", "Shop": {"rival": "Nobody", "offers": [{"price": "cheap"}]}},
        {"name": "D", "Shop": {"rival": "B"}},
        {"name": "E", "Shop": {"offers": [{"shelf": "A"}]}, "Shop": {"offers": []}},
    ])");
    EXPECT_TRUE(Scenes::FindObject("D"));
    game.ExpectError("scenes/Town.json:2: Shop has no field \"offer\"");
    game.ExpectError("scenes/Town.json:3: there is no component \"Shopp\"");
    game.ExpectError("scenes/Town.json:4: there is no object \"Nobody\"");
    game.ExpectError("scenes/Town.json:4: expected a whole number for \"price\", found \"cheap\"");
    // B exists, but its misspelt component was not added, so there is no Shop for D's rival to
    // refer to.
    game.ExpectError("scenes/Town.json:5: \"B\" has no ");
    game.ExpectError("scenes/Town.json:6: \"Shop\" is given twice");
}

TEST(Scene, ATemplateIsChangedByWhatStandsWithIt) {
    TestGame game;
    game.WriteContent("templates/Shop.json", R"({
        "name": "Shop", "Shop": {"offers": [{"item": "bread", "shelf": "./Shelf"}]},
        "children": [{"name": "Shelf", "position": [1, 0]}, {"name": "Sign"}, {"name": "Sign"}]
    })");
    // Children are matched by name, and those of the same name in their order: the first Sign is
    // switched off, the second moved. Oven matches nothing and is added, which makes 3 + 1 = 4.
    game.Load("Town", R"([{"template": "templates/Shop.json", "name": "Bakery",
                           "Shop": {"sign": "Fresh bread"},
                           "children": [{"name": "Sign", "active": false},
                                        {"name": "Sign", "position": [2, 0]}, {"name": "Oven"}]}])");
    SceneObject* bakery = Scenes::FindObject("Bakery");
    ASSERT_EQ(bakery->Children().size(), 4u);
    EXPECT_FALSE(bakery->Children()[1]->IsActive());
    EXPECT_EQ(bakery->Children()[2]->local.position.x, 2);
    // The scene's Shop gives just the sign, so the template's offers stay, and ./Shelf leads to
    // the shelf of this instance.
    EXPECT_EQ(bakery->GetComponent<Shop>()->offers[0].shelf, bakery->Find("Shelf"));
    EXPECT_EQ(bakery->GetComponent<Shop>()->signWhenItWoke, "Fresh bread");
}

TEST(Scene, ACopyTakesDescribedFieldsAndPointsAtItself) {
    TestGame game;
    Shop& original = game.Make<Shop>("Original");
    // The shelf hangs below the object that is copied and Outside does not. That decides which
    // references move over to the copy and which keep their target.
    SceneObject* shelf = SceneObject::Create("Shelf", original.Owner());
    SceneObject* outside = SceneObject::Create("Outside");
    original.offers = {{"bread", 2, shelf}, {"cake", 5, outside}};
    original.rival = &original;
    original.visits = 7;
    Shop* copy = Copy(&original);
    EXPECT_LT(copy->InstanceId(), 0);
    EXPECT_EQ(copy->offers[0].shelf, copy->Owner()->Find("Shelf"));
    EXPECT_NE(copy->offers[0].shelf, shelf);
    EXPECT_EQ(copy->offers[1].shelf, outside);
    EXPECT_EQ(copy->rival, copy);
    EXPECT_EQ(copy->visits, 0);
}

TEST(Scene, AnAssetMayStandInPlaceAndBelongsToItsObject) {
    TestGame game;
    // The ware is written out where an address could stand, so it belongs to the object. Copying
    // the object has to make a second ware, whose box is the copy's own Box.
    game.WriteContent("templates/Shop.json", R"({"name": "Shop", "children": [{"name": "Box"}],
        "Shop": {"ware": {"maker": "Anna", "box": "./Box"}}})");
    SceneObject* first = Asset::Load<Template>("templates/Shop.json")->Create();
    SceneObject* second = Copy(first);
    Ref<Ware> ware = second->GetComponent<Shop>()->ware;
    EXPECT_EQ(ware->maker, "Anna");
    EXPECT_EQ(ware->box, second->Find("Box"));
    EXPECT_NE(ware, first->GetComponent<Shop>()->ware);
}

TEST(Scene, UnusedAssetsGoWithTheLastThatReferredToThem) {
    TestGame game;
    game.WriteContent("wares/Bread.json", "{}");
    game.WriteContent("templates/Shop.json", R"({"Shop": {"ware": "wares/Bread.json"}})");
    // One ware comes from a file by way of the template, the other stands in place. Both are in
    // use, so the first unloading must leave 2.
    game.Load("Town", R"([{"template": "templates/Shop.json"}, {"Shop": {"ware": {}}}])");
    Asset::UnloadUnused();
    game.RunFrames(1);
    EXPECT_EQ(Ware::inMemory, 2);
    game.Load("Road", "[]");
    EXPECT_EQ(Ware::inMemory, 1) << "the one that stood in place; another scene may need the other";
    Asset::UnloadUnused();
    game.RunFrames(1);
    EXPECT_EQ(Ware::inMemory, 0);
}

TEST(Scene, ManyUnusedAssetsGoSomeInEachFrame) {
    TestGame game;
    constexpr int count = 1200;
    std::string shops = "[{}";
    for (int i = 0; i < count; ++i) {
        const std::string address = "wares/" + std::to_string(i) + ".json";
        game.WriteContent(address, "{}");
        shops += R"(, {"Shop": {"ware": ")" + address + "\"}}";
    }
    game.Load("Town", shops + "]");
    game.Load("Road", "[]");
    ASSERT_EQ(Ware::inMemory, count);
    Asset::UnloadUnused();
    while (game.game.assets->unloadsUnused) {
        const int before = Ware::inMemory;
        game.RunFrames(1);
        // At most 600 of the 1200 may go in one frame, so the work is spread over at least two.
        EXPECT_LE(before - Ware::inMemory, count / 2);
    }
    EXPECT_EQ(Ware::inMemory, 0);
}

TEST(Scene, LoadsStrictlyInOrderAndWaitsForItsActivation) {
    TestGame game;
    game.Load("B", "[]");
    game.Load("A", R"([{"name": "Own"}, {"name": "Kept"}])");
    Ref<SceneObject> kept = Scenes::FindObject("Kept");
    Scenes::KeepAcrossLoads(kept);
    EXPECT_EQ(Scenes::Load("Nowhere"), nullptr);

    auto held = Scenes::Load("B");
    // Held back, B stops at 0.9, and A, queued behind it, may not even begin. Until then the old
    // scene stays the active one.
    held->allowActivation = false;
    auto later = Scenes::Load("A", Scenes::Mode::Added);
    game.RunFrames(5);
    EXPECT_FLOAT_EQ(held->Progress(), 0.9f);
    EXPECT_EQ(later->Progress(), 0);
    EXPECT_EQ(Scenes::Active()->Name(), "A");
    held->allowActivation = true;
    game.RunFrames(1);
    EXPECT_TRUE(held->IsDone() && later->IsDone());
    EXPECT_EQ(Scenes::Active()->Name(), "B");
    EXPECT_EQ(Scenes::Loaded().size(), 2u);
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept->Scene(), nullptr);

    // The three requests must run in this order. If the last one were dropped or ran before the
    // loading, Own would still be there.
    Scenes::Unload("A");
    Scenes::Load("A", Scenes::Mode::Added);
    Scenes::Unload("A");
    game.RunFrames(1);
    EXPECT_EQ(Scenes::FindObject("Own"), nullptr);
    // The A that was added brought a Kept of its own, which left with it. What is found now is the
    // first one.
    EXPECT_EQ(Scenes::FindObject("Kept"), kept);
}

TEST(Scene, ALargeOneIsReadWhileTheOneBeforeGoesOn) {
    TestGame game;
    std::string objects = R"([{"name": "City", "children": [)";
    for (int i = 0; i < 20; ++i) objects += R"({"Shop": {"rival": "City/Last"}},)";
    // City, the 20 shops and Last make 22 objects, and the list under Last gives it two shops: 20
    // + 2 = 22 components.
    game.WriteContent("scenes/City.json", objects + R"({"name": "Last", "Shop": [{}, {}]}]}])");
    game.game.scenes->FindFiles();
    game.game.scenes->secondsPerFrame = 0;  // one object
    auto loading = Scenes::Load("City");
    // With one object read in a frame, the last of the 22 is still to come after 21 frames. The
    // next frame reads it and activates the scene.
    game.RunFrames(21);
    EXPECT_GT(loading->Progress(), 0.8f);
    EXPECT_LT(loading->Progress(), 0.9f);
    EXPECT_EQ(Scenes::Active()->Name(), "Test");
    game.RunFrames(1);
    EXPECT_TRUE(loading->IsDone());
    EXPECT_EQ(Scenes::FindComponents<Shop>().size(), 22u);
    EXPECT_TRUE(Scenes::FindComponent<Shop>()->rival);
}

TEST(Scene, MovingAnObjectKeepsItsPlaceInTheWorldOrNot) {
    TestGame game;
    SceneObject* parent = SceneObject::Create("Parent");
    parent->local = {{1, 2, 3}, Quaternion::Euler({0, 0, 90}), {2, 2, 1}};
    SceneObject* child = SceneObject::Create("Child");
    child->local.position = {5, 5, 0};
    child->SetParent(parent);
    EXPECT_NEAR(child->Position().x, 5, 1e-5);
    // Seen from the parent, (5, 5) - (1, 2) = (4, 3), turned back by 90 degrees is (3, -4), and
    // halved (1.5, -2).
    EXPECT_NEAR(child->local.position.x, 1.5, 1e-5);
    // With false the local place stays and the one in the world changes, here from 5 to 1.5.
    child->SetParent(nullptr, false);
    EXPECT_NEAR(child->Position().x, 1.5, 1e-5);
}
