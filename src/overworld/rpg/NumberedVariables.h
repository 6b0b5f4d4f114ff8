#pragma once

#include <string>

namespace Plotwright {

class GameVariable;

// The game variables that code and old event lists know by their place ("at") in
// game/variables/Switches.json and Numbers.json. None where there is no such variable.
GameVariable* FindSwitch(int index);
GameVariable* FindNumber(int index);
// What is wrong with a place that authored content gives for Numbers.json; empty: nothing.
std::string ProblemOfNumber(int index);

// How hard the player wants it, as chosen at the first fire.
enum class Difficulty { Painless, Normal, Pain };
Difficulty CurrentDifficulty();

// The value for the chosen difficulty.
template <class T>
T ByDifficulty(T painless, T normal, T pain) {
    const Difficulty difficulty = CurrentDifficulty();
    return difficulty == Difficulty::Painless ? painless
           : difficulty == Difficulty::Pain   ? pain
                                              : normal;
}

}  // namespace Plotwright
