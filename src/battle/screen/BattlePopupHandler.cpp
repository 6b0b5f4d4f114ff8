/*
 * Turns what happens to a fighter into a short text that pops up over the head, stays a moment and
 * floats away. The public calls choose words, color and size; Spawn then takes a free entry of one
 * of two pools, pushes older texts over the same head up and starts Show as a routine, which
 * places the text anew in each frame. Both work on the entry's `base`: Spawn and KeepPileInView
 * move it, Show reads it. An entry is taken from the moment Spawn sets its `over` until Show
 * clears it.
 */
#include "battle/screen/BattlePopupHandler.h"

#include <algorithm>
#include <cmath>

#include "battle/BattleController.h"
#include "battle/screen/BattleTextPopup.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/ComboUI.h"
#include "core/utilities/Text.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"

namespace BattleSystem {

ENGINE_FIELDS(BattlePopupHandler::InfoPopupSizingSettings, verticalLayoutGroupSpacing, minAutoSize,
              maxAutoSize, minHeight)
ENGINE_FIELDS(BattlePopupHandler, popupPrefab, statePopupPrefab, popupAppearTime, popupDisplayTime,
              popupFloatUpTime, popupFloatDistance, gapBetweenLikePopups, popupMaxYPos,
              popupNumberFontSize, popupStringFontSize, enemyPopupYOffset,
              enemyPopupYOffsetMultiplier, actorPopupYOffset, actorIconsHeight, blueColor, redColor,
              greenColor, rainbowPingPongSpeed, rainbowSaturation, rainbowValue, infoPopupGroup,
              mainInfoPopupText, secondaryInfoPopupTexts, minInfoPopupDuration,
              infoPopupSizingSettings)

struct BattlePopupHandler::Looks {
    std::string text;
    engine::Color color;
    float size = 0;
    engine::Sprite* icon = nullptr;
    bool isRainbow = false;
};

namespace {

const engine::Color ink{0.043f, 0.047f, 0.094f};

// The hue goes to and fro.
engine::Color Rainbow(double seconds, float saturation, float value) {
    // In two seconds from 0 up to 6 and back, without a jump: at 0.5 it is 3, at 1 it is 6, at 1.5
    // it is 3 again.
    const double hue = 6 * (1 - std::abs(std::fmod(seconds, 2) - 1));
    // From hue to red, green and blue. At hue 0, `part(5)` has a share of 0 and gives the full
    // value, `part(3)` and `part(1)` have a share of 1 and give only what the saturation leaves:
    // red.
    auto part = [&](double offset) {
        const double k = std::fmod(offset + hue, 6);
        const double share = std::clamp(std::min(k, 4 - k), 0.0, 1.0);
        return value * (1 - saturation * static_cast<float>(share));
    };
    return {part(5), part(3), part(1)};
}

float Width(const BattleTextPopup& popup) {
    const engine::Image* icon =
        popup.icon && popup.icon->Owner()->IsActiveItself() ? popup.icon.Get() : nullptr;
    return popup.textObject->Wish(engine::Axis::Horizontal).preferred +
           (icon && icon->sprite ? icon->sprite->Size().x : 0);
}

}  // namespace

void BattlePopupHandler::FirstFrameStep() {
    constexpr size_t c_maxPopupCount = 11;
    Fill(popupPool, *popupPrefab, c_maxPopupCount);
    Fill(statePopupPool, *statePopupPrefab, c_maxPopupCount);
    ClearAllInfoPopups();
}

// New entries are free, as their `over` is null. Adding to the vector can move its entries, so no
// pointer or iterator into the pool may be kept across this call.
void BattlePopupHandler::Fill(Pool& pool, const engine::Template& prefab, size_t count) {
    for (; count > 0; --count) {
        pool.emplace_back().text = prefab.Create(Owner())->GetComponent<BattleTextPopup>();
        pool.back().text->Owner()->SetActive(false);
    }
}

// --- What pops up

void BattlePopupHandler::SpawnPopup(Head head, Gauge gauge, int change, bool criticalHit) {
    using Basic = TermsDatabase::BasicTerm;
    // Zero counts as a loss of HP, but as a gain of MP or TP.
    const bool isLoss = change < 0 || (change == 0 && gauge == Gauge::HP);
    Looks looks{(isLoss ? "-" : "+") + UtilityFunctions::GroupDigits(std::abs(change)),
                isLoss ? engine::Color::White() : greenColor, popupNumberFontSize, nullptr,
                criticalHit};
    // Here the color tells the gauge, so gain and loss differ only in their sign.
    if (gauge != Gauge::HP) {
        const Basic unit = gauge == Gauge::MP ? Basic::MP_Short : Basic::TP_Short;
        looks.text += " " + TermsDatabase::Instance()->GetBasicTermString(unit);
        looks.color = gauge == Gauge::MP ? blueColor : redColor;
        looks.size = popupStringFontSize;
    }
    Spawn(popupPool, head, looks);
}
void BattlePopupHandler::SpawnPopup(Head head, const std::string& text) {
    Spawn(popupPool, head, {text, engine::Color::White(), popupStringFontSize});
}
void BattlePopupHandler::SpawnStatePopup(Head head, const std::string& text, engine::Sprite* icon,
                                         bool adding) {
    head.hasIcons = true;
    Spawn(statePopupPool, head, {text, adding ? redColor : blueColor, popupStringFontSize, icon});
}
void BattlePopupHandler::SpawnRatePopup(Head head, const std::string& text) {
    Spawn(statePopupPool, head, {text, redColor, popupStringFontSize});
}

// --- How it does

void BattlePopupHandler::Popup::Raise(float by) {
    // The base for all frames to come, the object itself for the one that may already have been
    // placed.
    base.y += by;
    text->Owner()->local.position.y += by;
}

std::vector<BattlePopupHandler::Popup*> BattlePopupHandler::PileOver(
    const engine::RectTransform* over) {
    // Of both pools, as numbers and states over one head share a pile. What fades is on its way
    // out: it is neither pushed nor counted.
    std::vector<Popup*> pile;
    for (Pool* pool : {&popupPool, &statePopupPool})
        for (Popup& popup : *pool)
            if (popup.over == over && !popup.isFading) pile.push_back(&popup);
    return pile;
}

void BattlePopupHandler::KeepPileInView(const engine::RectTransform* over) {
    float highest = popupMaxYPos;
    const ComboUI& combo = *BattleUIState::Instance()->comboUI;
    if (combo.IsShown()) {
        const auto& box = engine::RectTransform::Of(*combo.Owner());
        const engine::Vector3 foot(box.ToWindow({0, box.Area().y}));
        highest = Owner()->WorldPlacement().ToInner(foot).y - popupNumberFontSize;
    }
    const std::vector<Popup*> pile = PileOver(over);
    float top = highest;
    // `top` starts at the limit, so the pile can only go down: with a limit of 1000, texts at 1030
    // and 955 move to 1000 and 925, and a pile below it stays.
    for (const Popup* popup : pile) top = std::max(top, popup->base.y);
    for (Popup* popup : pile) popup->Raise(highest - top);
}

void BattlePopupHandler::KeepClearOfCombo() {
    for (const Pool* pool : {&popupPool, &statePopupPool})
        for (const Popup& popup : *pool)
            if (popup.over) KeepPileInView(popup.over);
}

void BattlePopupHandler::Spawn(Pool& pool, Head head, const Looks& looks) {
    const BattleController& battle = *BattleController::Instance();
    const bool isGoingOn =
        battle.InBattleSequence() && battle.endPhase == BattleController::Phase::NoPhase;
    if (!isGoingOn || !head.over) return;
    auto free = std::ranges::find(pool, nullptr, &Popup::over);
    if (free == pool.end()) {
        // Fill may have moved the entries, so `free` has to be found anew.
        Fill(pool, &pool == &popupPool ? *popupPrefab : *statePopupPrefab, 1);
        free = pool.end() - 1;
    }
    Popup& popup = *free;
    // Asked before the entry gets its `over`, or the new text would be among the older ones.
    const std::vector<Popup*> olderOnes = PileOver(head.over);
    popup.over = head.over;
    popup.isFading = false;
    engine::SceneObject& object = *popup.text->Owner();
    object.SetActive(true);
    const engine::Rect& area = head.over->Area();
    const float height =
        head.isEnemy ? area.y + enemyPopupYOffset + area.height * enemyPopupYOffsetMultiplier
                     : area.Center().y + actorPopupYOffset + (head.hasIcons ? actorIconsHeight : 0);
    object.SetPosition(engine::Vector3(head.over->ToWindow({area.Center().x, height})));
    popup.base = object.local.position;
    // How far the nearest older text is above the new one, at most the gap wanted. With a gap of
    // 75 and older ones 20 and 95 above, room is 20 and both go up by 55, to 75 and 150. One that
    // lies below makes it negative and the push larger.
    float room = gapBetweenLikePopups;
    for (const Popup* older : olderOnes) room = std::min(room, older->base.y - popup.base.y);
    for (Popup* older : olderOnes) older->Raise(gapBetweenLikePopups - room);
    KeepPileInView(head.over);

    engine::Label& label = *popup.text->textObject;
    label.text = looks.text;
    label.size = looks.size;
    label.color = looks.color;
    label.outlineColor = looks.isRainbow ? engine::Color::White() : ink;
    if (engine::Image* icon = popup.text->icon) {
        icon->Owner()->SetActive(looks.icon);
        icon->sprite = looks.icon;
    }
    popup.text->SetAlpha(1);
    // By index, since the pool may grow while the routine runs.
    StartRoutine(
        Show(pool, static_cast<size_t>(free - pool.begin()), head.isEnemy, looks.isRainbow));
}

// How large it can be without covering what else pops up, over the same head or beside it.
float BattlePopupHandler::LargestScale(const Popup& popup, float width) const {
    constexpr float legible = 0.75f, gapBetweenWords = 8;
    float largest = 4;
    for (const Pool* pool : {&popupPool, &statePopupPool})
        for (const Popup& other : *pool) {
            if (!other.over || other.isFading || &other == &popup) continue;
            // Over the same head the height between them counts: 48 at a size of 32 allows a scale
            // of 1.5. Beside it, the distance across counts, and only for texts at nearly the same
            // height: 174 for a width of 108 plus 8 allows 1.5 too.
            const engine::Vector3 apart = other.base - popup.base;
            if (other.over == popup.over)
                largest = std::min(largest, std::abs(apart.y) / popup.text->textObject->size);
            else if (std::abs(apart.y) < gapBetweenLikePopups)
                largest = std::min(largest, std::abs(apart.x) / (width + gapBetweenWords));
        }
    return std::max(largest, legible);
}

// Over somebody of the party it goes along with the panels.
engine::Routine BattlePopupHandler::Show(Pool& pool, size_t index, bool isEnemy, bool isRainbow) {
    const engine::Ref<BattleTextPopup> text = pool[index].text;
    const engine::RectTransform& panels = *BattleUIState::Instance()->lowerPanelGroupTransform;
    // Only how far the panels move from here on is added, since the base already has where they
    // were.
    const float start = panels.AnchoredPosition().x;
    const float largest = isRainbow ? 1.5f : 1;
    const float room = engine::RectTransform::Of(*Owner()).Size().x, width = Width(*text);
    auto place = [&](float wish, float up) {
        const float size = std::min(wish, LargestScale(pool[index], width));
        const float aside = isEnemy ? 0 : panels.AnchoredPosition().x - start;
        // A room of 800 and a text 200 wide at scale 1.5 leave 246 to each side. It stays at 0 or
        // more, as std::clamp needs a lower bound that isn't above the upper.
        const float farthest = std::max(0.0f, (room - width * size) / 2 - 4);  // no word is cut off
        engine::Vector3 position = pool[index].base + engine::Vector3(aside, up, 0);
        position.x = std::clamp(position.x, -farthest, farthest);
        text->Owner()->local.scale = engine::Vector3(size, size, 1);
        text->Owner()->local.position = position;
        if (isRainbow)
            text->textObject->outlineColor = Rainbow(engine::Time::Now() * rainbowPingPongSpeed,
                                                     rainbowSaturation, rainbowValue);
    };
    for (float left = popupAppearTime; left > 0; left -= engine::Time::Delta()) {
        // Comes in at twice its size and shrinks to the lasting one. With a time of 0 the loop
        // doesn't run, so nothing is divided by it.
        place(largest * (1 + left / popupAppearTime), 0);
        co_await engine::NextFrame();
    }
    for (float left = popupDisplayTime; left > 0; left -= engine::Time::Delta()) {
        place(largest, 0);
        co_await engine::NextFrame();
    }
    // From here on new texts over the head take no notice of it, but its entry stays taken until
    // `over` is cleared below.
    pool[index].isFading = true;
    for (float left = popupFloatUpTime; left > 0; left -= engine::Time::Delta()) {
        place(largest, popupFloatDistance * (1 - left / popupFloatUpTime));
        text->SetAlpha(left / popupFloatUpTime);
        co_await engine::NextFrame();
    }
    text->Owner()->SetActive(false);
    pool[index].over = nullptr;
}

}  // namespace BattleSystem
