// What the kernel adds to a component's step and to a routine's resumption, and that many objects
// go as fast as few.

#include <benchmark/benchmark.h>

#include <coroutine>
#include <memory>

#include "Bench.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Scene.h"
#include "engine/picture/SpriteRenderer.h"

using namespace engine;

namespace {

// Sets engine work beside a bare counterpart, both over 10,000 objects: whole frames against plain
// virtual calls, and whole frames against coroutine resumes without a scheduler. Destruction is
// compared with itself at two sizes. The engine benchmarks first build a Game and run a frame to
// get into its scene, and only then create objects. The strings are the names of functions given
// to BENCHMARK, so they have to change together.
const Limit stepLimit("FrameSteps", 3, "VirtualCalls");
const Limit resumeLimit("WaitingRoutines", 5, "BareResumes");

// Items are objects here, so the rates can be compared: a cost that grows evenly gives a ratio
// near 1, one that grows with the square about 20, as 20,000 objects meet 1,000.
const Limit destroyLimit("DestroyMany", 3, "DestroyFew");

constexpr int count = 10'000;

class Counter : public Component {
    ENGINE_CLASS(Counter, Component)

    int steps = 0;
    void FrameStep() override { ++steps; }
};
ENGINE_FIELDS(Counter)

class Idle : public Component {
    ENGINE_CLASS(Idle, Component)

public:
    int steps = 0;
    Routine CountFrames() {
        for (;;) {
            co_await NextFrame();
            ++steps;
        }
    }
};
ENGINE_FIELDS(Idle)

// Two classes, or the compiler calls the only one directly.
struct Plain {
    virtual ~Plain() = default;
    virtual void Step() = 0;
    int steps = 0;
};
struct Up : Plain {
    void Step() override { ++steps; }
};
struct Down : Plain {
    void Step() override { --steps; }
};

// The handle owns nothing: Bare has no destructor, so the vector may copy it while growing, and
// the holder has to call destroy() once.
struct Bare {
    struct promise_type {
        Bare get_return_object() {
            return {std::coroutine_handle<promise_type>::from_promise(*this)};
        }
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() {}
    };
    std::coroutine_handle<promise_type> handle;
};
// The coroutine's frame keeps steps by reference, so steps must outlive it. It starts suspended:
// the first resume only reaches co_await, and n resumes add n - 1.
Bare CountResumes(int& steps) {
    for (;;) {
        co_await std::suspend_always();
        ++steps;
    }
}

// The game begins, and stays, in a scene where nothing else happens.
Options QuietOptions() {
    Options options = BenchOptions();
    options.scene = "SavingScreen";
    return options;
}

template <class T>
std::vector<T*> Make() {
    std::vector<T*> made;
    for (int i = 0; i < count; ++i) made.push_back(SceneObject::Create("")->AddComponent<T>());
    return made;
}

void VirtualCalls(benchmark::State& state) {
    std::vector<std::unique_ptr<Plain>> all;
    all.push_back(std::make_unique<Down>());
    for (int i = 1; i < count; ++i) all.push_back(std::make_unique<Up>());
    for (auto _ : state)
        for (auto& each : all) each->Step();
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(VirtualCalls);

void FrameSteps(benchmark::State& state) {
    Game game(QuietOptions());
    game.RunFrame();
    Make<Counter>();
    game.RunFrame();
    for (auto _ : state) game.RunFrame();
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(FrameSteps);

void BareResumes(benchmark::State& state) {
    int steps = 0;
    std::vector<Bare> all;
    for (int i = 0; i < count; ++i) all.push_back(CountResumes(steps));
    for (auto _ : state)
        for (Bare& each : all) each.handle.resume();
    // The loops never end by themselves, so their frames are freed only here.
    for (Bare& each : all) each.handle.destroy();
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(BareResumes);

void WaitingRoutines(benchmark::State& state) {
    Game game(QuietOptions());
    game.RunFrame();
    for (Idle* each : Make<Idle>()) each->StartRoutine(each->CountFrames());
    for (int i = 0; i < 3; ++i) game.RunFrame();
    // Three frames have passed, so what the routines take on starting isn't counted. From here on,
    // a single allocation in the whole loop fails the run.
    size_t before = Allocations();
    for (auto _ : state) game.RunFrame();
    if (Allocations() > before) state.SkipWithError("takes memory in each frame");
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(WaitingRoutines);

void Destroy(benchmark::State& state, int objects) {
    Game game(QuietOptions());
    game.RunFrame();
    for (auto _ : state) {
        state.PauseTiming();
        std::vector<SceneObject*> made;
        for (int i = 0; i < objects; ++i) {
            made.push_back(SceneObject::Create(""));
            made.back()->AddComponent<SpriteRenderer>();
        }
        // The objects live through one untimed frame. The frame after the Destroy calls is timed,
        // so work put off until then counts too.
        game.RunFrame();
        state.ResumeTiming();
        for (SceneObject* each : made) engine::Destroy(each);
        game.RunFrame();
    }
    state.SetItemsProcessed(state.iterations() * objects);
}
void DestroyFew(benchmark::State& state) { Destroy(state, 1'000); }
BENCHMARK(DestroyFew);
void DestroyMany(benchmark::State& state) { Destroy(state, 20'000); }
BENCHMARK(DestroyMany);

}  // namespace
