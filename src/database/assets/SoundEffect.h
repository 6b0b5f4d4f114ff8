#pragma once

#include "engine/kernel/Asset.h"
#include "engine/sound/SoundClip.h"

namespace Plotwright {

// A sound as animations play it: {"audioClip": "sound/battle/Hit.ogg", "volume": 80}.
class SoundEffect : public engine::Asset {
    ENGINE_CLASS(SoundEffect, engine::Asset)

public:
    engine::Ref<engine::SoundClip> audioClip;
    int volume = 100, pitch = 100;  // percent
    int pan = 0;
};

}  // namespace Plotwright
