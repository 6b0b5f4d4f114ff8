/*
 * Runs queued work on a single background thread, in the order in which it was added.
 */
#include "engine/data/DecodedAhead.h"

#include <condition_variable>
#include <deque>
#include <thread>

namespace engine {
namespace {

// Begins with its first work, and ends with the process.
class LoaderThread {
public:
    void Add(std::function<void()> work) {
        {
            std::lock_guard lock(m_mutex);
            m_works.push_back(std::move(work));
        }
        m_added.notify_one();
    }

private:
    void Run(const std::stop_token& stop) {
        std::unique_lock lock(m_mutex);
        // After a stop request this still returns true while work is left, so the queue is emptied
        // before the thread ends.
        while (m_added.wait(lock, stop, [this] { return !m_works.empty(); })) {
            const std::function<void()> work = std::move(m_works.front());
            m_works.pop_front();
            // Unlocked during the work, so that others can add to the queue meanwhile, and so can
            // the work itself.
            lock.unlock();
            work();
            lock.lock();
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_added;
    std::deque<std::function<void()>> m_works;
    // Declared last: the thread uses the members above, which must exist before it starts and
    // until it is joined.
    std::jthread m_thread{[this](const std::stop_token& stop) { Run(stop); }};
};

}  // namespace

void RunOnLoaderThread(std::function<void()> work) {
    static LoaderThread thread;
    thread.Add(std::move(work));
}

}  // namespace engine
