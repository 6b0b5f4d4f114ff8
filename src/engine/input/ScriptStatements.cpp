// The player's hands in play scripts; docs/play-scripts.md explains the statements.

#include "engine/input/ScriptStatements.h"

#include <stdexcept>

#include "engine/input/Input.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

using Line = PlayScript::Line;
using Progress = PlayScript::Progress;

Vector2 MiddleOf(const SceneObject& object) {
    const auto* rectangle = object.GetComponent<RectTransform>();
    // Without a rectangle there is no area whose middle could be touched.
    if (!rectangle) throw std::runtime_error(object.Path() + " isn't on a canvas");
    return rectangle->ToWindow(rectangle->Area().Center());
}

// Compares from the last name upwards. With "Rows/Fight" and an object Fight, "/Fight" is cut off,
// which leaves "Rows" for the parent to match. The slash in the comparison keeps "BigFight" from
// passing for "Fight". It fails when the parents run out before the path does.
bool PathEndsWith(const SceneObject* object, std::string_view end) {
    for (; object; object = object->Parent()) {
        if (end == object->name) return true;
        if (!end.ends_with("/" + object->name)) return false;
        end.remove_suffix(object->name.size() + 1);
    }
    return false;
}

// By its path, or by its end, "Rows/Fight": the first that can be seen, or else the first at all.
const SceneObject* FindOnCanvas(const std::string& path) {
    const SceneObject* named = Scenes::FindObject(path);
    // A word without a slash isn't searched for by its end, so a number like "100" soon comes back
    // as no object and can be read as a coordinate.
    if (named || path.find('/') == path.npos) return named;
    const SceneObject* hidden = nullptr;
    for (const RectTransform* rectangle : Scenes::FindComponents<RectTransform>(true)) {
        const SceneObject* object = rectangle->Owner();
        if (!PathEndsWith(object, path)) continue;
        // An object that is active but faded out entirely counts as hidden, and is kept only in
        // case no visible one follows.
        if (object->IsActive() && CanvasGroup::At(*object).alpha > 0) return object;
        if (!hidden) hidden = object;
    }
    return hidden;
}

// The position that begins at this word, which moves on behind it: "100 200", "selected", or the
// path of an object on a canvas, whose middle it is.
Vector2 TakePosition(const Line& line, size_t& word) {
    // The word is stepped over before the place is worked out, so the caller finds `word` behind
    // the position in each of the cases.
    if (line[word] == "selected") return ++word, PlaceOfSelected();
    if (const SceneObject* object = FindOnCanvas(line[word])) return ++word, MiddleOf(*object);
    // A number has no slash, so this was meant as a path; the error names it, where reading it as
    // a number would hide the mistake.
    if (line[word].find('/') != std::string::npos)
        throw std::runtime_error("there is no object \"" + line[word] + "\"");
    // Two words are taken: from word 1 of "touch 100 200" it moves on to 3 and reads the numbers
    // at 1 and 2.
    word += 2;
    return {line.Number(word - 2), line.Number(word - 1)};
}

// Checks the name before it is used, so that a misspelt control stops the script with a message.
const std::string& Control(const Line& line) {
    if (!ControlPath(line[1]).kind && !Input::Current().FindAction(line[1]))
        throw std::runtime_error("\"" + line[1] + "\" is neither an action nor a control");
    return line[1];
}

// Goes down in the statement's first frame and up when it runs again, so the game has a frame in
// which to see it pressed.
Progress Press(const Line& line) {
    Input::Current().Press(Control(line), line.framesSoFar == 0 ? 1 : 0);
    return line.framesSoFar == 0 ? Progress::Waits : Progress::Done;
}

// hold Accept [for 2 seconds]
Progress Hold(const Line& line) {
    // Pressed once, at the start. The name is checked here too, which is why the release below
    // takes the word as it is.
    if (line.framesSoFar == 0) Input::Current().Press(Control(line));
    // Without "for" the statement ends with the control still down, until a `release` lets go of
    // it.
    if (line[2] != "for") return Progress::Done;
    if (!line.HasLasted(3)) return Progress::Waits;
    Input::Current().Release(line[1]);
    return Progress::Done;
}

Progress Release(const Line& line) {
    Input::Current().Release(Control(line));
    return Progress::Done;
}

