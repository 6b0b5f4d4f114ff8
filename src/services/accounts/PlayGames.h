#pragma once

#include <deque>
#include <functional>
#include <string>

namespace Plotwright {

// What is known of a game saved online.
struct SavedGame {
    std::string name, description;
    double playedTime = 0;  // seconds
};

// The player's online account with the games saved there, as Google Play Games services offer it.
// This one keeps them in a folder; where there is none, nobody can sign in. Every request is
// answered some frames later.
class PlayGames {
public:
    explicit PlayGames(std::string folder) : m_folder(std::move(folder)) {}

    // --- The player
    enum class SignInStatus { Success, InternalError, Canceled };
    void Authenticate(std::function<void(SignInStatus)> answer);
    bool IsAuthenticated() const { return m_isAuthenticated; }
    std::string UserId() const { return m_isAuthenticated ? "player" : ""; }
    std::string UserDisplayName() const { return m_isAuthenticated ? "Player" : ""; }

    // --- Saved games. One that was never committed can be opened, but has no data. When another
    // device has saved the same game ("NAME.conflict.json"), the one played for longer stays.
    void Open(const std::string& name, std::function<void(bool isOpen, SavedGame game)> answer);
    void Read(const SavedGame& game, std::function<void(bool isRead, std::string data)> answer);
    void Commit(const SavedGame& game, std::string data, std::function<void(bool isDone)> answer);
    void Delete(const SavedGame& game);

    // --- Achievements
    void Unlock(const std::string& achievementId);  // by progress of 100 %

    // What goes wrong from now on, for tests.
    enum class Trouble { None, Fails, NeverAnswers };
    Trouble trouble = Trouble::None;
    void CancelNextSignIn() { m_cancelsSignIn = true; }

    void RunFrame();
    void AnswerAll();  // now, as the game is about to end

private:
    struct Request {
        int framesLeft;
        std::function<void(bool isGood)> carryOut;
    };
    void Ask(std::function<void(bool isGood)> carryOut);
    void AnswerNext();
    std::string PathOf(const std::string& name) const { return m_folder + "/" + name + ".json"; }
    void ResolveConflict(const std::string& name);

    std::string m_folder;
    bool m_isAuthenticated = false;
    bool m_cancelsSignIn = false;
    std::deque<Request> m_requests;
};

}  // namespace Plotwright
