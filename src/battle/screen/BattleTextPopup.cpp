/*
 * Fades a popup as a whole: the text and, where one is set, the icon get the same alpha.
 */
#include "battle/screen/BattleTextPopup.h"

#include "engine/data/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleTextPopup, textObject, icon)

void BattleTextPopup::SetAlpha(float alpha) {
    textObject->tint.a = alpha;
    if (icon) icon->tint.a = alpha;
}

}  // namespace BattleSystem
