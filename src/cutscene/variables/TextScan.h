#pragma once

#include <string_view>
#include <vector>

// For texts in which people write conditions and calls.
namespace Plotwright {

// Where one of the signs begins that stands outside quotes, square brackets and parentheses; npos
// when none does. `signAt` tells how long a sign the text begins with, 0 for none.
template <class SignAt>
size_t FindOutside(std::string_view text, SignAt signAt, size_t from = 0) {
    int depth = 0;
    for (size_t at = from; at < text.size(); ++at) {
        const char c = text[at];
        if (c == '[' || c == '\'') {
            size_t closing = text.find(c == '[' ? ']' : '\'', at + 1);
            if (closing == text.npos) return text.npos;
            at = closing;
        } else if (depth == 0 && signAt(text.substr(at)) > 0) {
            return at;
        } else {
            depth += c == '(' ? 1 : c == ')' ? -1 : 0;
        }
    }
    return text.npos;
}

// The parts between the separators that stand outside; the whole text when there is none.
inline std::vector<std::string_view> SplitOutside(std::string_view text,
                                                  std::string_view separator) {
    auto separatorAt = [&](std::string_view rest) {
        return rest.starts_with(separator) ? separator.size() : 0;
    };
    std::vector<std::string_view> parts;
    for (size_t end; (end = FindOutside(text, separatorAt)) != text.npos;) {
        parts.push_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    parts.push_back(text);
    return parts;
}

}  // namespace Plotwright
