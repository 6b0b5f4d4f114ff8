#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "battle/ManyFights.h"

using namespace tests;

// `game-bench --fights 1000` shows more.
TEST(ChapterFights, AreWonByWhoPlaysCarefully) {
    engine::Options options;
    options.frameTime = 0.25;
    GameWithManagers game(options);
    for (const Meeting& meeting : meetings) {
        SCOPED_TRACE(meeting.troop);
        ManyFights tally;
        tally.Fight(meeting, 1);
        EXPECT_EQ(tally.wins, 1);
    }
}
