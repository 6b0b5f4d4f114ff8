/*
 * Checks helpers for reflection, for running programs and for logging Android permissions. The
 * reflection tests use a chain of three asset classes registered here; the others use a TestGame
 * for its content folder and its log.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "TestGame.h"
#include "core/utilities/AndroidUtils.h"
#include "core/utilities/CommandLineExt.h"
#include "core/utilities/ReflectionHelpers.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Asset.h"

using namespace engine;
using namespace Plotwright;

namespace {

class Vehicle : public Asset {
    ENGINE_CLASS(Vehicle, Asset)
    int wheels = 4;
};
ENGINE_FIELDS(Vehicle, wheels)

class Cart : public Vehicle {
    ENGINE_CLASS(Cart, Vehicle)
};
ENGINE_FIELDS(Cart)

class HandCart : public Cart {
    // Declares wheels a second time, so that one object holds two fields of that name.
    ENGINE_CLASS(HandCart, Cart)
    int wheels = 1;
};
ENGINE_FIELDS(HandCart, wheels)

}  // namespace

TEST(ReflectionHelpers, FindsTheClassesBelowAnother) {
    // Vehicle itself is left out, while HandCart is included although it is two levels down.
    EXPECT_EQ(ReflectionHelpers::GetAllDerivedTypes(Vehicle::ClassInfo()),
              (std::vector{&Cart::ClassInfo(), &HandCart::ClassInfo()}));
}

TEST(ReflectionHelpers, FindsTheFieldOfTheNearestClass) {
    const Class& cart = Cart::ClassInfo();
    const Class& handCart = HandCart::ClassInfo();
    ASSERT_TRUE(cart.FindField("wheels"));
    // A class's own members lie behind those of its base, so the greater offset shows that
    // HandCart's field was found and not Vehicle's.
    EXPECT_GT(handCart.FindField("wheels")->offset, cart.FindField("wheels")->offset);
}

TEST(CommandLineExt, RunsAProgramInItsFolderToTheEnd) {
    TestGame game;
    const std::string folder = game.game.options.content;
    // The shell takes the argument behind the script as $0, which names the file to write. The
    // file exists afterwards only if the argument stayed whole in spite of its blank, the folder
    // was the working one and the sleep was waited for.
    CommandLineExt::RunProcess("sh", folder, {"-c", "sleep 0.05; echo > \"$0\"", "two words"});
    EXPECT_TRUE(std::filesystem::exists(folder + "/two words"));
    CommandLineExt::RunProcess("there-is-no-such-program", folder, {});
    game.ExpectError("Run error");
    CommandLineExt::RunProcess("sh", folder + "/nowhere", {});
    game.ExpectError("Run error");
}

TEST(AndroidUtils, LogsEachPermission) {
    TestGame game;
    AndroidUtils::LogAndroidPermissions({{"android.permission.VIBRATE", "INTERNET"}});
    AndroidUtils::LogAndroidPermissions({});
    const std::string who = "AndroidUtils.LogAndroidPermissions: ";
    ASSERT_EQ(game.log.lines.size(), 3u);
    EXPECT_EQ(game.log.lines[1].text, who + "Requested Permission: INTERNET");
    EXPECT_EQ(game.log.lines[2].text, who + "No permissions found in manifest.");
}
