#pragma once

#include <string>
#include <vector>

#include "engine/kernel/Template.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"

namespace engine {
class RectTransform;
}

namespace BattleSystem {

// Lets numbers and words pop up over whoever they are about, and float away.
class BattlePopupHandler : public engine::Component {
    ENGINE_CLASS(BattlePopupHandler, engine::Component)

public:
    engine::Ref<engine::Template> popupPrefab;  // an object with a label
    float popupDisplayTime = 0.4f, popupAppearTime = 0.2f, popupFloatUpTime = 0.4f;  // seconds
    float popupFloatDistance = 40, gapBetweenLikePopups = 22;  // of several over the same one
    float enemyPopupYOffset = 8;

    void SpawnPopup(const std::string& text, const engine::RectTransform& over, engine::Color color,
                    bool isLarge);

private:
    struct Popup {
        engine::Ref<engine::SceneObject> object;
        const engine::RectTransform* over = nullptr;
        engine::Vector3 base;
        bool isFree = true;
    };
    size_t Take();
    engine::Routine Show(size_t popup, float scale);

    std::vector<Popup> m_popups;  // those that aren't shown wait for the next text
};

}  // namespace BattleSystem
