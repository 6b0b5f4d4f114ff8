/*
 * Connects C++ coroutines with the scheduler of the current game. A Routine is a counted reference
 * to a RoutineState, which leads to the coroutine's frame and records its stage, its owner and who
 * waits for it. The await_suspend functions run when a routine reaches a co_await, and hand it to
 * the scheduler or to the routine that it waits for.
 */
#include "engine/kernel/Routine.h"

#include <memory_resource>

#include "engine/kernel/Component.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scheduler.h"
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

// This pool takes no locks, so routines have to be made and destroyed on one thread.
std::pmr::memory_resource& memory() {
    static std::pmr::unsynchronized_pool_resource resource;
    return resource;
}

}  // namespace

Routine::Routine(RoutineState* state) : m_state(state) { ++state->references; }
Routine::Routine(const Routine& other) : m_state(other.m_state) {
    if (m_state) ++m_state->references;
}
Routine::~Routine() {
    if (m_state) m_state->Release();
}
bool Routine::IsOver() const { return m_state && m_state->stage == Stage::Over; }
void Routine::Stop() {
    if (m_state) scheduler().Stop(*this);
}

// Routines come and go all the time. What one leaves behind serves the next one, except where the
// sanitizers are to see every use of a routine that is gone.
void* RoutineMemory::operator new(size_t size) {
    return recycles ? memory().allocate(size) : ::operator new(size);
}
// This must choose by the same constant as operator new, and the pool needs the size that was
// allocated.
void RoutineMemory::operator delete(void* routine, size_t size) {
    recycles ? memory().deallocate(routine, size) : ::operator delete(routine);
}

// Runs before the routine's body. As initial_suspend always suspends, the caller gets the handle
// before any of the body has run.
Routine Routine::promise_type::get_return_object() {
    state = new RoutineState;
    state->frame = std::coroutine_handle<promise_type>::from_promise(*this);
    return Routine(state);
}

// The exception goes no further than the log; the routine then comes to its end as if it had
// returned.
void Routine::promise_type::unhandled_exception() const { LogCurrentException(state->owner); }

// True leaves the waiting routine suspended, false lets it go on at once. await_ready has already
// dealt with empty and finished routines, so m_state isn't null here.
bool Routine::Awaiter::await_suspend(std::coroutine_handle<promise_type> waiter) {
    RoutineState& waiting = *waiter.promise().state;
    RoutineState& awaited = *m_routine.m_state;
    if (waiting.stage == Stage::Over) return true;  // stopped: this wait was its last step
    if (awaited.stage == Stage::Made) {
        // Set before Start, because either routine may be over by the time Start returns; that is
        // why both stages are asked again below.
        waiting.part = m_routine;
        scheduler().Start(m_routine, *waiting.owner);
        if (awaited.stage == Stage::Over && waiting.stage != Stage::Over) {
            waiting.part = nullptr;
            return false;
        }
    }
    // The list holds a counted reference, which keeps the waiting routine's state alive until
    // then.
    if (awaited.stage != Stage::Over) awaited.waiters.push_back(Routine(&waiting));
    return true;
}

// The scheduler gets a pointer to this object, which lives until the co_await is over. NextFrame
// has no condition to ask and passes null.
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

// The end is fixed when the object is made, not when it is awaited.
WaitSeconds::WaitSeconds(float seconds) : m_until(Time::Now() + seconds - timeSlack) {}
bool WaitSeconds::IsOver() { return Time::Now() >= m_until; }
WaitRealSeconds::WaitRealSeconds(float seconds)
    : m_until(Time::UnscaledNow() + seconds - timeSlack) {}
bool WaitRealSeconds::IsOver() { return Time::UnscaledNow() >= m_until; }

}  // namespace engine
