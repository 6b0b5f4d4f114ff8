// Everything that people say fits into the message window, in all languages.

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "Folders.h"
#include "GameWithManagers.h"
#include "engine/data/Json.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "services/localization/LocalizationManager.h"
#include "ui/text/TextTyper.h"
#include "ui/text/TypedText.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct Message {
    // The key finds the translation, english stands in where there is none, and place tells a
    // failure where the text is.
    std::string key, english, place;
    bool hasFace;
};

// Goes through the whole tree and also into what a ShowText holds, so messages are found at any
// depth.
void Collect(Json from, std::vector<Message>& messages) {
    if (from.IsObject() && from["ShowText"]) {
        const Json said = from["ShowText"];
        // A ShowText is either the text itself or an object with the text under dialogueString.
        // The first entry is the English words and the second the key; a text without a key is
        // passed over.
        const Json text = said.IsList() ? said : said["dialogueString"];
        if (text.IsList() && text.Count() > 1)
            messages.push_back({std::string((*++text.begin()).Text()),
                                std::string((*text.begin()).Text()), said.Place(),
                                bool(said["faceGraphicKey"])});
    }
    if (from.IsObject() || from.IsList())
        for (Json each : from) Collect(each, messages);
}

// Codes that take no room, and what a name or a number may take.
std::string WithoutCodes(std::string text) {
    // Each pattern looks for two backslashes, as they stand in the text. \\N[12] becomes "Ember",
    // \\G becomes "G" and \\. vanishes.
    static const std::regex rests(R"(\\\\[.|!^{}<>])"), values(R"(\\\\[VNP]\[\d+\])"),
        currency(R"(\\\\G)");
    text = std::regex_replace(text, rests, "");
    text = std::regex_replace(text, values, "Ember");
    return std::regex_replace(text, currency, "G");
}

}  // namespace

TEST(Messages, FitIntoThreeLinesInAllLanguages) {
    std::vector<Message> messages;
    for (const auto& file : std::filesystem::recursive_directory_iterator(tests::ContentFolder()))
        if (file.path().extension() == ".json")
            if (auto document = JsonDocument::FromFile(file.path(), file.path().filename()))
                Collect(document->root(), messages);
    // Guards against a walk that finds next to nothing, with which the loops below would pass.
    ASSERT_GT(messages.size(), 100u);

    GameWithManagers game;
    game.RunFrames(2);
    RPGDialogueBoxManager& window = *RPGDialogueBoxManager::Instance();
    const Label& label = *window.textContainer->typer->targetText;
    Vector2 rooms[2];
    for (bool hasFace : {false, true}) {
        RPGDialogueData data;
        data.dialogueString = LocalizedString("Hello!");
        data.dialogueString.p_lockRefresh = true;
        if (hasFace) data.faceGraphicKey = "Ember";
        window.StartRoutine(window.TypeText(data, false, nullptr, false));
        game.RunSeconds(1);
        // The room is taken from a message really shown, with and without a face, since the face
        // narrows the label.
        rooms[hasFace] = label.Rectangle().Size();
        Input::Current().Press("Accept");
        game.RunFrames(1);
        Input::Current().Release("Accept");
        game.RunSeconds(1);
    }
    ASSERT_LT(rooms[true].x, rooms[false].x);

    TextLayout layout;
    for (ExtendedSystemLanguage language :
         LocalizationManager::Instance()->GetSupportedLanguagesESL()) {
        LocalizationManager::Instance()->SetCurrentLanguage(language);
        game.RunFrames(2);
        for (const Message& message : messages) {
            const auto text = LocalizationManager::GetStringByLanguage(message.key, language);
            // Laid out with the label's own settings but without showing it, and in English where
            // the language lacks the text.
            layout.LayOut(WithoutCodes(text.value_or(message.english)),
                          {label.font, label.size, label.smallestSize, label.lineSpacing,
                           label.horizontalAlignment, label.verticalAlignment, label.wraps},
                          rooms[message.hasFace]);
            EXPECT_LE(layout.Lines().size(), 3u)
                << message.place << " in " << EnumName(language) << ": " << text.value_or("");
        }
    }
}
