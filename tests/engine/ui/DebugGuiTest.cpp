/*
 * Builds a row of controls in a subscribed pass and checks which of them a touch or a click
 * reaches. The pass runs anew with the frames, so one frame must have laid the row out before
 * anything can be hit.
 */
#include "engine/ui/DebugGui.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/input/Input.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/UserInterface.h"

using namespace engine;

TEST(DebugGui, ReportsAClickToTheNextPassOnly) {
    TestGame game;
    InputModule& listener = game.Make<InputModule>();
    std::string clicked;
    game.game.ui->debugGui.pass.Subscribe(&listener, [&](DebugGui& gui) {
        gui.BeginArea({10, 10, 600, 50});
        gui.BeginRow();
        gui.Label("Debug");
        gui.Space(20);
        for (const char* text : {"First", "Second"})
            if (gui.Button(text)) clicked += text;
        gui.End();
        // Closes the area; the End before it closes the row.
        gui.End();
    });
    game.RunFrames(1);
    // The second one ends where the area does.
    Input::Current().Touch(0, {605, 832 - 15});
    // The finger rests for three frames, yet the button reports once. Areas count from the top and
    // touches from the bottom of the window, hence 832 - 15.
    game.RunFrames(3);
    EXPECT_EQ(clicked, "Second");
    Input::Current().Lift(0);
    game.RunFrames(1);
    Input::Current().Touch(0, {15, 832 - 15});
    game.RunFrames(3);
    EXPECT_EQ(clicked, "Second") << "a label isn't a button";
}

TEST(DebugGui, MakesARowSmallerThatIsTooLongForTheWindow) {
    TestGame game;
    InputModule& listener = game.Make<InputModule>();
    game.game.ui->debugGui.pass.Subscribe(&listener, [](DebugGui& gui) {
        gui.BeginArea({0, 0, 100, 50});
        gui.BeginRow();
        for (const char* text : {"Quite a long text", "Another text as long"}) gui.Button(text);
        gui.End();
        gui.End();
    });
    game.RunFrames(1);
    DebugGui& gui = game.game.ui->debugGui;
    // Just inside the area's width of 100, and below just outside: the row was shrunk to fit.
    EXPECT_TRUE(gui.Click({99, 831}));
    EXPECT_FALSE(gui.Click({101, 831}));
}
