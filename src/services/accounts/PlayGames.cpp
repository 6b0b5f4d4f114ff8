/*
 * Acts as an online account by keeping games and achievements as JSON files in one folder. Most
 * calls wrap their work in a request through Ask; RunFrame counts the requests down, and
 * AnswerNext carries them out in the order in which they were asked. Open first settles a
 * conflict, then hands out the SavedGame whose name Read, Commit and Delete go by. The trouble
 * setting decides whether a request succeeds, fails or is dropped.
 */
#include "services/accounts/PlayGames.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "engine/data/Fields.h"
#include "engine/data/Files.h"

namespace Plotwright {
namespace {

namespace files = std::filesystem;

// A saved game's file.
struct StoredGame {
    ENGINE_RECORD(StoredGame)

    std::string description;
    double playedTime = 0;
    std::string data;
};
ENGINE_FIELDS(StoredGame, description, playedTime, data)

// What the player has achieved.
struct StoredAchievements {
    ENGINE_RECORD(StoredAchievements)

    std::vector<std::string> unlocked;
};
ENGINE_FIELDS(StoredAchievements, unlocked)

template <class Record>
Record ReadRecord(const std::string& path) {
    Record record;
    std::string text;
    // A missing file is no error: the caller gets a record of defaults, for a game one without
    // data and with a played time of 0.
    if (!engine::ReadFile(path, text)) return record;
    engine::JsonDocument document(text, path);
    engine::References none;
    if (document.root()) Record::ClassInfo().Read(document.root(), &record, none);
    return record;
}

template <class Record>
bool WriteRecord(const std::string& path, const Record& record) {
    engine::JsonWriter out;
    Record::ClassInfo().Write(out, &record);
    std::string problem;
    return engine::ReplaceFile(path, out.TakeText(), problem);
}

StoredGame ReadGame(const std::string& path) { return ReadRecord<StoredGame>(path); }

}  // namespace

void PlayGames::Ask(std::function<void(bool)> carryOut) {
    // All requests wait equally long, so the front one is always due first. One asked between
    // frames is carried out in the third RunFrame.
    constexpr int answerTime = 3;
    m_requests.push_back({answerTime, std::move(carryOut)});
}

void PlayGames::RunFrame() {
    // All are counted down before the first is answered. An answer may ask for something new,
    // which then waits its full 3 frames.
    for (Request& request : m_requests) --request.framesLeft;
    while (!m_requests.empty() && m_requests.front().framesLeft <= 0) AnswerNext();
}

void PlayGames::AnswerAll() {
    while (!m_requests.empty()) AnswerNext();
}

void PlayGames::AnswerNext() {
    Request request = std::move(m_requests.front());
    // The request leaves the queue before it runs, so a callback that comes back here can't meet
    // it again.
    m_requests.pop_front();
    // What counts is the trouble at the time of the answer, not when the request was made.
    if (trouble != Trouble::NeverAnswers) request.carryOut(trouble != Trouble::Fails);
}

void PlayGames::Authenticate(std::function<void(SignInStatus)> answer) {
    Ask([this, answer = std::move(answer)](bool isGood) {
        if (!isGood) return answer(SignInStatus::InternalError);
        // The flag is used up by one attempt. A failure returns before this line and leaves it set
        // for the next.
        if (std::exchange(m_cancelsSignIn, false)) return answer(SignInStatus::Canceled);
        m_isAuthenticated = !m_folder.empty();
        answer(m_isAuthenticated ? SignInStatus::Success : SignInStatus::Canceled);
    });
}

void PlayGames::Open(const std::string& name, std::function<void(bool, SavedGame)> answer) {
    Ask([this, name, answer = std::move(answer)](bool isGood) {
        if (!isGood) return answer(false, {});
        // This comes before the reading, so that the answer describes the copy that stays.
        ResolveConflict(name);
        StoredGame stored = ReadGame(PathOf(name));
        answer(true, {name, stored.description, stored.playedTime});
    });
}

void PlayGames::ResolveConflict(const std::string& name) {
    std::string path = PathOf(name), other = PathOf(name + ".conflict");
    if (!files::exists(other)) return;
    // With 120 seconds in the other file and 90 in ours, the rename replaces ours. At 90 each ours
    // stays. Either way the conflict file is gone afterwards.
    if (!files::exists(path) || ReadGame(other).playedTime > ReadGame(path).playedTime)
        files::rename(other, path);
    else
        files::remove(other);
}

void PlayGames::Read(const SavedGame& game, std::function<void(bool, std::string)> answer) {
    // The path is worked out now, as the caller's game may no longer exist when the request is
    // carried out.
    Ask([path = PathOf(game.name), answer = std::move(answer)](bool isGood) {
        answer(isGood, isGood ? ReadGame(path).data : "");
    });
}

void PlayGames::Commit(const SavedGame& game, std::string data, std::function<void(bool)> answer) {
    StoredGame stored;
    stored.description = game.description;
    stored.playedTime = game.playedTime;
    stored.data = std::move(data);
    // When isGood is false, WriteRecord isn't reached and the stored file stays as it was.
    Ask([path = PathOf(game.name), stored = std::move(stored),
         answer = std::move(answer)](bool isGood) { answer(isGood && WriteRecord(path, stored)); });
}

void PlayGames::Unlock(const std::string& achievementId) {
    Ask([path = PathOf("Achievements"), achievementId](bool isGood) {
        // The list is read when the request is carried out, so of two unlocks asked for in a row
        // the second sees the first and keeps it.
        auto achievements = ReadRecord<StoredAchievements>(path);
        if (!isGood || std::ranges::count(achievements.unlocked, achievementId)) return;
        achievements.unlocked.push_back(achievementId);
        WriteRecord(path, achievements);
    });
}

// This doesn't go through Ask, so neither the delay nor trouble affects it, and it would overtake
// a Commit that still waits. A file that doesn't exist is no error.
void PlayGames::Delete(const SavedGame& game) { files::remove(PathOf(game.name)); }

}  // namespace Plotwright
