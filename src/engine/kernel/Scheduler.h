#pragma once

#include <coroutine>
#include <cstdint>
#include <vector>

#include "engine/kernel/Routine.h"

namespace engine {

class Component;

// A routine's life beside its frame, so that handles to it outlive it.
struct RoutineState : RoutineMemory {
    enum class Stage : uint8_t { Made, Started, Over };

    int references = 0;
    Stage stage = Stage::Made;
    std::coroutine_handle<> frame;  // none once destroyed
    Component* owner = nullptr;     // once it has started
    RoutineState* next = nullptr;   // among its owner's running routines
    RoutineState* previous = nullptr;
    Routine part;                  // the routine that runs as a part of this one
    std::vector<Routine> waiters;  // those that wait for its end

    void Release();  // one reference fewer; the last one takes it away
};

// Resumes the routines of a game. All of it happens on the caller's stack, so a routine may stop
// itself, whoever called it, or all routines of a component.
class Scheduler {
public:
    void Start(const Routine& routine, Component& owner);
    void Stop(const Routine& routine);
    void StopAll(Component& owner);

    // `wait` lives in the routine's frame; none means until the next frame.
    void WaitFor(Routine::promise_type& routine, Wait* wait) { m_frameWaits.Add(routine, wait); }
    void WaitForEndOfFrame(Routine::promise_type& routine) { m_endOfFrame.Add(routine, nullptr); }
    void WaitForFixedStep(Routine::promise_type& routine) { m_fixedStep.Add(routine, nullptr); }

    // The frame begins: what waits by now may be resumed in it.
    void BeginFrame() { m_readyThisFrame = m_frameWaits.entries.size(); }
    void ResumeFrameWaits() { Resume(m_frameWaits, m_readyThisFrame); }
    void ResumeEndOfFrame() { Resume(m_endOfFrame, m_endOfFrame.entries.size()); }
    void ResumeFixedStep() { Resume(m_fixedStep, m_fixedStep.entries.size()); }

private:
    friend class Routine::Awaiter;
    struct Entry {
        Routine routine;
        Wait* wait;  // none: over when next looked at
    };
    struct WaitList {
        std::vector<Entry> entries;  // in the order in which they began to wait
        void Add(Routine::promise_type& routine, Wait* wait) {
            entries.push_back({Routine(routine.state), wait});
        }
    };
    // While one lives, a stopped routine's frame may still be in use further down the stack.
    struct InUse {
        Scheduler& scheduler;
        explicit InUse(Scheduler& scheduler) : scheduler(scheduler) { ++scheduler.m_depth; }
        ~InUse() {
            if (--scheduler.m_depth == 0) scheduler.DestroyLeftFrames();
        }
    };

    void Resume(WaitList& list, size_t count);
    static bool IsOver(const Entry& entry);
    void Run(RoutineState& state);
    void Finish(RoutineState& state);
    void End(RoutineState& routine);
    void DestroyLeftFrames();

    WaitList m_frameWaits, m_endOfFrame, m_fixedStep;
    size_t m_readyThisFrame = 0;
    std::vector<Entry> m_resuming;  // a list that is being gone through
    int m_depth = 0;
    std::vector<std::coroutine_handle<>> m_leftFrames;  // of routines that were stopped
};

}  // namespace engine
