// A variable's tag in a text costs at most twice as much in a set of 2,000 variables as in one of
// 20.

#include <benchmark/benchmark.h>

#include "Bench.h"
#include "cutscene/variables/ExpressionData.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/kernel/SceneObject.h"

namespace {

using namespace Plotwright;

// Reads 20 variables that lie all over a set.
void ReadTags(benchmark::State& state, int variableCount) {
    constexpr int setId = 7, tagCount = 20;
    engine::Options options = BenchOptions();
    options.scene = "Boot";  // for the managers
    engine::Game game(options);
    game.RunFrame();
    engine::SceneObject* owner = engine::SceneObject::CreateUnborn("Variables");
    auto* set = owner->AddComponent<GameVariableSet>();
    set->TrySetDiscreteId(setId);
    for (int id = 1; id <= variableCount; ++id)
        set->data().gameVariables().emplace_back(GameVariableType::Int, id);
    owner->SetParent(GameVariablesManager::Instance()->Owner());

    std::vector<ExpressionData> texts(tagCount);
    for (int i = 0; i < tagCount; ++i) {
        int id = variableCount * (i + 1) / tagCount;
        texts[static_cast<size_t>(i)].SetContentsDirect("[7." + std::to_string(id) + "]");
    }
    for (auto _ : state)
        for (const ExpressionData& text : texts) benchmark::DoNotOptimize(text.EvaluateString({}));
    state.SetItemsProcessed(state.iterations() * tagCount);
}

void TagInSmallSet(benchmark::State& state) { ReadTags(state, 20); }
BENCHMARK(TagInSmallSet);
void TagInLargeSet(benchmark::State& state) { ReadTags(state, 2000); }
BENCHMARK(TagInLargeSet);
const Limit tagLimit("TagInLargeSet", 2, "TagInSmallSet");

}  // namespace
