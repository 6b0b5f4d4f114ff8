// From the start of the process to the boot scene's first frame.

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>
#include <string>

#include "Bench.h"

// Times whole processes from outside: RunProgram starts a program from this one's own folder
// through the shell, once with an empty window and once with the game. ShowFirstFrame runs a
// single frame and ends its process with status 0, the value RunProgram takes for success.
static void RunProgram(benchmark::State& state, const std::string& command) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::string line = "SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy exec " +
                             (folder / command).string() + " >/dev/null 2>&1";
    for (auto _ : state)
        if (std::system(line.c_str()) != 0) state.SkipWithError("it failed");
    state.SetItemsProcessed(state.iterations());
}

static void EmptyWindow(benchmark::State& state) { RunProgram(state, "empty-window"); }
// Real time is used because the child's work isn't part of this process's CPU time.
BENCHMARK(EmptyWindow)->UseRealTime()->Iterations(1)->Repetitions(20);

static void FirstFrame(benchmark::State& state) { RunProgram(state, "game-bench --first-frame"); }
BENCHMARK(FirstFrame)->UseRealTime()->Iterations(1)->Repetitions(20);

void ShowFirstFrame() {
    engine::Options options = BenchOptions();
    options.scene = engine::Options().scene;
    options.headless = false;
    options.saves = std::filesystem::temp_directory_path() / "first-frame-saves";
    engine::Game game(options);
    game.RunFrame();
    // Leaves without running destructors, so shutting down isn't waited for.
    std::_Exit(0);
}

static const Limit startLimit("FirstFrame", 2, "EmptyWindow");
