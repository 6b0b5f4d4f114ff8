#pragma once

#include <memory>
#include <span>
#include <string>

struct sf_private_tag;

namespace engine {

// Writes what the game's mix sounds like into a WAV file. Its samples are floats, so that what is
// too loud for a device can still be measured.
class SoundRecording {
public:
    // Throws a std::runtime_error where nothing can be written.
    explicit SoundRecording(const std::string& path);
    ~SoundRecording();

    void Write(std::span<const float> stereo);

private:
    std::unique_ptr<sf_private_tag, int (*)(sf_private_tag*)> m_file;
};

}  // namespace engine
