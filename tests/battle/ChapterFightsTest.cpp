#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "battle/ManyFights.h"

using namespace tests;

// `game-bench --fights 50` shows more.
TEST(ChapterFights, AreWonByWhoPlaysCarefully) {
    engine::Options options;
    options.frameTime = 0.25;
    options.seed = 1;
    GameWithManagers game(options);
    for (const Meeting& meeting : meetings) {
        SCOPED_TRACE(meeting.troop);
        ManyFights tally;
        while (tally.wins == 0 && tally.fights < 3) tally.Fight(meeting);
        EXPECT_EQ(tally.wins, 1);
    }
}
