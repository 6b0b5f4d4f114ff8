#pragma once

#include <cstdint>
#include <memory>

#include "engine/data/DecodedAhead.h"
#include "engine/kernel/Asset.h"

namespace engine {

struct Samples;

// A sound that can be played. A short one is held decoded; a long one, such as music, is read from
// its file while it plays.
class SoundClip : public Asset {
    ENGINE_CLASS(SoundClip, Asset)

public:
    float Seconds() const { return static_cast<float>(m_frames) / static_cast<float>(m_rate); }
    int64_t Frames() const { return m_frames; }  // samples of a channel
    int Rate() const { return m_rate; }          // frames a second

    // False while the loader thread decodes it. A headless run waits for it instead.
    bool IsReady() const;
    // Null for a long clip, which is decoded while it plays.
    std::shared_ptr<const Samples> Decoded() const { return m_decoded ? m_decoded.Get() : nullptr; }
    const std::string& Path() const { return m_path; }

protected:
    // A file that can't be played is reported, and gives a second of silence.
    void ReadFile(const std::string& path) override;

private:
    std::string m_path;
    DecodedAhead<std::shared_ptr<const Samples>> m_decoded;
    int64_t m_frames = 0;
    int m_rate = 44100;
};

}  // namespace engine
