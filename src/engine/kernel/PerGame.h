#pragma once

#include <utility>

namespace engine {

// A static whose value ends with its game, so that the next game in the process begins afresh:
//     inline static engine::PerGame<bool> m_isQuitting;
class PerGameBase {
public:
    static void ResetAll();

protected:
    PerGameBase() : m_next(std::exchange(m_first, this)) {}
    ~PerGameBase() = default;  // they are statics and end with the process
    virtual void Reset() = 0;

private:
    inline static PerGameBase* m_first = nullptr;
    PerGameBase* m_next;
};

template <class T>
class PerGame final : PerGameBase {
public:
    T& operator*() { return m_value; }
    T* operator->() { return &m_value; }

private:
    void Reset() override { m_value = T(); }
    T m_value{};
};

inline void PerGameBase::ResetAll() {
    for (PerGameBase* value = m_first; value; value = value->m_next) value->Reset();
}

}  // namespace engine
