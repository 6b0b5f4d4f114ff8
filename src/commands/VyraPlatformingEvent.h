#pragma once

#include <vector>

#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "database/events/PlatformingEventData.h"

namespace Plotwright {

class TileEventBehaviour;

// Lets a map event do what a common event says, with numbers of its own: jumps, falls, ropes and
// stunts share a few such templates. docs/maps.md shows one. Each event has a copy of its template,
// whose moves, damage and animations it changes whenever a cutscene of it begins.
class VyraPlatformingEvent : public engine::Component {
    ENGINE_CLASS(VyraPlatformingEvent, engine::Component)

public:
    PlatformingEventData data;

protected:
    void WakeStep() override;
    void EnableStep() override;
    void DisableStep() override;

private:
    bool SetupCutsceneGraphFromCommonEvent();
    void OnParsingModeChanged(ParsingMode mode);
    void UpdateCutsceneGraphCommandValues();
    void UpdateMotorcycle_Ramp();
    void UpdateMotorcycle_Fall();
    std::vector<Command*> commands() const;  // none without a template

    engine::Ref<TileEventBehaviour> tileEventBehaviour;
    engine::Ref<CutsceneScheme> m_graph;  // its copy
};

}  // namespace Plotwright
