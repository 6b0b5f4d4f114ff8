/*
 * Reading a file starts two jobs: one finds its channels, rate and length, the other takes these
 * facts and decodes the samples if they are few enough. Readiness hangs on the second job. A
 * problem found by the first is logged once, from the thread that asks, or at once in a headless
 * run.
 */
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

SoundClip::Facts SoundClip::FactsOf(const std::string& path) {
    const SoundFile file(path);
    const bool isFine = file.Problem().empty();
    // A file with a problem gets as many frames as its rate, which makes the second of silence:
    // 44100 at the default rate.
    return {file.Problem(), file.Channels(), file.Rate(), isFine ? file.Frames() : file.Rate()};
}

bool SoundClip::IsReady() const {
    if (!m_decoded || Game::Current().options.headless) return true;
    if (!m_decoded.IsReady()) return false;
    ReportProblem();
    return true;
}

// The loader thread can't log it.
void SoundClip::ReportProblem() const {
    const std::string& problem = m_facts.Get().problem;
    if (problem.empty() || std::exchange(m_isReported, true)) return;
    LogError(Address() + ": this sound can't be played. " + problem);
}

void SoundClip::ReadFile(const std::string& path) {
    m_path = path;
    m_facts = DecodedAhead<Facts>([path] { return FactsOf(path); });
    m_decoded = DecodedAhead<std::shared_ptr<const Samples>>(
        [path, known = m_facts]() -> std::shared_ptr<const Samples> {
            const Facts& facts = known.Get();
            // The limit counts values, not frames: in stereo 1048576 / 2 = 524288 frames are held,
            // in mono twice as many.
            if (facts.frames > mostValuesHeld / facts.channels) return nullptr;
            auto decoded = std::make_shared<Samples>(facts.channels, facts.rate, facts.frames);
            // Silence, if it can't be played.
            SoundFile(path).Read(0, facts.frames, decoded->At(0));
            decoded->CloseRound();
            return decoded;
        });
    if (Game::Current().options.headless) ReportProblem();
    if (BackgroundLoad* load = BackgroundLoad::Current())
        load->Await([decoded = m_decoded](bool waits) { return waits || decoded.IsReady(); });
}

}  // namespace engine
