/*
 * Decodes a file piece by piece into a ring. The constructor sets the start, and ReadAhead then
 * fills the ring up to a limit, going back to the start of the file when it loops. Positions in
 * the ring count on past its length and are wrapped when written; those in the file count in the
 * direction of play.
 */
#include "engine/sound/SoundStream.h"

#include <algorithm>

#include "engine/kernel/Log.h"
#include "engine/sound/Samples.h"
#include "engine/sound/SoundClip.h"

namespace engine {
namespace {

constexpr int64_t ringFrames = 1 << 17;  // 3 seconds
constexpr int64_t framesKept = 1 << 14;  // of what was just heard, for its spectrum
constexpr int64_t mostAtOnce = 1 << 13;  // read in one game frame, so that none takes long

}  // namespace

SoundStream::SoundStream(const SoundClip& clip, int64_t from, bool backwards)
    : m_file(clip.Path()),
      m_backwards(backwards),
      m_ring(std::make_shared<Samples>(m_file.Channels(), clip.Rate(), ringFrames)),
      m_next(std::clamp<int64_t>(backwards ? clip.Frames() - from : from, 0, m_file.Frames())) {
    m_ring->isRing = true;
    if (!m_file.Problem().empty())
        LogError(clip.Address() + ": this sound can't be read any more. " + m_file.Problem());
}

SoundStream::~SoundStream() { m_ring->isWhole = true; }

void SoundStream::ReadAhead(int64_t heard, bool loops) {
    if (!loops && m_turn > heard) {  // it no longer turns there
        // What the ring holds after the turn belongs to the next round; it is cut off, and the
        // file counts as read to its end.
        m_ring->filled = m_turn;
        m_next = m_file.Frames();
        m_turn = 0;
    }
    // At most 131072 - 16384 = 114688 frames are ahead, so that writing spares the last 16384
    // heard ones.
    int64_t room = std::min(ringFrames - framesKept - (m_ring->filled - heard), mostAtOnce);
    while (room > 0) {
        if (m_next == m_file.Frames()) {
            // Without the second check a file with no frames would turn forever.
            if (!loops || m_next == 0) break;
            m_next = 0;
            m_turn = m_ring->filled;
        }
        int64_t count =
            std::min({room, m_file.Frames() - m_next, ringFrames - m_ring->filled % ringFrames});
        Read(count);
        room -= count;
    }
    m_ring->isWhole = !loops && m_next == m_file.Frames();
}

void SoundStream::Read(int64_t count) {
    int64_t at = m_ring->filled % ringFrames;
    float* values = m_ring->At(at);
    if (m_backwards) {
        // Of 1000 frames with 200 already read backwards, the next 100 are those from 700 on.
        m_file.Read(m_file.Frames() - m_next - count, count, values);
        // Turns the whole, then each frame back.
        std::reverse(values, m_ring->At(at + count));
        if (m_ring->channels == 2)
            for (float* frame = values; frame != m_ring->At(at + count); frame += 2)
                std::swap(frame[0], frame[1]);
    } else {
        m_file.Read(m_next, count, values);
    }
    if (at == 0) m_ring->CloseRound();
    m_next += count;
    m_ring->filled += count;
}

}  // namespace engine
