/*
 * Checks when routines run, wait and end, and what stops them. The Diary component holds the
 * routines under test and notes each step with the number of frames since it was made, so an
 * expected text such as "a0 a1 " gives both order and time. A test starts a routine, which runs up
 * to its first wait at once, and then runs frames to carry it on. Routines belong to the component
 * that starts them, and several tests stop, disable or destroy that owner midway.
 */
#include "engine/kernel/Routine.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Scheduler.h"

using namespace engine;

namespace {

// Writes down what happens in its routines, with the frame.
class Diary : public Component {
    ENGINE_CLASS(Diary, Component)

public:
    std::string text;
    Routine main;

    void Note(std::string_view what) {
        text += std::string(what) + std::to_string(Time::FrameCount() - first) + " ";
    }
    int64_t first = Time::FrameCount();

    // With 0 frames it never waits and is over before whoever started it goes on.
    Routine Waiting(std::string name, int frames) {
        Note(name);
        for (int i = 0; i < frames; ++i) co_await NextFrame();
        Note(name);
    }
    Routine Outer(int innerFrames) {
        // Awaited directly, the inner routine runs as a part of this one. Below it is started as a
        // routine of its own, and its handle is awaited.
        co_await Waiting("part", innerFrames);
        Note("on");
        co_await StartRoutine(Waiting("own", innerFrames));
        Note("end");
    }
    Routine Sleeping(float seconds) {
        co_await WaitSeconds(seconds);
        Note("awake");
    }
    Routine StopsAllFromInside() {
        co_await StopsAll();
        Note("never");
    }
    Routine StopsAll() {
        std::string local(100, 'x');  // a leak would show
        co_await NextFrame();
        // Stops this routine while it is running. The current part still goes on to its next
        // co_await with its locals intact, so "still" is noted and "never" isn't.
        StopAllRoutines();
        Note("still" + local.substr(0, 1));
        co_await NextFrame();
        Note("never");
    }
    Routine Restarting(bool again) {
        if (again) {  // with this one's own handle
            main.Stop();
            // Replaces the handle of the routine that is running this very line. Its state has to
            // outlive the handle until this part reaches its next wait.
            main = Restarting(false);
            StartRoutine(main);
        }
        Note("begun");
        co_await NextFrame();
        Note("on");
    }
    Routine Throws() {
        co_await NextFrame();
        throw std::runtime_error("thrown in a routine");
    }
    Routine WaitsFor(Routine other) {
        co_await other;
        Note("on");
    }
    Routine OncePerFrame() {
        int asked = 0;
        // Counts how often it is asked, which shows whether WaitUntil() asks once in a frame.
        auto thirdTime = [&asked] { return ++asked == 3; };
        co_await WaitUntil(thirdTime);
        Note("third");
    }
};
ENGINE_FIELDS(Diary)

// Begins something even as it goes.
class Restless : public Component {
    ENGINE_CLASS(Restless, Component)

public:
    Routine Work() {
        while (true) {
            co_await NextFrame();
            ++worked;
        }
    }
    // Starts an endless routine when the component is already going, so something other than the
    // routine itself has to end it.
    void DestroyStep() override { StartRoutine(Work()); }
    int worked = 0;
};
ENGINE_FIELDS(Restless)

}  // namespace

TEST(Routine, RunsItsFirstPartInsideTheStart) {
    TestGame game;
    Diary& diary = game.Make<Diary>();
    diary.StartRoutine(diary.Waiting("a", 1));
    EXPECT_EQ(diary.text, "a0 ");
    game.RunFrames(1);
    EXPECT_EQ(diary.text, "a0 a1 ");
}

TEST(Routine, WaitingForOneThatIsOverCostsNoFrame) {
    TestGame game;
    Diary& diary = game.Make<Diary>();
    diary.StartRoutine(diary.Outer(0));
    EXPECT_EQ(diary.text, "part0 part0 on0 own0 own0 end0 ");
    diary.text.clear();
    diary.StartRoutine(diary.Outer(1));
    game.RunFrames(2);
    // The wait ends in the same frame as the inner routine: "part1" is followed by "on1" and
    // "own2" by "end2", with no frame lost between them.
    EXPECT_EQ(diary.text, "part0 part1 on1 own1 own2 end2 ");
}

