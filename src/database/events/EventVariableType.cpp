/*
 * Turns the letter of a self switch into its enum value.
 */
#include "database/events/EventVariableType.h"

#include "engine/kernel/Log.h"

namespace Plotwright {

// Setting bit 0x20 makes a letter small: "B" becomes 'b', which matches number 2, SelfSwitchB. The
// four switches must therefore keep the values 1 to 4.
EventVariableType EventVariableTypeExtensions::FromString(std::string_view letter) {
    if (letter.size() == 1)
        for (int number = 1; number <= 4; ++number)
            if ((letter[0] | 0x20) == 'a' + number - 1)
                return static_cast<EventVariableType>(number);
    engine::LogError("Umimplemented EventVariableTypeExtensions.FromString. Returning Undefined.");
    return EventVariableType::Undefined;
}

}  // namespace Plotwright
