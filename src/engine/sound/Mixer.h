#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <span>

namespace engine {

struct Samples;

// Mixes voices into one stereo signal. It knows neither the game nor a device: the game tells the
// voices what to play, and whoever needs sound pulls it with Render, on a thread of its own if need
// be. That thread never waits and never allocates.
class Mixer {
public:
    static constexpr int rate = 44100;
    static constexpr int voiceCount = 64;
    static constexpr int none = -1;

    // How a voice is heard. It glides from one tone to the next, so that nothing clicks.
    struct Tone {
        float left = 0, right = 0;  // 1: as loud as the sound is
        float speed = 1;            // frames of the sound for each mixed one; below 0 it runs back
    };

    // --- The game's side. What it asks for is heard after the next Send.
    // The voice that plays this from that frame on, or none when all are busy.
    int Start(std::shared_ptr<const Samples> samples, double frame, bool fadesIn);
    void Change(int voice, Tone tone, bool loops);
    void Stop(int voice, double seconds = 0);  // fades it out in that time, or within a moment
    void LetEnd(int voice);  // it plays what is left, and can't be changed any more
    void Send();

    // The frame that a voice has come to; of a ring, counted through all rounds.
    int64_t Frame(int voice) const { return m_reports[voice].frame; }
    // The newest mixed samples of a channel, and those of one voice before its tone's loudness.
    void CopyOutput(int channel, std::span<float> newest) const;
    void CopyVoice(int voice, int channel, std::span<float> newest) const;

    // --- The listening side, one thread at a time
    // Mixes the next frames into `stereo`, left and right in turn.
    void Render(std::span<float> stereo);

private:
    struct Order {            // what the game wants of a voice
        uint32_t serial = 0;  // another one for each sound; 0: none yet
        const Samples* samples = nullptr;
        double frame = 0;  // where it begins
        bool fadesIn = false, loops = false, stops = false;
        float remains = 0;  // of its loudness after each part of a glide while it stops
        Tone tone;
    };
    struct Voice {  // what a voice is at
        uint32_t serial = 0;
        bool plays = false;
        int64_t position = 0;      // in 2^-32 frames: sums of these don't round
        int64_t framesBefore = 0;  // of a ring's earlier rounds
        Tone tone;
    };
    struct Report {
        std::atomic<uint32_t> finished = 0;  // the serial of the last sound that is over
        std::atomic<int64_t> frame = 0;
    };

    void TakeOrders();
    static void Mix(Voice& voice, const Order& order, std::span<float> stereo);
    static int64_t EndOfRound(Voice& voice, const Order& order);

    std::array<Order, voiceCount> m_orders;                            // the game's
    std::array<std::shared_ptr<const Samples>, voiceCount> m_samples;  // kept until it is over
    std::array<bool, voiceCount> m_isHeld{};                           // it may still be changed

    std::mutex m_mutex;  // of what is on the way
    std::array<Order, voiceCount> m_sent;

    std::array<Order, voiceCount> m_taken;  // the listener's
    std::array<Voice, voiceCount> m_voices;

    std::array<Report, voiceCount> m_reports;
    static constexpr int64_t historyFrames = 1 << 14;
    std::array<std::atomic<float>, 2 * historyFrames> m_history{};
    std::atomic<int64_t> m_rendered = 0;
};

}  // namespace engine
