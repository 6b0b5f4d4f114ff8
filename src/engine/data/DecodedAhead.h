#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

namespace engine {

// Does this on the loader thread, one after the other.
void RunOnLoaderThread(std::function<void()> work);

// A picture or a sound that the loader thread decodes while the game goes on. `decode` must touch
// nothing of the game.
template <class T>
class DecodedAhead {
public:
    DecodedAhead() = default;
    explicit DecodedAhead(std::function<T()> decode) : m_state(std::make_shared<State>()) {
        m_state->decode = std::move(decode);
        // Whoever loses interest before its turn has come saves the work.
        RunOnLoaderThread([state = std::weak_ptr(m_state)] {
            if (auto wanted = state.lock()) wanted->Run();
        });
    }

    explicit operator bool() const { return m_state != nullptr; }
    bool IsReady() const { return m_state->isReady; }
    // Decodes it here and now if the loader thread hasn't come to it yet.
    T& Get() const {
        m_state->Run();
        return m_state->value;
    }

private:
    struct State {
        std::once_flag once;
        std::function<T()> decode;
        T value;
        std::atomic<bool> isReady = false;

        void Run() {
            std::call_once(once, [this] {
                value = decode();
                isReady = true;
            });
        }
    };
    std::shared_ptr<State> m_state;
};

}  // namespace engine
