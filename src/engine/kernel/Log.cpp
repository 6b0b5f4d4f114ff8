/*
 * Sends each log line to the terminal, to the log file if one is open, and to every living
 * capture. All public functions end in Add, which drops the line when the log is off. The state is
 * one static sink for the whole process, so it isn't tied to a single game.
 */
#include "engine/kernel/Log.h"

#include <algorithm>
#include <cstdio>
#include <exception>

#include "engine/data/Type.h"
#include "engine/kernel/Object.h"

namespace engine {
namespace {

struct Sink {
    bool enabled = true;
    std::FILE* file = nullptr;
    std::vector<LogCapture*> captures;
    ~Sink() {
        if (file) std::fclose(file);
    }
} sink;

void Write(std::FILE* to, const LogLine& line) {
    // Indexed by the level, so the order has to stay that of LogLevel.
    static constexpr const char* marks[] = {"", "warning: ", "error: "};
    std::fprintf(to, "%s%s", marks[static_cast<int>(line.level)], line.text.c_str());
    if (!line.context.empty()) std::fprintf(to, " [%s]", line.context.c_str());
    std::fputc('\n', to);
    // Flushed line by line, so that a crash right after doesn't swallow the last ones.
    std::fflush(to);
}

void Add(LogLevel level, std::string_view text, std::string context) {
    if (!sink.enabled) return;
    LogLine line{level, std::string(text), std::move(context)};
    bool quiet = false;
    for (LogCapture* capture : sink.captures) {
        capture->lines.push_back(line);
        // One quiet capture is enough to keep the line off the terminal; the other captures and
        // the file still get it.
        quiet |= capture->quiet;
    }
    if (!quiet) Write(level == LogLevel::Log ? stdout : stderr, line);
    if (sink.file) Write(sink.file, line);
}

}  // namespace

void Log(LogLevel level, std::string_view text, const Object* context) {
    Add(level, text, context ? context->Name() : "");
}

void Log(std::string_view text, const Object* context) { Log(LogLevel::Log, text, context); }
void LogWarning(std::string_view text, const Object* context) {
    Log(LogLevel::Warning, text, context);
}
void LogError(std::string_view text, const Object* context) { Log(LogLevel::Error, text, context); }

void LogCurrentException(const Object* context) {
    std::string where;
    // For an object named Dragon of class Sprite the line ends in "[Dragon, Sprite]".
    if (context) where = context->Name() + ", " + std::string(context->GetClass().ShortName());
    try {
        // Throws the exception being handled once more, to sort it by type. With none being
        // handled this would end the program, hence the rule to call it inside a catch block.
        throw;
    } catch (const std::exception& exception) {
        Add(LogLevel::Error, exception.what(), where);
    } catch (...) {
        Add(LogLevel::Error, "An exception of an unknown kind", where);
    }
}

bool IsLogEnabled() { return sink.enabled; }
void SetLogEnabled(bool enabled) { sink.enabled = enabled; }

void SetLogFile(const std::string& path) {
    if (sink.file) std::fclose(sink.file);
    sink.file = path.empty() ? nullptr : std::fopen(path.c_str(), "w");
    // The file is none by now, so this line goes to the terminal and the captures only.
    if (!sink.file && !path.empty()) LogError("The log file can't be written: " + path);
}

LogCapture::LogCapture() { sink.captures.push_back(this); }
// The sink holds plain pointers, so a capture has to take itself out before its memory goes.
LogCapture::~LogCapture() { std::erase(sink.captures, this); }

// Upper and lower case matter, and an empty part counts every line of the level.
int LogCapture::Count(LogLevel level, std::string_view part) const {
    return static_cast<int>(std::ranges::count_if(lines, [&](const LogLine& line) {
        return line.level == level && line.text.find(part) != std::string::npos;
    }));
}

bool LogCapture::Has(std::string_view part) const {
    return std::ranges::any_of(
        lines, [&](const LogLine& line) { return line.text.find(part) != std::string::npos; });
}

}  // namespace engine
