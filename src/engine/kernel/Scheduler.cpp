#include "engine/kernel/Scheduler.h"

#include <algorithm>
#include <cassert>
#include <iterator>
#include <memory_resource>

#include "engine/kernel/Component.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"

namespace engine {
namespace {

using Stage = RoutineState::Stage;

Scheduler& scheduler() { return Game::Current().scheduler; }

#ifdef __SANITIZE_ADDRESS__
constexpr bool recycles = false;
#else
constexpr bool recycles = true;
#endif

std::pmr::memory_resource& memory() {
    static std::pmr::unsynchronized_pool_resource resource;
    return resource;
}

// Routine objects don't know their state's layout, so its end is decided here.
void Release(RoutineState* state) {
    if (!state || --state->references > 0) return;
    if (state->frame) state->frame.destroy();  // it was made and never started
    delete state;
}

}  // namespace

Routine::Routine(RoutineState* state) : m_state(state) { ++state->references; }
Routine::Routine(const Routine& other) : m_state(other.m_state) {
    if (m_state) ++m_state->references;
}
Routine::~Routine() { Release(m_state); }
bool Routine::IsOver() const { return m_state && m_state->stage == Stage::Over; }
void Routine::Stop() {
    if (m_state) scheduler().Stop(*this);
}

// Routines come and go all the time. What one leaves behind serves the next one, except where the
// sanitizers are to see every use of a routine that is gone.
void* RoutineMemory::operator new(size_t size) {
    return recycles ? memory().allocate(size) : ::operator new(size);
}
void RoutineMemory::operator delete(void* routine, size_t size) {
    recycles ? memory().deallocate(routine, size) : ::operator delete(routine);
}

Routine Routine::promise_type::get_return_object() {
    state = new RoutineState;
    state->frame = std::coroutine_handle<promise_type>::from_promise(*this);
    return Routine(state);
}

void Routine::promise_type::unhandled_exception() const { LogCurrentException(state->owner); }

bool Routine::Awaiter::await_suspend(std::coroutine_handle<promise_type> waiter) {
    RoutineState& waiting = *waiter.promise().state;
    RoutineState& awaited = *m_routine.m_state;
    if (waiting.stage == Stage::Over) return true;  // stopped: this wait was its last step
    if (awaited.stage == Stage::Made) {
        waiting.part = m_routine;
        scheduler().Start(m_routine, *waiting.owner);
        if (awaited.stage == Stage::Over && waiting.stage != Stage::Over) {
            waiting.part = nullptr;
            return false;
        }
    }
    if (awaited.stage != Stage::Over) awaited.waiters.push_back(Routine(&waiting));
    return true;
}

void Wait::await_suspend(std::coroutine_handle<Routine::promise_type> routine) {
    scheduler().WaitFor(routine.promise(), this);
}
void NextFrame::await_suspend(std::coroutine_handle<Routine::promise_type> routine) {
    scheduler().WaitFor(routine.promise(), nullptr);
}
void EndOfFrame::await_suspend(std::coroutine_handle<Routine::promise_type> routine) {
    scheduler().WaitForEndOfFrame(routine.promise());
}
void NextFixedStep::await_suspend(std::coroutine_handle<Routine::promise_type> routine) {
    scheduler().WaitForFixedStep(routine.promise());
}

// Summed-up frame times fall a hair short of the round numbers that waits are given in.
constexpr double timeSlack = 1e-6;

WaitSeconds::WaitSeconds(float seconds) : m_until(Time::Now() + seconds - timeSlack) {}
bool WaitSeconds::IsOver() { return Time::Now() >= m_until; }
WaitRealSeconds::WaitRealSeconds(float seconds)
    : m_until(Time::UnscaledNow() + seconds - timeSlack) {}
bool WaitRealSeconds::IsOver() { return Time::UnscaledNow() >= m_until; }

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
    if (state.stage != Stage::Over && state.frame.done()) Finish(state);
}

void Scheduler::Finish(RoutineState& state) {
    std::exchange(state.frame, nullptr).destroy();
    std::vector<Routine> waiters = std::move(state.waiters);
    End(state);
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
    state.stage = Stage::Over;
    if (Routine part = std::exchange(state.part, nullptr)) Stop(part);
    for (const Routine& waiter : std::exchange(state.waiters, {}))
        m_frameWaits.entries.push_back({waiter, nullptr});
    InUse inUse(*this);
    m_leftFrames.push_back(std::exchange(state.frame, nullptr));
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
    Release(&state);
}

void Scheduler::DestroyLeftFrames() {
    // What goes with a frame may stop further routines, so the list may grow again meanwhile.
    while (!m_leftFrames.empty()) {
        std::coroutine_handle<> frame = m_leftFrames.back();
        m_leftFrames.pop_back();
        frame.destroy();
    }
}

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
        return false;
    }
}

void Component::StopAllRoutines() { scheduler().StopAll(*this); }

const Routine& Component::StartRoutine(const Routine& routine) {
    if (m_owner->IsActive() && !IsDestroyed()) {
        scheduler().Start(routine, *this);
    } else {
        LogError("A routine can't start on what is inactive or destroyed", this);
        Routine(routine).Stop();
    }
    return routine;
}

}  // namespace engine
