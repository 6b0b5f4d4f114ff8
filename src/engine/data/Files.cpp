#include "engine/data/Files.h"

#include <filesystem>
#include <fstream>

namespace engine {

bool ReadFile(const std::string& path, std::string& content) {
    std::error_code error;
    auto size = std::filesystem::file_size(path, error);
    std::ifstream file(path, std::ios::binary);
    if (error || !file) return false;
    content.resize(size);
    return file.read(content.data(), static_cast<std::streamsize>(size)).good();
}

}  // namespace engine
