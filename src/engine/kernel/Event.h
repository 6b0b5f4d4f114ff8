#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "engine/kernel/Log.h"
#include "engine/kernel/Object.h"

namespace engine {

// A notification with any number of subscribers, who are called in the order in which they came.
// During a call they may leave, join (and are called from the next time on) or be destroyed. A
// subscriber that throws ends its own call only.
template <class... Arguments>
class Event {
public:
    using Handler = std::function<void(Arguments...)>;

    Event() = default;
    // A copy has the subscribers that the original has now.
    Event(const Event& other) : m_list(other.m_list ? other.m_list->Copy() : nullptr) {}
    Event& operator=(const Event& other) {
        m_list = other.m_list ? other.m_list->Copy() : nullptr;
        return *this;
    }
    Event(Event&&) noexcept = default;
    Event& operator=(Event&&) noexcept = default;

    // The subscription ends with its owner, if not before.
    void Subscribe(Object* owner, Handler handler) {
        if (!m_list) m_list = std::make_shared<List>();
        m_list->entries.push_back(std::make_shared<Entry>(Entry{owner, std::move(handler)}));
    }
    template <class T>
    void Subscribe(T* owner, void (T::*handler)(Arguments...)) {
        Subscribe(static_cast<Object*>(owner),
                  [owner, handler](Arguments... arguments) { (owner->*handler)(arguments...); });
    }
    // Ends all subscriptions of this owner.
    void Unsubscribe(const Object* owner) {
        if (!m_list) return;
        for (auto& entry : m_list->entries)
            if (entry->owner.Get() == owner) entry->owner = nullptr;
        m_list->DropLeft();
    }

    void Raise(Arguments... arguments) const {
        std::shared_ptr<List> list = m_list;  // a subscriber may destroy this very event
        if (!list) return;
        ++list->raising;
        for (size_t i = 0, count = list->entries.size(); i < count; ++i) {
            std::shared_ptr<Entry> entry = list->entries[i];
            Object* owner = entry->owner;
            if (!owner) continue;
            Attempt(owner, [&] { entry->handler(arguments...); });
        }
        --list->raising;
        list->DropLeft();
    }

private:
    struct Entry {
        Ref<Object> owner;  // none: it left
        Handler handler;
    };
    struct List {
        std::vector<std::shared_ptr<Entry>> entries;
        int raising = 0;

        std::shared_ptr<List> Copy() const {
            auto copy = std::make_shared<List>();
            for (auto& entry : entries) copy->entries.push_back(std::make_shared<Entry>(*entry));
            return copy;
        }
        void DropLeft() {
            if (raising == 0)
                std::erase_if(entries, [](auto& entry) { return !entry->owner.Get(); });
        }
    };
    std::shared_ptr<List> m_list;
};

}  // namespace engine
