#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/data/DecodedAhead.h"
#include "engine/kernel/Asset.h"

namespace engine {

struct Samples;

// A sound that can be played. A short one is held decoded; a long one, such as music, is read from
// its file while it plays. The loader thread opens the file, so that a game with many sounds begins
// as quickly as one without.
class SoundClip : public Asset {
    ENGINE_CLASS(SoundClip, Asset)

public:
    float Seconds() const { return static_cast<float>(Frames()) / static_cast<float>(Rate()); }
    int64_t Frames() const { return m_facts ? m_facts.Get().frames : 0; }  // samples of a channel
    int Rate() const { return m_facts ? m_facts.Get().rate : 44100; }      // frames a second

    // False while the loader thread decodes it. A headless run waits for it instead.
    bool IsReady() const;
    // Null for a long clip, which is decoded while it plays.
    std::shared_ptr<const Samples> Decoded() const { return m_decoded ? m_decoded.Get() : nullptr; }
    const std::string& Path() const { return m_path; }

protected:
    // A file that can't be played is reported, and gives a second of silence.
    void ReadFile(const std::string& path) override;

private:
    struct Facts {
        std::string problem;
        int channels = 1, rate = 44100;
        int64_t frames = 0;
    };
    static Facts FactsOf(const std::string& path);
    void ReportProblem() const;

    std::string m_path;
    DecodedAhead<Facts> m_facts;
    DecodedAhead<std::shared_ptr<const Samples>> m_decoded;
    mutable bool m_isReported = false;
};

}  // namespace engine