Progress Type(const Line& line) {
    Input::Current().Type(line[1]);
    return Progress::Done;
}

struct Way {
    Vector2 from, to;
};

// 100 200 [to 300 200] [and ...] [over 20 frames]
std::vector<Way> Ways(const Line& line, float& frames) {
    std::vector<Way> ways;
    // The loop's own step skips the "and". In "100 200 to 300 200 and 50 60" the first way leaves
    // `word` at the "and", 6, and the next begins at 7.
    for (size_t word = 1; word < line.words.size(); ++word) {
        Vector2 from = TakePosition(line, word);
        // A way without "to" ends where it begins, so its finger rests there.
        ways.push_back({from, line[word] == "to" ? TakePosition(line, ++word) : from});
        if (line[word] == "over") {
            // Replaces the caller's number of frames. It ends the line: what stands behind it
            // isn't read.
            frames = line.Number(word + 1);
            break;
        }
        if (!line[word].empty() && line[word] != "and")
            throw std::runtime_error("unexpected: \"" + line[word] + "\"");
    }
    return ways;
}

// Each way has a finger of its own. They go down at once, move, and are lifted at once.
Progress MoveFingers(const Line& line, float frames) {
    // Read anew each time the statement runs, so a way that names an object follows it if it
    // moves.
    std::vector<Way> ways = Ways(line, frames);
    // With 10 frames the fingers are at part 0 in frame 0, at 0.5 in frame 5 and at their ends in
    // frame 10, and are lifted after that. With 0 they touch in frame 0 and are lifted in the
    // next.
    bool done = line.framesSoFar > frames;
    for (size_t i = 0; i < ways.size(); ++i) {
        int finger = static_cast<int>(i);
        // The check avoids dividing by zero for a plain `touch`.
        float part = frames > 0 ? line.framesSoFar / frames : 0;
        if (done)
            Input::Current().Lift(finger);
        else
            Input::Current().Touch(finger, ways[i].from + (ways[i].to - ways[i].from) * part);
    }
    return done ? Progress::Done : Progress::Waits;
}

// click 100 200: with the mouse, as long as `touch` does
Progress Click(const Line& line) {
    Input& input = Input::Current();
    InputDevice& mouse = input.Reach(DeviceKind::Mouse);
    size_t word = 1;
    // The mouse is moved before its button goes down, so that the press lands at the new place.
    if (line.framesSoFar == 0) input.Report(mouse, "position", TakePosition(line, word));
    input.Report(mouse, "leftButton", Vector2(line.framesSoFar == 0 ? 1 : 0, 0));
    return line.framesSoFar == 0 ? Progress::Waits : Progress::Done;
}

// finger 1 at 100 200, and later: finger 1 up
Progress Finger(const Line& line) {
    int finger = static_cast<int>(line.Number(1));
    // The position begins behind "finger 1 at".
    size_t word = 3;
    if (line[2] == "up")
        Input::Current().Lift(finger);
    else if (line[2] == "at")
        Input::Current().Touch(finger, TakePosition(line, word));
    else
        throw std::runtime_error("a finger is at a position, or up");
    return Progress::Done;
}

// The statements are added while this constant is initialised. The chain would stop at the first
// that returned false. `touch` and `drag` differ only in how many frames they take when the line
// doesn't say: 0 or 10.
[[maybe_unused]] const bool added =
    PlayScript::AddStatement("press", Press) && PlayScript::AddStatement("hold", Hold) &&
    PlayScript::AddStatement("release", Release) && PlayScript::AddStatement("type", Type) &&
    PlayScript::AddStatement("finger", Finger) && PlayScript::AddStatement("click", Click) &&
    PlayScript::AddStatement("touch", [](const Line& line) { return MoveFingers(line, 0); }) &&
    PlayScript::AddStatement("drag", [](const Line& line) { return MoveFingers(line, 10); });

}  // namespace

Vector2 PlaceOfSelected() {
    const SceneObject* selected =
        EventSystem::Current() ? EventSystem::Current()->Selected() : nullptr;
    // Half the size is the middle: 400, 300 in a window of 800 by 600.
    return selected ? MiddleOf(*selected) : Game::Current().window->Size() * 0.5f;
}

}  // namespace engine
