// Plays the whole game as tests/scripts/WholeGame.txt does, but saves before each way, loads that
// game from the title, and compares it with how it was.

#include <gtest/gtest.h>

#include <deque>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "Folders.h"
#include "battle/BattleController.h"
#include "core/saving/SaveActionController.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/PlayScript.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/SpriteRenderer.h"
#include "overworld/camera/CameraController.h"
#include "overworld/effects/ShadowController.h"
#include "overworld/effects/WeatherEffects.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "screens/saves/SaveMenuUIState.h"
#include "screens/scaling/LetterboxFrame.h"
#include "services/feedback/HapticSource3D.h"

using namespace Plotwright;
using engine::PlayScript;

namespace {

using State = std::map<std::string, std::string>;

// Writes a value as JSON through its type's description, so that quite different things can be
// compared and shown as text.
template <class T>
std::string TextOf(const T& value) {
    engine::JsonWriter out;
    engine::TypeOf<T>().Write(out, &value);
    return out.TakeText();
}

// What the savegame holds, but for what time alone changes.
void AddRecord(State& state) {
    SavegameDataManager::Instance()->PrepareCurSaveData.Raise();
    const RPGSavegameData& record = RPGSavegameDataManager::Instance()->curRPGSavegameData();
    // Some of these come back in a form that can be compared: the actors of the party just below,
    // the events in AddEvents and the camera's view in AddSurroundings.
    const std::set<std::string_view> others{"gameTimer",          "dateTime",
                                            "moveRouteStateData", "cameraSaveData",
                                            "m_actorStateData",   "tileEventBehaviourStateData"};
    for (const engine::Field& field : record.GetClass().fields) {
        if (others.contains(field.name)) continue;
        engine::JsonWriter out;
        field.type->Write(out, field.In(&record));
        state[std::string(field.name)] = out.TakeText();
    }
    for (const std::optional<ActorData>& actor : record.m_actorStateData)
        if (actor && actor->inParty) state[actor->battlerName] = TextOf(*actor);
}

void AddEvents(State& state) {
    for (const TileEventBehaviour* event : MapHandler::Instance()->tileEvents()) {
        if (!event) continue;
        // The key holds the number and the name, so that a failure tells which event differs. The
        // reference stays valid while the map grows.
        std::string& text = state["event " + std::to_string(event->eventId) + " " + event->Name()];
        text = "page " + std::to_string(event->GetActivePage());
        if (!event->IsEnabled()) text += ", erased";
        if (event->Owner()->GetComponent<HapticSource3D>()) text += ", rumbles";
        const EventPageData* page = event->curPageData();
        // An event that moves by itself may stand elsewhere after loading, so for it just the
        // page, the erasure and the rumbling are compared. One without a page goes on to the full
        // comparison.
        if (page && page->moveType != AutonomousMovementType::Fixed) continue;
        // Works on a copy: the frame of the animation and the place in the commands are evened out
        // there, and the running event keeps its own.
        EventBehaviourStateData data = event->eventStateData();
        data.spriteInfo.SetFrame(0);
        data.parsingMode = ParsingMode::Inactive;
        data.parsingCommandIndex = 0;
        data.parsingCommandIndexesInCalls.clear();
        text += TextOf(data);
    }
}

// What is seen, heard and felt beside that.
void AddSurroundings(State& state) {
    // Several sounds can play in a channel, so their names are strung together. A silent channel
    // makes no entry, which Compare treats as an empty text.
    for (RPGSoundType channel : {RPGSoundType::BGM, RPGSoundType::BGS})
        for (const auto& sound :
             RPGAudioPool::Instance()->GetAudioPoolElementsPlayingRPGSoundType(channel))
            state[TextOf(channel)] += sound->audioSource->Clip()->Name() + " ";
    state["letterbox"] = LetterboxFrame::Instance()->LoadedLetterboxArtPreset()->Address();
    state["ambient light"] = TextOf(engine::Game::Current().picture->ambientLight);
    state["shadows"] = TextOf(ShadowController::Instance()->shadowsOn());
    for (engine::SceneObject* part : MapHandler::Instance()->Owner()->Children()) {
        const auto* picture = part->GetComponent<engine::SpriteRenderer>();
        // Children with an event are left out here, as AddEvents has described them.
        if (picture && !part->GetComponent<TileEventBehaviour>())
            state["picture " + part->name] = picture->sprite ? picture->sprite->Address() : "none";
    }
    const CameraController& camera = *CameraController::Instance();
    state["view"] = TextOf(camera.GetScreenCenterWorldPosition());
    state["sky"] = TextOf(camera.Owner()->GetComponent<engine::Camera>()->background);
    const engine::Material& behind = *camera.parallaxRenderer->material;
    state["background"] = (behind.mainTexture ? behind.mainTexture->Address() : "none") +
                          TextOf(behind.GetInt("_TintBlend")) +
                          TextOf(behind.GetColor("_TintColor"));
    for (const auto* particles : camera.Owner()->GetComponentsInChildren<engine::ParticleEmitter>())
        state["weather"] += particles->Name() + TextOf(particles->rate);
}

State Now() {
    State state;
    AddRecord(state);
    AddEvents(state);
    AddSurroundings(state);
    return state;
}

// The statement `reload`. It lets everybody finish first.
class Reload {
public:
    PlayScript::Progress operator()(const PlayScript::Line& line) {
        // The first frame of each statement fills the steps anew, so one Reload object can serve
        // all the `reload` lines of a script.
        if (line.framesSoFar == 0)
            m_steps = {&Reload::Save, &Reload::Quit, &Reload::OpenSaves, &Reload::Load};
        const bool isSpokenTo = CutsceneParsingManager::Instance()->inCutscene() ||
                                BattleSystem::BattleController::Instance()->InBattleSequence();
        // Lets go between presses, so that each counts as a new one: down at frame 20, up from 21
        // to 29, down again at 30.
        engine::Input::Current().Press("Accept", isSpokenTo && line.framesSoFar % 10 == 0);
        const bool isBusy = isSpokenTo || GameManager::Instance()->inSceneLoadProcess() ||
                            SaveActionController::Instance()->InSavingProcess();
        // All that begins by itself has done so before anything is compared.
        const int pause = m_steps.size() == 4 || m_steps.empty() ? 70 : 30;  // frames
        // Counts quiet frames in a row; a busy one sets the count back to 0. Before the first
        // step, with four still to come, and before the comparison, with none left, 70 are needed,
        // otherwise 30.
        m_framesOfRest = isBusy ? 0 : m_framesOfRest + 1;
        if (m_framesOfRest < pause) return PlayScript::Progress::Waits;
        m_framesOfRest = 0;
        // Reached one full pause after Load, since a step is taken out of the queue as soon as it
        // has run.
        if (m_steps.empty()) {
            Compare(line);
            return PlayScript::Progress::Done;
        }
        (this->*m_steps.front())();
        m_steps.pop_front();
        return PlayScript::Progress::Waits;
    }

private:
    void Save() {
        // Noted before saving, so that whatever saving itself changes shows up as a difference.
        m_before = Now();
        SavegameDataManager::Instance()->SaveData(0);
    }
    void Quit() {
        GameManager::Instance()->LoadScene(RPGGameManager::GetQuitGameTransitionParams());
    }
    void OpenSaves() {
        UIStateController::Instance()->SetUIState(SaveMenuUIState::Instance(), false, false);
    }
    void Load() {
        // This call and the next both read slot 0, so it can be deleted only after them.
        SavegameDataManager::Instance()->LoadInData(0);  // as it was written
        SaveMenuUIState::Instance()->LoadFromSaveSlot(0);
        SavegameDataManager::Instance()->DeleteData(0);  // the story saves, too
    }

