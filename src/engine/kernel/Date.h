#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A local date and time, to the second. As text it is "2024-05-31 18:04:09" in every language.
class Date {
public:
    // The game's date: the device's, or the one that the run was given plus the time since.
    static Date Now();
    static std::optional<Date> Parse(std::string_view text);

    std::string ToString() const;
    auto operator<=>(const Date&) const = default;

private:
    friend class Game;
    explicit Date(int64_t seconds) : m_seconds(seconds) {}

    int64_t m_seconds;  // since 1970-01-01 00:00:00 on the same clock on the wall
};

}  // namespace engine
