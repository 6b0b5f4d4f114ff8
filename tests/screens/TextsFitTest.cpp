// Every term on a screen fits into its place, in all languages.

#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "core/ui_states/UIStateController.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "screens/options/OptionsMenuUIState.h"
#include "screens/title/MainMenuUIState.h"
#include "screens/widgets/TextTermSetter.h"
#include "services/localization/LocalizationManager.h"
#include "ui/options/UILeftRightSelector.h"

using namespace engine;
using namespace Plotwright;

namespace {

// Lays the text out afresh with the label's own settings instead of reading what the label shows,
// so texts that aren't on screen can be measured too. Text that had to shrink below 12 to fit
// counts as a failure.
void ExpectFit(const Label& label, const std::string& text) {
    constexpr float smallest = 12;  // that can still be read on a phone
    const Vector2 room = label.Rectangle().Size();
    TextLayout layout;
    layout.LayOut(text,
                  {label.font, label.size, label.smallestSize, label.lineSpacing,
                   label.horizontalAlignment, label.verticalAlignment, label.wraps},
                  room);
    const std::string what = label.Owner()->Path() + ": " + text;
    EXPECT_GE(layout.Size(), smallest) << what;
    EXPECT_LE(layout.RenderedSize().x, room.x + 1) << what;
    // Height is judged for labels that wrap and skipped for the rest. The extra pixel leaves room
    // for rounding.
    EXPECT_TRUE(!label.wraps || layout.RenderedSize().y <= room.y + 1) << what;
}

}  // namespace

TEST(Screens, HaveRoomForTheirTextsInAllLanguages) {
    GameWithManagers game;
    game.RunSeconds(0.5);
    UIStateController::Instance()->SetUIState(MainMenuUIState::Instance(), false, true);
    game.RunFrames(2);
    UIStateController::Instance()->SetUIState(OptionsMenuUIState::Instance(), false, true);
    game.RunFrames(5);
    SceneObject& root = *Scenes::FindObject("GameManagement");
    LocalizationManager& localization = *LocalizationManager::Instance();
    for (ExtendedSystemLanguage language : localization.GetSupportedLanguagesESL()) {
        SCOPED_TRACE(EnumName(language));
        localization.SetCurrentLanguage(language);
        // The labels get a moment to take on the new language before their texts are read.
        game.RunFrames(2);
        for (const auto* setter : root.GetComponentsInChildren<TextTermSetter>())
            if (const auto* label = setter->Owner()->GetComponent<Label>())
                ExpectFit(*label, label->text);
        // A selector shows one of its options at a time, so the others are tried in the room of
        // the label that displays them.
        for (const auto* row : root.GetComponentsInChildren<UILeftRightSelector>())
            for (const std::string& option : row->options) ExpectFit(*row->displayText, option);
    }
}
