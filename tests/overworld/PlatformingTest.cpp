/*
 * Tests events that take their commands from a shared common event and fill in values of their
 * own, such as how far to fall, how much it hurts or where to leap. The fixture draws a tall map
 * with the player and five events in the top row, writes the events' files and enters. Tests then
 * trigger an event's cutscene directly, wait for it to end, and compare the player's cell and the
 * actors' hit points. Positions add up from one use to the next, so the order of the calls
 * matters.
 */
#include <gtest/gtest.h>

#include "MapGame.h"
#include "battlers/ActorManager.h"
#include "commands/ChangeActorDataCommand.h"
#include "commands/SetMoveRouteCommand.h"

using namespace Plotwright;
using engine::Vector2Int;

namespace {

struct Platforming : MapGame {
    Platforming() : Platforming(std::vector<std::string>(20, "......")) {}

    // Triggers the cutscene itself, so the player need not stand on or beside the event. Returns
    // once the parser has finished, when the player's cell can be compared.
    void Use(const std::string& event) {
        Event(event).GetCurrentCutsceneTrigger()->TriggerCutscene();
        while (Event(event).cutsceneParser->isRunning()) RunFrames(1);
    }
    // Gives the commands of one type in the order of the scheme. The pointers belong to the
    // scheme, not to the caller.
    template <class T>
    std::vector<T*> CommandsOf(const std::string& event) {
        std::vector<T*> found;
        for (Command* command : Event(event).cutsceneGraph->cutsceneScheme->Commands())
            if (auto* match = dynamic_cast<T*>(command)) found.push_back(match);
        return found;
    }

private:
    explicit Platforming(std::vector<std::string> rows) {
        // The drawing puts the player at (0, 0) and the events A to E in the cells to the right.
        // The rows below are empty, with room for the 13 cells that the first test falls.
        rows[0] = "@ABCDE";
        Draw(101, rows);
        // The page has a start condition but no commands, so what an event does comes from its
        // platforming fields. These files must be written before Enter reads the map.
        auto write = [this](const std::string& name, const std::string& fields) {
            WriteContent(
                "maps/Map101/" + name + ".json",
                R"({"platforming": {)" + fields + R"(}, "pages": [{"starts": "PlayerTouch"}]})");
        };
        write(
            "A",
            R"("commonEvent": "Into the pit", "platformActionType": "FallPit", "fallDistance": 5)");
        // Uses the same common event as A with another distance, to show that one does not change
        // the other.
        write(
            "B",
            R"("commonEvent": "Into the pit", "platformActionType": "FallPit", "fallDistance": 3)");
        write(
            "C",
            R"("commonEvent": "Off the roof", "platformActionType": "FallDamage_typeA", "fallDistance": 2,
                      "fallDamagePage1": 7, "fallDamageAnimationPage1": "database/animations/Smoke.json")");
        write("D", R"("commonEvent": "Over the ramp", "platformActionType": "Motorcycle_Ramp",
                      "bikeDirIsLeft": true, "motorcycleJumpVector": [-3, 1])");
        // Has no common event behind its number. Entering reports it once, and the tests expect a
        // second message, of another wording, after that.
        write("E", R"("commonEvent": 9999, "platformActionType": "FallPit")");
        Enter(101);
        ExpectError("there is no common event 9999");
    }
};

}  // namespace

TEST(PlatformingEvents, FallAsFarAsEachOfThemSays) {
    Platforming game;
    game.ExpectError("commonEventId (9999) exceeds");
    // A is used again after B: a distance of 3 written into the shared common event would now show
    // as a fall of 3 instead of 5. Larger y is further down.
    for (auto [event, depth] : {std::pair("A", 5), {"B", 3}, {"A", 5}}) {
        const int before = game.Cell().y;
        game.Use(event);
        EXPECT_EQ(game.Cell().y - before, depth) << event;
    }
    // The one without a template does nothing, each time.
    game.Use("E");
    game.Use("E");
    // 5 + 3 + 5 = 13, so E has moved nobody.
    EXPECT_EQ(game.Cell(), Vector2Int(0, 13));
}

TEST(PlatformingEvents, HurtAndLeapAsTheySay) {
    Platforming game;
    game.ExpectError("commonEventId (9999) exceeds");
    ActorManager& actors = *ActorManager::Instance();
    const int hp = actors.GetActor(1)->hp;
    // A second member with no hit points left is in the party, to see that the fall's damage
    // passes over those who are already down.
    actors.SetActorIsInParty(2, true, true);
    actors.GetActor(2)->SetHp(0, true);
    game.Use("C");
    // The 7 comes from the event's field fallDamagePage1 and has been put into the command of the
    // common event.
    EXPECT_EQ(game.CommandsOf<ChangeActorDataCommand>("C").front()->setValue, 7);
    EXPECT_EQ(actors.GetActor(1)->hp, hp - 7);
    EXPECT_EQ(actors.GetActor(2)->hp, 0) << "a fall raises nobody";
    EXPECT_EQ(game.Cell(), Vector2Int(0, 2));
    // The jump leads from (0, 2) to (4, 2), which leaves room for a leap of three cells to the
    // left. The turn makes the player face away from the ramp's direction.
    game.Run(
        R"({"SetMoveRoute": {"who": "Player", "moves": [["Jump", [4, 0]], "TurnRight"], "waitForCompletion": true}})");
    game.RunSeconds(2);
    game.Use("D");
    EXPECT_EQ(game.Cell(), Vector2Int(4, 2)) << "the ramp only carries who comes from its side";
    game.Run(R"({"SetMoveRoute": {"who": "Player", "moves": ["TurnLeft"]}})");
    game.RunFrames(5);
    game.Use("D");
    // Facing left now, the player is carried by the ramp's vector: (4, 2) plus (-3, 1).
    EXPECT_EQ(game.Cell(), Vector2Int(1, 3));
}
