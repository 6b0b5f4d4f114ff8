#include "engine/sound/SoundClip.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/sound/Samples.h"
#include "engine/sound/SoundFile.h"

namespace engine {

ENGINE_FIELDS(SoundClip)

constexpr int64_t mostValuesHeld = 1 << 20;  // 4 MB, or 12 seconds in stereo

void SoundClip::ReadFile(const std::string& path) {
    SoundFile file(path);
    bool isFine = file.Problem().empty();
    if (!isFine) LogError(Address() + ": this sound can't be played. " + file.Problem());
    m_path = path;
    m_rate = file.Rate();
    m_frames = isFine ? file.Frames() : m_rate;
    if (m_frames > mostValuesHeld / file.Channels()) return;
    auto decoded = std::make_shared<Samples>(file.Channels(), m_rate, m_frames);
    if (isFine) file.Read(0, m_frames, decoded->At(0));
    decoded->CloseRound();
    m_decoded = decoded;
}

}  // namespace engine
