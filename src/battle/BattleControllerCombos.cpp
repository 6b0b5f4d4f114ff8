// Some skills let the player add others by pressing buttons, each of which is used at once. There
// is no time limit.

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/ActorData.h"
#include "battlers/BattleStage.h"
#include "database/records/SkillsDatabase.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "services/input/InputWrapper.h"

namespace BattleSystem {

using engine::NextFrame;

// Lets an actor add skills to an opening one. Once OpenCombo has accepted, RunCombo waits for a
// press, takes one skill from comboSkillQueue and starts it as a UseSkillOrItem of its own, until
// BreakInputCombo ends the loop. The other methods read currentComboSkill unchecked, so OpenCombo
// must have returned true before they run; CloseCombo then resets the shared state.
bool BattleController::OpenCombo(const SkillData& skill) {
    if (!subject->IsActor() || endPhase != Phase::NoPhase ||
        skill.comboData.singleButtonSkills.Count() == 0)
        return false;
    currentComboSkill = &skill;
    BattleStage::Current().OpenCombo(skill);
    return true;
}

void BattleController::CloseCombo() {
    if (currentComboSkill) BattleStage::Current().CloseCombo();
    currentComboSkill = nullptr;
    comboSkillQueue.clear();
    comboSkillButtonList.clear();
    m_comboUses.clear();
    totalComboSkills = 0;
    breakCombo = false;
}

engine::Routine BattleController::RunCombo() {
    while (!BreakInputCombo()) {
        co_await UpdateInputComboSkillSelect();
        UseNextComboSkill();
        co_await NextFrame();
    }
    // The uses were only started above and may overlap; the opening skill goes on when the last
    // has ended.
    for (size_t i = 0; i < m_comboUses.size(); ++i) co_await m_comboUses[i];
}

bool BattleController::BreakInputCombo() const {
    // A full combo still empties its queue. If the third press of three completes a sequence, two
    // skills are waiting, and the loop goes round once more for the second. breakCombo ends it at
    // once, whatever is queued.
    bool isFull = totalComboSkills >= currentComboSkill->comboMax;
    return breakCombo || (comboSkillQueue.empty() && (isFull || troop.AllDead()));
}

// Waits for a press.
engine::Routine BattleController::UpdateInputComboSkillSelect() {
    using Action = InputWrapperAction;
    constexpr std::pair<Action, ButtonInput> buttons[] = {
        {Action::COMBO_UP, ButtonInput::Up},
        {Action::COMBO_LEFT, ButtonInput::Left},
        {Action::COMBO_DOWN, ButtonInput::Down},
        {Action::COMBO_RIGHT, ButtonInput::Right}};
    while (totalComboSkills < currentComboSkill->comboMax && !troop.AllDead()) {
        // At most one press is taken in a frame, in this order; a button without a skill lets the
        // next be tried.
        for (auto [action, button] : buttons)
            if (InputWrapper::IsActionPressed(action, true) && CheckInputComboSkill(button))
                co_return;
        co_await NextFrame();
    }
}

// False for a button that does nothing here.
bool BattleController::CheckInputComboSkill(ButtonInput button) {
    const auto* skillId = currentComboSkill->comboData.singleButtonSkills.TryGetValue(button);
    const SkillData* skill = skillId ? SkillsDatabase::Instance()->GetElement(*skillId) : nullptr;
    if (!skill) return false;
    BattleStage& stage = BattleStage::Current();
    comboSkillButtonList.push_back(button);
    comboSkillQueue.push_back(skill);
    stage.ShowComboInput(button);
    const SkillData* last = FindSpecialInputCombo();
    if (last) {
        comboSkillQueue.push_back(last);
        stage.ShowComboEnd(*last);
    }
    // A finishing skill uses up what is left: with a comboMax of 5, a second press that completes
    // a sequence takes the count from 1 to 5.
    totalComboSkills = last ? currentComboSkill->comboMax : totalComboSkills + 1;
    RPGAudioPool::Instance()->Play(last ? ComboSuccess : ComboButton, RPGSoundType::SE);
    return true;
}

// The skill at the end of a whole sequence, if these buttons are one that the actor has learned.
const SkillData* BattleController::FindSpecialInputCombo() const {
    int skillId = -1;
    if (!currentComboSkill->comboData.IsCombo(skillId, comboSkillButtonList)) return nullptr;
    // The cast holds because OpenCombo turns away a subject that isn't an actor.
    bool hasLearned = static_cast<ActorData*>(subject)->HasLearnedSkill(skillId);
    return hasLearned ? SkillsDatabase::Instance()->GetElement(skillId) : nullptr;
}

void BattleController::UseNextComboSkill() {
    if (comboSkillQueue.empty()) return;
    const SkillData* skill = comboSkillQueue.front();
    comboSkillQueue.erase(comboSkillQueue.begin());
    GameAction* action = subject->CurrentAction();
    if (!action || !subject->Usable(skill)) {
        breakCombo = true;
        return;
    }
    // Must come before UseSkillOrItem, whose Use takes its skill from the current action.
    action->SetInputComboSkill(skill);
    m_comboUses.push_back(UseSkillOrItem(true));
    StartRoutine(m_comboUses.back());
}

}  // namespace BattleSystem
