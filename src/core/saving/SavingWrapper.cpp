#include "core/saving/SavingWrapper.h"

#include <filesystem>
#include <map>
#include <set>

#include "core/saving/SavegameData.h"
#include "core/settings/GlobalSettings.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Type.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"
#include "services/accounts/AndroidRuntimeManager.h"

namespace Plotwright {
namespace {

namespace files = std::filesystem;

// --- Files

std::string PathOf(const std::string& saveName) {
    const GameSettingsData& settings = GlobalSettings::Instance()->gameSettings();
    return settings.standaloneSaveFolderPath() + saveName + settings.standaloneSaveFileExt;
}

// Also true for one that can't be looked at.
bool IsFile(const std::string& path) {
    std::error_code error;
    return files::status(path, error).type() != files::file_type::not_found;
}

bool RemoveFile(const std::string& path) {
    std::error_code error;
    return files::remove(path, error);
}

bool WriteFile(const std::string& path, const std::string& text) {
    std::string problem;
    if (engine::ReplaceFile(path, text, problem)) return true;
    engine::LogError("The save can't be written: " + path + ": " + problem);
    return false;
}

// Without the account, what it hasn't got yet is the player's latest.
std::string Unsent(const std::string& saveName) { return PathOf(saveName) + ".unsent"; }
std::string LatestOnDevice(const std::string& saveName) {
    std::error_code error;
    return files::exists(Unsent(saveName), error) ? Unsent(saveName) : PathOf(saveName);
}

bool Holds(const std::string& path, const std::string& text) {
    std::string content;
    return engine::ReadFile(path, content) && content == text;
}

// Keeps a copy as "Savegame1.dat.damaged", "Savegame1.dat.damaged2" and so on: the first that is
// free, or holds the same already. Says where; empty: it can't be written.
std::string PutAside(const std::string& path, const std::string& why, const std::string& text) {
    std::string aside = path + "." + why;
    std::error_code error;
    for (int number = 2; files::exists(aside, error) && !Holds(aside, text); ++number)
        aside = path + "." + why + std::to_string(number);
    if (Holds(aside, text)) return aside;
    // A second name for the file is enough, since saves replace it and never write into it.
    if (Holds(path, text)) files::create_hard_link(path, aside, error);
    return Holds(aside, text) || WriteFile(aside, text) ? aside : "";
}

// --- Records as texts

std::string Serialize(const SaveableDataBase& obj) {
    engine::JsonWriter out;
    obj.GetClass().Write(out, &obj);
    return out.TakeText();
}

enum class Condition { Sound, Flawed, Unreadable };

// One lost bit can make a name another one. What belongs to it then keeps its default, so an
// unknown name makes a record flawed, though a newer version of the game may have written it. What
// is only missing is new since then, and nothing that a save could replace.
Condition Deserialize(const std::string& text, const std::string& name, SaveableDataBase& obj) {
    engine::JsonDocument document(text, name);
    if (document.root().IsObject()) {
        engine::References none;
        obj.GetClass().Read(document.root(), &obj, none);
        return document.HasMistakes() ? Condition::Flawed : Condition::Sound;
    }
    engine::LogError(document.error().empty() ? name + ": this is no record" : document.error());
    return Condition::Unreadable;
}

// None for settings, which aren't played.
std::optional<double> PlayedTimeOf(const std::string& text) {
    engine::JsonDocument document(text, "");
    double time = 0;
    if (!document.root()["gameTimer"].ReadNumber(time)) return {};
    return time;
}

std::optional<engine::Date> DateOf(const std::string& text) {
    engine::JsonDocument document(text, "");
    return engine::Date::Parse(document.root()["dateTime"].Text());
}

// The game that was played for longer stays, and the settings that were chosen last.
bool IsBehind(const std::string& text, const std::string& other) {
    std::optional<double> playedTime = PlayedTimeOf(text);
    return playedTime ? playedTime < PlayedTimeOf(other) : DateOf(text) < DateOf(other);
}

// --- What can't be read. It is locked until it was read, deleted or put aside.

engine::PerGame<std::set<std::string>> locked;

std::string PlaceOf(const std::string& saveName) {
    return AndroidRuntimeManager::PlayerSignedIn() ? "online " + saveName
                                                   : LatestOnDevice(saveName);
}

// Reads what lies at `place`, and first puts a copy aside of what isn't sound.
bool Read(const std::string& text, const std::string& place, const std::string& path,
          SaveableDataBase& obj) {
    Condition condition = Deserialize(text, place, obj);
    if (condition != Condition::Sound) {
        std::string aside = PutAside(path, "damaged", text);
        if (aside.empty()) return condition != Condition::Unreadable;
        engine::LogError("A damaged save was found. It was copied to " + aside);
    }
    locked->erase(place);
    return condition != Condition::Unreadable;
}

bool LoadFromDevice(SaveableDataBase& obj, const std::string& saveName) {
    std::string path = LatestOnDevice(saveName);
    if (!IsFile(path)) return false;
    locked->insert(path);
    std::string text;
    if (!engine::ReadFile(path, text)) {
        engine::LogError("The save can't be read, and is left as it is: " + path);
        return false;
    }
    if (Read(text, path, PathOf(saveName), obj)) return true;
    bool hasCopy = !locked->contains(path);
    return hasCopy && RemoveFile(path) && LoadFromDevice(obj, saveName);  // what lay behind it
}

// --- Other copies of the game may use the same save folder.

// What this one has last read or written under each name, as the hash of its text.
engine::PerGame<std::map<std::string, size_t>> known;

size_t HashOnDevice(const std::string& saveName) {
    std::string text;
    engine::ReadFile(LatestOnDevice(saveName), text);
    return std::hash<std::string>()(text);
}

// --- The player's account

bool LoadFromAccount(SaveableDataBase& obj, const std::string& saveName) {
    AndroidRuntimeManager& account = *AndroidRuntimeManager::Instance();
    std::string text = account.RetrieveLoadedSave(saveName), place = PlaceOf(saveName);
    if (text.empty()) return false;
    locked->insert(place);
    bool isRead = Read(text, place, PathOf(saveName), obj);
    if (!isRead && !locked->contains(place)) account.ForgetLoadedSave(saveName);
    return isRead;
}

// Stands beside a local file that the account was given once. The player may have deleted it there.
std::string SentMark(const std::string& saveName) { return PathOf(saveName) + ".sent"; }

bool Send(const std::string& saveName, const std::string& text, std::optional<double> playedTime) {
    std::string unsent = Unsent(saveName);
    bool isKept = WriteFile(unsent, text);
    AndroidRuntimeManager::Instance()->SaveGameToCloud(
        saveName, text, playedTime, [=](bool isDone) {
            if (!Holds(unsent, text)) return;  // a later one waits there, or it was deleted
            if (isDone)
                RemoveFile(unsent);
            else
                AndroidRuntimeManager::Instance()->KeepLoadedSave(saveName, text);
        });
    return isKept;
}

// The account may have been played on from another device meanwhile.
void SendAgain(const std::string& saveName, const std::string& text) {
    AndroidRuntimeManager& account = *AndroidRuntimeManager::Instance();
    if (IsBehind(text, account.RetrieveLoadedSave(saveName))) {
        std::string aside = PutAside(PathOf(saveName), "older", text);
        if (!aside.empty()) RemoveFile(Unsent(saveName));
        return;
    }
    account.KeepLoadedSave(saveName, text);
    Send(saveName, text, PlayedTimeOf(text));
}

}  // namespace

bool SavingWrapper::SaveObject(const SaveableDataBase& obj, const std::string& saveName) {
    if (saveName.empty()) {
        engine::LogError("A record without a saveKeyName can't be saved");
        return false;
    }
    if (IsLocked(saveName)) {
        engine::LogError("The save can't be written over one that can't be read: " +
                         PlaceOf(saveName));
        return false;
    }
    std::string text = Serialize(obj);
    auto* game = dynamic_cast<const SavegameData*>(&obj);
    if (AndroidRuntimeManager::PlayerSignedIn())
        return Send(saveName, text, game ? std::optional(game->gameTimer) : std::nullopt);
    std::string path = LatestOnDevice(saveName);
    if (game && HasChanged(saveName)) {
        engine::LogError("Another copy of the game has saved there meanwhile: " + path);
        return false;
    }
    if (!WriteFile(path, text)) return false;
    (*known)[saveName] = std::hash<std::string>()(text);
    if (path == PathOf(saveName)) RemoveFile(SentMark(saveName));
    return true;
}

bool SavingWrapper::LoadObject(SaveableDataBase& obj, const std::string& saveName) {
    if (AndroidRuntimeManager::PlayerSignedIn()) return LoadFromAccount(obj, saveName);
    bool isRead = LoadFromDevice(obj, saveName);
    (*known)[saveName] = HashOnDevice(saveName);
    return isRead;
}

bool SavingWrapper::DeleteFile(const std::string& saveName) {
    std::string place = PlaceOf(saveName);
    if (AndroidRuntimeManager::PlayerSignedIn()) {
        AndroidRuntimeManager& account = *AndroidRuntimeManager::Instance();
        bool wasOnItsWay = RemoveFile(Unsent(saveName));
        if (!account.SaveFileExists(saveName) && !wasOnItsWay) return false;
        if (wasOnItsWay) account.ForgetLoadedSave(saveName);
        account.DeleteGameData(saveName);
        locked->erase(place);
        return true;
    }
    if (!FileExists(saveName)) return false;
    std::error_code error;
    if (!files::remove(place, error)) {
        engine::LogError("The save can't be deleted: " + place + ": " + error.message());
        return false;
    }
    std::string path = PathOf(saveName), hidden;  // behind what the account hasn't got
    if (engine::ReadFile(path, hidden) && !PutAside(path, "older", hidden).empty())
        RemoveFile(path);
    RemoveFile(SentMark(saveName));
    locked->erase(place);
    (*known)[saveName] = HashOnDevice(saveName);
    return true;
}

bool SavingWrapper::FileExists(const std::string& saveName) {
    return AndroidRuntimeManager::PlayerSignedIn()
               ? AndroidRuntimeManager::Instance()->SaveFileExists(saveName)
               : IsFile(LatestOnDevice(saveName));
}

bool SavingWrapper::IsLocked(const std::string& saveName) {
    return locked->contains(PlaceOf(saveName));
}

bool SavingWrapper::HasChanged(const std::string& saveName) {
    if (AndroidRuntimeManager::PlayerSignedIn()) return false;  // the account settles that
    auto last = known->find(saveName);
    return last != known->end() && last->second != HashOnDevice(saveName);
}

void SavingWrapper::MakeRoom(const std::string& saveName) {
    if (FileExists(saveName)) {
        std::string text;
        bool isRead = AndroidRuntimeManager::PlayerSignedIn();
        if (isRead)
            text = AndroidRuntimeManager::Instance()->RetrieveLoadedSave(saveName);
        else
            isRead = engine::ReadFile(LatestOnDevice(saveName), text);
        if (!isRead || PutAside(PathOf(saveName), "older", text).empty())
            locked->insert(PlaceOf(saveName));
    }
    (*known)[saveName] = HashOnDevice(saveName);
}

void SavingWrapper::SendToAccount(const std::vector<std::string>& saveNames) {
    for (const std::string& saveName : saveNames) {
        std::string text;
        if (engine::ReadFile(Unsent(saveName), text)) {
            SendAgain(saveName, text);
        } else if (!FileExists(saveName) && !IsFile(SentMark(saveName)) &&
                   engine::ReadFile(PathOf(saveName), text)) {
            if (Send(saveName, text, PlayedTimeOf(text))) WriteFile(SentMark(saveName), "");
        }
    }
}

}  // namespace Plotwright
