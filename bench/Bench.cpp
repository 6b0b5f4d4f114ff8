/*
 * Replaces the global operator new to count allocations, and runs the benchmarks and judges their
 * limits. Limit objects at namespace scope put their rules into Rules() before main begins. During
 * the run Reporter keeps the lowest time per item under each benchmark's function name, and main
 * then divides the measured time by the baseline's. A ratio above its limit, or a benchmark that
 * reported an error, makes the exit code 1. The options --first-frame and --fights are dealt with
 * before the benchmark library sees the arguments.
 */
#include "Bench.h"

#include <benchmark/benchmark.h>

#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <new>
#include <string_view>
#include <vector>

#include "Folders.h"

static std::atomic<size_t> allocations = 0;

// The standard operator new[] calls this one, so arrays count too. Direct calls of malloc don't.
void* operator new(size_t size) {
    allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

size_t Allocations() { return allocations; }

engine::Options BenchOptions() {
    engine::Options options;
    options.content = tests::ContentFolder();
    options.scene = "SavingScreen";
    options.headless = true;
    options.frameTime = 1.0 / 60;
    return options;
}

namespace {

struct Rule {
    std::string benchmark;
    double atMost;
    std::string baseline;
};

// A static inside a function exists from the first call on, so a Limit in another source file can
// register whatever the order of initialisation.
std::vector<Rule>& Rules() {
    static std::vector<Rule> rules;
    return rules;
}

// Prints as usual and keeps the best time per item of each benchmark.
class Reporter : public benchmark::ConsoleReporter {
public:
    Reporter() : ConsoleReporter(isatty(1) ? OO_ColorTabular : OO_Tabular) {}
    std::map<std::string, double> seconds;
    bool hasErrors = false;

    void ReportRuns(const std::vector<Run>& runs) override {
        ConsoleReporter::ReportRuns(runs);
        for (const Run& run : runs) {
            hasErrors |= run.error_occurred;
            if (run.error_occurred || run.run_type != Run::RT_Iteration) continue;
            auto items = run.counters.find("items_per_second");
            // 200 items per second become 0.005 s. Without a count of items, an iteration is the
            // item.
            double time = items != run.counters.end()
                              ? 1 / items->second
                              : run.cpu_accumulated_time / static_cast<double>(run.iterations);
            auto [best, isNew] = seconds.try_emplace(run.run_name.function_name, time);
            if (!isNew) best->second = std::min(best->second, time);
        }
    }
};

}  // namespace

Limit::Limit(std::string benchmark, double atMost, std::string baseline) {
    Rules().push_back({std::move(benchmark), atMost, std::move(baseline)});
}

int main(int argumentCount, char** arguments) {
    if (argumentCount == 2 && arguments[1] == std::string_view("--first-frame")) ShowFirstFrame();
    if (argumentCount == 3 && arguments[1] == std::string_view("--fights"))
        return ShowFights(std::atoi(arguments[2]));
    benchmark::Initialize(&argumentCount, arguments);
    Reporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
    int exceeded = 0;
    for (const Rule& rule : Rules()) {
        auto measured = reporter.seconds.find(rule.benchmark);
        auto baseline = reporter.seconds.find(rule.baseline);
        // A filter on the command line may have left out one of the two, and then there is nothing
        // to compare.
        if (measured == reporter.seconds.end() || baseline == reporter.seconds.end()) continue;
        double ratio = measured->second / baseline->second;
        exceeded += ratio > rule.atMost;
        std::printf("%s: %.2f x %s, at most %g%s\n", rule.benchmark.c_str(), ratio,
                    rule.baseline.c_str(), rule.atMost, ratio > rule.atMost ? ": EXCEEDED" : "");
    }
    return exceeded || reporter.hasErrors ? 1 : 0;
}
