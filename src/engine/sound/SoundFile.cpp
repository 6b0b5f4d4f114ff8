/*
 * Opens a file with libsndfile and turns what it gives into values between -1 and 1. The
 * constructor keeps the file open if it passes the checks; otherwise it leaves a problem text, the
 * default format and no frames. Reading remembers where it stopped, so that reads in a row need no
 * seek.
 */
#include "engine/sound/SoundFile.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>

namespace engine {

constexpr sf_count_t mostFrames = 1LL
                                  << 31;  // 13 hours; of a file without its end there is no telling

SoundFile::SoundFile(const std::string& path) : m_file(nullptr, sf_close) {
    SF_INFO info{};
    m_file.reset(sf_open(path.c_str(), SFM_READ, &info));
    if (!m_file) {
        m_problem = sf_strerror(nullptr);
    } else if (info.channels > 2) {
        m_problem = "It has " + std::to_string(info.channels) + " channels; 2 can be played.";
    } else if (info.frames > mostFrames || info.samplerate < 1) {
        m_problem = "It is damaged: its length can't be told.";
    } else if (info.frames < 2) {
        m_problem = "There is no sound in it.";
    } else {
        m_channels = info.channels;
        m_rate = info.samplerate;
        m_frames = info.frames;
        return;
    }
    m_file.reset();
}

SoundFile::~SoundFile() = default;

void SoundFile::Read(int64_t from, int64_t count, float* values) {
    int64_t read = 0;
    if (m_file && (from == m_next || sf_seek(m_file.get(), from, SEEK_SET) == from))
        read = std::max<int64_t>(sf_readf_float(m_file.get(), values, count), 0);
    // After a short read the place is in doubt; -1 matches no frame, so the next read seeks.
    m_next = read == count ? from + count : -1;
    // A file of floats may hold anything.
    for (float* value = values; value != values + read * m_channels; ++value)
        *value = std::isfinite(*value) ? std::clamp(*value, -1.0f, 1.0f) : 0;
    // With 100 stereo frames wanted and 60 read, values 120 to 199 become 0; without a file the
    // whole stretch does.
    std::fill(values + read * m_channels, values + count * m_channels, 0.0f);
}

}  // namespace engine
