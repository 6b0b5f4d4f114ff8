#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "VariablesGame.h"
#include "core/managers/GameManager.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"

// Loads a scene when a test says so.
class LoadingManager : public Plotwright::GameManager {
    ENGINE_CLASS(LoadingManager, GameManager)

public:
    using GameManager::RefreshGameIsPaused;
    using GameManager::SetInSceneLoadProcess;
};

// A game with what command graphs need. Its graphs may have these commands:
//   {"NoteCommand": {"text": "a", "frames": 2}}   writes "a" into the diary and takes two frames;
//                                                 with "endsSkipping" it can't be skipped
//   {"ActCommand": {"act": "stop"}}               calls acts["stop"] when it starts
struct CutsceneGame : VariablesGame {
    CutsceneGame();
    ~CutsceneGame();

    // An object with this graph and a parser.
    Plotwright::CutsceneParser& Add(const std::string& name, std::string_view graph);
    static Plotwright::CutsceneParams PageOf(const Plotwright::CutsceneParser& parser,
                                             int page = 0);
    static bool Begin(Plotwright::CutsceneParser& parser, bool isMain = true, int page = 0) {
        return parser.BeginParsing(PageOf(parser, page), isMain);
    }

    // Adds the text with the number of frames since the diary was last taken.
    void Note(std::string_view what);
    std::string TakeDiary();

    std::map<std::string, std::function<void(Plotwright::CutsceneContext&)>, std::less<>> acts;

private:
    std::string m_diary;
    int64_t m_firstFrame = 0;
    int m_parts = 0;
};
