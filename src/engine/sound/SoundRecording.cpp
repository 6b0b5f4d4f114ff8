/*
 * Writes stereo samples to a WAV file at the mixer's rate. A statement of the play script starts
 * it by placing a recording in the game's sound, where a new one replaces the one before. The file
 * is closed when the recording is destroyed.
 */
#include "engine/sound/SoundRecording.h"

#include <sndfile.h>

#include <filesystem>
#include <stdexcept>

#include "engine/kernel/Game.h"
#include "engine/kernel/PlayScript.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"

namespace engine {
namespace {

// record shots/fight.wav
const bool record = PlayScript::AddStatement("record", [](const PlayScript::Line& line) {
    const Game& game = Game::Current();
    if (!game.options.headless)
        throw std::runtime_error("only a headless game can record what it plays");
    std::filesystem::path path = line[1];
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    game.sound->recording = std::make_unique<SoundRecording>(path);
    return PlayScript::Progress::Done;
});

}  // namespace

SoundRecording::SoundRecording(const std::string& path) : m_file(nullptr, sf_close) {
    SF_INFO info{};
    info.samplerate = Mixer::rate;
    info.channels = 2;
    info.format = SF_FORMAT_WAV | SF_FORMAT_FLOAT;
    m_file.reset(sf_open(path.c_str(), SFM_WRITE, &info));
    if (!m_file) throw std::runtime_error(path + ": " + sf_strerror(nullptr));
}

SoundRecording::~SoundRecording() = default;

void SoundRecording::Write(std::span<const float> stereo) {
    // This call counts single values, not frames: 100 stereo frames are 200.
    sf_write_float(m_file.get(), stereo.data(), static_cast<sf_count_t>(stereo.size()));
}

}  // namespace engine
