#pragma once

#include <coroutine>
#include <cstddef>
#include <functional>
#include <utility>

namespace engine {

// A routine is a function that goes on over many frames:
//
//     Routine Door::Open() {
//         SetSprite(ajar);
//         co_await WaitSeconds(0.5f);
//         SetSprite(open);
//     }
//
// Calling it only makes it. A component starts it, and it then belongs to that component:
//
//     m_opening = Open();
//     StartRoutine(m_opening);
//
// Inside a routine, `co_await Open()` runs the other one as a part of this one, and
// `co_await StartRoutine(Open())` waits for one that stands on its own. Neither costs a frame when
// the other one is over at once. Whoever waits for a routine that was stopped goes on.
//
// Name a lambda that captures an object by value on the line before a co_await: GCC 12 destroys it
// twice when it is written inside the expression.

class Component;
class Wait;
struct RoutineState;

// A routine that was made. Copies mean the same routine; an empty one means none.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    class Awaiter;

    Routine() = default;
    Routine(std::nullptr_t) {}
    Routine(const Routine& other);
    Routine(Routine&& other) noexcept : m_state(std::exchange(other.m_state, nullptr)) {}
    ~Routine();
    Routine& operator=(Routine other) noexcept {
        std::swap(m_state, other.m_state);
        return *this;
    }

    explicit operator bool() const { return m_state; }
    bool operator==(const Routine& other) const { return m_state == other.m_state; }
    // It has come to its end, or was stopped.
    bool IsOver() const;
    // Nothing of it runs any more, except that a routine that stops itself goes on to its next
    // wait.
    void Stop();

    Awaiter operator co_await() const;

private:
    friend class Scheduler;
    explicit Routine(RoutineState* state);

    RoutineState* m_state = nullptr;
};

// What a routine can wait for. Derive from it for a wait of one's own: IsOver is asked once per
// frame, from the next frame on, after the per-frame steps.
class Wait {
public:
    virtual ~Wait() = default;
    virtual bool IsOver() = 0;

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<Routine::promise_type> routine);
    void await_resume() const {}
};

struct NextFrame {
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<Routine::promise_type> routine);
    void await_resume() const {}
};

// Seconds of game time, which follow the time scale.
class WaitSeconds : public Wait {
public:
    explicit WaitSeconds(float seconds);
    bool IsOver() override;

private:
    double m_until;
};

class WaitRealSeconds : public Wait {
public:
    explicit WaitRealSeconds(float seconds);
    bool IsOver() override;

private:
    double m_until;
};

class WaitUntil : public Wait {
public:
    explicit WaitUntil(std::function<bool()> condition) : m_condition(std::move(condition)) {}
    bool IsOver() override { return m_condition(); }

private:
    std::function<bool()> m_condition;
};

// The wait ends after this frame has been drawn.
struct EndOfFrame {
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<Routine::promise_type> routine);
    void await_resume() const {}
};

// The wait ends after the components' next fixed step.
struct NextFixedStep {
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<Routine::promise_type> routine);
    void await_resume() const {}
};

// Where routines live.
struct RoutineMemory {
    static void* operator new(size_t size);
    static void operator delete(void* routine, size_t size);
};

struct Routine::promise_type : RoutineMemory {
    RoutineState* state = nullptr;

    Routine get_return_object();
    std::suspend_always initial_suspend() const { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception() const;
};

class Routine::Awaiter {
public:
    explicit Awaiter(Routine routine) : m_routine(std::move(routine)) {}
    bool await_ready() const { return !m_routine || m_routine.IsOver(); }
    // Gives false when the routine came to its end at once.
    bool await_suspend(std::coroutine_handle<promise_type> waiter);
    void await_resume() const {}

private:
    Routine m_routine;
};

inline Routine::Awaiter Routine::operator co_await() const { return Awaiter(*this); }

}  // namespace engine
