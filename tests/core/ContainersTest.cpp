/*
 * Checks three containers with small types declared here. Enumeration values are compared by id, a
 * runtime clone is followed while its source changes or goes, and a holder shares one value with
 * its copies. The clone tests run frames in between, because a copy no longer wanted goes at a
 * later frame.
 */
#include <gtest/gtest.h>

#include <unordered_set>

#include "TestGame.h"
#include "core/containers/DataHolder.h"
#include "core/containers/EnumerationBase.h"
#include "core/containers/ObjectRuntimeClone.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Asset.h"

using namespace Plotwright;

namespace {

class Trigger : public EnumerationBase {
    ENGINE_RECORD(Trigger, EnumerationBase)
    using EnumerationBase::EnumerationBase;
    static const Trigger Never, OnStart;
};
ENGINE_FIELDS(Trigger)
const Trigger Trigger::Never = Define<Trigger>(0, "Never");
const Trigger Trigger::OnStart = Define<Trigger>(3, "OnStart");

class MapTrigger : public Trigger {
public:
    using Trigger::Trigger;
    static const MapTrigger Touched;
};
const MapTrigger MapTrigger::Touched = Define<MapTrigger>(100, "Touched");

class DrumClip : public engine::Asset {
    ENGINE_CLASS(DrumClip, engine::Asset)
public:
    float speed = 1;
};
ENGINE_FIELDS(DrumClip, speed)

class Drum : public engine::Component {
    ENGINE_CLASS(Drum, engine::Component)
public:
    ObjectRuntimeClone<DrumClip> clip;
    Trigger trigger = Trigger::Never;
};
ENGINE_FIELDS(Drum, clip, trigger)

}  // namespace

TEST(EnumerationBase, IsItsIdAlone) {
    TestGame game;
    // The saved pair is a name and an id. 100 is the id of MapTrigger::Touched, so the two compare
    // equal, while the name is kept as it was written.
    game.Load("Map", R"([{"name": "A", "Drum": {"trigger": ["Renamed since", 100]}}])");
    Trigger read = engine::Scenes::FindComponent<Drum>()->trigger;
    EXPECT_EQ(read, MapTrigger::Touched);
    EXPECT_EQ(read.Name(), "Renamed since");
    EXPECT_LT(Trigger::OnStart, read);
    EXPECT_TRUE(std::unordered_set<Trigger>({MapTrigger::Touched}).contains(read));
    EXPECT_EQ(Trigger::Never.GetHashCode(), 2011776870);
}

TEST(EnumerationBase, KnowsWhatEachTypeDefines) {
    EXPECT_EQ(Trigger::GetAll<Trigger>(), (std::vector{Trigger::Never, Trigger::OnStart}));
    EXPECT_EQ(Trigger::GetEnumValues<MapTrigger>(),
              (std::vector<std::pair<int, std::string>>{{100, "Touched"}}));
}

TEST(ObjectRuntimeClone, FollowsItsSourceAndLeavesItAlone) {
    TestGame game;
    game.WriteContent("Slow.json", R"({"speed": 0.5})");
    game.WriteContent("Fast.json", R"({"speed": 2})");
    game.Load("Map", R"([{"name": "A", "Drum": {"clip": "Slow.json"}}])");
    Drum* drum = engine::Scenes::FindComponent<Drum>();
    auto& clip = drum->clip;
    EXPECT_EQ(clip.rawValueObject(), nullptr);
    // The first value() makes the copy; before it the raw value is null. Later calls return the
    // same copy, so the 0.1 written to it leaves the source at 0.5.
    engine::Ref<DrumClip> slow = clip.value();
    slow->speed = 0.1f;
    EXPECT_EQ(clip.value(), slow);
    EXPECT_EQ(clip.sourceObject->speed, 0.5f);

    clip.sourceObject = engine::Asset::Load<DrumClip>("Fast.json");
    // A new source does not replace the copy by itself. The next value() does, and the old copy is
    // gone after a frame.
    EXPECT_EQ(clip.rawValueObject(), slow);
    engine::Ref<DrumClip> fast = clip.value();
    EXPECT_EQ(fast->speed, 2);
    game.RunFrames(1);
    EXPECT_FALSE(slow);

    engine::DestroyAtOnce(fast);
    fast = clip.value();
    EXPECT_TRUE(fast) << "a copy that someone destroyed is made again";
    engine::Destroy(drum);
    game.RunFrames(2);
    EXPECT_FALSE(fast);
}

TEST(ObjectRuntimeClone, IsNoneWithoutASource) {
    TestGame game;
    DrumClip* source = new DrumClip;
    ObjectRuntimeClone<DrumClip> clip(source);
    engine::Ref<DrumClip> copy = clip.value();
    engine::DestroyAtOnce(source);
    // With its source destroyed the clone yields null and gives up its copy; a new source makes it
    // usable again.
    EXPECT_EQ(clip.value(), nullptr);
    game.RunFrames(1);
    EXPECT_FALSE(copy);
    clip.sourceObject = new DrumClip;
    EXPECT_TRUE(clip.value());
}

TEST(DataHolder, IsSharedByItsCopies) {
    // The copy is taken while the holder is still empty, yet it sees the value set later, and
    // clearing it empties the holder too.
    DataHolder<std::string> holder, copy = holder;
    EXPECT_FALSE(copy.HasValue());
    holder.SetValue("found");
    EXPECT_EQ(copy.Value(), "found");
    copy.Clear();
    EXPECT_FALSE(holder.HasValue());
}
