/*
 * Checks that subscribers may change an event's list while it is being raised, and that a copied
 * event keeps its own list.
 */
#include "engine/kernel/Event.h"

#include <gtest/gtest.h>

#include "TestGame.h"

using namespace engine;

TEST(Event, SubscribersMayLeaveJoinAndBeDestroyedDuringTheCall) {
    TestGame game;
    SceneObject* a = SceneObject::Create("a");
    SceneObject* b = SceneObject::Create("b");
    SceneObject* c = SceneObject::Create("c");
    std::string called;
    Event<int> event;
    event.Subscribe(a, [&](int number) {
        called += "a" + std::to_string(number);
        event.Unsubscribe(a);
        event.Subscribe(a, [&](int) { called += "again"; });
        DestroyAtOnce(b);
    });
    event.Subscribe(b, [&](int) { called += "b"; });
    event.Subscribe(c, [&](int) { throw std::runtime_error("thrown by a subscriber"); });
    event.Subscribe(c, [&](int) { called += "c"; });
    event.Raise(1);
    // During the first call a swaps its subscriber and destroys b. So b is skipped, the new
    // subscriber waits for the next call, and the exception from c's first subscriber doesn't keep
    // its second from running.
    EXPECT_EQ(called, "a1c");
    event.Raise(2);
    EXPECT_EQ(called, "a1ccagain");
    game.ExpectError("thrown by a subscriber");
    game.ExpectError("thrown by a subscriber");
}

TEST(Event, ACopyKeepsTheSubscribersOfItsTime) {
    TestGame game;
    SceneObject* owner = SceneObject::Create("owner");
    int calls = 0;
    Event<> event;
    event.Subscribe(owner, [&] { ++calls; });
    Event<> copy = event;
    // Added after the copy was made, so raising the copy gives 1 and not 11.
    event.Subscribe(owner, [&] { calls += 10; });
    copy.Raise();
    EXPECT_EQ(calls, 1);
}
