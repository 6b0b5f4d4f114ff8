// What it takes to open a screen, of all of them the one that takes longest.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "Bench.h"
#include "core/saving/SavegameDataManager.h"
#include "core/ui_states/UIStateController.h"
#include "engine/kernel/Scene.h"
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

const Limit openingLimit("OpenScreens", 0.48, "FrameTime");  // 8 ms

// The longest frame, without its picture, of those in which each screen opens and closes.
void OpenScreens(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    Options options = BenchOptions();
    options.scene = "Boot";
    Game game(options);
    auto run = [&](int frames) {
        std::chrono::duration<double> longest{};
        for (int i = 0; i < frames; ++i) {
            const auto begin = Clock::now();
            game.RunFrame();
            longest = std::max<std::chrono::duration<double>>(longest, Clock::now() - begin);
        }
        return longest;
    };
    run(600);
    SavegameDataManager::Instance()->PrepareNewGame();
    Scenes::Load("Map002");
    run(60);
    EquipmentMenuUIState::Instance()->SetPartyMemberIndex(0);
    Component* const screens[] = {
        PauseMenuUIState::Instance(),  ItemsMenuUIState::Instance(),
        SkillsMenuUIState::Instance(), EquipmentMenuUIState::Instance(),
        StatusMenuUIState::Instance(), GangMenuUIState::Instance(),
        SaveMenuUIState::Instance(),   OptionsMenuUIState::Instance(),
        ShopMenuUIState::Instance(),   NameInputProcessingUIState::Instance()};
    for (auto _ : state) {
        std::chrono::duration<double> longest{};
        for (Component* screen : screens) {
            UIStateController::Instance()->SetUIState(screen, false, true);
            const auto opening = run(20);
            if (!UIStateController::Instance()->IsState(screen))
                state.SkipWithError("a screen didn't open");
            UIStateController::Instance()->SetUIState(nullptr, false, true);
            longest = std::max({longest, opening, run(20)});
        }
        state.SetIterationTime(longest.count());
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(OpenScreens)->UseManualTime()->Iterations(1)->Repetitions(3);

}  // namespace
