/*
 * Takes the option names from the help text and gives each to the parser, which must know them
 * all, and looks for every platform's name in the same text.
 */
#include "engine/kernel/Options.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <regex>

#include "Folders.h"
#include "engine/data/Files.h"

// The help is a file, since ./play prints it before anything is built.
TEST(Options, AreTheOnesInTheHelp) {
    std::string help;
    ASSERT_TRUE(engine::ReadFile(tests::SourceFolder() / "engine/kernel/OptionsHelp.txt", help));
    // Takes names that follow a line break and exactly two spaces, so an option mentioned within a
    // description isn't tried.
    const std::regex names("\n  (--[a-z-]+)");
    for (std::sregex_iterator name(help.begin(), help.end(), names), end; name != end; ++name) {
        int exitCode = 0;
        testing::internal::CaptureStderr();
        testing::internal::CaptureStdout();
        // An option given without its value may well bring another complaint; only the one about
        // an unknown option matters.
        engine::Options().Read({(*name)[1]}, exitCode);
        testing::internal::GetCapturedStdout();
        EXPECT_THAT(testing::internal::GetCapturedStderr(),
                    testing::Not(testing::HasSubstr("There is no option")));
    }
    for (const engine::EnumValue& platform : EnumValues(engine::RuntimePlatform()))
        EXPECT_THAT(help, testing::HasSubstr(std::string(platform.name)));
}
