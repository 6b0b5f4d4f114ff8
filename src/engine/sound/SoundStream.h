#pragma once

#include <cstdint>
#include <memory>

#include "engine/sound/SoundFile.h"

namespace engine {

class SoundClip;
struct Samples;

// A long sound on its way to the mixer: decoded some seconds ahead of where it is heard, in the
// direction in which it plays.
class SoundStream {
public:
    SoundStream(const SoundClip& clip, int64_t from, bool backwards);
    ~SoundStream();  // what has been read is still heard

    const std::shared_ptr<Samples>& Ring() const { return m_ring; }
    bool IsBackwards() const { return m_backwards; }
    // Once a frame, with the frames of the ring that have been heard.
    void ReadAhead(int64_t heard, bool loops);

private:
    void Read(int64_t count);

    SoundFile m_file;
    bool m_backwards;
    std::shared_ptr<Samples> m_ring;
    int64_t m_next;      // in the file, counted in the direction in which it plays
    int64_t m_turn = 0;  // where the ring last began the file anew
};

}  // namespace engine
