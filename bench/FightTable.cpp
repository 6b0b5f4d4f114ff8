// `game-bench --fights 1000` fights every troop so often and prints how it went. A careful player
// should win every fight, and feel the hard ones.

#include <cstdio>
#include <cstdlib>

#include "Bench.h"
#include "battle/ManyFights.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Template.h"

int ShowFights(int count) {
    engine::Options options = BenchOptions();
    options.frameTime = 0.25;
    options.seed = 1;
    engine::Game game(options);
    game.RunFrame();
    engine::Asset::Load<engine::Template>("templates/GameManagement.json")->Create();
    game.RunFrame();

    std::printf("%-26s %5s %7s %6s %4s %9s %7s %7s\n", "troop", "party", "won", "turns", "most",
                "HP left", "lowest", "fallen");
    int errors = 0;
    for (const tests::Meeting& meeting : tests::meetings) {
        engine::LogCapture log;
        log.quiet = true;
        tests::ManyFights tally;
        tally.Fight(meeting, count);
        const auto fights = static_cast<double>(tally.fights), wins = std::max(tally.wins, 1) * 1.0;
        std::printf("%-26s %zu x %d %6.1f%% %6.1f %4d %8.0f%% %6.0f%% %7.2f\n",
                    meeting.troop.c_str(), meeting.party.size(), meeting.level,
                    100 * tally.wins / fights, tally.turns / fights, tally.longest,
                    100 * tally.hpLeft / wins, 100.0 * tally.lowestHpLeft, tally.fallen / wins);
        for (const engine::LogLine& line : log.lines)
            if (line.level == engine::LogLevel::Error && errors++ < 10)
                std::printf("error: %s\n", line.text.c_str());
        errors += tally.endless;
    }
    return errors ? 1 : 0;
}
