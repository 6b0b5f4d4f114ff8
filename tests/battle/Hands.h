#pragma once

#include <algorithm>
#include <vector>

#include "battle/BattleController.h"
#include "battle/TimedHitsHandler.h"
#include "battlers/ActorData.h"
#include "battlers/BattleStage.h"
#include "database/records/SkillsDatabase.h"
#include "engine/input/Input.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/Time.h"

namespace tests {

// What a player does while skills play, where nothing is seen of them: adds to combos, and presses
// in time, more or less often. Without them nobody presses anything, and a combo never ends.
class Hands : public BattleSystem::BattleStage {
    using ActorData = Plotwright::ActorData;
    using SkillData = Plotwright::SkillData;
    using ButtonInput = Plotwright::SkillComboDataCollection::ButtonInput;

public:
    explicit Hands(float timing) : timing(timing) { SetCurrent(this); }
    ~Hands() override { SetCurrent(nullptr); }
    // None where the battle has another stage.
    static Hands* Current() { return dynamic_cast<Hands*>(&BattleStage::Current()); }

    const float timing;  // how often they press in time

    // What somebody adds to this skill: the last combo that they have learned, or its first button
    // again and again.
    static std::vector<const SkillData*> ComboOf(const SkillData& opener, const ActorData& user) {
        std::vector<const SkillData*> skills;
        const auto* last = LearnedCombo(opener, user);
        for (ButtonInput button : Buttons(opener, user))
            skills.push_back(Find(opener.comboData.singleButtonSkills[button]));
        if (last) skills.push_back(Find(last->skillDataIndex));
        return skills;
    }

    // Call it each frame.
    void Press() {
        for (ButtonInput button :
             {ButtonInput::Up, ButtonInput::Left, ButtonInput::Down, ButtonInput::Right}) {
            const bool isNext = m_pressed < m_combo.size() && m_combo[m_pressed] == button;
            const bool isPressed = isNext && engine::Time::FrameCount() % 2 == 0;
            engine::Input::Current().Press("Combo" + std::string(engine::EnumName(button)),
                                           isPressed ? 1 : 0);
        }
    }

private:
    using Combo = Plotwright::SkillComboDataCollection::MultiInputSkill;
    static const SkillData* Find(int id) {
        return Plotwright::SkillsDatabase::Instance()->GetElement(id);
    }
    static const Combo* LearnedCombo(const SkillData& opener, const ActorData& user) {
        const Combo* learned = nullptr;
        for (const Combo& combo : opener.comboData.multiInputSkills)
            if (user.HasLearnedSkill(combo.skillDataIndex)) learned = &combo;
        return learned;
    }
    static std::vector<ButtonInput> Buttons(const SkillData& opener, const ActorData& user) {
        if (const Combo* combo = LearnedCombo(opener, user)) return combo->buttonInputs;
        return std::vector(static_cast<size_t>(opener.comboMax),
                           opener.comboData.singleButtonSkills.Keys()[0]);
    }

    void OpenCombo(const SkillData& opener) override {
        auto* user = static_cast<ActorData*>(BattleSystem::BattleController::Instance()->subject);
        m_combo = Buttons(opener, *user);
        m_pressed = 0;
    }
    void ShowComboInput(ButtonInput) override { ++m_pressed; }
    void CloseCombo() override { m_combo.clear(); }

    // Only blows that can be timed ask to hear when they start.
    engine::Routine PlayAnimation(BattleSystem::BattleAnimation animation) override {
        if (animation.onStart && engine::Random::Range(0.0f, 1.0f) < timing)
            BattleSystem::TimedHitsHandler::Instance()->LastHitResult =
                BattleSystem::HitResult::Good;
        return {};
    }

    std::vector<ButtonInput> m_combo;
    size_t m_pressed = 0;
};

}  // namespace tests
