/*
 * Fills a status panel from an actor's present data. RefreshDisplay writes the personal data
 * itself and leaves points, equipment and status icons to a method each; RefreshDisplayAsEmpty
 * blanks the panel for a place without an actor. Widgets may be unset, and the small helpers skip
 * those, so one class serves panels with different parts. Nothing about the actor is kept between
 * calls: after a change, the panel has to be refreshed again.
 */
#include "screens/widgets/CharacterStatusElementCore.h"

#include <algorithm>

#include "database/assets/GraphicsDatabase.h"
#include "database/records/AbstractItem.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "screens/widgets/GradientFillbar.h"

namespace Plotwright {

ENGINE_FIELDS(CharacterStatusElementCore::StatTextElement, parameterType, statText)
ENGINE_FIELDS(CharacterStatusElementCore::EquipmentUIElement, parentCanvasGroup, itemImage,
              itemName)
ENGINE_FIELDS(CharacterStatusElementCore, nameText, classText, nicknameText, descriptionText,
              characterImage, figureImage, levelNumText, hpNumText, mpNumText, tpNumText, hpFillBar,
              mpFillBar, tpFillBar, curExpNumText, nextLevelExpNumText, statTextElements,
              hideSPStatElementIfTPCharacter, spStatElementParent, usesEquipmentDisplays,
              grayOutIfFixedOrSealed, disabledEquipmentAlpha, weaponElement, shieldElement,
              headUIElement, bodyUIElement, accessoryElement, statusIcons, neverShowTp,
              showHPFraction, showMPFraction, levelElementParent, otherHandTerm)

namespace {

void SetText(engine::Label* label, const std::string& text) {
    if (label) label->text = text;
}

// Switches the whole object that holds the component, not just the component.
void Show(engine::Component* component, bool isShown) {
    if (component) component->Owner()->SetActive(isShown);
}

// Without a sprite the image is switched off, so no earlier picture stays visible. The native size
// comes from the sprite, which is why it is set last.
void ShowSprite(engine::Image* image, engine::Sprite* sprite) {
    if (!image) return;
    image->SetEnabled(sprite);
    image->sprite = sprite;
    if (sprite) image->SetNativeSize();
}

// 12 of 60 gives "12 / 60" with thin spaces as a fraction, and "12" otherwise.
std::string Points(int now, int most, bool asFraction) {
    constexpr const char* slash = "\u2009/\u2009";
    const std::string text = std::to_string(now);
    return asFraction ? text + slash + std::to_string(most) : text;
}

// The tiny lower bound prevents a division by zero: 0 of 0 gives 0, and 30 of 120 gives 0.25.
// Results above 1 aren't cut off.
float Share(int now, int most) {
    return static_cast<float>(now) / std::max(static_cast<float>(most), 0.000001f);
}

}  // namespace

engine::Sprite* FigureOf(const ActorData& actor) {
    constexpr int down = 0, standing = 1;
    const auto* graphic =
        GraphicsDatabase::Instance()->GetCharacterGraphicData(actor.GetCharacterGraphicKey());
    return graphic ? graphic->At(down, standing) : nullptr;
}

void CharacterStatusElementCore::RefreshDisplay(const ActorData* actor) {
    // Without an actor or its base data and class the panel stays as it was; blanking it is the
    // job of RefreshDisplayAsEmpty.
    if (!actor || !actor->baseData() || !actor->baseData()->classData()) return;
    SetText(nameText, actor->characterName());
    if (nameText) nameText->color = actor->StatusColor();
    const ClassData* itsClass = actor->currentClass();
    SetText(classText, itsClass ? itsClass->className.value() : "UNDEFINED!");
    SetText(nicknameText, actor->nickname());
    SetText(descriptionText, actor->baseData()->characterDescription);
    ShowSprite(characterImage, actor->faceGraphic());
    // ShowSprite would cope with a missing image, but asking first spares panels without a figure
    // the search in the graphics database.
    if (figureImage) ShowSprite(figureImage, FigureOf(*actor));
    SetText(levelNumText, std::to_string(actor->level));
    // Brings back what RefreshDisplayAsEmpty may have hidden, as RefreshPoints does for the bars.
    if (levelElementParent) levelElementParent->SetActive(true);
    RefreshPoints(*actor);

    SetText(curExpNumText, std::to_string(actor->curExp));
    // A negative number leaves the text blank, while 0 is still written as "0".
    const int missing = actor->GetCurExpToNextLevel();
    SetText(nextLevelExpNumText, missing < 0 ? "" : std::to_string(missing));
    for (const StatTextElement& stat : statTextElements)
        SetText(stat.statText, std::to_string(actor->GetCurBattleParameter(stat.parameterType)));
    // Hidden only if the panel asks for it and the actor uses TP.
    if (spStatElementParent)
        spStatElementParent->SetActive(!hideSPStatElementIfTPCharacter || !actor->UsesTp());
    if (usesEquipmentDisplays) RefreshEquipment(*actor);
    RefreshStatusIcons(*actor);
}

void CharacterStatusElementCore::RefreshPoints(const ActorData& actor) const {
    SetText(hpNumText, Points(actor.hp, actor.mhp(), showHPFraction));
    if (hpNumText) hpNumText->color = actor.StatusColor();
    Show(hpFillBar, true);
    if (hpFillBar) hpFillBar->SetFillAmount(Share(actor.hp, actor.mhp()));

    // MP and TP share a place: one pair of text and bar is shown, the other hidden. Both are
    // filled regardless, and with neverShowTp a user of TP gets the MP pair.
    const bool showsTp = actor.UsesTp() && !neverShowTp;
    Show(mpNumText, !showsTp);
    Show(mpFillBar, !showsTp);
    Show(tpNumText, showsTp);
    Show(tpFillBar, showsTp);
    SetText(mpNumText, Points(actor.mp, actor.mmp(), showMPFraction));
    SetText(tpNumText, std::to_string(actor.tp));
    if (mpFillBar) mpFillBar->SetFillAmount(Share(actor.mp, actor.mmp()));
    if (tpFillBar) tpFillBar->SetFillAmount(Share(actor.tp, ActorData::maxTP()));
}

void CharacterStatusElementCore::RefreshStatusIcons(const ActorData& actor) const {
    const auto& states = actor.activeStates();
    // Icons and states go together by index. With four icons and two states the last two icons are
    // hidden; states beyond the last icon aren't shown. An unset icon uses up its index, so its
    // state is left out.
    for (size_t i = 0; i < statusIcons.size(); ++i) {
        if (!statusIcons[i]) continue;
        const StateData* state = i < states.size() ? states[i].stateData() : nullptr;
        Show(statusIcons[i], state);
        if (state) statusIcons[i]->sprite = state->icon;
    }
}

void CharacterStatusElementCore::RefreshDisplayAsEmpty() {
    for (engine::Label* label :
         {nameText.Get(), classText.Get(), nicknameText.Get(), descriptionText.Get(),
          levelNumText.Get(), hpNumText.Get(), mpNumText.Get(), tpNumText.Get(),
          curExpNumText.Get(), nextLevelExpNumText.Get()})
        SetText(label, "");
    for (engine::Image* image : {characterImage.Get(), figureImage.Get()})
        if (image) image->SetEnabled(false);
    for (GradientFillbar* bar : {hpFillBar.Get(), mpFillBar.Get(), tpFillBar.Get()})
        Show(bar, false);
    for (engine::Image* icon : statusIcons) Show(icon, false);
    if (levelElementParent) levelElementParent->SetActive(false);
}

// --- What they wear

void CharacterStatusElementCore::RefreshEquipment(const ActorData& actor) const {
    // The order must match the slots of equips(), which may have no more than these five, since
    // the slot is used as an index directly.
    const EquipmentUIElement* const elements[] = {&weaponElement, &shieldElement, &headUIElement,
                                                  &bodyUIElement, &accessoryElement};
    const auto worn = actor.equips();
    const auto isFixed = actor.GetFixedOrSealedEquipTypes(true, true);
    for (size_t slot = 0; slot < worn.size(); ++slot) {
        // What holds for the weapon holds for the second one too.
        const bool isSecondWeapon = slot == 1 && actor.DualWield();
        // With two weapons, slot 1 looks at isFixed[0] instead of isFixed[1]; slot 2 still looks
        // at isFixed[2].
        const bool isDimmed = grayOutIfFixedOrSealed && isFixed[isSecondWeapon ? 0 : slot];
        UpdateEquipmentUIElement(worn[slot], *elements[slot], isDimmed);
    }
    const int otherHand = actor.DualWield() ? 0 : 1;  // the terms go by slot
    SetText(otherHandTerm, TermsDatabase::Instance()->GetEquipTypeString(otherHand));
}

void CharacterStatusElementCore::UpdateEquipmentUIElement(const AbstractItem* item,
                                                          const EquipmentUIElement& element,
                                                          bool disabled) const {
    // An empty slot is invisible even if it is disabled. A worn item gets disabledEquipmentAlpha,
    // 0.5 unless set otherwise, or 1.
    if (element.parentCanvasGroup)
        element.parentCanvasGroup->alpha = !item ? 0 : disabled ? disabledEquipmentAlpha : 1;
    SetText(element.itemName, item ? item->GetItemName() : "");
    if (!element.itemImage) return;
    // Without an item the old sprite stays in the image, but the image is off.
    element.itemImage->SetEnabled(item);
    if (item) element.itemImage->sprite = item->icon;
}

}  // namespace Plotwright
