#pragma once

#include <initializer_list>
#include <string_view>
#include <utility>

namespace engine {

class Class;

// Says whose fixed, frame, late and quit steps come first. Classes have the order 0 unless they or
// the nearest of their bases are listed: below 0 they have their turn before the others, above 0
// after them. Within one order it goes by age.
//
//     const StepOrder order = {{"CutsceneTrigger", -1}};
//
// All of the game's stand in one list, src/core/managers/StepOrders.cpp.
class StepOrder {
public:
    StepOrder(std::initializer_list<std::pair<std::string_view, int>> orders);
    static int Of(const Class& componentClass);
};

}  // namespace engine
