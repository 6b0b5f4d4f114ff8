// When components wake, are enabled, stepped and destroyed.

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/StepOrder.h"

using namespace engine;

namespace {

// Shared by all diarists and kept outside the game, so that the steps written while a game is torn
// down can still be read afterwards.
std::string diary;

// Writes down its steps; does to `target` what it is told when it wakes.
class Diarist : public Component {
    ENGINE_CLASS(Diarist, Component)

public:
    std::string onWake;
    Ref<SceneObject> target;

    void Note(std::string_view step) { diary += Name() + "." + std::string(step) + " "; }

protected:
    void WakeStep() override {
        // Noted before the deed, so the diary shows that waking began even if the deed throws.
        Note("wake");
        if (onWake == "destroy") DestroyAtOnce(target);
        if (onWake == "hide") target->SetActive(false);
        if (onWake == "throw") throw std::runtime_error("thrown while waking");
    }
    void EnableStep() override { Note("enable"); }
    void FirstFrameStep() override { Note("first"); }
    void FixedStep() override { Note("fixed"); }
    void FrameStep() override { Note("frame"); }
    void LateStep() override { Note("late"); }
    void DisableStep() override { Note("disable"); }
    void QuitStep() override { Note("quit"); }
    void DestroyStep() override { Note("destroy"); }
};
ENGINE_FIELDS(Diarist, onWake, target)

class Early : public Diarist {
    ENGINE_CLASS(Early, Diarist)
};
ENGINE_FIELDS(Early)

class Last : public Component {
    ENGINE_CLASS(Last, Component)
    void LateStep() override {
        Component::LateStep();
        diary += "last ";
    }
};
ENGINE_FIELDS(Last)

const StepOrder order = {{"Early", -1}, {"Last", 1}};

// Empties the diary as it reads it, so each check sees just the steps since the one before.
std::string TakeDiary() { return std::exchange(diary, ""); }

class Lifecycle : public testing::Test {
    // The game of the test before writes its last steps after that test's final check, and they
    // would otherwise turn up here.
    void SetUp() override { diary.clear(); }
};

}  // namespace

TEST_F(Lifecycle, AllWakeBeforeTheFirstIsEnabled) {
    TestGame game;
    game.Load("A", R"([
        {"name": "a", "Diarist": {}},
        {"name": "b", "Diarist": {"enabled": false}},
        {"name": "c", "active": false, "Diarist": {}},
    ])");
    // Load() takes the scene through its first frame, here without a fixed step. The disabled b
    // wakes but gets nothing more, and c doesn't even wake while its object is inactive.
    EXPECT_EQ(TakeDiary(), "a.wake b.wake a.enable a.first a.frame a.late ");
    Scenes::FindObject("c")->SetActive(true);
    // Activating the object wakes and enables c at once. Its first step waits for the next frame,
    // where it comes before the fixed steps.
    EXPECT_EQ(TakeDiary(), "c.wake c.enable ");
    game.RunFrames(1);
    EXPECT_EQ(TakeDiary(), "c.first a.fixed c.fixed a.frame c.frame a.late c.late ");
}

TEST_F(Lifecycle, WhatAWakeStepTakesAwayGetsNoFurtherStep) {
    for (std::string deed : {"destroy", "hide"}) {
        TestGame game;
        // Removes what the game of the round before wrote when it was torn down.
        diary.clear();
        game.Load("A", R"([{"name": "a", "Diarist": {"onWake": ")" + deed + R"(", "target": "b"}},
                           {"name": "b", "Diarist": {}}])");
        // The deed is done while a wakes, before b's turn, so b never wakes and none of its steps
        // appear.
        EXPECT_EQ(TakeDiary(), "a.wake a.enable a.first a.frame a.late ") << deed;
    }
}

TEST_F(Lifecycle, AnExceptionEndsThatStepAlone) {
    TestGame game;
    game.Load("A",
              R"([{"name": "a", "Diarist": {"onWake": "throw"}}, {"name": "b", "Diarist": {}}])");
    // The exception costs a the rest of its wake step and nothing else: it is enabled and stepped
    // like b.
    EXPECT_EQ(TakeDiary(),
              "a.wake b.wake a.enable b.enable a.first b.first "
              "a.frame b.frame a.late b.late ");
    game.ExpectError("thrown while waking");
}

