#pragma once

#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "battle/screen/BattlePopupHandler.h"
#include "battlers/BattleStage.h"
#include "battlers/Battler.h"
#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"
#include "database/records/BattleCommand.h"
#include "database/records/UseScope.h"
#include "database/text/TermReference.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
class RectTransform;
class Selectable;
class Sprite;
}  // namespace engine

namespace Plotwright {
class CanvasGroupFader;
class DialogueContainer;
class EnemyData;
class InventorySlotsMenu;
class RPGAnimator;
class StatusConditionUI;
}  // namespace Plotwright

namespace BattleSystem {

class BattleCommandsMenu;
class BattleResultsDisplay;
class CharacterBattleStatusElement;
class ComboUI;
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
    // While panels come or go it waits for them. Of several changes the latest one counts.
    void SetUIState(State newState, bool useTransition = false);

    // --- The panels at the foot: BattleUIStatePanels.cpp
    enum class HideState {
        None,
        Text,         // somebody speaks
        ForceHidden,  // until another hide state is set
        StartHidden   // the next battle begins with hidden panels
    };
    HideState hideState() const { return m_hideState; }
    void SetHideState(HideState setHideState, bool stretchIn);
    void SetHideStateStartHidden() { m_hideState = HideState::StartHidden; }
    // They unfold from a line, and fold up into one.
    engine::Routine LowerPanelGroupStretchInRoutine();
    engine::Routine LowerPanelGroupStretchOutRoutine();

    // --- What the screen is made of
    engine::Ref<CanvasGroupFader> canvasGroupFader_main, canvasGroupFader_LowerPanelGroup;
    engine::Ref<engine::Image> battleBlackBackground, battleBackground;
    std::vector<engine::Ref<TroopBattleDisplayElement>> troopDisplayElements;  // by member
    engine::Ref<engine::SceneObject> troopDisplayUI, allCharactersPosition;
    engine::Ref<RPGAnimator> battleAnimator;
    engine::Ref<BattlePopupHandler> battlePopupHandler;
    engine::Ref<ComboUI> comboUI;
    engine::Ref<BattleResultsDisplay> battleResultsDisplay;

    // The group at the foot is wider than the screen: from the left it has the first choice, the
    // party, and the commands. It slides to what is needed.
    engine::Ref<engine::RectTransform> lowerPanelGroupTransform;
    float lowerPanelGroupMoveSpeed = 1000;                                            // a second
    float lowerPanelTransitionInLength = 0.2f, lowerPanelTransitionOutLength = 0.1f;  // seconds
    engine::Ref<engine::RectTransform> charactersRectTransform, leftOptionsRectTransform;
    std::vector<engine::Ref<engine::CanvasGroup>> groupsToDisableInTransition;
    engine::Ref<DialogueContainer> leftOptionsPanelContainer, rightOptionsPanelContainer;
    engine::Ref<engine::Button> fightButton, escapeButton, executeButton;
    engine::Ref<engine::Selectable> optionLeftButton, optionRightButton;  // beyond the edges
    engine::Ref<BattleCommandsMenu> battleCommandsMenu;
    std::vector<engine::Ref<CharacterBattleStatusElement>> characterStatusPanelElements;  // by slot

    // Beside and above it.
    engine::Ref<InventorySlotsMenu> inventorySlotsMenu;
    engine::Ref<CharacterBattleStatusElement> rightCharacterStatusPanelElement;  // whose list it is
    engine::Ref<engine::SceneObject> topTextBar;
    engine::Ref<engine::Label> topText;
    // Whoever is aimed at stands where the way back from the commands is shown else.
    engine::Ref<engine::SceneObject> backFromCommands, backFromTargets;
    engine::Ref<StatusConditionUI> allyStatusConditionUI, enemyStatusConditionUI;
    engine::Ref<engine::Button> groupTargetButton;  // stands for all targets at once
    engine::Ref<engine::SceneObject> tapArea;       // a tap anywhere accepts while somebody acts
    TermReference allFoesTermReference, allAlliesTermReference, allDeadAlliesTermReference,
        oneRandomFoeTermReference, twoRandomFoesTermReference, threeRandomFoesTermReference,
        fourRandomFoesTermReference;

    // --- As the screen that the player is in
    void OnAwake() override;
    void EnterState(engine::Component*) override { inventoryMenuLastSelections.clear(); }
    void ExitState(engine::Component* nextStateBehaviour) override;
    void UpdateActiveState() override;

    // --- As the stage, who fights: BattleUIStateStage.cpp
    void ShowChange(Battler& battler, Gauge gauge, int change, Cause cause) override;
    void ShowMiss(Battler& battler, MissType how) override;
    void ShowDeath(Battler& battler) override;
    void ShowRevival(Battler& battler) override;
    void ShowSecondWind(Battler& battler) override;
    void ShowMotion(Enemy& enemy, Motion motion, int motionId) override;
    void ShowCollapse(Enemy& enemy) override;
    void ShowActing(Battler& battler, bool isActing) override;
    engine::Routine PlayAnimation(BattleAnimation animation) override;

