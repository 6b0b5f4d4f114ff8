#pragma once

#include "engine/kernel/SceneObject.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace BattleSystem {

// A text that pops up over somebody's head, and an icon beside it where it has one.
class BattleTextPopup : public engine::Component {
    ENGINE_CLASS(BattleTextPopup, engine::Component)

public:
    engine::Ref<engine::Label> textObject;
    engine::Ref<engine::Image> icon;  // may be none
    void SetAlpha(float alpha);
};

}  // namespace BattleSystem
