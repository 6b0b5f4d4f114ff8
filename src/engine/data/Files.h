#pragma once

#include <string>
#include <string_view>

namespace engine {

// The file's whole content. False when it can't be read.
bool ReadFile(const std::string& path, std::string& content);
// Whether the game's content has a file at this address, such as "art/Hero.png".
bool IsInContent(std::string_view address);
// Whatever happens, even a power cut, the file is afterwards the old one or the new one, whole.
// Gives false when it is the old one; `problem` then says why. Makes the folder if there is none.
bool ReplaceFile(const std::string& path, std::string_view content, std::string& problem);

}  // namespace engine
