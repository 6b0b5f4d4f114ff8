// What is written at the top of the battle screen.

#include "battle/screen/BattleUIState.h"
#include "database/records/SkillData.h"
#include "database/records/SkillsDatabase.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Label.h"

namespace BattleSystem {

void BattleUIState::ShowInfo(const std::string& text, bool isMain) {
    ShowTop(isMain || topText->text.empty() ? text : topText->text + "  " + text);
    m_infoUntil = engine::Time::Now() + 0.5;
}
void BattleUIState::ClearInfo() {
    m_infoUntil = 0;
    ShowTop("");
}
bool BattleUIState::IsShowingInfo() const { return engine::Time::Now() < m_infoUntil; }

// --- Combos: what can be added stands at the top, and then what was.

namespace {
constexpr const char* arrows[] = {"↑", "←", "↓", "→"};
}

void BattleUIState::OpenCombo(const SkillComboDataCollection& combo) {
    m_comboInputs.clear();
    std::string choices;
    for (const auto& [button, skillId] : combo.singleButtonSkills)
        if (const SkillData* skill = SkillsDatabase::Instance()->GetElement(skillId))
            choices +=
                std::string(arrows[static_cast<int>(button)]) + " " + skill->GetSkillName() + "   ";
    ShowTop(choices);
}
void BattleUIState::ShowComboInput(SkillComboDataCollection::ButtonInput input) {
    m_comboInputs += std::string(arrows[static_cast<int>(input)]) + " ";
    ShowTop(topText->text.substr(0, topText->text.find('\n')) + "\n" + m_comboInputs);
}
void BattleUIState::ShowComboEnd(const SkillData& skill) {
    ShowTop(m_comboInputs + " " + skill.GetSkillName());
}

}  // namespace BattleSystem
