/*
 * Reads a play script into lines of words and runs them in order, as many in a frame as don't have
 * to wait. RunFrame hands the line at m_next to Run, which deals with wait and expect itself and
 * finds other statements in a table that AddStatement fills. A line that waits stays current and
 * counts its frames and seconds, from which the time limits are told. Conditions compare texts
 * that come from the states of AddState or from described fields of components. Whatever goes
 * wrong in a line is thrown and ends up in Fail.
 */
#include "engine/kernel/PlayScript.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <iomanip>
#include <iostream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "engine/data/JsonWriter.h"
#include "engine/data/Type.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Scene.h"

namespace engine {
namespace {

// Seconds after which nothing is waited for any longer, and nothing is tried again.
constexpr double patience = 60, repeatedPatience = 600;

// A static inside a function is made at its first use. AddStatement is called while other statics
// are being initialized, so the map must exist whatever their order is. States does the same.
auto& Statements() {
    static std::map<std::string, PlayScript::Statement, std::less<>> statements;
    return statements;
}

auto& States() {
    static std::map<std::string, std::function<std::string()>, std::less<>> states;
    return states;
}

// The constant is there for its initializer, which adds the state before the program needs it.
const bool sceneState = PlayScript::AddState("scene", [] {
    Scene* scene = Scenes::Active();
    return scene ? scene->Name() : "";
});

// A # ends the line only where a word would begin, so a#b stays one word. `expect scene is "Main
// Menu" # so far` gives four words, the last of them Main Menu.
std::vector<std::string> Split(const std::string& text) {
    std::vector<std::string> words;
    std::istringstream in(text);
    for (std::string word; in >> std::ws && in.peek() != '#' && in >> std::quoted(word);)
        words.push_back(word);
    return words;
}

// "GameManager.loadSceneName": a described field of the first component of that class.
std::string ReadField(const std::string& name) {
    size_t point = name.find('.');
    const Class* wanted = Class::Find(name.substr(0, point));
    const Field* field =
        wanted && point != std::string::npos ? wanted->FindField(name.substr(point + 1)) : nullptr;
    // A name without a point ends here too, since no field was looked for.
    if (!field) throw std::runtime_error("nothing is called \"" + name + "\"");
    Component* component = Scenes::FindComponent(*wanted, true);
    if (!component)
        throw std::runtime_error("there is no " + std::string(wanted->ShortName()) +
                                 " in the game");
    JsonWriter out;
    field->type->Write(out, field->In(component));
    std::string value = out.TakeText();
    // A text loses the quotes that JSON puts around it, so that it can be compared with a word of
    // the script: "Title" becomes Title, while 3 stays 3. Escapes inside it stay.
    return value.starts_with('"') ? value.substr(1, value.size() - 2) : value;
}

// A state that was added goes before a field of the same name.
std::string ReadState(const std::string& name) {
    auto state = States().find(name);
    return state == States().end() ? ReadField(name) : state->second();
}

const bool tell = PlayScript::AddStatement("tell", [](const PlayScript::Line& line) {
    Log(line[1] + ": " + ReadState(line[1]));
    return PlayScript::Progress::Done;
});

}  // namespace

// The empty word is static because a reference to it is given out. Thanks to it, statements may
// ask for words that the line doesn't have.
const std::string& PlayScript::Line::operator[](size_t index) const {
    static const std::string none;
    return index < words.size() ? words[index] : none;
}

// The whole word has to be the number: "10s" throws, as does a missing word.
float PlayScript::Line::Number(size_t index) const {
    const std::string& word = (*this)[index];
    float number = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (word.empty() || error != std::errc() || end != word.data() + word.size())
        throw std::runtime_error("no number: \"" + word + "\"");
    return number;
}

// For "10 frames" the first call sees framesSoFar at 0, and RunFrame adds one after each wait, so
// the eleventh call gives true. The small addition makes up for summed-up frame times that fall
// just short of the length.
bool PlayScript::Line::HasLasted(size_t index) const {
    float length = Number(index);
    const std::string& unit = (*this)[index + 1];
    if (unit.starts_with("frame")) return static_cast<float>(framesSoFar) >= length;
    if (unit.starts_with("second")) return secondsSoFar + 1e-6 >= length;
    throw std::runtime_error("a time is in frames or seconds");
}

// The first statement of a name stays; a second one is dropped, and this gives false.
bool PlayScript::AddStatement(std::string word, Statement statement) {
    return Statements().emplace(std::move(word), std::move(statement)).second;
}

bool PlayScript::AddState(std::string name, std::function<std::string()> read) {
    return States().emplace(std::move(name), std::move(read)).second;
}

PlayScript::PlayScript(const std::string& path) : m_name(path), m_isTyped(path == "-") {
    if (m_isTyped) return;
    std::ifstream file(path);
    if (!file) {
        LogError("The play script can't be read: " + path);
        Game::Current().Quit(1);
    }
    while (ReadLine(file)) {
    }
}

// Says false at the end of the file.
bool PlayScript::ReadLine(std::istream& from) {
    std::string text;
    if (!std::getline(from, text)) return false;
    // Blank lines and comments are counted though they aren't kept, so that messages name the line
    // of the file.
    ++m_linesRead;
    if (auto words = Split(text); !words.empty())
        m_lines.push_back({m_linesRead, std::move(words)});
    return true;
}

bool PlayScript::MayHave(std::string_view statement) const {
    return m_isTyped ||
           std::ranges::any_of(m_lines, [&](const Line& line) { return line[0] == statement; });
}

void PlayScript::RunFrame() {
    for (;; ++m_next) {
        // A typed line may be blank, so this reads on until one brings words or the input ends.
        while (m_isTyped && m_next == m_lines.size() && ReadLine(std::cin)) {
        }
        if (m_next == m_lines.size()) return Game::Current().Quit();
        Line& line = m_lines[m_next];
        try {
            if (Run(line) == Progress::Waits) {
                ++line.framesSoFar;
                line.secondsSoFar += Time::UnscaledDelta();
                return;
            }
        } catch (const std::exception& exception) {
            Fail(line, exception.what());
            // Fail has emptied m_lines, so `line` refers to nothing any more and the loop must not
            // go on.
            if (!m_isTyped) return;
        }
    }
}

void PlayScript::OnGameEnded() {
    // After Fail there are no lines left, so a failure isn't reported a second time.
    if (m_isTyped || m_next >= m_lines.size()) return;
    const Line& line = m_lines[m_next];
    // The last line may be what ended the game.
    const bool isAtEnd = m_next + 1 == m_lines.size() && line[0] != "wait";
    if (!isAtEnd) Fail(line, "the game ended before the script");
}

void PlayScript::Fail(const Line& line, const std::string& message) {
    // The message comes first, because `line` may live in the m_lines that are cleared below.
    LogError(m_name + ":" + std::to_string(line.number) + ": " + message);
    if (m_isTyped) return;
    m_lines.clear();
    Game::Current().Quit(1);
}

// Wait and expect are taken before the table is asked, so a statement added under either name
// would not be reached.
PlayScript::Progress PlayScript::Run(const Line& line) {
    if (line[0] == "wait") return Wait(line);
    if (line[0] == "expect") {
        if (!Holds(line, 1)) throw std::runtime_error("that isn't so");
        return Progress::Done;
    }
    auto statement = Statements().find(line[0]);
    if (statement == Statements().end())
        throw std::runtime_error("there is no statement \"" + line[0] + "\"");
    const auto until = std::ranges::find(line.words, "until");
    if (until == line.words.end()) return statement->second(line);
    return Repeat(line, static_cast<size_t>(until - line.words.begin()), statement->second);
}

// press Accept until battle is none
PlayScript::Progress PlayScript::Repeat(const Line& line, size_t until,
                                        const Statement& statement) {
    constexpr int frames = 10;  // between two beginnings
    // Not in the middle of one, or a key would stay pressed.
    if (line.framesSoFar % frames == 0 && Holds(line, until + 1)) return Progress::Done;
    if (line.secondsSoFar > repeatedPatience) throw std::runtime_error("that didn't happen");
    // In the example `until` is 2: the statement gets the words press and Accept, and the
    // condition begins at word 3.
    Line once{line.number, {line.words.begin(), line.words.begin() + static_cast<long>(until)}};
    once.framesSoFar = line.framesSoFar % frames;
    // In each round of ten frames the statement runs in frames 0 to 8 and is left out in frame 9;
    // then it begins again with framesSoFar at 0. Its own progress isn't looked at: only the
    // condition ends the line.
    if (once.framesSoFar < frames - 1) statement(once);
    return Progress::Waits;
}

PlayScript::Progress PlayScript::Wait(const Line& line) {
    if (line[1] == "until") {
        // The condition is asked before the time limit, so one that comes true at the last moment
        // still counts.
        if (Holds(line, 2)) return Progress::Done;
        if (line.secondsSoFar > patience) throw std::runtime_error("that didn't happen");
        return Progress::Waits;
    }
    return line.HasLasted(1) ? Progress::Done : Progress::Waits;
}

// The condition that begins at this word.
bool PlayScript::Holds(const Line& line, size_t word) {
    if (line[word] == "log") {
        for (size_t i = m_logRead; i < m_log.lines.size(); ++i) {
            if (m_log.lines[i].text.find(line[word + 1]) == std::string::npos) continue;
            // A line that was found is used up: the same condition asked again needs a later one.
            // After a miss m_logRead stays, and the next call looks through the same lines again.
            m_logRead = i + 1;
            return true;
        }
        return false;
    }
    if (line[word] == "no" && line[word + 1] == "errors") return !m_log.Count(LogLevel::Error, "");
    // Values are compared as texts, so 1 and 1.0 differ.
    std::string value = ReadState(line[word]);
    if (line[word + 1] == "is") return value == line[word + 2];
    if (line[word + 1] == "isn't") return value != line[word + 2];
    throw std::runtime_error("expected: " + line[word] + " is, or isn't, something");
}

}  // namespace engine
