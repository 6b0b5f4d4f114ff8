#include "services/accounts/AndroidRuntimeManager.h"

#include "core/managers/GameManager.h"
#include "core/saving/SaveActionController.h"
#include "core/saving/SavegameDataManager.h"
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
    if (m_playGames) m_playGames->RunFrame();
}

void AndroidRuntimeManager::DestroyStep() {
    if (m_playGames) m_playGames->AnswerAll();  // saves that are on their way arrive
}

// --- Signing in

void AndroidRuntimeManager::ActivatePlayGamesPlatform() {
    if (!m_playGames)
        m_playGames = std::make_unique<PlayGames>(engine::Game::Current().options.cloud);
}

void AndroidRuntimeManager::AuthenticateAndroidUser(bool manual) {
    ActivatePlayGamesPlatform();
    m_signIn.Stop();
    m_isSavingInitialized = false;
    m_isAuthenticating = true;
    m_playGames->Authenticate([this](auto status) { ProcessAuthentication(status); });
    HoldSaves(!manual);
    if (manual) return;  // players may take their time, and saves don't wait for them
    m_signIn = LimitSignIn();
    StartRoutine(m_signIn);
}

engine::Routine AndroidRuntimeManager::LimitSignIn() {
    co_await engine::WaitRealSeconds(patience);
    ProcessAuthentication(PlayGames::SignInStatus::InternalError);
}

void AndroidRuntimeManager::ProcessAuthentication(PlayGames::SignInStatus status) {
    bool isTooLate = !m_isAuthenticating || GameManager::IsQuitting();
    if (isTooLate) return;
    m_isAuthenticating = false;
    m_signIn.Stop();
    if (status == PlayGames::SignInStatus::Success) {
        m_isSignedIn = true;
        HoldSaves(true);
        m_signIn = InitializeSaveSlots();
        StartRoutine(m_signIn);
    } else {
        InitializeSaving();
    }
    signInStatusUpdated.Raise(PlayerSignedIn());
}

engine::Routine AndroidRuntimeManager::InitializeSaveSlots() {
    double deadline = engine::Time::RealNow() + patience;
    for (const std::string& name : saveslotKeys) {
        auto isComplete = std::make_shared<bool>(false);
        ReadSaveSlot(name, [isComplete] { *isComplete = true; });
        while (!*isComplete && m_isSignedIn) {
            co_await engine::NextFrame();
            m_isSignedIn = engine::Time::RealNow() < deadline;
        }
        if (!m_isSignedIn) break;
    }
    if (m_isSignedIn) {
        SavegameDataManager::Instance()->ReloadData_All();
        UserSettingsDataManager::Instance()->ReloadData_All();
    } else {
        engine::LogWarning("The games saved online can't be read. Local files are used instead.");
    }
    InitializeSaving();
}

void AndroidRuntimeManager::InitializeSaving() {
    m_isSavingInitialized = true;
    HoldSaves(false);
}

bool AndroidRuntimeManager::PlayerSignedIn() { return m_Instance && m_Instance->m_isSignedIn; }

std::string AndroidRuntimeManager::GooglePlayUserID() {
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

void AndroidRuntimeManager::ReadSaveSlot(const std::string& name, std::function<void()> complete) {
    m_playGames->Open(name, [=, this](bool isOpen, const SavedGame& game) {
        if (!isOpen) {
            m_loadedSaves.erase(name);
            return complete();
        }
        m_playGames->Read(game, [=, this](bool isRead, const std::string& data) {
            if (isRead && !data.empty()) m_loadedSaves[name] = data;
            complete();
        });
    });
}

void AndroidRuntimeManager::SaveGameToCloud(const std::string& filename,
                                            const std::string& saveData,
                                            std::optional<double> playedTime) {
    std::string description = (playedTime ? "Game saved at " : "Game User Settings. Saved at ") +
                              engine::Date::Now().ToString();
    auto fail = [filename] { engine::LogError("Saving \"" + filename + "\" online failed."); };
    m_playGames->Open(filename, [=, this](bool isOpen, SavedGame game) {
        if (!isOpen) return fail();
        game.description = description;
        if (playedTime) game.playedTime = *playedTime;
        m_playGames->Commit(game, saveData, [=, this](bool isDone) {
            if (!isDone) return fail();
            m_loadedSaves[filename] = saveData;
        });
    });
}

void AndroidRuntimeManager::DeleteGameData(const std::string& filename) {
    m_playGames->Open(filename, [=, this](bool isOpen, const SavedGame& game) {
        if (!isOpen) return engine::LogError("Deleting \"" + filename + "\" online failed.");
        m_playGames->Delete(game);
        m_loadedSaves.erase(filename);
    });
}

}  // namespace Plotwright
