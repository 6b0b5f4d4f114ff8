/*
 * Checks three small components in a running test game: one that tells a copied object that it is
 * a copy, one that holds an id, and one that turns its object with time.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/components/DuplicationDetector.h"
#include "core/components/PersistentInstanceId.h"
#include "core/components/RotateOverTime.h"
#include "engine/data/Fields.h"

using namespace engine;
using namespace Plotwright;

namespace {

// Counts the calls it gets as a copy. No field is listed in ENGINE_FIELDS, and the totals below
// rely on a copy starting again from zero.
class CountsCopies : public Component, public IDuplicateCallback {
    ENGINE_CLASS(CountsCopies, Component)

public:
    int count = 0;
    void OnDuplicate() override { ++count; }
};
ENGINE_FIELDS(CountsCopies)

int CopiesCounted(const SceneObject* object) {
    int count = 0;
    for (auto* each : object->GetComponentsInChildren<CountsCopies>(true)) count += each->count;
    return count;
}

}  // namespace

TEST(DuplicationDetector, TellsACopyButNoOriginal) {
    TestGame game;
    Scene& scene = game.Load("Events", R"([{"name": "Event", "CountsCopies": {},
        "DuplicationDetector": {}, "children": [
            {"CountsCopies": {}}, {"active": false, "CountsCopies": {}}]}])");
    SceneObject* original = scene.Find("Event");
    SceneObject* copy = Copy(original);
    EXPECT_EQ(CopiesCounted(copy), 1);
    copy->GetComponent<DuplicationDetector>()->includeChildren = true;
    // The tree has three counters, but only two are told: the copied object and its active child.
    // The inactive child is left out even with includeChildren.
    EXPECT_EQ(CopiesCounted(Copy(copy)), 2);
    EXPECT_EQ(CopiesCounted(original), 0);
    EXPECT_EQ(CopiesCounted(copy), 1);
}

TEST(PersistentInstanceId, IsDrawnOnce) {
    TestGame game;
    PersistentInstanceId id, other;
    EXPECT_EQ(id.GetId(), id.GetId());
    EXPECT_NE(id.GetId(), other.GetId());
}

TEST(RotateOverTime, TurnsAQuarterInASecond) {
    TestGame game;
    auto& spin = game.Make<RotateOverTime>();
    spin.rotSpeed = {0, 0, 90};
    // Follows the point one unit along the object's own x axis: a quarter turn takes it from (1,
    // 0) to (0, 1), the next one to (-1, 0).
    const auto tip = [&] { return spin.Owner()->WorldPlacement().ToOuter({1, 0}); };
    game.RunSeconds(1);
    EXPECT_NEAR(tip().x, 0, 1e-5);
    EXPECT_NEAR(tip().y, 1, 1e-5);
    // At scale 0 the object stands still until it is told to use unscaled time.
    Time::SetScale(0);
    game.RunSeconds(1);
    EXPECT_NEAR(tip().y, 1, 1e-5);
    spin.useUnscaledTime = true;
    game.RunSeconds(1);
    EXPECT_NEAR(tip().x, -1, 1e-5);
}
