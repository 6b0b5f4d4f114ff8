#pragma once

#include <vector>

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "database/records/TroopData.h"

namespace BattleSystem {

using namespace Plotwright;

// Runs the pages of a troop's battle events, one at a time, when their conditions hold.
class BattleEventTrigger : public engine::Component {
    ENGINE_CLASS(BattleEventTrigger, engine::Component)

public:
    engine::Ref<CutsceneGraph> graph;  // has the troop's graph during a battle
    engine::Ref<CutsceneParser> parser;
    bool blockJudgeWinLoss = false;  // an event wants that nobody wins or loses yet

    engine::Routine InitializeBattleEvents(const TroopData* troopData);
    // One pass over the pages, with time to read what each of them says. It ends early when a page
    // has forced somebody to act.
    engine::Routine UpdateBattleEvents();
    // Pages that may run at any moment run once between two calls of this.
    void BeginMoment() { Arm(BattleEventPageData::Span::Moment); }
    bool IsBusy() const { return m_inProgress || parser->isRunning(); }
    void ReleaseBattleEventsScheme();

private:
    void EnableStep() override;
    void DisableStep() override;
    void OnTurnStart(int) { Arm(BattleEventPageData::Span::Turn); }
    void Arm(BattleEventPageData::Span span);  // its pages may run again

    const TroopData* m_troop = nullptr;
    std::vector<char> pagesSpanState;  // by page: it may run
    bool m_inProgress = false;
};

}  // namespace BattleSystem
