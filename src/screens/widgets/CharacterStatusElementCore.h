#pragma once

#include <vector>

#include "battlers/ActorData.h"
#include "engine/kernel/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace Plotwright {

class GradientFillbar;

engine::Sprite* FigureOf(const ActorData& actor);  // as they stand on the map; may be none

// Shows an actor: who they are, how they are, what they wear. A panel has those parts that its
// screen wants; all others are left out.
class CharacterStatusElementCore : public engine::Component {
    ENGINE_CLASS(CharacterStatusElementCore, engine::Component)

public:
    struct StatTextElement {
        ENGINE_RECORD(StatTextElement)
        BattleParameter parameterType = BattleParameter::MHP;
        engine::Ref<engine::Label> statText;
    };
    struct EquipmentUIElement {
        ENGINE_RECORD(EquipmentUIElement)
        engine::Ref<engine::CanvasGroup> parentCanvasGroup;
        engine::Ref<engine::Image> itemImage;
        engine::Ref<engine::Label> itemName;
    };

    void RefreshDisplay(const ActorData* actor);
    void RefreshDisplayAsEmpty();
    void UpdateEquipmentUIElement(const AbstractItem* item, const EquipmentUIElement& element,
                                  bool disabled) const;

    // --- Who
    engine::Ref<engine::Label> nameText, classText, nicknameText, descriptionText;
    engine::Ref<engine::Image> characterImage;  // their face
    engine::Ref<engine::Image> figureImage;     // how they stand on the map

    // --- How
    engine::Ref<engine::Label> levelNumText, hpNumText, mpNumText, tpNumText;
    engine::Ref<engine::SceneObject> levelElementParent;  // with its word, for empty places
    engine::Ref<GradientFillbar> hpFillBar, mpFillBar, tpFillBar;
    bool showHPFraction = true, showMPFraction = true;  // "12 / 60"
    bool neverShowTp = false;  // whoever has TP shows these in place of MP otherwise
    engine::Ref<engine::Label> curExpNumText, nextLevelExpNumText;
    std::vector<StatTextElement> statTextElements;
    bool hideSPStatElementIfTPCharacter = false;
    engine::Ref<engine::SceneObject> spStatElementParent;
    std::vector<engine::Ref<engine::Image>> statusIcons;  // of their states, in order

    // --- What they wear
    bool usesEquipmentDisplays = false;
    bool grayOutIfFixedOrSealed = false;
    float disabledEquipmentAlpha = 0.5f;
    EquipmentUIElement weaponElement, shieldElement, headUIElement, bodyUIElement, accessoryElement;
    engine::Ref<engine::Label> otherHandTerm;  // it holds a shield, or a second weapon

private:
    void RefreshPoints(const ActorData& actor) const;
    void RefreshEquipment(const ActorData& actor) const;
    void RefreshStatusIcons(const ActorData& actor) const;
};

}  // namespace Plotwright
