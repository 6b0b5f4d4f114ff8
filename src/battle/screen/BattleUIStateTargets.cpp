// Whom the player's skills and items are for.

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "battlers/ActorData.h"
#include "core/debug/DebugManager.h"
#include "database/records/BaseItemSkillData.h"
#include "database/text/TermsDatabase.h"
#include "engine/ui/Button.h"
#include "screens/menus/MenuSounds.h"
#include "screens/widgets/StatusConditionUI.h"

namespace BattleSystem {

// Turns on the buttons that the scope of the chosen skill or item allows and selects one to begin
// with. Scopes for one enemy or one of the party get a row of buttons to walk through. Whatever
// isn't named here, random enemies included, goes to FocusGroup, where one press settles it. These
// methods only switch buttons on, none of them off.
void BattleUIState::RefreshScopeSelection() {
    const UseScope scope = Chosen()->Scope();
    if (scope == UseScope::OneEnemy)
        FocusTroopElementsSingle();
    else if (scope == UseScope::OneAlly || scope == UseScope::OneAlly_Dead ||
             scope == UseScope::TheUser)
        FocusParty(scope);
    else
        FocusGroup(scope);
}

// From left to right, and round again.
void BattleUIState::FocusTroopElementsSingle() {
    const BattleController& battle = *BattleController::Instance();
    std::vector<engine::Button*> targets;
    // The indexes come in the order of the enemies on the screen, while troopDisplayElements is
    // indexed by member. So `targets` has the order that left and right must follow. Enemies that
    // aren't shown are left out, or the selection would land on an empty place.
    for (int member : battle.curTroopData->posXSortedMemberIndexes()) {
        const Enemy* enemy = battle.FindEnemyWithMemberIndex(member);
        if (enemy && !TroopBattleDisplayElement::ShouldHide(*enemy))
            targets.push_back(troopDisplayElements[static_cast<size_t>(member)]->button());
    }
    const size_t count = targets.size();
    for (size_t i = 0; i < count; ++i) {
        targets[i]->SetInteractable(true);
        // Adding count first keeps the unsigned index from falling below zero: with three targets,
        // i = 0 gives (0 + 3 - 1) % 3 = 2, the last one. A single target would be its own
        // neighbour, so it gets none.
        targets[i]->navigation.left = count > 1 ? targets[(i + count - 1) % count] : nullptr;
        targets[i]->navigation.right = count > 1 ? targets[(i + 1) % count] : nullptr;
    }
    if (count > 0) Select(targets.front());
}

// Begins with whoever it would help.
void BattleUIState::FocusParty(UseScope scope) {
    const BattleController& battle = *BattleController::Instance();
    std::vector<engine::Button*> targets;
    engine::Button* first = nullptr;
    // The slot in the party is also the index of the panel.
    for (size_t slot = 0; slot < characterStatusPanelElements.size(); ++slot) {
        const ActorData* actor = BattleController::GetAllyByPartyIndex(static_cast<int>(slot));
        // For TheUser only the one who is choosing remains, so the row has a single button.
        if (!actor || (scope == UseScope::TheUser && actor != battle.curChoosingActor)) continue;
        targets.push_back(characterStatusPanelElements[slot]->button());
        // Those whom it wouldn't help stay in the row and can be selected; OnClick_Target refuses
        // them with the buzzer.
        if (!first && actor->ItemSkillTest(*Chosen())) first = targets.back();
    }
    for (size_t i = 0; i < targets.size(); ++i) {
        targets[i]->SetInteractable(true);
        // Unlike the row of enemies this one has ends: the first has no left neighbour, the last
        // no right one.
        targets[i]->navigation.left = i > 0 ? targets[i - 1] : nullptr;
        targets[i]->navigation.right = i + 1 < targets.size() ? targets[i + 1] : nullptr;
    }
    // If it would help nobody, the selection still needs a place, so the first panel gets it.
    if (!targets.empty()) Select(first ? first : targets.front());
}

// One press is for all of them. Whoever points may press any of them.
void BattleUIState::FocusGroup(UseScope scope) {
    // The text for all foes also serves each scope without a case below.
    const TermReference* text = &allFoesTermReference;
    switch (scope) {
        case UseScope::OneRandomEnemy:
            text = &oneRandomFoeTermReference;
            break;
        case UseScope::TwoRandomEnemies:
            text = &twoRandomFoesTermReference;
            break;
        case UseScope::ThreeRandomEnemies:
            text = &threeRandomFoesTermReference;
            break;
        case UseScope::FourRandomEnemies:
            text = &fourRandomFoesTermReference;
            break;
        case UseScope::AllAllies:
            text = &allAlliesTermReference;
            break;
        case UseScope::AllAllies_Dead:
            text = &allDeadAlliesTermReference;
            break;
        default:
            break;
    }
    if (UseScopeExt::ForFriends(scope)) {
        for (CharacterBattleStatusElement* panel : characterStatusPanelElements)
            panel->button()->SetInteractable(true);
    } else {
        for (TroopBattleDisplayElement* element : troopDisplayElements) {
            // This also keeps OnPointerEnter of the element from selecting its own button, so the
            // pointer doesn't take the selection away from groupTargetButton.
            element->highlighted = true;
            element->button()->SetInteractable(true);
        }
    }
    Select(groupTargetButton);
    ShowTop(TermsDatabase::Instance()->GetString(*text));
}

// --- Who it would be

void BattleUIState::OnSelect_TroopBattleDisplayElement(int elementIndex) {
    const Enemy* enemy = BattleController::Instance()->FindEnemyWithMemberIndex(elementIndex);
    // Buttons can be selected in other states as well; then the box at the top is left alone.
    if (m_state != State::ScopeSelect || !enemy) return;
    std::string text = enemy->battlerName;
    if (DebugManager::Instance()->debugControlsActive()) {
        // Gives a piece such as "  HP: 40/120", with spaces in front to part it from what comes
        // before.
        auto gauge = [](const char* name, int now, int most) {
            return std::string("  ") + name + ": " + std::to_string(now) + "/" +
                   std::to_string(most);
        };
        text += "<color=#FF0000>" + gauge("HP", enemy->hp, enemy->mhp()) +
                gauge("SP", enemy->mp, enemy->mmp()) + gauge("TP", enemy->tp, Battler::maxTP()) +
                "</color>";
    }
    ShowTop(text);
    enemyStatusConditionUI->RefreshStatusList(enemy);
    RPGAudioPool::Instance()->PlaySelectedSound();
}

// The same for the party, by slot. It adds no numbers for testers and plays no sound itself.
void BattleUIState::OnSelect_CharacterStatusPanelElement(int elementIndex) {
    const ActorData* actor = BattleController::GetAllyByPartyIndex(elementIndex);
    if (m_state != State::ScopeSelect || !actor) return;
    ShowTop(actor->characterName());
    allyStatusConditionUI->RefreshStatusList(actor);
}

// --- Who it is

void BattleUIState::OnClick_Target(int memberIndex) {
    if (!TakesInput() || m_state != State::ScopeSelect) return;
    const UseScope scope = Chosen()->Scope();
    // For a group or a random target it doesn't matter who was pressed: memberIndex is dropped and
    // the press counts for all.
    if (!UseScopeExt::ForOneTarget(scope) || UseScopeExt::ForRandomTarget(scope))
        return OnClick_Group();
    const bool isForFriends = UseScopeExt::ForFriends(scope);
    // memberIndex is a slot of the party or a member of the troop, depending on the scope. The
    // cast gives both branches one common type.
    const Battler* target =
        isForFriends ? static_cast<Battler*>(BattleController::GetAllyByPartyIndex(memberIndex))
                     : BattleController::Instance()->FindEnemyWithMemberIndex(memberIndex);
    // A refused target leaves the state and the command as they were, so the player can go on
    // choosing.
    if (!target || !target->ItemSkillTest(*Chosen())) return PlayMenuSound(SoundEffectKey::Buzzer);
    curCreatingBattleCommand.targetMemberIndex = memberIndex;
    curCreatingBattleCommand.equipSlotCharacterIndex = isForFriends ? memberIndex : 0;
    Choose(curCreatingBattleCommand);
}

// Reached from OnClick_Target too, hence the same check of input and state. The target in the
// command isn't touched, since the scope alone tells who is meant.
void BattleUIState::OnClick_Group() {
    if (!TakesInput() || m_state != State::ScopeSelect) return;
    // Only this scope can be refused here: with nobody dead the command would have no target.
    const bool isForTheDead = Chosen()->Scope() == UseScope::AllAllies_Dead;
    if (isForTheDead && BattleController::Instance()->party.DeadMembers().empty())
        return PlayMenuSound(SoundEffectKey::Buzzer);
    Choose(curCreatingBattleCommand);
}

}  // namespace BattleSystem
