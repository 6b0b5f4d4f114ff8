#pragma once

#include <functional>
#include <iosfwd>
#include <string>
#include <string_view>
#include <vector>

#include "engine/kernel/Log.h"

namespace engine {

// Plays the game as a player would, from a text file with a statement a line; docs/play-scripts.md
// lists them. The game ends with the script: with exit code 0, or with 1 at the first line that
// failed. A game that ends earlier has failed, too.
//
// With the path "-" the statements are typed while the game runs. It stands still until the next
// one comes, and a line that fails is only logged.
class PlayScript {
public:
    explicit PlayScript(const std::string& path);
    // Runs statements until one has to wait. Called at the beginning of a frame.
    void RunFrame();
    void OnGameEnded();
    // A typed script may still get it.
    bool MayHave(std::string_view statement) const;

    struct Line {
        int number;
        std::vector<std::string> words;  // a text in double quotes is one word
        int framesSoFar = 0;             // since it began to run
        double secondsSoFar = 0;         // unscaled

        // The word at this place, or an empty one.
        const std::string& operator[](size_t index) const;
        float Number(size_t index) const;
        // Whether it has run for the time that begins at this word: "10 frames", "2 seconds".
        bool HasLasted(size_t index) const;
    };
    enum class Progress { Done, Waits };
    using Statement = std::function<Progress(const Line&)>;

    // Adds a statement by its first word. It is called once a frame until it is done; what it
    // throws fails the script.
    static bool AddStatement(std::string word, Statement statement);
    // Adds something that scripts may ask for by name: `expect scene is Title`.
    static bool AddState(std::string name, std::function<std::string()> read);

private:
    bool ReadLine(std::istream& from);
    Progress Run(const Line& line);
    Progress Wait(const Line& line);
    Progress Repeat(const Line& line, size_t until, const Statement& statement);
    bool Holds(const Line& line, size_t word);
    void Fail(const Line& line, const std::string& message);

    std::string m_name;
    bool m_isTyped;
    int m_linesRead = 0;
    std::vector<Line> m_lines;
    size_t m_next = 0;
    LogCapture m_log;
    size_t m_logRead = 0;  // lines are looked for behind the last one found
};

}  // namespace engine
