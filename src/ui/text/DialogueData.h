#pragma once

#include "services/localization/LocalizedString.h"

namespace Plotwright {

// What someone says to the player. A file may write just the text.
struct DialogueData {
    ENGINE_RECORD(DialogueData)

    LocalizedString dialogueString;

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