    void Compare(const PlayScript::Line& line) const {
        // Copies, because both maps get entries added while they are compared.
        State before = m_before, after = Now();
        // A name that is only in the later state gets an empty text in the earlier one, so the
        // loop meets it too. For the opposite case, after[name] does the same.
        for (const auto& [name, value] : after) before.try_emplace(name);
        for (const auto& [name, value] : before) {
            const std::string& loaded = after[name];
            // The comparison ends with the shorter text at the latest, so the place found lies
            // within both and substr can't throw. With a first difference at 200 the excerpts
            // start at 140; at 20 they start at 0, as the max keeps the subtraction from going
            // below zero.
            const auto differs = std::ranges::mismatch(value, loaded).in1 - value.begin();
            const size_t from = std::max<size_t>(differs, 60) - 60;
            if (value != loaded)
                ADD_FAILURE() << "line " << line.number << ", " << name << " was\n..."
                              << value.substr(from, 120) << "\nand is\n..."
                              << loaded.substr(from, 120);
        }
    }

    State m_before;
    std::deque<void (Reload::*)()> m_steps;  // that are still to come
    int m_framesOfRest = 0;
};

// Set when the program starts, before any test runs, so that the statement is known by the time
// the script is read.
[[maybe_unused]] const bool added = PlayScript::AddStatement("reload", Reload());

}  // namespace

TEST(LoadedStory, GoesOnAsItWas) {
    const std::string folder = testing::TempDir() + "/loaded-story";
    // Saves left by an earlier run would otherwise still lie there.
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    std::ifstream story(tests::ScriptFolder() / "WholeGame.txt");
    std::ofstream script(folder + "/script.txt");
    for (std::string line; std::getline(story, line);)
        script << (line.starts_with("walk ") ? "reload\n" : "") << line << '\n';
    // Writes out what is still buffered before the game opens the file.
    script.close();
    engine::Options options;
    options.content = tests::ContentFolder();
    options.saves = folder + "/saves";
    options.script = folder + "/script.txt";
    options.language = "en";
    options.headless = true;
    // The fixed length of a frame and the seed keep time and chance the same from run to run, so
    // that a difference can be found again.
    options.frameTime = 1.0 / 60;
    options.seed = 1;
    EXPECT_EQ(engine::Game(options).Run(), 0);
}
