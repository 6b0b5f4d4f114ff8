#pragma once

#include <functional>
#include <memory>

#include "engine/kernel/Routine.h"

namespace Plotwright {

class CutsceneContext;

// A run's context, for whoever waits with it. A routine may use the context until its next wait,
// even if the run was stopped meanwhile.
class HeldContext {
public:
    explicit HeldContext(const CutsceneContext& context);
    HeldContext(HeldContext&&) = default;
    ~HeldContext();
    bool IsPaused() const;
    // Called once a frame, outside all routines: forgets the contexts that only waits still held.
    static void ForgetLeftContexts();

private:
    std::shared_ptr<const CutsceneContext> m_context;
};

// The waits of commands, and of whoever serves them. They stand still, without counting, while
// their parser is paused:
//
//     co_await ParserYieldWaitForSeconds(context, 0.5f);
//
// Each wait costs a frame at least, even for no seconds or for a condition that holds already: look
// first, and wait only if need be. ParserYieldWaitForEndOfFrame alone may go on in the same frame,
// after it was drawn.
class ParserYieldInstruction : public engine::Wait {
public:
    explicit ParserYieldInstruction(const CutsceneContext& context) : m_context(context) {}
    bool IsOver() final { return !m_context.IsPaused() && !KeepWaitingUpdate(); }

protected:
    virtual bool KeepWaitingUpdate() = 0;

private:
    HeldContext m_context;
};

class ParserYieldNull : public ParserYieldInstruction {
public:
    using ParserYieldInstruction::ParserYieldInstruction;

private:
    bool KeepWaitingUpdate() override { return false; }
};

// Waits for seconds of game time, and ends on the frame after they have run out. It counts only
// once: another co_await of the same object waits a frame.
class ParserYieldWaitForSeconds : public ParserYieldInstruction {
public:
    ParserYieldWaitForSeconds(const CutsceneContext& context, float seconds)
        : ParserYieldInstruction(context), m_seconds(seconds) {}

private:
    bool KeepWaitingUpdate() override;
    float m_seconds;
};

class ParserYieldWaitForSecondsRealtime : public ParserYieldInstruction {
public:
    ParserYieldWaitForSecondsRealtime(const CutsceneContext& context, float seconds)
        : ParserYieldInstruction(context), m_seconds(seconds) {}

private:
    bool KeepWaitingUpdate() override;
    float m_seconds;
};

class ParserYieldWaitWhile : public ParserYieldInstruction {
public:
    ParserYieldWaitWhile(const CutsceneContext& context, std::function<bool()> condition)
        : ParserYieldInstruction(context), m_condition(std::move(condition)) {}

private:
    bool KeepWaitingUpdate() override { return m_condition(); }
    std::function<bool()> m_condition;
};

class ParserYieldWaitUntil : public ParserYieldInstruction {
public:
    ParserYieldWaitUntil(const CutsceneContext& context, std::function<bool()> condition)
        : ParserYieldInstruction(context), m_condition(std::move(condition)) {}

private:
    bool KeepWaitingUpdate() override { return !m_condition(); }
    std::function<bool()> m_condition;
};

// These two wait for the end of the frame and for the next fixed step.
engine::Routine ParserYieldWaitForEndOfFrame(const CutsceneContext& context);
engine::Routine ParserYieldWaitForFixedUpdate(const CutsceneContext& context);

}  // namespace Plotwright
