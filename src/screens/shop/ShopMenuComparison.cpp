// What the party has of something already, and what it would change for those who fight.

#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "database/records/ArmorData.h"
#include "database/records/WeaponData.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/Truncate.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "screens/shop/ShopMenuUIState.h"

namespace Plotwright {
namespace {

// Where it is worn; None for what isn't.
EquipType PlaceOf(const AbstractItem& item) {
    if (dynamic_cast<const WeaponData*>(&item)) return EquipType::Weapon;
    // The armour's own values lie one below those of EquipType, so both enums must keep the same
    // order.
    if (auto* armor = dynamic_cast<const ArmorData*>(&item))
        return static_cast<EquipType>(static_cast<int>(armor->equipType) + 1);
    return EquipType::None;
}

// Two weapons leave no hand for a shield.
const AbstractItem* WornThere(const ActorData& actor, EquipType place) {
    if (place == EquipType::Shield && actor.DualWield()) return nullptr;
    // The list starts with the first place after None, so None mustn't be passed in.
    return actor.equips()[static_cast<size_t>(place) - 1];
}

}  // namespace

void ShopMenuUIState::RefreshEquipStatsPanel(const AbstractItem& item) {
    const GameVariable* stock = nullptr;
    // Goods are matched by the item's address. If several counted goods hold the same item, the
    // last one decides which stock is shown.
    for (const ShopItemData& good : m_shopItemData)
        if (good.useItemCount && good.GetAbstractItem() == &item)
            stock = good.itemCountGVRef.gameVariable();
    // Without a stock variable both the caption and the number are hidden.
    stockLabelText->Owner()->SetActive(stock);
    stockCountText->Owner()->SetActive(stock);
    if (stock) stockCountText->text = std::to_string(engine::Truncate(stock->numValue()));
    possessionCountText->text = std::to_string(InventoryManager::Instance()->CountHeld(item));

    const bool isWorn = PlaceOf(item) != EquipType::None;
    statsHeaderCanvasGroup->alpha = isWorn ? 1 : 0;
    const auto& fighters = ActorManager::Instance()->equippedPartyMembers;
    // For something that isn't worn, each element gets no actor and hides itself. Otherwise the
    // party list needs an entry for every element, though it may be null.
    for (size_t slot = 0; slot < buyEquipmentStatElements.size(); ++slot)
        RefreshBuyEquipmentStatElement(buyEquipmentStatElements[slot],
                                       isWorn ? fighters[slot] : nullptr, item);
}

void ShopMenuUIState::RefreshBuyEquipmentStatElement(const BuyEquipmentStatElement& element,
                                                     const ActorData* actor,
                                                     const AbstractItem& item) const {
    element.canvasGroup->alpha = actor ? 1 : 0;
    // The old texts stay in the element, unseen at alpha 0, until an actor is shown there again.
    if (!actor) return;
    const EquipType place = PlaceOf(item);
    const bool canWear = actor->CanEquipItem(item);
    // Those who can't wear it remain visible but fainter, and their present equipment and stats
    // are still filled in.
    if (!canWear) element.canvasGroup->alpha = invalidOptionAlpha;

    element.nameText->text = actor->characterName();
    const AbstractItem* worn = WornThere(*actor, place);
    element.itemName->text = worn ? worn->GetItemName() : "";
    // With nothing worn the old sprite stays set, so the image has to be switched off.
    element.itemImage->SetEnabled(worn && worn->icon);
    if (worn) element.itemImage->sprite = worn->icon;

    const CharacterBattleStats now = actor->GetCurCharacterBattleStats();
    // Who can't wear it is compared with himself, so each change is 0 and the numbers keep the
    // normal colour.
    const CharacterBattleStats then =
        canWear ? actor->GetPreviewStatsFromEquipmentChange(place, item.id) : now;
    for (int i = 0; i < static_cast<int>(element.statTexts.size()); ++i) {
        engine::Label& label = *element.statTexts[static_cast<size_t>(i)];
        // The label shows the value after the change, and its colour the direction: going from 30
        // to 34 reads 34 in the colour for an increase.
        const int change = then.GetStat(i) - now.GetStat(i);
        label.text = std::to_string(then.GetStat(i));
        label.color = change > 0   ? statIncreaseColor
                      : change < 0 ? statDecreaseColor
                                   : statNormalColor;
        // A label's position is its stat's number, so statTexts must follow the order of
        // BattleParameter. For an actor who uses TP the MMP label is switched off, but it is still
        // filled in.
        const bool isMp = static_cast<BattleParameter>(i) == BattleParameter::MMP;
        label.SetEnabled(!isMp || !actor->UsesTp());
    }
}

}  // namespace Plotwright
