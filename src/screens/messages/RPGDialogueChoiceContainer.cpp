/*
 * Fills the box of choices with one row per answer, brings the box in and finds it a place next to
 * the message. Rows are made once and used again, so PrepareChoices has to run first: it settles
 * which rows show and how they link, and AppearWithChoices then types into those same rows by
 * index. Placing starts from the message's box, is then fitted to the screen's width and gives way
 * to the name box last, each step working on the position that the one before it left.
 */
#include "screens/messages/RPGDialogueChoiceContainer.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "ui/UIStaticFunctions.h"
#include "ui/text/DialogueChoiceSubcontainer.h"

namespace Plotwright {

ENGINE_FIELDS(RPGDialogueChoiceContainer)

// --- Rows

bool RPGDialogueChoiceContainer::PrepareChoices(const RPGDialogueChoiceData& choiceData) {
    // AddRow uses the template and the component in it without a check, so both are tested before
    // any row is made.
    const engine::Template* row = dialogueChoiceSubcontainerTemplate;
    if (!row || !row->Original()->GetComponentInChildren<DialogueChoiceSubcontainer>(true)) {
        engine::LogError(row ? "The dialogueChoiceSubcontainerPrefab has no "
                               "DialogueChoiceSubcontainer on itself or on any child"
                             : "No row template has been assigned: no choice rows can be created",
                         this);
        return false;
    }
    const std::vector<std::string> texts = choiceData.GetChoicesStringArray();
    const int count = static_cast<int>(texts.size());
    while (static_cast<int>(choiceSubcontainers.size()) < count) AddRow();
    // Rows from an earlier, longer list are visited too: with five rows and three texts, rows 3
    // and 4 are switched off and kept for later.
    for (int i = 0; i < static_cast<int>(choiceSubcontainers.size()); ++i) {
        DialogueChoiceSubcontainer& each = *choiceSubcontainers[static_cast<size_t>(i)];
        each.Owner()->SetActive(i < count);
        if (i >= count) continue;
        engine::Label& label = *each.typer->targetText;
        label.size = static_cast<float>(RPGDialogueBoxManager::Instance()->curTextSize());
        // Typed answers start out empty, because AppearWithChoices writes them one by one once the
        // box is there.
        label.text = typeChoices ? "" : texts[static_cast<size_t>(i)];
    }
    LinkRows(count);
    return true;
}

void RPGDialogueChoiceContainer::AddRow() {
    engine::SceneObject* object = dialogueChoiceSubcontainerTemplate->Create(Owner());
    auto* row = object->GetComponentInChildren<DialogueChoiceSubcontainer>(true);
    row->dialogueContainer = this;
    // Taken before the push, so it equals the row's place in the list: the first row gets index 0
    // but the name "Choice (1)".
    row->choiceIndex = static_cast<int>(choiceSubcontainers.size());
    choiceSubcontainers.push_back(row);
    object->name = "Choice (" + std::to_string(choiceSubcontainers.size()) + ")";
}

// The last one leads on to the first.
void RPGDialogueChoiceContainer::LinkRows(int count) {
    // Adding count keeps the remainder from going negative: of three rows, row 0 gets (-1 + 3) % 3
    // = 2 before it, and row 2 gets (3 + 3) % 3 = 0 after it. A single row links to nothing rather
    // than to itself.
    for (int i = 0; i < count; ++i) {
        auto button = [&](int at) -> engine::Button* {
            return count > 1
                       ? choiceSubcontainers[static_cast<size_t>((at + count) % count)]->button
                       : nullptr;
        };
        UIStaticFunctions::SetSelectableNavigation(
            choiceSubcontainers[static_cast<size_t>(i)]->button, button(i - 1), button(i + 1),
            nullptr, nullptr);
    }
}

void RPGDialogueChoiceContainer::LockDialogueChoiceSubmitAudio(bool setLocked) {
    // Hidden rows are covered as well, and a row without a MenuButtonElement is passed over.
    for (const DialogueChoiceSubcontainer* row : choiceSubcontainers)
        if (auto* element = row->button->Owner()->GetComponent<MenuButtonElement>())
            element->lockSubmit = setLocked;
}

// --- Appearing

engine::Routine RPGDialogueChoiceContainer::AppearWithChoices(
    const RPGDialogueChoiceData& choiceData, const RPGDialogueContainer& referencePosContainer,
    std::shared_ptr<CutsceneContext> context) {
    // choiceData is a reference that is read again after Appear, so the caller must keep it alive
    // until the routine ends.
    SetInitialContents("", false);
    PositionContainerRelativeTo(referencePosContainer, Side::Right);
    co_await Appear(true, true);
    if (!typeChoices) co_return;
    const std::vector<std::string> texts = choiceData.GetChoicesStringArray();
    for (size_t i = 0; i < texts.size(); ++i) {
        co_await choiceSubcontainers[i]->typer->TypeText(texts[i], context);
        // The wait follows the last answer too, and a negative delay counts as none.
        co_await engine::WaitSeconds(std::max(delayBetweenTypedChoices, 0.0f));
    }
}

void RPGDialogueChoiceContainer::PositionContainerRelativeTo(
    const RPGDialogueContainer& referencePosContainer, Side boxAlignment) {
    if (referencePosContainer.state != State::Visible) {
        containerRectTransform->SetAnchoredPosition({});
        return FitWithinScreenBounds();
    }
    const auto& window = *RPGDialogueBoxManager::Instance();
    const float screenHeight = window.referenceResolution().y;
    const engine::RectTransform& reference = *referencePosContainer.containerRectTransform;
    const engine::Vector2 text = reference.Size(), size = containerRectTransform->Size();
    engine::Vector2 place = reference.AnchoredPosition();

    const auto* nameBox = window.nameboxContainer.Get();
    using NameSide = RPGNameboxContainer::NameBoxFinalXPosition;
    if (nameBox && boxAlignment == Side::Left && nameBox->finalXPos() == NameSide::Left)
        boxAlignment = Side::Right;
    else if (nameBox && boxAlignment == Side::Right && nameBox->finalXPos() == NameSide::Right)
        boxAlignment = Side::Left;
    // Lines up the outer edges: beside a text 400 wide, a box 100 wide moves by 150, so both end
    // 200 from the text's middle.
    if (boxAlignment == Side::Left) place.x -= (text.x - size.x) / 2;
    if (boxAlignment == Side::Right) place.x += (text.x - size.x) / 2;

    using Position = RPGDialogueContainer::Position;
    // Here the text's place is its middle, and half of both heights sets the boxes edge to edge:
    // above a text in the lower half, otherwise below it. At the top or bottom the place counts
    // from that edge and is converted to the middle. On a screen 400 high, with a text of 100 at
    // the top and a box of 60, that gives 170 - 100 = 70, so the box's upper edge meets the text's
    // lower one at 100.
    if (referencePosContainer.isOverridePosition() ||
        referencePosContainer.curPosition() == Position::Middle)
        place.y += (size.y + text.y) / 2 * (place.y < 0 ? 1 : -1);
    else if (referencePosContainer.curPosition() == Position::Top)
        place.y += (screenHeight - size.y) / 2 - text.y;
    else
        place.y += text.y - (screenHeight - size.y) / 2;
    // Fitting comes before the test against the name, since it can move the box sideways.
    containerRectTransform->SetAnchoredPosition(place);
    FitWithinScreenBounds();
    if (nameBox && nameBox->inUse) StandClearOf(*nameBox);
}

// Long answers would cover the name, which stands on the same side of the text.
void RPGDialogueChoiceContainer::StandClearOf(const RPGNameboxContainer& nameBox) {
    const engine::RectTransform& name = *nameBox.containerRectTransform;
    const engine::Vector2 apart = (containerRectTransform->Size() + name.Size()) / 2;
    engine::Vector2 place = containerRectTransform->AnchoredPosition();
    const engine::Vector2 between = place - name.AnchoredPosition();
    // The boxes overlap only if they are closer than apart on both axes; touching edges don't
    // count.
    if (std::abs(between.x) >= apart.x || std::abs(between.y) >= apart.y) return;
    const bool isOverText = nameBox.finalYPos() == RPGNameboxContainer::NameBoxFinalYPosition::Top;
    place.y = name.AnchoredPosition().y + (isOverText ? apart.y : -apart.y);
    PlaceAt(place);
}

void RPGDialogueChoiceContainer::FitWithinScreenBounds() {
    const float screen = RPGDialogueBoxManager::Instance()->referenceResolution().x;
    const float width = containerRectTransform->Size().x;
    // On a screen 800 wide, a box of 300 may go 250 to either side. A box of 1000 would give -100;
    // the 0 centres it and keeps the bounds of std::clamp in order.
    const float farthest = std::max((screen - width) / 2, 0.0f);
    engine::Vector2 place = containerRectTransform->AnchoredPosition();
    place.x = std::clamp(place.x, -farthest, farthest);
    PlaceAt(place);
    // Squeezes a box that is too wide, 800 / 1000 = 0.8, and goes back to 1 for the next one that
    // fits.
    Owner()->local.scale.x = std::min(screen / width, 1.0f);
}

}  // namespace Plotwright
