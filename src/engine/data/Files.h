#pragma once

#include <string>

namespace engine {

// The file's whole content. False when it can't be read.
bool ReadFile(const std::string& path, std::string& content);

}  // namespace engine
