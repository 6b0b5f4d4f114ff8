#pragma once

#include <cstdint>
#include <memory>
#include <string>

struct sf_private_tag;

namespace engine {

// An open sound file: WAV, Ogg Vorbis, FLAC, MP3 and whatever else the library reads.
class SoundFile {
public:
    explicit SoundFile(const std::string& path);
    ~SoundFile();

    const std::string& Problem() const { return m_problem; }  // empty: it can be played
    int Channels() const { return m_channels; }               // 1 or 2
    int Rate() const { return m_rate; }
    int64_t Frames() const { return m_frames; }

    // Reads `count` frames from that one on. What the file turns out not to have becomes silence.
    void Read(int64_t from, int64_t count, float* values);

private:
    std::unique_ptr<sf_private_tag, int (*)(sf_private_tag*)> m_file;
    std::string m_problem;
    int m_channels = 1, m_rate = 44100;
    int64_t m_frames = 0, m_next = 0;
};

}  // namespace engine
