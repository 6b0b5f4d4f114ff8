#pragma once

#include <map>
#include <utility>
#include <vector>

#include "battlers/BattleStage.h"
#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/records/BattleCommand.h"
#include "database/records/UseScope.h"
#include "database/text/TermReference.h"

namespace engine {
class Button;
class Image;
class Label;
class RectTransform;
class Selectable;
class Sprite;
}  // namespace engine

namespace Plotwright {
class CanvasGroupFader;
class InventorySlotsMenu;
class RPGAnimator;
}  // namespace Plotwright

namespace BattleSystem {

class BattleCommandsMenu;
class BattlePopupHandler;
class CharacterBattleStatusElement;
class TroopBattleDisplayElement;

// The screen of a battle, over the map: everybody who fights, and the panels in which the player
// chooses what they do. It is the stage on which the battle shows itself.
class BattleUIState : public GameManagementBehaviour<BattleUIState>,
                      public IUserInterfaceState,
                      public BattleStage {
    ENGINE_CLASS(BattleUIState, engine::Component)

public:
    enum class State {
        Inactive,
        TransitionInAnimation,
        LeftOptionSelect,   // fight or run
        RightOptionSelect,  // what somebody does
        SkillSelect,
        ItemsSelect,
        ScopeSelect,     // to whom
        ExecuteConfirm,  // everybody has a command
        AttackAnimation,
        BattleResults,
        TransitionOutAnimation
    };
    MEMBER_ENUM_NAMES(State, Inactive, TransitionInAnimation, LeftOptionSelect, RightOptionSelect,
                      SkillSelect, ItemsSelect, ScopeSelect, ExecuteConfirm, AttackAnimation,
                      BattleResults, TransitionOutAnimation)
    State state() const { return m_state; }
    bool ShowingBattleUI() const { return m_state != State::Inactive; }
    void SetUIState(State newState);

    // --- What the screen is made of
    engine::Ref<CanvasGroupFader> canvasGroupFader_main;
    engine::Ref<engine::Image> battleBackground, transitionImage;
    engine::Ref<engine::Sprite> defaultBackground;  // of troops without one
    std::vector<engine::Ref<TroopBattleDisplayElement>> troopDisplayElements;  // by member
    engine::Ref<engine::SceneObject> troopDisplayUI, allCharactersPosition;
    engine::Ref<RPGAnimator> battleAnimator;
    engine::Ref<BattlePopupHandler> battlePopupHandler;

    engine::Ref<engine::SceneObject> lowerPanelGroup, topTextBar;
    engine::Ref<engine::Label> topText;
    engine::Ref<engine::SceneObject> leftOptionsPanel, executePanel, characterStatusPanel;
    engine::Ref<engine::Button> fightButton, escapeButton, executeButton;
    engine::Ref<engine::Button> groupTargetButton;  // stands for all targets at once
    engine::Ref<BattleCommandsMenu> battleCommandsMenu;
    engine::Ref<InventorySlotsMenu> inventorySlotsMenu;
    std::vector<engine::Ref<CharacterBattleStatusElement>> characterStatusPanelElements;
    TermReference allFoesTermReference, randomFoesTermReference, allAlliesTermReference;
    GameVariableReference goldGVRef;

    // --- As the screen that the player is in
    void OnAwake() override;
    void EnterState(engine::Component*) override {}
    void ExitState(engine::Component* nextStateBehaviour) override;
    void UpdateActiveState() override;
    bool CanTransitionToState(engine::Component*) override { return true; }
    // Blows, combos and results want presses.
    bool ShowsTouchControls() const override { return m_state >= State::AttackAnimation; }

    // --- As the stage, who fights: BattleUIStateStage.cpp
    void ShowChange(Battler& battler, Gauge gauge, int change, Cause cause) override;
    void ShowEscape(Battler& battler, Escape how) override;
    void ShowState(Battler& battler, const StateData& state, bool isNew) override;
    void ShowDeath(Battler& battler) override;
    void ShowRevival(Battler& battler) override;
    void ShowMotion(Enemy&, Motion, int) override {}
    void ShowCollapse(Enemy& enemy) override;
    void ShowWord(Battler& battler, const std::string& text) override;
    void ShowRate(Battler& battler, const std::string& text) override;
    void ShowActing(Battler& battler, bool isActing) override;
    engine::Routine PlayAnimation(BattleAnimation animation) override;

    // --- As the stage, what is written: BattleUIStateTexts.cpp
    void ShowInfo(const std::string& text, bool isMain) override;
    void ClearInfo() override;
    bool IsShowingInfo() const override;
    void OpenCombo(const SkillComboDataCollection& combo) override;
    void ShowComboInput(SkillComboDataCollection::ButtonInput input) override;
    void ShowComboEnd(const SkillData& skill) override;
    void CloseCombo() override { ClearInfo(); }

    // --- As the stage, a battle's course
    bool IsClosed() const override { return m_state == State::Inactive; }
    bool IsInFront() const override;
    engine::Routine Open() override;  // BattleUIStateStage.cpp
    void OpenPanels() override { SetUIState(State::LeftOptionSelect); }
    void ClosePanels() override { SetUIState(State::AttackAnimation); }
    void Refresh() override;
    void ShowResults() override;  // these: BattleUIStateClosing.cpp
    void Close() override;
    void ShowGameOver() override;

private:
    void DestroyStep() override;

    // --- Choosing: BattleUIStateSelection.cpp
    using Position = std::pair<int, int>;  // what is selected in a list, and how far it is scrolled
    void SubscribeToPanels();
    void OnBattleCommandChosen(int nextSlot);
    void OnClick_EscapeButton();
    void OnClick_ExecuteButton();
    void OnClick_BattleOption(int dataIndex);
    void OnInventorySelect(int dataIndex);
    void OnInventorySubmit(int dataIndex);
    void OnClick_Target(int memberIndex);
    void OpenList();
    void RefreshScopeSelection();
    void FocusTroopElementsSingle();
    void FocusParty(UseScope scope);
    void FocusGroup(UseScope scope);
    void TrySetBackUIState();
    void SelectFirst();
    void Select(engine::Selectable* control);
    const BaseItemSkillData* Chosen() const;  // the skill or item of the command being built
    void Choose(const BattleCommand& command);

    void TurnToMessages();
    void ShowTop(const std::string& text);

    // --- BattleUIStateStage.cpp
    engine::RectTransform* RectOf(const Battler& battler) const;
    void PopUp(const Battler& battler, const std::string& text, engine::Color color, bool isLarge);
    engine::Routine Wipe(float from, float to, float seconds);

    // --- BattleUIStateClosing.cpp
    engine::Routine RunResults();
    engine::Routine RunClosing(bool isGameOver);

    State m_state = State::Inactive;
    bool m_isBehindMessage = false;
    BattleCommand curCreatingBattleCommand;
    std::map<Position, Position> inventoryMenuLastSelections;  // by actor and type of skills
    double m_infoUntil = 0;                                    // game time
    std::string m_comboInputs;
};

}  // namespace BattleSystem
