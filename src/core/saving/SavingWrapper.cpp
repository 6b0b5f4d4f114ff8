#include "core/saving/SavingWrapper.h"

#include <filesystem>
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
    std::error_code error;
    files::create_directories(files::path(path).parent_path(), error);
    std::string problem;
    if (engine::ReplaceFile(path, text, problem)) return true;
    engine::LogError("The save can't be written: " + path + ": " + problem);
    return false;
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

// Other versions of the game save other fields.
struct FieldsOfAnyVersion : engine::References {
    void OnUnknownField(const engine::Json&, const engine::Class&) override {}
};

enum class Condition { Sound, Flawed, Unreadable };

Condition Deserialize(const std::string& text, const std::string& name, SaveableDataBase& obj) {
    engine::JsonDocument document(text, name);
    if (document.root().IsObject()) {
        FieldsOfAnyVersion fields;
        obj.GetClass().Read(document.root(), &obj, fields);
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

// --- What can't be read. It is locked until it was read, deleted or put aside.

engine::PerGame<std::set<std::string>> locked;

std::string PlaceOf(const std::string& saveName) {
    return AndroidRuntimeManager::PlayerSignedIn() ? "online " + saveName : PathOf(saveName);
}

// Reads what lies at `place`, and first puts a copy aside of what isn't sound.
bool Read(const std::string& text, const std::string& place, const std::string& path,
          SaveableDataBase& obj) {
    Condition condition = Deserialize(text, place, obj);
    if (condition != Condition::Sound) {
        std::string aside = PutAside(path, "damaged", text);
        if (aside.empty()) return condition == Condition::Flawed;
        engine::LogError("A damaged save was found. It was copied to " + aside);
    }
    locked->erase(place);
    return condition != Condition::Unreadable;
}

bool LoadFromFile(SaveableDataBase& obj, const std::string& path) {
    if (!IsFile(path)) return false;
    locked->insert(path);
    std::string text;
    if (!engine::ReadFile(path, text)) {
        engine::LogError("The save can't be read, and is left as it is: " + path);
        return false;
    }
    bool isRead = Read(text, path, path, obj);
    if (!isRead && !locked->contains(path)) RemoveFile(path);  // there is a copy
    return isRead;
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

// What is on its way lies here until it has arrived.
std::string Unsent(const std::string& saveName) { return PathOf(saveName) + ".unsent"; }
// Stands beside a local file that the account was given once. The player may have deleted it there.
std::string SentMark(const std::string& saveName) { return PathOf(saveName) + ".sent"; }

bool Send(const std::string& saveName, const std::string& text, std::optional<double> playedTime) {
    std::string unsent = Unsent(saveName);
    bool isKept = WriteFile(unsent, text);
    AndroidRuntimeManager::Instance()->SaveGameToCloud(
        saveName, text, playedTime, [unsent, text](bool isDone) {
            if (isDone && Holds(unsent, text)) RemoveFile(unsent);  // else a later one waits there
        });
    return isKept;
}

// The account may have been played on from another device meanwhile.
void SendAgain(const std::string& saveName, const std::string& text) {
    AndroidRuntimeManager& account = *AndroidRuntimeManager::Instance();
    std::optional<double> playedTime = PlayedTimeOf(text);
    if (playedTime < PlayedTimeOf(account.RetrieveLoadedSave(saveName))) {
        std::string aside = PutAside(PathOf(saveName), "older", text);
        if (!aside.empty()) RemoveFile(Unsent(saveName));
        return;
    }
    account.KeepLoadedSave(saveName, text);
    Send(saveName, text, playedTime);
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
    if (AndroidRuntimeManager::PlayerSignedIn()) {
        auto* game = dynamic_cast<const SavegameData*>(&obj);
        return Send(saveName, text, game ? std::optional(game->gameTimer) : std::nullopt);
    }
    if (!WriteFile(PathOf(saveName), text)) return false;
    RemoveFile(SentMark(saveName));
    return true;
}

bool SavingWrapper::LoadObject(SaveableDataBase& obj, const std::string& saveName) {
    return AndroidRuntimeManager::PlayerSignedIn() ? LoadFromAccount(obj, saveName)
                                                   : LoadFromFile(obj, PathOf(saveName));
}

bool SavingWrapper::DeleteFile(const std::string& saveName) {
    std::string place = PlaceOf(saveName);
    if (AndroidRuntimeManager::PlayerSignedIn()) {
        AndroidRuntimeManager& account = *AndroidRuntimeManager::Instance();
        bool wasOnItsWay = RemoveFile(Unsent(saveName));
        if (!account.SaveFileExists(saveName) && !wasOnItsWay) return false;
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
    RemoveFile(SentMark(saveName));
    locked->erase(place);
    return true;
}

bool SavingWrapper::FileExists(const std::string& saveName) {
    return AndroidRuntimeManager::PlayerSignedIn()
               ? AndroidRuntimeManager::Instance()->SaveFileExists(saveName)
               : IsFile(PathOf(saveName));
}

bool SavingWrapper::IsLocked(const std::string& saveName) {
    return locked->contains(PlaceOf(saveName));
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
