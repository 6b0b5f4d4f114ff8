#pragma once

#include <string_view>
#include <vector>

// For texts in which people write conditions and calls.
namespace Plotwright {

// The first place outside quotes, square brackets and parentheses from which on `isSought` holds
// for the text; npos when there is none.
inline size_t FindOutside(std::string_view text, auto isSought) {
    int depth = 0;
    for (size_t at = 0; at < text.size(); ++at) {
        const char c = text[at];
        if (c == '[' || c == '\'') {
            size_t closing = text.find(c == '[' ? ']' : '\'', at + 1);
            if (closing == text.npos) return text.npos;
            at = closing;
        } else if (depth == 0 && isSought(text.substr(at))) {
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
    auto isSeparator = [&](std::string_view rest) { return rest.starts_with(separator); };
    std::vector<std::string_view> parts;
    for (size_t end; (end = FindOutside(text, isSeparator)) != text.npos;) {
        parts.push_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    parts.push_back(text);
    return parts;
}

}  // namespace Plotwright
