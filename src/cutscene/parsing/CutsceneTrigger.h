#pragma once

#include "cutscene/parsing/CutsceneParams.h"
#include "cutscene/parsing/CutsceneTriggerType.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

class CutsceneParser;

// Starts a command graph, by itself at the moment that its type names or when it is told to. While
// its parser runs, nothing more starts.
class CutsceneTrigger : public engine::Component {
    ENGINE_CLASS(CutsceneTrigger, engine::Component)

public:
    // What runs the graph: by default the parser of the same object, which gets one if need be.
    engine::Ref<CutsceneParser> cutsceneParser;
    CutsceneParams cutsceneParams;  // its graph is by default that of the same object
    bool runAsParallel = false;
    CutsceneTriggerType triggerType;
    bool useExternalExecution = false;  // whoever owns the trigger calls RunUpdate and the like

    virtual void TriggerCutscene();
    // `inCalls`: see CutsceneParams::explicitStartInCalls.
    virtual void TriggerCutsceneAtExplicitCommand(int explicitStartCommandIndex,
                                                  const std::vector<int>& inCalls = {});

    // Each of these starts the graph if the trigger's type names this moment. The last three then
    // return false, as RunUpdate does while a cutscene keeps the trigger from starting.
    virtual void RunOnEnable();
    virtual void RunStart();
    virtual bool RunUpdate();
    virtual bool RunLateUpdate();
    virtual bool RunFixedUpdate();

    virtual bool CurrentModeIsParallel() const { return runAsParallel; }
    virtual bool CurrentModeIsUpdateType() const;
    // Whether the trigger's page holds more than entries.
    virtual bool HasCommandsToExecute() const;

protected:
    void WakeStep() override;
    void EnableStep() override;
    void FirstFrameStep() override;
    void FrameStep() override;
    void LateStep() override;
    void FixedStep() override;

private:
    void Start(const CutsceneParams& params);
    bool RunAtUpdate(const CutsceneTriggerType& moment);

    bool m_wasEnabled = false;
};

}  // namespace Plotwright
