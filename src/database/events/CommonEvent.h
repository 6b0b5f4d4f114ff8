#pragma once

#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/variables/ConditionalData.h"
#include "database/records/Records.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

class CutsceneGraph;
class CutsceneParser;
class RPGCutsceneTriggerSwitcher;

// An event that belongs to no map. It is called by its name, by a command, a skill or a death; or
// its pages start by themselves while the player is free on a map:
//
//     "The fire burns low": {
//         "id": 4,
//         "graph": "cutscenes/common/FireBurnsLow.json",        or the graph itself
//         "pages": [{"condition": "[Camp.isFireLit]", "starts": "Autorun"}]
//     }
//
// `pages` goes with those of the graph, in order. An Autorun is a cutscene; it starts again as long
// as its condition holds, so it changes what it asks for. A Parallel one runs beside the player.
class CommonEventData : public Record {
    ENGINE_RECORD(CommonEventData, Record)

    struct Page {
        ENGINE_RECORD(Page)
        enum class Starts { WhenCalled, Autorun, Parallel };
        MEMBER_ENUM_NAMES(Starts, WhenCalled, Autorun, Parallel)

        ConditionalData condition;
        Starts starts = Starts::WhenCalled;
    };

    engine::Ref<CutsceneScheme> graph;
    std::vector<Page> pages;

    int GetWordCount() const override { return 0; }
};

// The same event alive, for the whole game.
class CommonEvent : public engine::Component {
    ENGINE_CLASS(CommonEvent, engine::Component)

public:
    static CommonEvent* Create(const CommonEventData& data, engine::SceneObject* parent);

    int commonEventId = 0;
    engine::Ref<CutsceneGraph> cutsceneGraph;
    engine::Ref<CutsceneParser> cutsceneParser;
    engine::Ref<RPGCutsceneTriggerSwitcher> triggerSwitcher;  // none without pages

    void RunUpdate();  // starts the active page if it starts by itself
    void ForceStop();
};

}  // namespace Plotwright
