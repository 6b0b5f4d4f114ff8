/*
 * Mixes up to 64 voices, with the game and the listener on different threads. The game edits
 * m_orders, and Send copies them under the mutex to m_sent. Render takes them from there if the
 * lock is free, mixes each playing voice in short parts, and answers through the atomic m_reports.
 * A serial tells one sound on a voice from the next: the voice is free again once the game has let
 * go of it and `finished` has reached the order's serial.
 */
#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cassert>
#include <cmath>
#include <cstdlib>

#include "engine/sound/Samples.h"

namespace engine {
namespace {

constexpr size_t glideFrames = 512;      // a voice gets to its next tone within so many
constexpr float inaudible = 0.001f;      // a voice that fades out is over there
constexpr int64_t oneFrame = 1LL << 32;  // as positions count
int64_t ToPosition(double frames) { return static_cast<int64_t>(frames * oneFrame); }

// What changes from frame to frame while a voice is mixed.
struct Run {
    int64_t position, speed, speedUp;
    float left, right, leftUp, rightUp;
};

// All that the player hears goes through here. It checks nothing: the caller has.
template <int channels>
Run MixFrames(const float* values, Run run, float* out, int64_t count) {
    for (const float* end = out + 2 * count; out != end; out += 2) {
        // The upper 32 bits are the whole frame, the lower ones the way to the next: at 2.5 the
        // result lies halfway between frames 2 and 3. So the frame after the present one must be
        // readable too.
        const float* at = values + (run.position >> 32) * channels;
        float fraction = static_cast<float>(run.position & (oneFrame - 1)) * 0x1p-32f;
        float left = at[0] + (at[channels] - at[0]) * fraction;
        float right = left;
        if constexpr (channels == 2) right = at[1] + (at[3] - at[1]) * fraction;
        out[0] += left * run.left;
        out[1] += right * run.right;
        run.position += run.speed += run.speedUp;
        run.left += run.leftUp;
        run.right += run.rightUp;
    }
    return run;
}

}  // namespace

int Mixer::Start(std::shared_ptr<const Samples> samples, double frame, bool fadesIn) {
    for (int voice = 0; voice < voiceCount; ++voice) {
        Order& order = m_orders[voice];
        // The new serial below keeps the voice busy until Render reports it finished.
        if (m_isHeld[voice] || m_reports[voice].finished != order.serial) continue;
        order = {order.serial + 1, samples.get(), frame, fadesIn, false, false, 0, {}};
        m_samples[voice] = std::move(samples);
        m_isHeld[voice] = true;
        // Frame() is right at once, before Render has seen the order.
        m_reports[voice].frame = static_cast<int64_t>(frame);
        return voice;
    }
    return none;
}

void Mixer::Change(int voice, Tone tone, bool loops) {
    m_orders[voice].tone = tone;
    m_orders[voice].loops = loops;
}

void Mixer::Stop(int voice, double seconds) {
    m_orders[voice].stops = true;
    const double parts = seconds * rate / glideFrames;
    // Each part of a glide multiplies the loudness by this. 0.6 seconds are about 51.7 parts, so
    // `remains` is about 0.875, and a voice at 1 comes down to 0.001 in that time. With one part
    // or less it is silent after the next glide.
    m_orders[voice].remains = parts > 1 ? static_cast<float>(std::pow(inaudible, 1 / parts)) : 0;
    m_isHeld[voice] = false;
}

void Mixer::LetEnd(int voice) { m_isHeld[voice] = false; }

void Mixer::Send() {
    // Samples are let go here, on the game's side, so the listener never has to free memory. Until
    // the report comes, its raw pointer still needs them.
    for (int voice = 0; voice < voiceCount; ++voice)
        if (m_reports[voice].finished == m_orders[voice].serial) m_samples[voice].reset();
    std::lock_guard lock(m_mutex);
    m_sent = m_orders;
}

void Mixer::CopyOutput(int channel, std::span<float> newest) const {
    assert(newest.size() <= historyFrames / 2 && "the rest may be overwritten meanwhile");
    // With 100 frames rendered and 256 asked for, this begins at -156, and the values before frame
    // 0 are silence.
    int64_t frame = m_rendered - static_cast<int64_t>(newest.size());
    for (float& value : newest) {
        value = frame < 0 ? 0 : m_history[2 * (frame % historyFrames) + channel].load();
        ++frame;
    }
}

void Mixer::CopyVoice(int voice, int channel, std::span<float> newest) const {
    std::ranges::fill(newest, 0.0f);
    const Samples* samples = m_samples[voice].get();
    if (!samples) return;
    double speed = m_orders[voice].tone.speed;
    // Goes back as far as the voice has moved at its present speed: at frame 500 and speed 2, 100
    // values begin at frame 300.
    double frame = static_cast<double>(Frame(voice)) - speed * static_cast<double>(newest.size());
    for (float& value : newest) {
        if (frame >= 0)
            value = samples->At(static_cast<int64_t>(frame) %
                                samples->frames)[std::min(channel, samples->channels - 1)];
        frame += speed;
    }
}

void Mixer::Render(std::span<float> stereo) {
    TakeOrders();
    std::ranges::fill(stereo, 0.0f);
    // 1200 frames become parts of 512, 512 and 176, and each holds one whole glide.
    for (size_t done = 0; done < stereo.size(); done += 2 * glideFrames) {
        auto part = stereo.subspan(done, std::min(2 * glideFrames, stereo.size() - done));
        for (int i = 0; i < voiceCount; ++i)
            if (m_voices[i].plays) Mix(m_voices[i], m_taken[i], part);
    }
    for (int i = 0; i < voiceCount; ++i) {
        const Voice& voice = m_voices[i];
        if (m_reports[i].finished == voice.serial) continue;  // the voice is the game's again
        m_reports[i].frame = voice.framesBefore + (voice.position >> 32);
        // Stored after the frame, since from here on the game may start another sound on this
        // voice and write its own frame.
        if (!voice.plays) m_reports[i].finished = voice.serial;
    }
    size_t rendered = m_rendered;
    for (size_t i = 0; i < stereo.size(); ++i)
        m_history[(2 * rendered + i) % m_history.size()].store(stereo[i],
                                                               std::memory_order_relaxed);
    // Stored after the samples, so that a reader who sees the new count finds them in the history.
    m_rendered = static_cast<int64_t>(rendered + stereo.size() / 2);
}

void Mixer::TakeOrders() {
    std::unique_lock lock(m_mutex, std::try_to_lock);
    if (!lock) return;  // the game is writing them; they come with the next buffer
    m_taken = m_sent;
    lock.unlock();
    for (int i = 0; i < voiceCount; ++i) {
        const Order& order = m_taken[i];
        Voice& voice = m_voices[i];
        if (voice.serial == order.serial) continue;
        // A sound that was stopped before it got here doesn't begin, and Render reports it
        // finished in the same call. One with a known serial skips this and keeps its position.
        voice = {order.serial, !order.stops, ToPosition(order.frame), 0, order.tone};
        if (order.fadesIn) voice.tone.left = voice.tone.right = 0;
    }
}

void Mixer::Mix(Voice& voice, const Order& order, std::span<float> stereo) {
    Tone next = order.tone;
    if (order.stops) {
        next.left = voice.tone.left * order.remains;
        next.right = voice.tone.right * order.remains;
        if (std::max(next.left, next.right) < inaudible) next.left = next.right = 0;
    }
    auto count = static_cast<int64_t>(stereo.size() / 2);
    int64_t speed = ToPosition(voice.tone.speed), nextSpeed = ToPosition(next.speed);
    Run run{voice.position,
            speed,
            (nextSpeed - speed) / count,
            voice.tone.left,
            voice.tone.right,
            (next.left - voice.tone.left) / static_cast<float>(count),
            (next.right - voice.tone.right) / static_cast<float>(count)};
    // At least 1, as a voice at speed 0 would divide by zero below.
    int64_t fastest = std::max({std::abs(speed), std::abs(nextSpeed), int64_t{1}});
    auto mix = order.samples->channels == 2 ? MixFrames<2> : MixFrames<1>;
    float* out = stereo.data();
    while (count > 0) {
        int64_t end = EndOfRound(voice, order);
        if (voice.position < 0 || voice.position >= end) break;
        int64_t room = end - 1 - voice.position;
        if (std::min(speed, nextSpeed) < 0) room = std::min(room, voice.position);
        // The last frame read must still lie before `end`. With 10 frames of room at speed 3 these
        // are 4, at 0, 3, 6 and 9; the step to 12 is then for EndOfRound to bring back or to end.
        // Running backwards, the way to 0 limits it likewise.
        int64_t frames = std::min(count, room / fastest + 1);
        run.position = voice.position;
        run = mix(order.samples->values.data(), run, out, frames);
        voice.position = run.position;
        count -= frames;
        out += 2 * frames;
    }
    // Takes the exact goal, so rounding in the steps doesn't add up from part to part.
    voice.tone = next;
    if (order.stops && next.left == 0 && next.right == 0) voice.plays = false;
}

// Brings the voice into its present round and says where it may run to there.
int64_t Mixer::EndOfRound(Voice& voice, const Order& order) {
    const Samples& samples = *order.samples;
    int64_t length = samples.frames * oneFrame;
    if (!order.loops && !samples.isRing) {
        int64_t end = length - oneFrame + 1;  // the last frame has none to run to
        voice.plays = voice.position >= 0 && voice.position < end;
        return end;
    }
    // Position and framesBefore change by the same amount, so their sum, which Render reports,
    // stays. The samples need at least one frame for these loops to end.
    for (; voice.position >= length; voice.position -= length) voice.framesBefore += samples.frames;
    for (; voice.position < 0; voice.position += length) voice.framesBefore -= samples.frames;
    if (!samples.isRing) return length;
    bool isWhole = samples.isWhole;  // asked first, so that what is filled by then is all
    // The last frame waits for the one that it runs to, unless none will come.
    int64_t last = (samples.filled - 1 - voice.framesBefore) * oneFrame;
    // In a ring of 1000 frames with 2500 filled and 2000 before this round, the voice must stay
    // below frame 499. If it catches up before the ring is whole, it still plays and merely waits
    // there for more.
    int64_t end = std::min(length, isWhole ? last + 1 : last);
    if (isWhole && voice.position >= end) voice.plays = false;
    return end;
}

}  // namespace engine
