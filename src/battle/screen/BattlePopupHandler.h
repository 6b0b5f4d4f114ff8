#pragma once

#include <string>
#include <vector>

#include "battlers/BattleStage.h"
#include "engine/kernel/Template.h"
#include "engine/math/Color.h"

namespace engine {
class Label;
class LayoutElement;
class RectTransform;
class Sprite;
class VerticalLayoutGroup;
}  // namespace engine

namespace BattleSystem {

class BattleTextPopup;

// The short-lived texts of a battle: numbers and words that pop up over whoever they are about and
// float away, and a box at the top that tells what happens.
class BattlePopupHandler : public engine::Component {
    ENGINE_CLASS(BattlePopupHandler, engine::Component)

public:
    // --- Over heads. There are none before a battle and once it is decided.
    struct Head {
        const engine::RectTransform* over = nullptr;
        bool isEnemy = false;
        bool hasIcons = false;  // of states: the panels of the party show them above
    };
    void SpawnPopup(Head head, Gauge gauge, int change, bool criticalHit);
    void SpawnPopup(Head head, const std::string& text);
    void SpawnStatePopup(Head head, const std::string& text, engine::Sprite* icon, bool adding);
    void SpawnRatePopup(Head head, const std::string& text);
    void KeepClearOfCombo();  // as soon as its box opens

    engine::Ref<engine::Template> popupPrefab, statePopupPrefab;  // objects with a BattleTextPopup
    float popupAppearTime = 0.5f, popupDisplayTime = 0.5f, popupFloatUpTime = 0.5f;  // seconds
    float popupFloatDistance = 75;
    float gapBetweenLikePopups = 75;  // of several over the same one
    float popupMaxYPos = 1000;        // of several over the same one: of the highest
    float popupNumberFontSize = 32, popupStringFontSize = 24;
    float enemyPopupYOffset = 0,
          enemyPopupYOffsetMultiplier = 0.5f;  // from the feet, of the height
    float actorPopupYOffset = 0;               // from the panel's middle
    float actorIconsHeight = 0;                // on top of that, for who has some
    engine::Color blueColor, redColor, greenColor;
    float rainbowPingPongSpeed = 1, rainbowSaturation = 1,
          rainbowValue = 1;  // around critical hits

    // --- The box: BattlePopupHandlerInfo.cpp. A main line replaces all, others are added to it
    // while there is room. What battle events say always finds some, and stays until it can be
    // read.
    void SpawnInfoPopup(const std::string& text, bool isMainPopup);
    void ClearAllInfoPopups();
    enum class InfoPopupState { Hidden, Showing, ShowingWaitForHide };
    InfoPopupState mainInfoPopupState = InfoPopupState::Hidden,
                   secondaryInfoPopupState = InfoPopupState::Hidden;

    engine::Ref<engine::VerticalLayoutGroup> infoPopupGroup;
    engine::Ref<engine::Label> mainInfoPopupText;
    std::vector<engine::Ref<engine::Label>> secondaryInfoPopupTexts;
    float minInfoPopupDuration = 0.5f;
    struct InfoPopupSizingSettings {
        ENGINE_RECORD(InfoPopupSizingSettings)
        float verticalLayoutGroupSpacing = 0, minAutoSize = 8, maxAutoSize = 16, minHeight = 20;
    };
    std::vector<InfoPopupSizingSettings> infoPopupSizingSettings;  // by the player's text size

protected:
    void FirstFrameStep() override;

private:
    struct Popup {
        engine::Ref<BattleTextPopup> text;
        const engine::RectTransform* over = nullptr;  // none while it waits for the next text
        engine::Vector3 base;
        bool isFading = false;

        void Raise(float by);
    };
    struct Looks;
    using Pool = std::vector<Popup>;
    void Fill(Pool& pool, const engine::Template& prefab, size_t count);
    void Spawn(Pool& pool, Head head, const Looks& looks);
    std::vector<Popup*> PileOver(const engine::RectTransform* over);
    void KeepPileInView(const engine::RectTransform* over);
    float LargestScale(const Popup& popup, float width) const;
    engine::Routine Show(Pool& pool, size_t index, bool isEnemy, bool isRainbow);

    void SetInfoPopupSizing(engine::Label& line) const;
    void DropOldestLine();
    void ClearSecondaryInfoPopups();
    void HideBoxIfEmpty();
    engine::Routine RunInfoPopup(bool isMain, float seconds);

    Pool popupPool, statePopupPool;
    engine::Routine mainInfoPopupRoutine, secondaryInfoPopupRoutine;
    size_t secondaryInfoPopupCount = 0;
};

}  // namespace BattleSystem
