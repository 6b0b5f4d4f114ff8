/*
 * Turns the command line into the fields of an Options. Describe builds a table in which each
 * option has a closure that checks a value and stores it; Read walks the arguments, finds each
 * name in that table and hands the closure its value. Values are stored as they come, so after a
 * failure some fields may already have changed. The defaults that depend on running headless are
 * settled after the last argument.
 */
#include "engine/kernel/Options.h"

#include <charconv>
#include <cstdio>
#include <functional>

#include "engine/kernel/Date.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

// ./play prints this file by itself, before anything is built.
constexpr char help[] =
#include "engine/kernel/OptionsHelp.txt"
    ;

struct Option {
    std::string_view name;
    bool hasValue;
    std::function<bool(const std::string&)> take;  // false: the value can't be read
};

// The whole text must be one number: "12" is read, while "", "12x" and " 12" fail, and so does
// anything below zero. `number` may already have changed when this gives false.
template <class T>
bool ReadAs(const std::string& text, T& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

// The closures keep references into `o`, so the table must not outlive it.
std::vector<Option> Describe(Options& o) {
    auto text = [](std::string& to) {
        return [&to](const std::string& value) {
            to = value;
            return true;
        };
    };
    auto number = [](auto& to) {
        return [&to](const std::string& value) { return ReadAs(value, to); };
    };
    auto name = [](auto& to) {
        return [&to](const std::string& value) {
            auto named = EnumFromName<std::remove_reference_t<decltype(to)>>(value);
            if (named) to = *named;
            return named.has_value();
        };
    };
    auto date = [&o](const std::string& value) {
        o.date = value;
        return Date::Parse(value).has_value();
    };
    // "1088x832" is cut at the first x into 1088 and 832. In "1x2x3" the height would be "2x3",
    // which ReadAs refuses.
    auto window = [&o](const std::string& value) {
        size_t by = value.find('x');
        return by != value.npos && ReadAs(value.substr(0, by), o.windowWidth) &&
               ReadAs(value.substr(by + 1), o.windowHeight) &&
               Window::IsSize(o.windowWidth, o.windowHeight);
    };
    auto frameTime = [&o](const std::string& value) {
        return ReadAs(value, o.frameTime) && o.frameTime >= 0 && o.frameTime <= 1;
    };
    // The assignment gives true, which is also the sign that the option was taken.
    auto headless = [&o](const std::string&) { return o.headless = true; };
    return {
        {"--content", true, text(o.content)},
        {"--saves", true, text(o.saves)},
        {"--cloud", true, text(o.cloud)},
        {"--platform", true, name(o.platform)},
        {"--build", true, name(o.build)},
        {"--product", true, text(o.product)},
        {"--language", true, text(o.language)},
        {"--scene", true, text(o.scene)},
        {"--window", true, window},
        {"--headless", false, headless},
        {"--frame-time", true, frameTime},
        {"--date", true, date},
        {"--seed", true, number(o.seed)},
        {"--script", true, text(o.script)},
        {"--log", true, text(o.logFile)},
        {"--frames", true, number(o.frames)},
    };
}

}  // namespace

bool Options::Read(const std::vector<std::string>& arguments, int& exitCode) {
    std::vector<Option> options = Describe(*this);
    auto fail = [&](const std::string& message) {
        std::fprintf(stderr, "%s\nSee --help.\n", message.c_str());
        exitCode = 2;
        return false;
    };
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& name = arguments[i];
        if (name == "--help" || name == "-h") {
            std::fputs(help, stdout);
            exitCode = 0;
            return false;
        }
        auto option = std::find_if(options.begin(), options.end(),
                                   [&](const Option& each) { return each.name == name; });
        if (option == options.end()) return fail("There is no option " + name + ".");
        std::string value;
        if (option->hasValue) {
            // Steps over the value, so even one that looks like an option is taken as a value.
            if (++i == arguments.size()) return fail(name + " needs a value.");
            value = arguments[i];
        }
        if (!option->take(value)) return fail(name + " can't be \"" + value + "\".");
    }
    // Done after the loop, so that --headless may stand before or after the others. A 0 that was
    // given looks like none at all: --headless --frame-time 0 also steps by 1/60.
    if (headless && frameTime == 0) frameTime = 1.0 / 60;
    if (headless && seed == 0) seed = 1;
    return true;
}

}  // namespace engine
