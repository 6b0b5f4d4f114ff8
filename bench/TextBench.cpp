// What it takes to show a message letter by letter: the whole window is laid out for each of them.

#include <benchmark/benchmark.h>

#include "Bench.h"
#include "engine/text/LineBreaks.h"
#include "engine/text/TextLayout.h"

using namespace engine;

namespace {

const Limit limit("RevealedText", 12, "BareLineBreaks");

const std::string message =
    "“The old road runs north, past the <color=#fc0>Tallow Mill</color>,” says the carter… "
    "“Keep to it after dark. My brother left it once, for a <b>light</b> between the trees, and "
    "we found his boots in the spring.” He spits, looks at the sky and shakes the reins. “There "
    "is soup at the inn, if you hurry.”";

// Where the text may be cut: before each character, but not within a tag.
std::vector<size_t> Cuts() {
    std::vector<size_t> cuts;
    bool isInTag = false;
    for (size_t i = 0; i < message.size(); ++i) {
        isInTag |= message[i] == '<';
        if (!isInTag && (message[i] & 0xC0) != 0x80) cuts.push_back(i);
        if (message[i] == '>') isInTag = false;
    }
    return cuts;
}

// Only what no layout can do without: asking where lines may end.
void BareLineBreaks(benchmark::State& state) {
    Game game(BenchOptions());
    TextLayout layout;
    layout.LayOut(message, {}, {480, 100});
    std::vector<Letter> letters = layout.Letters();
    for (auto _ : state) FindLineBreaks(letters);
}
BENCHMARK(BareLineBreaks);

void RevealedText(benchmark::State& state) {
    Game game(BenchOptions());
    TextLayout layout;
    TextStyle style;
    style.size = 12;
    style.smallestSize = 8;
    std::string text;
    const std::vector<size_t> cuts = Cuts();
    size_t next = 0;
    auto revealNext = [&] {
        size_t revealed = cuts[next++ % cuts.size()];
        text.assign(message, 0, revealed).append("<color=#00000000>").append(message, revealed);
        layout.LayOut(text, style, {480, 100});
    };
    for (size_t i = 0; i < cuts.size(); ++i) revealNext();
    size_t before = Allocations();
    for (auto _ : state) revealNext();
    if (Allocations() > before) state.SkipWithError("takes memory for each letter");
}
BENCHMARK(RevealedText);

}  // namespace
