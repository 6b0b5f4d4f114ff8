// What a command graph adds to the work of its commands.

#include <benchmark/benchmark.h>

#include "Bench.h"
#include "core/managers/GameManager.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/commands/EntryCommand.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace {

using namespace Plotwright;
using engine::SceneObject;

const Limit instantLimit("InstantCommands", 30, "VirtualCalls");
const Limit copiedLimit("CopiedCommands", 30, "VirtualCalls");

class WaitForever : public Command {
    ENGINE_CLASS(WaitForever, Command)

public:
    // Gives control back each time it is resumed and never finishes, so a parser that reaches it
    // keeps waiting.
    engine::Routine RunCommand(CutsceneContext& context) override {
        for (;;) co_await ParserYieldNull(context);
    }
};
ENGINE_FIELDS(WaitForever)

// A game with the managers that a run asks, in a scene where nothing happens.
struct BenchGame {
    BenchGame() : game(BenchOptions()) {
        game.RunFrame();
        SceneObject* root = SceneObject::Create("Root");
        root->AddComponent<GameManagementController>();
        // Created by class name, after the GameManagementController on their common root.
        for (const char* manager : {"GameManager", "CutsceneParsingManager", "RPGGlobalSettings",
                                    "RPGSavegameDataManager"})
            SceneObject::Create(manager, root)->AddComponent(*engine::Class::Find(manager));
    }
    engine::Game game;
};

// An entry and so many commands of the class, one below the other.
CutsceneParams MakeGraph(const char* commandClass, int count) {
    auto* scheme = new CutsceneScheme;
    // The tail of the chain. A count of 2 gives entry, first, second: each new command is linked
    // from the tail, then added to the scheme and made the tail itself.
    Command* last = new EntryCommand;
    scheme->Add(last);
    for (int i = 0; i < count; ++i) {
        auto* command = static_cast<Command*>(engine::Class::Find(commandClass)->create());
        last->nextCommand = command;
        scheme->Add(last = command);
    }
    CutsceneParams params;
    params.cutsceneGraph = SceneObject::Create("Graph")->AddComponent<CutsceneGraph>();
    params.cutsceneGraph->cutsceneScheme = scheme;
    return params;
}

void InstantCommands(benchmark::State& state) {
    constexpr int count = 9'000;
    // Made before the graph, because scene objects need a running game, and so destroyed after the
    // params.
    BenchGame bench;
    const CutsceneParams params = MakeGraph("CommentCommand", count);
    auto& parser = *SceneObject::Create("Parser")->AddComponent<CutsceneParser>();
    for (auto _ : state) {
        parser.BeginParsing(params, true);
        // No frame runs in this loop, so a command that waited would leave its work outside the
        // measured time.
        if (parser.isRunning()) state.SkipWithError("the commands weren't run at once");
    }
    // Counted per command, so that the limit above compares one command with one call. Ten
    // iterations are 90,000 items.
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(InstantCommands);

// Copies of an object share its graph.
void CopiedCommands(benchmark::State& state) {
    constexpr int count = 10'000;
    BenchGame bench;
    const CutsceneGraph& graph = *MakeGraph("CommentCommand", count).cutsceneGraph;
    graph.cutsceneScheme->standsInPlace = true;
    for (auto _ : state) {
        // The frame after it is timed as well, so whatever destroying puts off is paid for within
        // the iteration.
        engine::Destroy(engine::Copy(graph.Owner()));
        bench.game.RunFrame();
    }
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(CopiedCommands);

void WaitingParsers(benchmark::State& state) {
    constexpr int count = 1'000;
    BenchGame bench;
    const CutsceneParams params = MakeGraph("WaitForever", 1);
    // All the parsers run the same graph, whose one command after the entry never ends.
    for (int i = 0; i < count; ++i)
        SceneObject::Create("Parser")->AddComponent<CutsceneParser>()->BeginParsing(params, false);
    // A few frames first, so that what starting the parsers allocates is over before the count is
    // read.
    for (int i = 0; i < 3; ++i) bench.game.RunFrame();
    const size_t before = Allocations();
    for (auto _ : state) bench.game.RunFrame();
    if (Allocations() > before) state.SkipWithError("waiting parsers took memory from the heap");
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(WaitingParsers);

}  // namespace
