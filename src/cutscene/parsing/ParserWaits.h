#pragma once

#include <functional>
#include <memory>

#include "engine/kernel/Routine.h"

namespace Plotwright {

class CutsceneContext;

// What commands wait for, and whoever serves them. These waits stand still, without counting, while
// their parser is paused:
//
//     co_await ParserYieldWaitForSeconds(context, 0.5f);
//
// Each costs a frame at least, even for no seconds or a condition that holds already: whoever
// mustn't lose one looks first and then waits. Only ParserYieldWaitForEndOfFrame may go on in the
// same frame, after it was drawn.
//
// A routine that waits here may use the context until its next wait, though the run be stopped.
class HeldContext {
public:
    explicit HeldContext(const CutsceneContext& context);
    HeldContext(HeldContext&&) = default;
    ~HeldContext();
    bool IsPaused() const;

private:
    std::shared_ptr<const CutsceneContext> m_context;
};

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

// Seconds of game time. It ends on the frame after its time has run out, and isn't armed again.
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

// Until the end of this frame or the next fixed step, and of each further one while paused.
engine::Routine ParserYieldWaitForEndOfFrame(const CutsceneContext& context);
engine::Routine ParserYieldWaitForFixedUpdate(const CutsceneContext& context);

}  // namespace Plotwright
