#include "engine/ui/Image.h"

#include <gtest/gtest.h>

#include "GalleryGame.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Picture.h"

using namespace engine;

namespace {

// The gallery's colours, by what they are called in its make-art.py.
std::string NameOf(Color color) {
    const std::pair<const char*, Color> names[] = {
        {"ink", {34, 28, 40}},    {"night", {52, 46, 74}},     {"dusk", {78, 70, 106}},
        {"wood", {122, 82, 58}},  {"tallow", {232, 196, 118}}, {"cream", {250, 240, 214}},
        {"ember", {196, 72, 66}}, {"peach", {236, 132, 92}}};
    for (const auto& [name, bytes] : names) {
        const Color off = color * 255 - bytes;
        if (std::abs(off.r) + std::abs(off.g) + std::abs(off.b) < 3) return name;
    }
    return "mixed";
}

}  // namespace

TEST(Image, ShowsWhatTheGalleryIsMadeFor) {
    GalleryGame game;
    const Bitmap seen = game.game.picture->Read();
    struct Case {
        const char* object;
        int x, y;  // from its middle
        const char* color;
    } cases[] = {
        // A border stays one pixel wide, whatever the size.
        {"Pictures/Border/Object", -24, 0, "tallow"},
        {"Pictures/Border/Object", -23, 0, "dusk"},
        {"Pictures/Border/Object", 0, 16, "tallow"},
        {"Pictures/Border/Object", 0, 15, "dusk"},
        // In its own shape it is as high as its rectangle, and no wider.
        {"Pictures/Aspect/Object", 0, 0, "cream"},
        {"Pictures/Aspect/Object", 14, 0, "night"},
        {"Pictures/Stretched/Object", 14, 0, "peach"},
        // Filled to 0.6 from the left and from below, and to 0.7 clockwise from the top.
        {"Pictures/Across/Object", 2, -7, "ember"},
        {"Pictures/Across/Object", 4, -7, "mixed"},
        {"Pictures/Up/Object", -7, 2, "ember"},
        {"Pictures/Up/Object", -7, 4, "mixed"},
        {"Pictures/Around/Object", 12, 0, "tallow"},
        {"Pictures/Around/Object", 0, -13, "tallow"},
        {"Pictures/Around/Object", -13, 1, "mixed"},
        // Within a mask, and around one.
        {"Masks/Window/Object", 29, 0, "peach"},
        {"Masks/Window/Object", 31, 0, "night"},
        {"Masks/CutOut/Object", 19, 0, "night"},
        {"Masks/CutOut/Object", 21, 0, "dusk"},
    };
    for (const Case& each : cases) {
        const Vector3 middle = game.Find<Image>(each.object).Owner()->Position();
        const Color color = seen.ColorAt(int(middle.x) + each.x, int(middle.y) + each.y);
        EXPECT_EQ(NameOf(color), each.color) << each.object << " at " << each.x << ", " << each.y;
    }
}

TEST(Image, MultipliesItsOwnItsTintsAndItsGroupsAlpha) {
    GalleryGame game;
    auto& image = game.Find<Image>("Pictures/Faded/Object");  // in a group of 0.4
    image.sprite = nullptr;
    image.color.a = 0.5f;
    image.FadeAlpha(0, 0.15f);
    image.FadeAlpha(0.5f, 0.1f);  // in place of the other one
    game.RunSeconds(0.2);
    const Vector3 middle = image.Owner()->Position();
    const Color color = game.game.picture->Read().ColorAt(int(middle.x), int(middle.y));
    EXPECT_NEAR(color.r, 52 / 255.0f * 0.9f + 0.1f, 0.01f);
}
