// Reading a large savegame into its record, beside RapidJSON's parse of the text into its document.

#include <benchmark/benchmark.h>
#include <malloc.h>
#define RAPIDJSON_SSE2
#include <rapidjson/document.h>

#include "Bench.h"
#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Type.h"
#include "overworld/rpg/RPGSavegameData.h"

namespace {

using namespace Plotwright;

// Builds one big savegame text in memory and times two readers of it by bytes per second. Savegame
// fills a record from MakeVariables and writes it through its class; ReadIntoRecord goes the
// opposite way into a fresh record, while the other side stops at RapidJSON's tree.
const Limit readLimit("ReadIntoRecord", 2, "ParseIntoRapidJsonsDocument");

GameVariablesData MakeVariables() {
    // The remainder i % 6 picks both the value and the type, so this order has to follow the
    // numbers of GameVariableType: i = 9 takes type 3 and the string, whose quotes bring escapes
    // into the text.
    const GameVariable::Value values[] = {120.0f,
                                          0.37f,
                                          true,
                                          std::string("The miller's \"daughter\""),
                                          engine::Vector3(12.5f, 8),
                                          engine::Vector3(0.1f, 0.2f, 0.3f)};
    GameVariablesData set;
    for (int i = 0; i < 600; ++i) {
        GameVariable variable(static_cast<GameVariableType>(i % 6), 1000 * i + 7);
        variable.name = "Variable " + std::to_string(i);
        variable.SetValue(values[i % 6], false);
        set.gameVariables().push_back(variable);
    }
    return set;
}

// 5 MB
const std::string& Savegame() {
    // Freed memory stays with the process, so that neither side is charged for new pages.
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    // Built on the first call and then shared, since the library may call a benchmark function
    // several times.
    static const std::string text = [] {
        RPGSavegameData game;
        // 51 sets of 600 make 30,600 variables, about 160 bytes of text for each.
        for (int id = 1; id <= 51; ++id) game.gameVariablesData.Add(id, MakeVariables());
        engine::JsonWriter out;
        game.GetClass().Write(out, &game);
        return out.TakeText();
    }();
    return text;
}

void ParseIntoRapidJsonsDocument(benchmark::State& state) {
    const std::string& text = Savegame();
    for (auto _ : state) {
        rapidjson::Document document;
        document.Parse(text.data(), text.size());
        benchmark::DoNotOptimize(document.HasParseError());
    }
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(text.size()));
}
BENCHMARK(ParseIntoRapidJsonsDocument)->Unit(benchmark::kMillisecond);

void ReadIntoRecord(benchmark::State& state) {
    const std::string& text = Savegame();
    for (auto _ : state) {
        // Document, record and references are made and destroyed within the iteration, as
        // RapidJSON's tree is, so freeing counts on both sides.
        engine::JsonDocument document(text, "save.dat");
        RPGSavegameData game;
        engine::References references;
        game.GetClass().Read(document.root(), &game, references);
        benchmark::DoNotOptimize(game.gameVariablesData.Count());
    }
    state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(text.size()));
}
BENCHMARK(ReadIntoRecord)->Unit(benchmark::kMillisecond);

}  // namespace
