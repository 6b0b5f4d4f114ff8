// A message of 300 characters may take no more than a hundredth of each frame while it is typed.

#include <benchmark/benchmark.h>

#include <chrono>

#include "Bench.h"
#include "engine/ui/Label.h"
#include "ui/text/TextTyper.h"

using namespace engine;

namespace {

const Limit limit("FrameOfTyping", 1, "HundredthOfAFrame");

void HundredthOfAFrame(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    for (auto _ : state)
        for (auto end = Clock::now() + std::chrono::microseconds(1'000'000 / 60 / 100);
             Clock::now() < end;) {
        }
}
BENCHMARK(HundredthOfAFrame);

void FrameOfTyping(benchmark::State& state) {
    Game game(BenchOptions());
    game.RunFrame();
    auto& label = *SceneObject::Create("Text")->AddComponent<Label>();
    label.Rectangle().SetSize({376, 81});
    auto& typer = *label.Owner()->AddComponent<Plotwright::TextTyper>();
    typer.targetText = &label;
    typer.defaultCharTypingDelay = 0.015f;  // a letter a frame
    std::string message;
    while (message.size() < 300) message += "Keep to <b>the road</b> after dark. ";
    for (auto _ : state) {
        if (!typer.isTyping()) typer.StartRoutine(typer.TypeText(message, nullptr));
        game.RunFrame();
        benchmark::DoNotOptimize(label.Layout());  // as when it is drawn
    }
}
BENCHMARK(FrameOfTyping);

}  // namespace
