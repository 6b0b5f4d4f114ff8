#include "engine/sound/SoundClip.h"

#include "engine/data/Fields.h"
#include "engine/kernel/BackgroundLoad.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/sound/Samples.h"
#include "engine/sound/SoundFile.h"

namespace engine {

ENGINE_FIELDS(SoundClip)

constexpr int64_t mostValuesHeld = 1 << 20;  // 4 MB, or 12 seconds in stereo

bool SoundClip::IsReady() const {
    return !m_decoded || m_decoded.IsReady() || Game::Current().options.headless;
}

void SoundClip::ReadFile(const std::string& path) {
    auto file = std::make_shared<SoundFile>(path);
    const bool isFine = file->Problem().empty();
    if (!isFine) LogError(Address() + ": this sound can't be played. " + file->Problem());
    m_path = path;
    m_rate = file->Rate();
    m_frames = isFine ? file->Frames() : m_rate;
    if (m_frames > mostValuesHeld / file->Channels()) return;
    m_decoded = DecodedAhead<std::shared_ptr<const Samples>>([file, frames = m_frames] {
        auto decoded = std::make_shared<Samples>(file->Channels(), file->Rate(), frames);
        file->Read(0, frames, decoded->At(0));  // silence, if it can't be played
        decoded->CloseRound();
        return decoded;
    });
    if (BackgroundLoad* load = BackgroundLoad::Current())
        load->Await([decoded = m_decoded](bool waits) { return waits || decoded.IsReady(); });
}

}  // namespace engine
