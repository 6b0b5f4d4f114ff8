/*
 * Signs the player in and keeps a copy of the online saves in memory, on top of the PlayGames
 * requests that FrameStep drives. A successful answer reaches ProcessAuthentication, which starts
 * a routine that reads the slots in saveslotKeys, reloads the data managers and then lets saving
 * go on. m_isSignedIn ties the parts together: the sign-in sets it, and a slot that can't be read
 * clears it again. Later saves and deletions wait in m_turns, so that one is finished before the
 * next begins.
 */
#include "services/accounts/AndroidRuntimeManager.h"

#include "core/managers/GameManager.h"
#include "core/saving/SaveActionController.h"
#include "core/saving/SavegameDataManager.h"
#include "core/saving/SavingWrapper.h"
#include "core/saving/UserSettingsDataManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Date.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scene.h"

namespace Plotwright {
namespace {

constexpr float patience = 10;  // real seconds for a sign-in that nobody sees, or for all slots

void HoldSaves(bool hold) {
    if (SaveActionController* controller = SaveActionController::Instance())
        controller->lockSaving = hold;
}

}  // namespace

ENGINE_FIELDS(AndroidRuntimeManager, saveslotKeys)

void AndroidRuntimeManager::WakeStep() {
    m_Instance = this;
    engine::Scenes::KeepAcrossLoads(Owner()->Root());
}

void AndroidRuntimeManager::FrameStep() {
    // Answers normally come from here, so the callbacks below run within this component's frame
    // step.
    if (m_playGames) m_playGames->RunFrame();
}

void AndroidRuntimeManager::DestroyStep() {
    // A save is an Open whose answer asks for a Commit. AnswerAll goes on until no request is
    // left, so the second one is carried out too.
    if (m_playGames) m_playGames->AnswerAll();  // saves that are on their way arrive
}

// --- Signing in

void AndroidRuntimeManager::ActivatePlayGamesPlatform() {
    if (!m_playGames)
        m_playGames = std::make_unique<PlayGames>(engine::Game::Current().options.cloud);
}

void AndroidRuntimeManager::AuthenticateAndroidUser(bool manual) {
    ActivatePlayGamesPlatform();
    m_isSavingInitialized = false;
    ++m_openSignIns;
    // The platform and the time limit each hold a copy of this answer, and the copies share one
    // flag. The first to come counts and the other does nothing; otherwise one attempt would lower
    // m_openSignIns twice.
    SignInAnswer answer = [this, isOpen = std::make_shared<bool>(true)](auto status) {
        if (std::exchange(*isOpen, false)) ProcessAuthentication(status);
    };
    m_playGames->Authenticate(answer);
    HoldSaves(!manual || IsReadingSaveSlots());  // players may take their time
    // Only an automatic attempt is timed: after 10 real seconds without an answer it counts as an
    // InternalError.
    if (!manual) StartRoutine(LimitSignIn(answer));
}

engine::Routine AndroidRuntimeManager::LimitSignIn(SignInAnswer answer) {
    co_await engine::WaitRealSeconds(patience);
    answer(PlayGames::SignInStatus::InternalError);
}

void AndroidRuntimeManager::ProcessAuthentication(PlayGames::SignInStatus status) {
    --m_openSignIns;
    // The answers that DestroyStep forces can arrive here while the game quits, when no new
    // routine or reload should begin.
    if (GameManager::IsQuitting()) return;
    if (status == PlayGames::SignInStatus::Success) {
        bool wasSignedIn = std::exchange(m_isSignedIn, true);
        HoldSaves(true);
        // An earlier reading is stopped first, so that two of them never compete to set
        // m_isSignedIn and release the saves.
        m_slotReading.Stop();
        m_slotReading = InitializeSaveSlots(wasSignedIn);
        StartRoutine(m_slotReading);
    } else if (m_openSignIns == 0 && !IsReadingSaveSlots()) {
        // With two attempts open, the first failure leaves m_openSignIns at 1 and changes nothing
        // here; the last answer decides.
        InitializeSaving();
    }
    // This goes by m_isSignedIn, not by the latest answer: a failed attempt during a valid sign-in
    // still raises true.
    signInStatusUpdated.Raise(PlayerSignedIn());
}

// A slot that can't be read mustn't pass for an empty one: then local files are used instead.
engine::Routine AndroidRuntimeManager::InitializeSaveSlots(bool wasSignedIn) {
    co_await ReadSaveSlots();
    // ReadSaveSlots has left its verdict in m_isSignedIn, which may be false by now although the
    // sign-in itself succeeded.
    if (m_isSignedIn)
        SavingWrapper::SendToAccount(saveslotKeys);
    else
        engine::LogWarning("The games saved online can't be read. Local files are used instead.");
    // If the reading failed but the player was signed in before, the managers hold data from the
    // account and must go back to local files. If neither is true, they were on local files all
    // along.
    if (m_isSignedIn || wasSignedIn) {  // saves now come from another store
        SavegameDataManager::Instance()->ReloadData_All();
        UserSettingsDataManager::Instance()->ReloadData_All();
    }
    InitializeSaving();
}

engine::Routine AndroidRuntimeManager::ReadSaveSlots() {
    // One deadline serves all slots: if the first takes 8 seconds, the others have 2 left between
    // them.
    double deadline = engine::Time::RealNow() + patience;
    for (const std::string& name : saveslotKeys) {
        // An answer may come after the deadline or after this routine was stopped, so the result
        // is shared with the callback instead of being a plain local. Empty means no answer yet.
        auto isRead = std::make_shared<std::optional<bool>>();
        ReadSaveSlot(name, [isRead](bool isGood) { *isRead = isGood; });
        while (!*isRead && engine::Time::RealNow() < deadline) co_await engine::NextFrame();
        // No answer in time counts as a failure, and the first failure ends the reading.
        m_isSignedIn = isRead->value_or(false);
        if (!m_isSignedIn) co_return;
    }
}

void AndroidRuntimeManager::InitializeSaving() {
    m_isSavingInitialized = true;
    HoldSaves(false);
}

bool AndroidRuntimeManager::PlayerSignedIn() { return m_Instance && m_Instance->m_isSignedIn; }

std::string AndroidRuntimeManager::GooglePlayUserID() {
    // Only an answer from m_playGames can lead to being signed in, so the pointer isn't null here.
    return PlayerSignedIn() ? m_Instance->m_playGames->UserId() : "";
}

std::string AndroidRuntimeManager::GooglePlayUserDisplayName() {
    return PlayerSignedIn() ? m_Instance->m_playGames->UserDisplayName() : "";
}

// --- Saved games

std::string AndroidRuntimeManager::RetrieveLoadedSave(const std::string& saveName) const {
    auto save = m_loadedSaves.find(saveName);
    return save == m_loadedSaves.end() ? "" : save->second;
}

void AndroidRuntimeManager::ReadSaveSlot(const std::string& name, Answer answer) {
    // The old copy goes first, so a failed read or an empty slot can't leave outdated data behind.
    m_loadedSaves.erase(name);
    m_playGames->Open(name, [=, this](bool isOpen, const SavedGame& game) {
        if (!isOpen) return answer(false);
        m_playGames->Read(game, [=, this](bool isRead, const std::string& data) {
            // A game that was never committed reads well but is empty. It is answered as good and
            // not kept, so SaveFileExists stays false for it.
            if (isRead && !data.empty()) m_loadedSaves[name] = data;
            answer(isRead);
        });
    });
}

void AndroidRuntimeManager::SaveGameToCloud(const std::string& filename,
                                            const std::string& saveData,
                                            std::optional<double> playedTime, Answer done) {
    std::string description = (playedTime ? "Game saved at " : "Game User Settings. Saved at ") +
                              engine::Date::Now().ToString();
    // Each path of the task must end here once. The copy in memory changes only after the commit
    // succeeded, and the turn ends after done, so a save asked for in done queues behind those
    // already waiting.
    Answer end = [=, this](bool isDone) {
        if (isDone)
            m_loadedSaves[filename] = saveData;
        else
            engine::LogError("Saving \"" + filename + "\" online failed.");
        done(isDone);
        EndTurn();
    };
    DoInTurn([=, this] {
        m_playGames->Open(filename, [=, this](bool isOpen, SavedGame game) {
            if (!isOpen) return end(false);
            game.description = description;
            // Without a played time the game keeps the one that Open found, which is 0 for a new
            // game.
            if (playedTime) game.playedTime = *playedTime;
            m_playGames->Commit(game, saveData, end);
        });
    });
}

void AndroidRuntimeManager::DeleteGameData(const std::string& filename) {
    DoInTurn([=, this] {
        m_playGames->Open(filename, [=, this](bool isOpen, const SavedGame& game) {
            if (isOpen) {
                // Delete acts at once and has no answer to wait for, so the turn can end right
                // after it.
                m_playGames->Delete(game);
                m_loadedSaves.erase(filename);
            } else {
                engine::LogError("Deleting \"" + filename + "\" online failed.");
            }
            EndTurn();
        });
    });
}

// A deletion that overtook a save would leave the game there.
void AndroidRuntimeManager::DoInTurn(std::function<void()> task) {
    m_turns.push_back(std::move(task));
    // A size of 1 means that nothing else was under way. A running task stays at the front: a
    // deletion asked for during a save makes the size 2 and waits for EndTurn.
    if (m_turns.size() == 1) m_turns.front()();
}

void AndroidRuntimeManager::EndTurn() {
    // This is called from an answer, when the front task itself has already returned and can be
    // destroyed. A task that never got here would block all later ones.
    m_turns.pop_front();
    if (!m_turns.empty()) m_turns.front()();
}

}  // namespace Plotwright
