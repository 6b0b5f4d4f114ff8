#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/kernel/Asset.h"

namespace engine {

// Loads assets without holding up a frame: their pictures and sounds are decoded on the loader
// thread, and the pictures then brought to the graphics card.
//
//     BackgroundLoad load;
//     Ref<Sprite> dragon = load.Load<Sprite>("art/foes/Dragon.png");
//     while (!load.IsDone()) co_await NextFrame();
class BackgroundLoad {
public:
    template <class T>
    T* Load(std::string_view address) {
        Reading reading(*this);
        return Asset::Load<T>(address);
    }
    // Once a frame. A headless run waits here instead, so that it always takes as many frames.
    bool IsDone();

    // What is read while one of these lives belongs to the load.
    class Reading {
    public:
        explicit Reading(BackgroundLoad& load);
        ~Reading();

    private:
        BackgroundLoad* m_outer;
    };
    // The load that reads now; none when whoever reads waits for it.
    static BackgroundLoad* Current();
    // For an asset that has something to decode. With `waits`, the function comes back with true.
    void Await(std::function<bool(bool waits)> isDone) { m_awaited.push_back(std::move(isDone)); }

private:
    std::vector<std::function<bool(bool waits)>> m_awaited;
};

}  // namespace engine
