/*
 * Keeps one UI state current and changes it in two halves: the old state is left at once, and a
 * routine enters the new one a frame later. In between, curUIStateBehaviour still names the old
 * state. Each change starts a wait timer that turns down further changes unless the caller ignores
 * it. While it runs, or a question is new, or a scene loads, the current screen can't be pressed.
 * Play scripts can read the current state and open a screen through the two registrations at the
 * top.
 */
#include "core/ui_states/UIStateController.h"

#include <algorithm>
#include <stdexcept>

#include "core/managers/GameManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Scene.h"
#include "engine/kernel/Time.h"
#include "engine/ui/UserInterface.h"
#include "ui/UIStaticFunctions.h"

namespace Plotwright {
namespace {

// The constant exists for the call that initializes it, which registers the state at program
// start.
const bool uiState = engine::PlayScript::AddState("ui", []() -> std::string {
    if (!UIStateController::HasInstance()) return "none";  // the game is still beginning
    const engine::Component* state = UIStateController::Instance()->curUIStateBehaviour;
    return state ? std::string(state->GetClass().ShortName()) : "none";
});

// open SaveMenuUIState
const bool open =
    engine::PlayScript::AddStatement("open", [](const engine::PlayScript::Line& line) {
        const engine::Class* screen = engine::Class::Find(line[1]);
        engine::Component* state = screen ? engine::Scenes::FindComponent(*screen, true) : nullptr;
        // An unknown class, a screen that isn't found and a component that is no UI state all come
        // out as null here.
        if (!UIStateController::GetIStateUI(state))
            throw std::runtime_error("there is no screen \"" + line[1] + "\"");
        UIStateController::Instance()->SetUIState(state, false, true);
        return engine::PlayScript::Progress::Done;
    });

}  // namespace

ENGINE_FIELDS(UIStateController, changeStateMinWaitTime)

void UIStateController::WakeStep() {
    curUIStateBehaviour = nullptr;
    // The hook may be called after this controller is gone; the reference is then empty, and
    // nothing is held back.
    engine::Game::Current().ui->canBePressed = [self = engine::Ref(this)](const auto& object) {
        return !self || self->CanBePressed(object);
    };
}

// Climbs from the object through its parents, and the first UI state met decides; those further
// out aren't asked. An object under no UI state can be pressed at any time.
bool UIStateController::CanBePressed(const engine::SceneObject& object) const {
    for (const engine::SceneObject* place = &object; place; place = place->Parent())
        for (engine::Component* component : place->Components())
            if (GetIStateUI(component))
                return IsState(component) && !waitTimerRunning() && !HasNewQuestion() &&
                       CanUpdateActiveState();
    return true;
}

void UIStateController::OnQuestionOpened() { m_questionOpened = engine::Time::UnscaledNow(); }

bool UIStateController::HasNewQuestion() const {
    // With a wait of 0.2 seconds, a question opened at 10.0 counts as new until 10.2.
    return engine::Time::UnscaledNow() - m_questionOpened < changeStateMinWaitTime;
}

IUserInterfaceState* UIStateController::SetUIState(engine::Component* newStateBehaviour,
                                                   bool allowTransitionToSameState,
                                                   bool ignoreMinWaitTime) {
    bool success;
    return SetUIState(newStateBehaviour, success, allowTransitionToSameState, ignoreMinWaitTime);
}

// A call that is turned down leaves success false and returns the current state's interface, or
// null for an invalid component. As curUIStateBehaviour changes only a frame later, success is
// what tells whether a change has begun.
IUserInterfaceState* UIStateController::SetUIState(engine::Component* newStateBehaviour,
                                                   bool& success, bool allowTransitionToSameState,
                                                   bool ignoreMinWaitTime) {
    success = false;
    if (waitTimerRunning() && !ignoreMinWaitTime) return stateInterface();
    if (IsState(newStateBehaviour) && !allowTransitionToSameState) return stateInterface();
    if (newStateBehaviour && !GetIStateUI(newStateBehaviour)) {
        engine::LogError(
            "Tried to set an invalid UIState. The Component must implement the "
            "IUserInterfaceState interface. Component parameter: " +
                newStateBehaviour->Name(),
            newStateBehaviour);
        return nullptr;
    }
    success = true;
    engine::Component* lastStateBehaviour = curUIStateBehaviour;
    if (auto* lastState = stateInterface()) lastState->ExitState(newStateBehaviour);
    // Keys go to what is selected, and so not to the screen that is left.
    UIStaticFunctions::SelectSelectable(this, nullptr,
                                        UIStaticFunctions::SelectSelectableMode::Instant);
    StartEnterStep(lastStateBehaviour, newStateBehaviour);
    return newStateBehaviour ? stateInterface() : nullptr;
}

void UIStateController::StartEnterStep(engine::Component* lastStateBehaviour,
                                       engine::Component* newStateBehaviour) {
    // Drops a change that still waits for its frame, so that only the latest state asked for is
    // entered.
    enterStateNextFrameRoutine.Stop();
    enterStateNextFrameRoutine = EnterStateNextFrame(lastStateBehaviour, newStateBehaviour);
    StartRoutine(enterStateNextFrameRoutine);
}

engine::Routine UIStateController::EnterStateNextFrame(
    engine::Ref<engine::Component> lastStateBehaviour,
    engine::Ref<engine::Component> newStateBehaviour) {
    changeStateWaitTimer = changeStateMinWaitTime;
    co_await engine::NextFrame();
    curUIStateBehaviour = newStateBehaviour;
    // Called once the state is current, so IsState already holds for it inside EnterState.
    if (auto* state = stateInterface()) state->EnterState(lastStateBehaviour);
    enterStateNextFrameRoutine = nullptr;
}

void UIStateController::FrameStep() {
    changeStateWaitTimer = std::max(0.0f, changeStateWaitTimer - engine::Time::UnscaledDelta());
    // The timer above runs on during a scene load, but the state gets no updates then.
    if (auto* state = stateInterface(); state && CanUpdateActiveState()) state->UpdateActiveState();
}

bool UIStateController::IsState(const engine::Component* component) const {
    // Null matches when no state is current, so clearing the state twice is turned down unless the
    // same state is allowed.
    return curUIStateBehaviour == component;
}

bool UIStateController::IsState(const engine::Class& stateClass) const {
    // Compares the exact class; a state of a derived class doesn't match its base.
    return curUIStateBehaviour && &curUIStateBehaviour->GetClass() == &stateClass;
}

bool UIStateController::CanUpdateActiveState() const {
    return !GameManager::Instance()->inSceneLoadProcess();
}

IUserInterfaceState* UIStateController::GetIStateUI(engine::Component* component) {
    // Casts across from the component to an interface that Component itself needn't know; null
    // stays null.
    return dynamic_cast<IUserInterfaceState*>(component);
}

}  // namespace Plotwright
