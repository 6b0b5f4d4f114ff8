#pragma once

#include <string>
#include <vector>

namespace Plotwright {

class SaveableDataBase;

// Where records are stored as JSON texts, each under a key: in local files, or in the player's
// online account while they are signed in.
struct SavingWrapper {
    // False when it couldn't be written, which is reported; what was stored before is still there.
    // Online, true means that it is on its way; until it has arrived, it also lies on the device.
    static bool SaveObject(const SaveableDataBase& obj, const std::string& saveName);
    // Reads into a fresh record. False when there is none, or none that can be read: that is
    // reported and put aside, so that the next save doesn't replace it.
    static bool LoadObject(SaveableDataBase& obj, const std::string& saveName);
    // Both say whether there was, or is, a record.
    static bool DeleteFile(const std::string& saveName);
    static bool FileExists(const std::string& saveName);
    // Something lies there that couldn't be read or put aside. Nothing is saved over it.
    static bool IsLocked(const std::string& saveName);
    // Another copy of the game, which uses the same folder, has saved or deleted it since this one
    // last read or wrote it. No game is saved over it before it was read.
    static bool HasChanged(const std::string& saveName);
    // After a change to the other store: a record that waits to be written replaces what lies
    // there, though it was never read. Keeps a copy of that.
    static void MakeRoom(const std::string& saveName);

    // After a sign-in, once the account's saves are known: commits what it has refused before, and
    // the device's own games that it lacks.
    static void SendToAccount(const std::vector<std::string>& saveNames);
};

}  // namespace Plotwright