TEST_F(Lifecycle, StepsGoByTheOrderOfTheirClassAndThenByAge) {
    TestGame game;
    // Made in the opposite order to the one expected. By age alone Last would come first and Early
    // last; the step order has to turn that round, with the unlisted Diarist between them.
    game.Make<Last>();
    game.Make<Diarist>("a");
    game.Make<Diarist>("b");
    game.RunFrames(1);
    game.Make<Early>("early");
    game.RunFrames(1);
    // Drops the first steps of the newcomers, so that the next frame shows the steady order.
    TakeDiary();
    game.RunFrames(1);
    EXPECT_EQ(TakeDiary(),
              "early.fixed a.fixed b.fixed early.frame a.frame b.frame "
              "early.late a.late b.late last ");
}

TEST_F(Lifecycle, FollowingAnEmptyReferenceEndsThatStepAlone) {
    TestGame game;
    // No target is given, so hiding it follows an empty reference. The error is logged and the
    // later steps still come.
    game.Load("A", R"([{"name": "a", "Diarist": {"onWake": "hide"}}])");
    game.ExpectError("A reference to a SceneObject is empty");
    EXPECT_EQ(TakeDiary(), "a.wake a.enable a.first a.frame a.late ");
}

TEST_F(Lifecycle, NeedingAMissingComponentSaysWhereItIsMissing) {
    TestGame game;
    const SceneObject* lamp = SceneObject::Create("Lamp", SceneObject::Create("Street"));
    Attempt(lamp, [&] { Need<Diarist>(*lamp).SetEnabled(false); });
    // The message gives the path from the topmost object, so lamps in different streets can be
    // told apart.
    game.ExpectError("\"Street/Lamp\" has no Diarist");
}

TEST_F(Lifecycle, WhatIsDestroyedTogetherLeavesTheOthersInTheirPlaces) {
    TestGame game;
    SceneObject* parent = SceneObject::Create("Parent");
    for (const char* name : {"a", "b", "c", "d", "e"})
        SceneObject::Create(name, parent)->AddComponent<Diarist>();
    const Ref<SceneObject> inner = SceneObject::Create("inner", parent->Find("b"));
    game.RunFrames(1);
    TakeDiary();
    // Destroy() leaves the objects in place until the frame runs, so d is still found the second
    // time. It is asked to go twice, and inner goes both by itself and with its parent b.
    for (const char* name : {"d", "b/inner", "b", "d"}) Destroy(parent->Find(name));
    game.RunFrames(1);
    std::string left;
    for (const SceneObject* child : parent->Children()) left += child->name;
    EXPECT_EQ(left, "ace");
    EXPECT_FALSE(inner);
    // Both go once each, in the order they were first asked, however often they were named.
    EXPECT_TRUE(TakeDiary().ends_with("d.disable d.destroy b.disable b.destroy "));
}

TEST_F(Lifecycle, DestroyedThingsReadAsNone) {
    TestGame game;
    Ref<Diarist> later = &game.Make<Diarist>("later");
    Ref<Diarist> now = &game.Make<Diarist>("now");
    TakeDiary();
    Destroy(later->Owner());
    DestroyAtOnce(now->Owner());
    // Destroy() waits for the end of the frame, while DestroyAtOnce() empties the reference before
    // it returns.
    EXPECT_TRUE(later);
    EXPECT_FALSE(now);
    EXPECT_EQ(TakeDiary(), "now.disable now.destroy ");
    game.RunFrames(1);
    EXPECT_FALSE(later);
    // The object still gets its whole frame, even its first step, before it goes.
    EXPECT_EQ(TakeDiary(), "later.first later.frame later.late later.disable later.destroy ");
}

TEST_F(Lifecycle, QuittingComesBeforeAnythingIsTornDown) {
    {
        TestGame game;
        game.Make<Diarist>("a");
        game.Make<Early>("b");
        // Leaves the diary to what the end of the game writes when the scope closes.
        TakeDiary();
    }
    // The quit steps of both come before the first disable step, so while quitting a component
    // still finds the others whole.
    EXPECT_EQ(TakeDiary(), "b.quit a.quit b.disable b.destroy a.disable a.destroy ");
}