    // --- As the stage, what is written: BattleUIStateTexts.cpp
    void ShowState(Battler& battler, const StateData& state, bool isNew) override;
    void ShowWord(Battler& battler, const std::string& text) override;
    void ShowRate(Battler& battler, const std::string& text) override;
    void ShowUsed(Battler& user, const BaseItemSkillData& itemSkill) override;
    void ShowGuard(Battler& battler) override;
    void ShowInfo(const std::string& text, bool isMain) override;
    void ClearInfo() override;
    bool IsShowingInfo() const override;
    void OpenCombo(const SkillData& opener) override;
    void ShowComboInput(SkillComboDataCollection::ButtonInput input) override;
    void ShowComboEnd(const SkillData& skill) override;
    void CloseCombo() override;

    // --- As the stage, a battle's course
    bool IsClosed() const override { return m_state == State::Inactive; }
    bool IsInFront() const override;
    engine::Routine Open() override;  // BattleUIStateStage.cpp
    void OpenPanels() override { SetUIState(State::LeftOptionSelect); }
    void ClosePanels() override { SetUIState(State::AttackAnimation); }
    void Refresh() override;
    void ShowResults() override { SetUIState(State::BattleResults, true); }
    void Close() override;         // BattleUIStateClosing.cpp
    void ShowGameOver() override;  // there, too

private:
    void DestroyStep() override;
    void RefreshTroopsDisplay();
    bool TakesInput() const;  // or else what is pressed comes too early

    // --- BattleUIStatePanels.cpp
    bool PanelsAreMoving() const;
    void ArrangePanels(bool useTransition);
    void FitParty();
    float LowerPanelGroupPlace() const;
    bool PartyIsOnItsWay() const;
    void MoveLowerPanelGroupTransform(bool useTransition);
    void StandPanelsUp();
    void OnShowBattleText(bool showingText);
    void RefreshHideState(bool stretchIn);
    bool IsMarked(int slot) const;
    void RefreshEquippedCharacterStatusPanels();
    void ShowTop(const std::string& text);

    // --- Choosing: BattleUIStateSelection.cpp
    using Position = std::pair<int, int>;  // what is selected in a list, and how far it is scrolled
    void SubscribeToPanels();
    void SelectFirst(State before);
    void Select(engine::Selectable* control);
    void OnBattleCommandChosen(int nextSlot);
    void OnClick_FightButton();
    void OnClick_EscapeButton();
    engine::Routine RunEscape();
    void OnClick_ExecuteButton();
    void OnSelect_OptionsLeftRightButton(bool isLeft);
    void TrySetBackUIState();
    void RefreshCharacterBattleOptions(State before);
    void RefreshBattleOptionsSelectedHolds();
    void OnClick_BattleOption(int dataIndex, int slotElementIndex);
    void OpenBattleInventoryMenu();
    void FitList();
    Position ListKey() const;
    void OnInventorySelect(int dataIndex);
    void OnInventorySubmit(int dataIndex);
    const BaseItemSkillData* Chosen() const;  // the skill or item of the command being built
    bool IsFromList() const;                  // it stands in a list, not among the commands
    void Choose(const BattleCommand& command);

    // --- Targets: BattleUIStateTargets.cpp
    void RefreshScopeSelection();
    void FocusTroopElementsSingle();
    void FocusParty(UseScope scope);
    void FocusGroup(UseScope scope);
    void OnSelect_TroopBattleDisplayElement(int elementIndex);
    void OnSelect_CharacterStatusPanelElement(int elementIndex);
    void OnClick_Target(int memberIndex);
    void OnClick_Group();

    // --- BattleUIStateStage.cpp
    engine::RectTransform* RectOf(const Battler& battler) const;
    BattlePopupHandler::Head HeadOf(const Battler& battler) const;
    TroopBattleDisplayElement& ElementOf(const Battler& enemy) const;
    void ShowHit(Battler& battler, int lostHp);
    engine::Routine RunSecondWind(Battler& battler, engine::Routine previous);

    // --- BattleUIStateClosing.cpp
    engine::Routine RunClosing(bool isGameOver);

    State m_state = State::Inactive;
    // Waits until the panels are still. With it: whether it uses a transition.
    std::optional<std::pair<State, bool>> m_nextState;
    HideState m_hideState = HideState::None;
    bool m_isBehindMessage = false;
    engine::Routine m_secondWind;
    engine::Vector2 m_partySize, m_leftOptionsSize;  // unfolded
    std::vector<const EnemyData*> m_shownEnemies;    // by member; none where nobody is seen

    BattleCommand curCreatingBattleCommand;
    int m_commandDataIndex = 0, prevSelectedBattleCommandElement = 0;  // where it began
    std::map<Position, Position> inventoryMenuLastSelections;  // by actor and type of skills
    size_t lastAvailableItemsInBattleCount = 0;
};

}  // namespace BattleSystem
