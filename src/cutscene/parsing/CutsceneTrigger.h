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
    // By default its object's, which is made if need be.
    engine::Ref<CutsceneParser> cutsceneParser;
    CutsceneParams cutsceneParams;  // without a graph, its object's
    bool runAsParallel = false;
    CutsceneTriggerType triggerType;
    bool useExternalExecution = false;  // its owner calls RunUpdate and the like, not the engine

    virtual void TriggerCutscene();
    virtual void TriggerCutsceneAtExplicitCommand(int explicitStartCommandIndex);

    // Each starts the graph if the type names this moment. The last three then say false, and
    // RunUpdate also while a cutscene keeps this trigger from starting.
    virtual void RunOnEnable();
    virtual void RunStart();
    virtual bool RunUpdate();
    virtual bool RunLateUpdate();
    virtual bool RunFixedUpdate();

    virtual bool CurrentModeIsParallel() const { return runAsParallel; }
    virtual bool CurrentModeIsUpdateType() const;
    // Whether its page has more than entries.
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
