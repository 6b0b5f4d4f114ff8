#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/kernel/Component.h"
#include "engine/kernel/Event.h"
#include "services/accounts/PlayGames.h"

namespace Plotwright {

// Signs the player in to their online account and has the games saved there at hand. While they
// are signed in, SavingWrapper stores everything there.
class AndroidRuntimeManager : public engine::Component {
    ENGINE_CLASS(AndroidRuntimeManager, engine::Component)

public:
    static AndroidRuntimeManager* Instance() { return m_Instance; }  // the last one that woke

    // --- Signing in
    void ActivatePlayGamesPlatform();
    bool PlayGamesPlatformActivationSuccessful() const { return m_playGames != nullptr; }
    // With `manual` the player is asked.
    void AuthenticateAndroidUser(bool manual);
    bool AndroidAuthenticationOngoing() const { return m_openSignIns > 0; }
    // Raised after each attempt, with whether the player is signed in now. The saved games may
    // still be on their way.
    engine::Event<bool> signInStatusUpdated;
    // True once they are here, or once it is clear that local files are used.
    bool AndroidSavingInitialized() const { return m_isSavingInitialized; }

    static bool PlayerSignedIn();
    static std::string GooglePlayUserID();
    static std::string GooglePlayUserDisplayName();

    // --- Saved games, by the key under which they are saved
    bool SaveFileExists(const std::string& saveName) const { return m_loadedSaves.count(saveName); }
    std::string RetrieveLoadedSave(const std::string& saveName) const;  // empty: there is none
    void KeepLoadedSave(const std::string& saveName, const std::string& saveData) {
        m_loadedSaves[saveName] = saveData;
    }
    void ForgetLoadedSave(const std::string& saveName) { m_loadedSaves.erase(saveName); }
    // These two take some frames, and happen in the order in which they were asked for. A failure
    // is logged. Settings have no played time.
    void SaveGameToCloud(const std::string& filename, const std::string& saveData,
                         std::optional<double> playedTime, std::function<void(bool isDone)> done);
    void DeleteGameData(const std::string& filename);

    PlayGames* playGames() const { return m_playGames.get(); }  // null before it is activated

protected:
    void WakeStep() override;
    void FrameStep() override;
    void DestroyStep() override;

private:
    using SignInAnswer = std::function<void(PlayGames::SignInStatus)>;
    using Answer = std::function<void(bool isGood)>;
    void ProcessAuthentication(PlayGames::SignInStatus status);
    engine::Routine LimitSignIn(SignInAnswer answer);
    engine::Routine InitializeSaveSlots(bool wasSignedIn);
    engine::Routine ReadSaveSlots();
    void ReadSaveSlot(const std::string& name, Answer answer);
    void InitializeSaving();
    bool IsReadingSaveSlots() const { return m_slotReading && !m_slotReading.IsOver(); }
    void DoInTurn(std::function<void()> task);
    void EndTurn();

    inline static engine::Ref<AndroidRuntimeManager> m_Instance;
    std::vector<std::string> saveslotKeys;  // of all that the game may save
    std::unique_ptr<PlayGames> m_playGames;
    int m_openSignIns = 0;  // attempts that have no answer yet
    bool m_isSignedIn = false;
    bool m_isSavingInitialized = false;
    engine::Routine m_slotReading;
    std::map<std::string, std::string> m_loadedSaves;
    std::deque<std::function<void()>> m_turns;  // the first one is under way
};

}  // namespace Plotwright
