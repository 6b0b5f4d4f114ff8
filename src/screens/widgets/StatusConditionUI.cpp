/*
 * Lists a battler's states in rows and its changed parameters in a single label, both as rich text
 * with colours and sprites. RefreshStatusList lets ListStates and ListBuffs fill their parts, then
 * uses their counts to choose between the lists, the "none" element and hiding the whole panel.
 * The rows are a fixed set, reused at each refresh.
 */
#include "screens/widgets/StatusConditionUI.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"

namespace Plotwright {

ENGINE_FIELDS(StatusConditionUI::StatusElement, row, statusNameText, statusInfoText,
              statusIconImage)
ENGINE_FIELDS(StatusConditionUI, positiveEffectColor, negativeEffectColor, positiveIconColor,
              negativeIconColor, statusUITitle, statusTitleText, statusReference, statusElements,
              noneStatusElement, noneText, noneReference, overflowText, buffElement, buffText,
              positiveBuffSprite, negativeBuffSprite, singleBuffFontSize, multiBuffFontSize)

namespace {

// Clamping keeps each part to two digits, so the text fits its eight characters with the closing
// zero. (1, 0.5, 0) gives "#FF8000".
std::string Hex(engine::Color color) {
    auto part = [](float value) {
        return static_cast<int>(std::lround(std::clamp(value, 0.0f, 1.0f) * 255));
    };
    char text[8];
    std::snprintf(text, sizeof text, "#%02X%02X%02X", part(color.r), part(color.g), part(color.b));
    return text;
}

// Cuts commas and blanks off the end: "A, B, " becomes "A, B". A text of nothing else becomes
// empty.
void TrimList(std::string& text) { text.erase(text.find_last_not_of(", ") + 1); }

void Show(engine::SceneObject* object, bool isShown) {
    if (object) object->SetActive(isShown);
}

}  // namespace

void StatusConditionUI::DisableStatusList() { Owner()->SetActive(false); }

void StatusConditionUI::RefreshStatusList(const BattleSystem::Battler* battler) {
    Owner()->SetActive(battler);
    if (!battler) return;
    const TermsDatabase& terms = *TermsDatabase::Instance();
    Show(statusUITitle, battler->IsActor());
    if (statusTitleText) statusTitleText->text = terms.GetString(statusReference);

    bool isOverfull = false;
    const size_t listed = ListStates(*battler, isOverfull);
    const int buffs = ListBuffs(*battler);
    const bool isWell = listed == 0 && buffs == 0;
    if (noneText) noneText->text = terms.GetString(noneReference);
    Show(noneStatusElement, isWell && battler->IsActor());
    Show(overflowText, isOverfull);
    // With nothing to list, the panel stays only for an actor and only if there is a "none"
    // element to show.
    if (isWell && !(battler->IsActor() && noneStatusElement)) return DisableStatusList();
    // Comes last, when texts and visible rows are settled.
    engine::UpdateLayout();
}

// --- States

size_t StatusConditionUI::ListStates(const BattleSystem::Battler& battler, bool& isOverfull) {
    size_t listed = 0;
    for (const auto& active : battler.activeStates()) {
        const StateData* state = active.stateData();
        // Skipped states take up no row.
        if (!state || state->id == BattleSystem::UndyingStateID) continue;
        // True only once a further state turns up with all rows taken: with three rows filled, a
        // fourth state sets it and ends the loop.
        if ((isOverfull = listed == statusElements.size())) break;
        // Adds 0 for a state that isn't listed, so the next one gets the same row and the filled
        // rows stay together at the top.
        listed += ListState(*state, statusElements[listed]);
    }
    for (size_t i = 0; i < statusElements.size(); ++i) Show(statusElements[i].row, i < listed);
    return listed;
}

// A state of which there is nothing to tell isn't listed.
bool StatusConditionUI::ListState(const StateData& state, const StatusElement& row) const {
    if (state.stateDisplayInfos.empty()) return false;
    row.statusIconImage->sprite = state.icon;
    row.statusNameText->text = state.GetStateName();
    // A reference to the label's own text, which is therefore built in place and has to be cleared
    // first.
    std::string& text = row.statusInfoText->text;
    text.clear();
    for (const StateDisplayInfo& info : state.stateDisplayInfos) {
        text += "<color=" + Hex(info.positive ? positiveEffectColor : negativeEffectColor) + ">";
        for (const TermReference& term : info.termReferences)
            text += TermsDatabase::Instance()->GetString(term) + ", ";
        // Drops the comma after the last term, so that the icon follows it directly; the comma
        // between two infos is added after the icon.
        TrimList(text);
        if (info.Icon) text += IconTag(info.Icon, info.positive);
        text += ", ";
    }
    TrimList(text);
    return true;
}

std::string StatusConditionUI::IconTag(const engine::Sprite* icon, bool positive) const {
    return "<sprite name=\"" + (icon ? icon->Name() : "") +
           "\" color=" + Hex(positive ? positiveIconColor : negativeIconColor) + ">";
}

// --- Buffs

int StatusConditionUI::ListBuffs(const BattleSystem::Battler& battler) {
    std::string text;
    int count = 0;
    for (size_t i = 0; i < battler.buffs.size(); ++i) {
        // The index is the parameter, the sign picks the sprite and the size gives the number of
        // icons: -2 gives the parameter's name and two negative icons.
        const int level = battler.buffs[i];
        if (level == 0) continue;
        if (count++) text += "  ";
        text += TermsDatabase::Instance()->GetParameterTermString(static_cast<int>(i));
        const engine::Sprite* icon = level > 0 ? positiveBuffSprite : negativeBuffSprite;
        for (int n = std::abs(level); n > 0; --n) text += IconTag(icon, level > 0);
    }
    if (buffText) {
        buffText->text = text;
        buffText->size = count == 1 ? singleBuffFontSize : multiBuffFontSize;
    }
    Show(buffElement, count > 0);
    return count;
}

}  // namespace Plotwright
