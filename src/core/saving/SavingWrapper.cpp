#include "core/saving/SavingWrapper.h"

#include <filesystem>

#include "core/saving/SavegameData.h"
#include "core/settings/GlobalSettings.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Type.h"
#include "engine/kernel/Log.h"
#include "services/accounts/AndroidRuntimeManager.h"

namespace Plotwright {
namespace {

namespace files = std::filesystem;

std::string PathOf(const std::string& saveName) {
    const GameSettingsData& settings = GlobalSettings::Instance()->gameSettings();
    return settings.standaloneSaveFolderPath() + saveName + settings.standaloneSaveFileExt;
}

bool IsFile(const std::string& path) {
    std::error_code error;
    return files::exists(path, error);
}

std::string Serialize(const SaveableDataBase& obj) {
    engine::JsonWriter out;
    obj.GetClass().Write(out, &obj);
    return out.TakeText();
}

// Gives what is wrong with the text; empty: nothing.
std::string Deserialize(const std::string& text, const std::string& name, SaveableDataBase& obj) {
    engine::JsonDocument document(text, name);
    if (!document.error().empty()) return document.error();
    if (!document.root().IsObject()) return name + ": this is no record";
    engine::References none;
    obj.GetClass().Read(document.root(), &obj, none);
    return "";
}

bool Holds(const std::string& path, const std::string& text) {
    std::string content;
    return engine::ReadFile(path, content) && content == text;
}

// "Savegame1.dat.damaged", "Savegame1.dat.damaged2" and so on: the first that is free, or holds the
// copy already.
std::string NameForDamaged(const std::string& path, const std::string& copy = "") {
    std::string name = path + ".damaged";
    for (int number = 2; IsFile(name) && (copy.empty() || !Holds(name, copy)); ++number)
        name = path + ".damaged" + std::to_string(number);
    return name;
}

bool WriteFile(const std::string& path, const std::string& text) {
    std::error_code error;
    files::create_directories(files::path(path).parent_path(), error);
    std::string problem;
    if (engine::ReplaceFile(path, text, problem)) return true;
    engine::LogError("The save can't be written: " + path + ": " + problem);
    return false;
}

bool LoadFromFile(SaveableDataBase& obj, const std::string& path) {
    if (!IsFile(path)) return false;
    std::string text;
    std::string problem = engine::ReadFile(path, text) ? Deserialize(text, path, obj)
                                                       : path + ": the file can't be read";
    if (problem.empty()) return true;
    std::string aside = NameForDamaged(path);
    std::error_code error;
    files::rename(path, aside, error);
    engine::LogError("A damaged save was " +
                     (error ? "found, but it can't be renamed" : "renamed to " + aside) + ". " +
                     problem);
    return false;
}

bool LoadFromAccount(SaveableDataBase& obj, const std::string& saveName) {
    AndroidRuntimeManager& account = *AndroidRuntimeManager::Instance();
    std::string text = account.RetrieveLoadedSave(saveName);
    if (text.empty()) return false;
    std::string problem = Deserialize(text, saveName, obj);
    if (problem.empty()) return true;
    std::string aside = NameForDamaged(PathOf(saveName), text);
    if (WriteFile(aside, text)) problem = "It was copied to " + aside + ". " + problem;
    engine::LogError("A damaged save came from the player's account. " + problem);
    account.ForgetLoadedSave(saveName);
    return false;
}

}  // namespace

bool SavingWrapper::SaveObject(const SaveableDataBase& obj, const std::string& saveName) {
    if (saveName.empty()) {
        engine::LogError("A record without a saveKeyName can't be saved");
        return false;
    }
    if (!AndroidRuntimeManager::PlayerSignedIn())
        return WriteFile(PathOf(saveName), Serialize(obj));
    std::optional<double> playedTime;
    if (auto* game = dynamic_cast<const SavegameData*>(&obj)) playedTime = game->gameTimer;
    AndroidRuntimeManager::Instance()->SaveGameToCloud(saveName, Serialize(obj), playedTime);
    return true;
}

bool SavingWrapper::LoadObject(SaveableDataBase& obj, const std::string& saveName) {
    return AndroidRuntimeManager::PlayerSignedIn() ? LoadFromAccount(obj, saveName)
                                                   : LoadFromFile(obj, PathOf(saveName));
}

bool SavingWrapper::DeleteFile(const std::string& saveName) {
    if (!FileExists(saveName)) return false;
    if (AndroidRuntimeManager::PlayerSignedIn()) {
        AndroidRuntimeManager::Instance()->DeleteGameData(saveName);
        return true;
    }
    std::error_code error;
    if (!files::remove(PathOf(saveName), error))
        engine::LogError("The save can't be deleted: " + PathOf(saveName) + ": " + error.message());
    return !error;
}

bool SavingWrapper::FileExists(const std::string& saveName) {
    return AndroidRuntimeManager::PlayerSignedIn()
               ? AndroidRuntimeManager::Instance()->SaveFileExists(saveName)
               : IsFile(PathOf(saveName));
}

}  // namespace Plotwright
