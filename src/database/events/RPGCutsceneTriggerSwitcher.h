#pragma once

#include <vector>

#include "cutscene/parsing/CutsceneTrigger.h"
#include "cutscene/variables/ConditionalData.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

// A page of an event: it is on while its condition holds. A page without one always is.
struct ConditionSwitchData {
    ENGINE_RECORD(ConditionSwitchData)

    std::string name;
    engine::Ref<CutsceneTrigger> trigger;
    ConditionalData conditionalData;

    ConditionSwitchData Clone() const {
        ConditionSwitchData clone = *this;
        clone.name += " (Clone)";
        return clone;
    }
};

// Keeps one page of an event active, the last of those that are on: only that page's trigger is
// enabled.
class RPGCutsceneTriggerSwitcher : public engine::Component {
    ENGINE_CLASS(RPGCutsceneTriggerSwitcher, engine::Component)

public:
    enum class EventParseType { TileEvent, CommonEvent, BattleEvent };
    MEMBER_ENUM_NAMES(EventParseType, TileEvent, CommonEvent, BattleEvent)

    bool useExternalExecution = false;  // its owner refreshes it
    EventParseType eventParseType = EventParseType::TileEvent;
    std::vector<ConditionSwitchData> conditions;
    engine::Ref<CutsceneParser> parser;  // the object's

    int activeTriggerIndex() const { return m_activeTriggerIndex; }  // -1: no page is on
    CutsceneTrigger* GetActiveTrigger() const;
    engine::Event<int> ActiveTriggerChanged;
    engine::Event<CutsceneParser*> ParserReplaced;  // the old one ends what it was at
    virtual void RefreshActiveTrigger(bool runActiveTriggerChangedCallback);
    virtual void TriggerCurCutscene();

    bool ContainsAutorunTriggers() const;
    // The variables that the conditions compare; not those within texts.
    void AddGVRefsInvolvedInConditionsToSet(std::vector<GameVariableReference>& references) const;

protected:
    void EnableStep() override;
    void DisableStep() override;
    void WakeStep() override;
    void FrameStep() override;

private:
    void OnParsingFinished(bool wasMain);
    void LeaveParallelPage(int previousIndex);
    engine::Routine HandOver(engine::Ref<CutsceneParser> oldParser);

    int m_activeTriggerIndex = -1;
};

}  // namespace Plotwright
