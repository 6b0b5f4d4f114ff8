#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"

namespace engine {

class Object;

enum class LogLevel { Log, Warning, Error };
ENUM_NAMES(LogLevel, Log, Warning, Error)

// `context` is the object that the line is about; its name is written behind the text.
void Log(std::string_view text, const Object* context = nullptr);
void LogWarning(std::string_view text, const Object* context = nullptr);
void LogError(std::string_view text, const Object* context = nullptr);
void Log(LogLevel level, std::string_view text, const Object* context);
// Inside a catch block: logs what was thrown, as an error, with the context's class.
void LogCurrentException(const Object* context);
// Whatever the function throws is logged like that and survived.
template <class Function>
void Attempt(const Object* context, const Function& function) {
    try {
        function();
    } catch (...) {
        LogCurrentException(context);
    }
}

// While the log is off, nothing is written or captured.
bool IsLogEnabled();
void SetLogEnabled(bool enabled);
// Writes to this file too, from now on; an empty path ends that.
void SetLogFile(const std::string& path);

struct LogLine {
    LogLevel level;
    std::string text;
    std::string context;  // the object's name, or empty
};

// Collects what is logged while it lives.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    std::vector<LogLine> lines;
    bool quiet = false;  // keeps what it collects off the terminal

    // How many lines of this level contain the text.
    int Count(LogLevel level, std::string_view part) const;
    bool Has(std::string_view part) const;
};

}  // namespace engine
