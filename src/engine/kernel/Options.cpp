#include "engine/kernel/Options.h"

#include <charconv>
#include <cstdio>
#include <functional>

#include "engine/kernel/Date.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

// One line of --help and how its value is taken; false: the value can't be read.
struct Option {
    std::string_view name, value, help;
    std::function<bool(const std::string&)> take;
};

template <class T>
bool ReadAs(const std::string& text, T& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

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
    auto window = [&o](const std::string& value) {
        size_t by = value.find('x');
        return by != value.npos && ReadAs(value.substr(0, by), o.windowWidth) &&
               ReadAs(value.substr(by + 1), o.windowHeight) &&
               Window::IsSize(o.windowWidth, o.windowHeight);
    };
    auto frameTime = [&o](const std::string& value) {
        return ReadAs(value, o.frameTime) && o.frameTime >= 0 && o.frameTime <= 1;
    };
    auto headless = [&o](const std::string&) { return o.headless = true; };
    return {
        {"--content", "FOLDER", "everything authored (game)", text(o.content)},
        {"--saves", "FOLDER", "saved games and settings (the user's; a script's: a new one)",
         text(o.saves)},
        {"--cloud", "FOLDER", "signs in to an online account that saves here", text(o.cloud)},
        {"--platform", "NAME", "what the game is told that it runs on (Android)", name(o.platform)},
        {"--build", "KIND", "Development or Production (Development)", name(o.build)},
        {"--product", "NAME", "the product's name (Tallow Road)", text(o.product)},
        {"--language", "NAME",
         "the device's language, until settings are saved (the environment's)", text(o.language)},
        {"--scene", "NAME", "where the game begins (Boot)", text(o.scene)},
        {"--window", "SIZE", "the window's size in pixels (1088x832); headless too", window},
        {"--headless", "", "without a window, as fast as it goes, 1/60 s a frame", headless},
        {"--frame-time", "SECONDS", "every frame takes exactly this long, up to 1", frameTime},
        {"--date", "DATE", "the local time at the start, as 2024-05-31 18:04:09", date},
        {"--seed", "NUMBER", "decides the random numbers (another one each time; headless 1)",
         number(o.seed)},
        {"--script", "FILE", "a play script that plays the game (docs/play-scripts.md)",
         text(o.script)},
        {"--log", "FILE", "writes the log here too", text(o.logFile)},
        {"--frames", "COUNT", "ends after so many frames", number(o.frames)},
    };
}

void PrintHelp(const std::vector<Option>& options) {
    std::printf("Plays Tallow Road.\n\n");
    for (const Option& option : options) {
        std::string left = std::string(option.name) + " " + std::string(option.value);
        std::printf("  %-22s %s\n", left.c_str(), std::string(option.help).c_str());
    }
    std::printf("  %-22s %s\n", "--help", "this text");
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
        if (name == "--help") {
            PrintHelp(options);
            exitCode = 0;
            return false;
        }
        auto option = std::find_if(options.begin(), options.end(),
                                   [&](const Option& each) { return each.name == name; });
        if (option == options.end()) return fail("There is no option " + name + ".");
        std::string value;
        if (!option->value.empty()) {
            if (++i == arguments.size()) return fail(name + " needs a value.");
            value = arguments[i];
        }
        if (!option->take(value)) return fail(name + " can't be \"" + value + "\".");
    }
    if (headless && frameTime == 0) frameTime = 1.0 / 60;
    if (headless && seed == 0) seed = 1;
    return true;
}

}  // namespace engine
