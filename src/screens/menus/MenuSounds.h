#pragma once

#include "overworld/rpg/RPGAudioPool.h"

namespace Plotwright {

// For what the player does in a menu. What gets selected because of it isn't heard as well.
inline void PlayMenuSound(SoundEffectKey key) {
    RPGAudioPool::Instance()->PlaySoundEffect(key);
    RPGAudioPool::Instance()->MuteNextSelectedSound();
}

}  // namespace Plotwright
