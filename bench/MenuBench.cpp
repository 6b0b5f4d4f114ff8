// What it takes to open a screen, of all of them the one that takes longest, and what an open one
// costs.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "Bench.h"
#include "core/saving/SavegameDataManager.h"
#include "core/ui_states/UIStateController.h"
#include "engine/kernel/Scene.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UserInterface.h"
#include "screens/formation/GangMenuUIState.h"
#include "screens/names/NameInputProcessingUIState.h"
#include "screens/options/OptionsMenuUIState.h"
#include "screens/pause/EquipmentMenuUIState.h"
#include "screens/pause/ItemsMenuUIState.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/pause/SkillsMenuUIState.h"
#include "screens/pause/StatusMenuUIState.h"
#include "screens/saves/SaveMenuUIState.h"
#include "screens/shop/ShopMenuUIState.h"

using namespace engine;
using namespace Plotwright;

namespace {

// Puts the whole game on a map and times it there with screens open or closed. GameOnAMap boots,
// prepares a new game and loads the map, with frames in between for things to settle, and every
// benchmark builds its own. OpenScreens reports one longest frame by hand; the others time a
// repeated call, and FrameOfAMenu is the yardstick for the layout and the hit test. The 8 ms are
// 0.48 of a frame at 60 per second, 16.7 ms.
const Limit openingLimit("OpenScreens", 0.48, "FrameTime");  // 8 ms
const Limit layoutLimit("LayoutOfAMenu", 0.1, "FrameOfAMenu");
const Limit touchLimit("TouchOnAMap", 0.3, "FrameOfAMenu");

struct GameOnAMap : Game {
    GameOnAMap() : Game(WholeGame()) {
        Run(600);
        SavegameDataManager::Instance()->PrepareNewGame();
        Scenes::Load("Map002");
        Run(60);
    }
    static Options WholeGame() {
        Options options = BenchOptions();
        options.scene = "Boot";
        return options;
    }
    // Gives the longest frame, without its picture.
    std::chrono::duration<double> Run(int frames) {
        using Clock = std::chrono::steady_clock;
        std::chrono::duration<double> longest{};
        for (int i = 0; i < frames; ++i) {
            const auto begin = Clock::now();
            RunFrame();
            // The difference comes in the clock's own ticks, so the type of max is named to turn
            // it into seconds as a double.
            longest = std::max<std::chrono::duration<double>>(longest, Clock::now() - begin);
        }
        return longest;
    }
    // A null screen closes the open one, as OpenScreens does between two screens.
    static void Open(Component* screen) {
        UIStateController::Instance()->SetUIState(screen, false, true);
    }
};

// The longest frame of those in which each screen opens and closes.
void OpenScreens(benchmark::State& state) {
    GameOnAMap game;
    // Nothing in this benchmark picks a party member, so the index is set by hand before the
    // equipment screen opens.
    EquipmentMenuUIState::Instance()->curPartyMemberIndex = 0;
    Component* const screens[] = {
        PauseMenuUIState::Instance(),  ItemsMenuUIState::Instance(),
        SkillsMenuUIState::Instance(), EquipmentMenuUIState::Instance(),
        StatusMenuUIState::Instance(), GangMenuUIState::Instance(),
        SaveMenuUIState::Instance(),   OptionsMenuUIState::Instance(),
        ShopMenuUIState::Instance(),   NameInputProcessingUIState::Instance()};
    for (auto _ : state) {
        std::chrono::duration<double> longest{};
        for (Component* screen : screens) {
            GameOnAMap::Open(screen);
            // Twenty frames are both the time a screen has to open before IsState is asked, and
            // the span searched for the longest frame.
            const auto opening = game.Run(20);
            if (!UIStateController::Instance()->IsState(screen))
                state.SkipWithError("a screen didn't open");
            GameOnAMap::Open(nullptr);
            longest = std::max({longest, opening, game.Run(20)});
        }
        // Manual time is given in seconds: a worst frame of 6 ms counts as 0.006, however many
        // frames were run.
        state.SetIterationTime(longest.count());
    }
    state.SetItemsProcessed(state.iterations());
}
// With one iteration, each repetition opens the screens once in a newly built game, so later
// openings can't hide a slow first one.
BENCHMARK(OpenScreens)->UseManualTime()->Iterations(1)->Repetitions(3);

void FrameOfAMenu(benchmark::State& state) {
    GameOnAMap game;
    GameOnAMap::Open(PauseMenuUIState::Instance());
    game.Run(60);
    for (auto _ : state) game.RunFrame();
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(FrameOfAMenu)->Unit(benchmark::kMicrosecond)->Repetitions(3);

// While nothing moves, it only has to see that everything is in its place.
void LayoutOfAMenu(benchmark::State& state) {
    GameOnAMap game;
    GameOnAMap::Open(PauseMenuUIState::Instance());
    game.Run(60);
    // No frame runs between these calls, so nothing moves from one to the next.
    for (auto _ : state) UpdateVisibleLayout();
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(LayoutOfAMenu)->Unit(benchmark::kMicrosecond)->Repetitions(3);

// Closed screens aren't searched for what a pointer hits, nor for what is to be drawn.
void TouchOnAMap(benchmark::State& state) {
    GameOnAMap game;
    for (auto _ : state) benchmark::DoNotOptimize(game.ui->HitTest({0, 0}));
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(TouchOnAMap)->Unit(benchmark::kMicrosecond)->Repetitions(3);

}  // namespace
