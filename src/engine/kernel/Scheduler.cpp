/*
 * Runs coroutines on behalf of components. A started routine is linked into its owner's list,
 * which holds one reference to it until End. One that runs to its end goes through Finish, which
 * destroys its frame and lets its waiters go on at once. One that is stopped has its frame set
 * aside for DestroyLeftFrames, and its waiters are queued.
 */
#include "engine/kernel/Scheduler.h"

#include <algorithm>
#include <cassert>
#include <iterator>

#include "engine/kernel/Component.h"
#include "engine/kernel/Log.h"

namespace engine {
using Stage = RoutineState::Stage;

// The state may be gone after this, so a caller that goes on using it needs a handle of its own.
void RoutineState::Release() {
    if (--references > 0) return;
    if (frame) frame.destroy();  // it was made and never started
    delete this;
}

void Scheduler::Start(const Routine& routine, Component& owner) {
    RoutineState& state = *routine.m_state;
    assert(state.stage == Stage::Made && "a routine starts once");
    const Routine keep = routine;  // its first part may let go of every other handle
    state.stage = Stage::Started;
    state.owner = &owner;
    ++state.references;  // the owner's list's
    state.next = owner.m_routines;
    if (state.next) state.next->previous = &state;
    owner.m_routines = &state;
    InUse inUse(*this);
    Run(state);
}

void Scheduler::Run(RoutineState& state) {
    state.frame.resume();
    // The stage is asked first: a routine that stopped itself has no frame left, and done() on a
    // null handle is undefined. The caller must hold a handle, or the state itself could be gone.
    if (state.stage != Stage::Over && state.frame.done()) Finish(state);
}

void Scheduler::Finish(RoutineState& state) {
    std::exchange(state.frame, nullptr).destroy();
    // Moved out first, because End may delete the state.
    std::vector<Routine> waiters = std::move(state.waiters);
    End(state);
    // A waiter may have been stopped by one that ran before it.
    for (const Routine& waiter : waiters)
        if (!waiter.IsOver()) {
            waiter.m_state->part = nullptr;
            Run(*waiter.m_state);
        }
}

void Scheduler::Stop(const Routine& routine) {
    RoutineState& state = *routine.m_state;
    if (state.stage == Stage::Over) return;
    Routine keep = routine;  // the handle given may be one that goes with the routine
    bool wasStarted = state.stage == Stage::Started;
    // Set before anything else is stopped, so that a call coming back to this routine returns at
    // once.
    state.stage = Stage::Over;
    // The routine that this one is waiting for is stopped with it.
    if (Routine part = std::exchange(state.part, nullptr)) Stop(part);
    for (const Routine& waiter : std::exchange(state.waiters, {}))
        m_frameWaits.entries.push_back({waiter, nullptr});
    InUse inUse(*this);
    // The routine may be stopping itself, and a coroutine that isn't suspended must not be
    // destroyed.
    m_leftFrames.push_back(std::exchange(state.frame, nullptr));
    // One that never started is in no owner's list, and there is no reference of a list to give
    // back.
    if (wasStarted) End(state);
}

void Scheduler::StopAll(Component& owner) {
    while (owner.m_routines) Stop(Routine(owner.m_routines));
}

// Takes it off its owner's list.
void Scheduler::End(RoutineState& state) {
    state.stage = Stage::Over;
    (state.previous ? state.previous->next : state.owner->m_routines) = state.next;
    if (state.next) state.next->previous = state.previous;
    state.next = state.previous = nullptr;
    state.Release();
}

void Scheduler::DestroyLeftFrames() {
    // What goes with a frame may stop further routines, so the list may grow again meanwhile.
    while (!m_leftFrames.empty()) {
        std::coroutine_handle<> frame = m_leftFrames.back();
        m_leftFrames.pop_back();
        frame.destroy();
    }
}

// Goes through the first `count` entries, which must exist; later ones stay untouched. With a, b,
// c, d and a count of 3, if only b must wait on, b is swapped to the front, a and c are erased,
// and b, d remain, followed by newcomers.
void Scheduler::Resume(WaitList& list, size_t count) {
    InUse inUse(*this);
    m_resuming.swap(list.entries);  // the list takes those who begin to wait meanwhile
    size_t kept = 0;
    for (size_t i = 0; i < count; ++i) {
        Entry& entry = m_resuming[i];
        if (entry.routine.IsOver()) continue;
        if (!entry.wait || IsOver(entry))
            Run(*entry.routine.m_state);
        else if (!entry.routine.IsOver())
            std::swap(m_resuming[kept++], entry);
    }
    m_resuming.erase(m_resuming.begin() + static_cast<ptrdiff_t>(kept),
                     m_resuming.begin() + static_cast<ptrdiff_t>(count));
    if (m_resuming.empty()) return;
    std::ranges::move(list.entries, std::back_inserter(m_resuming));
    list.entries.clear();
    m_resuming.swap(list.entries);
}

bool Scheduler::IsOver(const Entry& entry) {
    try {
        return entry.wait->IsOver();
    } catch (...) {
        LogCurrentException(entry.routine.m_state->owner);
        Routine(entry.routine).Stop();
        // Keeps Resume from running the routine; as it is now over, its entry isn't kept either.
        return false;
    }
}

}  // namespace engine
