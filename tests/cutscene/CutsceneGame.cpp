/*
 * Sets up a game in which cutscene graphs can be run and watched. Two extra commands serve the
 * tests: one writes into a diary and can last some frames, the other calls a function that the
 * test has put into acts. They reach the game through one global pointer. Add restarts the diary's
 * frame count, so notes are dated from the latest Add or TakeDiary.
 */
#include "CutsceneGame.h"

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneTrigger.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"

using namespace Plotwright;

ENGINE_FIELDS(LoadingManager)

namespace {

// Set by the constructor and cleared by the destructor, so there can be one CutsceneGame at a
// time.
CutsceneGame* currentGame = nullptr;

class NoteCommand : public Command {
    ENGINE_CLASS(NoteCommand, Command)

public:
    std::string text;
    int frames = 0;
    bool endsSkipping = false;

    void PropertyDefinition(Properties& properties) const override { properties.infoString = text; }
    engine::Routine RunCommand(CutsceneContext& context) override {
        // Noted before the waiting, so the entry bears the frame in which the command began.
        currentGame->Note(text);
        for (int i = 0; i < frames; ++i) co_await ParserYieldNull(context);
    }
    // Leaves no note itself: what is noted in a skipped run comes from RunCommand, once
    // endsSkipping has ended the skip.
    void RunCommandWithSkip(CutsceneContext& context) override {
        context.isSkipping = !endsSkipping;
    }
    void OnForceStop(CutsceneContext&) override { currentGame->Note("stopped " + text); }
};
COMMAND_FIELDS(NoteCommand, debugColor, text, frames, endsSkipping)

class ActCommand : public Command {
    ENGINE_CLASS(ActCommand, Command)

public:
    std::string act;

    void OnCommandStart(CutsceneContext& context) override { currentGame->acts.at(act)(context); }
};
ENGINE_FIELDS(ActCommand, act)

constexpr auto managers = R"([
    {"LoadingManager": {"m_timeScaleMultiplier": 1}}, {"CutsceneParsingManager": {}},
    {"RPGGlobalSettings": {"m_rpgGameSettingsData": {"m_allowYButtonSkip": true}}},
    {"InputWrapper": {}}])";

}  // namespace

CutsceneGame::CutsceneGame() {
    currentGame = this;
    Load("More managers", managers, engine::Scenes::Mode::Added);
    // Throws away what loading may have noted and dates the diary from here.
    TakeDiary();
}

CutsceneGame::~CutsceneGame() { currentGame = nullptr; }

CutsceneParser& CutsceneGame::Add(const std::string& name, std::string_view graph) {
    std::string object = R"([{"name": ")" + name +
                         R"(", "CutsceneParser": {}, "CutsceneGraph": {)" +
                         R"("cutsceneScheme": )" + std::string(graph) + "}}]";
    // Each call makes a scene with a new name, Part1, Part2 and so on, added to those already
    // loaded, so parsers from earlier calls stay usable.
    engine::Scene& scene =
        Load("Part" + std::to_string(++m_parts), object, engine::Scenes::Mode::Added);
    TakeDiary();
    return *scene.Roots().front()->GetComponent<CutsceneParser>();
}

CutsceneParams CutsceneGame::PageOf(const CutsceneParser& parser, int page) {
    CutsceneParams params;
    params.cutsceneGraph = parser.Owner()->GetComponent<CutsceneGraph>();
    params.page = page;
    return params;
}

void CutsceneGame::Note(std::string_view what) {
    m_diary +=
        std::string(what) + "@" + std::to_string(engine::Time::FrameCount() - m_firstFrame) + " ";
}

std::string CutsceneGame::TakeDiary() {
    m_firstFrame = engine::Time::FrameCount();
    // The exchange hands over the diary and leaves an empty one.
    return std::exchange(m_diary, {});
}
