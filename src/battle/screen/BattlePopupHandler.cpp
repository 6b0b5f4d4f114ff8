#include "battle/screen/BattlePopupHandler.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Label.h"

namespace BattleSystem {

ENGINE_FIELDS(BattlePopupHandler, popupPrefab, popupDisplayTime, popupAppearTime, popupFloatUpTime,
              popupFloatDistance, gapBetweenLikePopups, enemyPopupYOffset)

size_t BattlePopupHandler::Take() {
    const auto free = std::ranges::find(m_popups, true, &Popup::isFree);
    if (free != m_popups.end()) return static_cast<size_t>(free - m_popups.begin());
    m_popups.emplace_back().object = popupPrefab->Create(Owner());
    return m_popups.size() - 1;
}

void BattlePopupHandler::SpawnPopup(const std::string& text, const engine::RectTransform& over,
                                    engine::Color color, bool isLarge) {
    for (Popup& older : m_popups)
        if (!older.isFree && older.over == &over) older.base.y += gapBetweenLikePopups;
    const size_t index = Take();
    Popup& popup = m_popups[index];
    popup.isFree = false;
    popup.over = &over;
    const engine::Rect& area = over.Area();
    popup.object->SetActive(true);
    popup.object->SetPosition(
        engine::Vector3(over.ToWindow({area.Center().x, area.Top() + enemyPopupYOffset})));
    popup.base = popup.object->local.position;
    auto& label = *popup.object->GetComponent<engine::Label>();
    label.text = text;
    label.color = color;
    label.tint.a = 1;
    StartRoutine(Show(index, isLarge ? 1.5f : 1));
}

engine::Routine BattlePopupHandler::Show(size_t popup, float scale) {
    const engine::Ref<engine::SceneObject> object = m_popups[popup].object;
    auto place = [&](float size, float up) {
        object->local.scale = {size, size, 1};
        object->local.position = m_popups[popup].base + engine::Vector3(0, up, 0);
    };
    for (float left = popupAppearTime; left > 0; left -= engine::Time::Delta()) {
        place(scale * (1 + left / popupAppearTime), 0);
        co_await engine::NextFrame();
    }
    for (float left = popupDisplayTime; left > 0; left -= engine::Time::Delta()) {
        place(scale, 0);
        co_await engine::NextFrame();
    }
    for (float left = popupFloatUpTime; left > 0; left -= engine::Time::Delta()) {
        place(scale, popupFloatDistance * (1 - left / popupFloatUpTime));
        object->GetComponent<engine::Label>()->tint.a = left / popupFloatUpTime;
        co_await engine::NextFrame();
    }
    object->SetActive(false);
    m_popups[popup].isFree = true;
}

}  // namespace BattleSystem
