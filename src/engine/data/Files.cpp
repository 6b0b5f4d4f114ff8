/*
 * Reads files whole, and replaces them so that an interrupted save leaves the old content or the
 * new. A replacement is written beside its target under a fresh name, forced to disk and renamed
 * over the target, and then the folder is flushed; the promise rests on that order. Reading fails
 * when fewer bytes arrive than the file's size announced.
 */
#include "engine/data/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <random>

#include "engine/kernel/Game.h"

namespace engine {
namespace {

// O_EXCL makes this fail when the name is already taken. A write may take only part of the
// content, so the loop goes on with the rest.
bool WriteNewFile(const std::string& path, std::string_view content) {
    int file = open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    if (file < 0) return false;
    bool isGood = true;
    while (isGood && !content.empty()) {
        ssize_t written = write(file, content.data(), content.size());
        if (written > 0) content.remove_prefix(static_cast<size_t>(written));
        isGood = written > 0 || errno == EINTR;
    }
    isGood = isGood && fsync(file) == 0;
    // close stands first so that it also runs after a failed write.
    return close(file) == 0 && isGood;
}

// Else a power cut could still bring back what a folder held before.
void FlushFolderOf(const std::string& path) {
    std::string folder = std::filesystem::absolute(path).parent_path();
    int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    fsync(file);
    close(file);
}

}  // namespace

bool IsInContent(std::string_view address) {
    std::error_code tooLong;  // as the file system sees it
    return std::filesystem::is_regular_file(
        std::filesystem::path(Game::Current().options.content) / address, tooLong);
}

bool ReadFile(const std::string& path, std::string& content) {
    std::error_code error;
    auto size = std::filesystem::file_size(path, error);
    std::ifstream file(path, std::ios::binary);
    if (error || !file) return false;
    content.resize(size);
    return file.read(content.data(), static_cast<std::streamsize>(size)).good();
}

bool ReplaceFile(const std::string& path, std::string_view content, std::string& problem) {
    // Another game may be writing the same file.
    static std::random_device random;
    // The new file lies in the target's own folder because rename can't move a file to another
    // file system.
    std::string next = path + ".new" + std::to_string(random());
    std::error_code noFolder;
    std::filesystem::create_directories(std::filesystem::absolute(path).parent_path(), noFolder);
    if (WriteNewFile(next, content) && std::rename(next.c_str(), path.c_str()) == 0) {
        FlushFolderOf(path);
        return true;
    }
    problem = noFolder ? noFolder.message() : std::strerror(errno);
    std::remove(next.c_str());
    return false;
}

}  // namespace engine
