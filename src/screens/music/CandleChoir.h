#pragma once

#include <vector>

#include "engine/kernel/Component.h"
#include "engine/picture/Sprite.h"

namespace engine {
class Image;
class SoundSource;
}  // namespace engine

namespace Plotwright {

// Candles that show what a sound source plays: each burns as high as its own frequencies are loud,
// from the lowest at the left. They go out when it is silent.
class CandleChoir : public engine::Component {
    ENGINE_CLASS(CandleChoir, engine::Component)

public:
    engine::Ref<engine::SoundSource> source;
    std::vector<engine::Ref<engine::Image>> flames;
    std::vector<engine::Ref<engine::Sprite>> flameSprites;  // out, then from low to high
    engine::Ref<engine::Image> litPicture;                  // laid over the dark one by their light

protected:
    void FrameStep() override;

private:
    void Listen();

    std::vector<float> m_heights;  // 0 to 1, by flame
};

}  // namespace Plotwright