TEST(Routine, WaitsFollowTheTimeScaleOrNot) {
    TestGame game;
    Diary& diary = game.Make<Diary>();
    diary.StartRoutine(diary.Sleeping(0.5f));
    game.RunFrames(29);
    EXPECT_EQ(diary.text, "");
    // With the scale at 0 frames still pass, but the half second doesn't get shorter.
    Time::SetScale(0);
    game.RunFrames(10);
    EXPECT_EQ(diary.text, "");
    Time::SetScale(1);
    game.RunFrames(1);
    // 29 frames, 10 that didn't count and 1 more make 40. The sleep took 30 counted frames, which
    // fits a frame of a sixtieth of a second.
    EXPECT_EQ(diary.text, "awake40 ");
    diary.text.clear();
    diary.StartRoutine(diary.OncePerFrame());
    game.RunFrames(5);
    // Begun in frame 40, the condition is first asked in the next one: 41, 42, and at 43 for the
    // third time.
    EXPECT_EQ(diary.text, "third43 ");
}

TEST(Routine, MayStopItsOwnersRoutinesFromInsideANestedOne) {
    TestGame game;
    Diary& diary = game.Make<Diary>();
    Diary& neighbour = *diary.Owner()->AddComponent<Diary>();
    neighbour.StartRoutine(neighbour.Waiting("n", 3));
    diary.StartRoutine(diary.StopsAllFromInside());
    game.RunFrames(5);
    // The outer routine was waiting for the nested one and is stopped with it, so neither notes
    // "never".
    EXPECT_EQ(diary.text, "stillx1 ");
    // The neighbour is on the same object, but stopping all routines reaches no further than the
    // component that asks for it.
    EXPECT_EQ(neighbour.text, "n0 n3 ");
}

TEST(Routine, MayRestartItselfInItsFirstPart) {
    TestGame game;
    Diary& diary = game.Make<Diary>();
    diary.main = diary.Restarting(true);
    diary.StartRoutine(diary.main);
    game.RunFrames(2);
    // The new routine begins inside the old one's first part, so both note "begun0". The old one
    // was stopped and ends at its wait, which leaves one "on1".
    EXPECT_EQ(diary.text, "begun0 begun0 on1 ");
}

TEST(Routine, EndsWithItsComponentHoweverLateItBegan) {
    TestGame game;
    Restless& restless = game.Make<Restless>();
    DestroyAtOnce(&restless);
    restless.StartRoutine(restless.Work());
    game.ExpectError("can't start");
    game.RunFrames(3);  // of which the address sanitizer would complain
}

TEST(Routine, WhoeverWaitsForAStoppedOneGoesOn) {
    TestGame game;
    Diary& diary = game.Make<Diary>();
    diary.main = diary.Waiting("a", 100);
    diary.StartRoutine(diary.main);
    diary.StartRoutine(diary.WaitsFor(diary.main));
    game.RunFrames(1);
    diary.main.Stop();
    EXPECT_TRUE(diary.main.IsOver());
    game.RunFrames(1);
    // The stopped routine never notes its end. The waiting one goes on in the next frame, as if
    // the other had finished.
    EXPECT_EQ(diary.text, "a0 on2 ");
}

TEST(Routine, EndsWithItsObjectsActivityButNotWithItsComponents) {
    TestGame game;
    Diary& diary = game.Make<Diary>();
    diary.StartRoutine(diary.Waiting("a", 2));
    diary.SetEnabled(false);
    game.RunFrames(2);
    // Disabling the component doesn't touch its routines; the wait of 2 frames runs out as usual.
    EXPECT_EQ(diary.text, "a0 a2 ");
    diary.StartRoutine(diary.Waiting("b", 2));
    diary.Owner()->SetActive(false);
    // Activating the object again doesn't bring the routine back, so b appears just once.
    diary.Owner()->SetActive(true);
    game.RunFrames(3);
    EXPECT_EQ(diary.text, "a0 a2 b2 ");
}

TEST(Routine, AnExceptionEndsOnlyTheRoutineThatThrows) {
    TestGame game;
    Diary& diary = game.Make<Diary>("Thrower");
    diary.main = diary.Throws();
    diary.StartRoutine(diary.main);
    diary.StartRoutine(diary.WaitsFor(diary.main));
    game.RunFrames(2);
    // The waiting routine goes on in the same frame in which the other one threw.
    EXPECT_EQ(diary.text, "on1 ");
    game.ExpectError("thrown in a routine");
}
