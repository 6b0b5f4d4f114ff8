/*
 * Turns dates into seconds and back without any time zone: the fields on the wall clock are simply
 * counted, so a change to summer time doesn't shift a stored date. The game's date comes from the
 * run's options if they hold a valid one, else from the device. Text has to match in full to be
 * read.
 */
#include "engine/kernel/Date.h"

#include <chrono>
#include <cstdio>
#include <ctime>

#include "engine/kernel/Game.h"

namespace engine {
namespace {

using namespace std::chrono;

int64_t Seconds(int year, int month, int day, int hour, int minute, int second) {
    sys_days days = std::chrono::year(year) / month / day;
    // 1970-01-02 00:01:05 gives 86400 + 0 + 60 + 5 = 86465.
    return duration_cast<seconds>(days.time_since_epoch()).count() + hour * 3600 + minute * 60 +
           second;
}

}  // namespace

Date Date::Now() {
    const Options& options = Game::Current().options;
    if (auto start = Parse(options.date))
        return Date(start->m_seconds + static_cast<int64_t>(Time::UnscaledNow()));
    std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return Date(Seconds(local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour,
                        local.tm_min, local.tm_sec));
}

std::optional<Date> Date::Parse(std::string_view text) {
    int year, month, day, hour, minute, second, length = 0;
    std::string copy(text);
    // The %n is reached only after all six numbers and tells how much was read, so a single
    // character too many makes the lengths differ.
    if (std::sscanf(copy.c_str(), "%4d-%2d-%2d %2d:%2d:%2d%n", &year, &month, &day, &hour, &minute,
                    &second, &length) != 6 ||
        static_cast<size_t>(length) != text.size())
        return {};
    bool isDay = (std::chrono::year(year) / month / day).ok();
    bool isTime =
        hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
    if (!isDay || !isTime) return {};
    return Date(Seconds(year, month, day, hour, minute, second));
}

std::string Date::ToString() const {
    auto time = sys_seconds(seconds(m_seconds));
    // Rounds down, also before 1970: -1 gives the day 1969-12-31 and leaves 23:59:59 for the
    // clock.
    auto day = floor<days>(time);
    year_month_day date(day);
    hh_mm_ss clock(time - day);
    char text[40];
    std::snprintf(text, sizeof text, "%04d-%02u-%02u %02d:%02d:%02d", int(date.year()),
                  unsigned(date.month()), unsigned(date.day()), int(clock.hours().count()),
                  int(clock.minutes().count()), int(clock.seconds().count()));
    return text;
}

}  // namespace engine
