#pragma once

#include "engine/text/TextStyle.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// What someone says to the player. A file may write just the text.
struct DialogueData {
    ENGINE_RECORD(DialogueData)

    LocalizedString dialogueString;
    engine::HorizontalAlignment horizontalAlignment = engine::HorizontalAlignment::Left;
    engine::VerticalAlignment verticalAlignment = engine::VerticalAlignment::Top;
    bool endWithPlayerInput = true;  // otherwise it ends by itself, so many seconds later
    float autoEndDelay = 1;

    virtual ~DialogueData() = default;
    virtual std::string GetFinalDialogueString() const { return dialogueString; }

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
