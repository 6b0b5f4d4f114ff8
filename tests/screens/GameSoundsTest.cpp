// The real game, heard.

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

#include "Folders.h"
#include "TestGame.h"
#include "engine/sound/Sound.h"
#include "engine/ui/EventSystem.h"
#include "services/audio/AudioManager.h"

using namespace engine;
using Plotwright::AudioManager;

namespace {

struct HeardGame : TestGame {
    HeardGame() : TestGame(Real()) { RunSeconds(20); }  // the title is there by then
    // Static, because the base class is built with it before this object exists.
    static Options Real() {
        Options options;
        options.content = tests::ContentFolder();
        options.scene = "Boot";
        return options;
    }
    // In decibels, 0 being the loudest that there is, over the next moments.
    double Loudness() {
        RunFrames(10);
        // As many samples as the mixer makes in ten frames, a sixth of a second.
        std::vector<float> heard(10 * Mixer::rate / 60);
        game.sound->mixer.CopyOutput(0, heard);
        double sum = 0;
        for (float value : heard) sum += value * value;
        // The small addend keeps the logarithm finite: complete silence gives -120 instead of
        // minus infinity.
        return 10 * std::log10(sum / static_cast<double>(heard.size()) + 1e-12);
    }
};

}  // namespace

TEST(GameSounds, TitleHasMusicAndItsMenuIsHeard) {
    HeardGame game;
    EXPECT_GT(game.Loudness(), -30);
    AudioManager::Instance()->SetUserVolume_Music(0);
    // This result is dropped. The call only lets ten frames pass, so that music from before the
    // change isn't measured.
    game.Loudness();
    EXPECT_LT(game.Loudness(), -80);

    EventSystem::Current()->Move(MoveDirection::Up);
    // The music is silent by now, so what is heard here comes from the menu.
    EXPECT_GT(game.Loudness(), -45);
    EventSystem::Current()->Move(MoveDirection::Down);
    game.RunSeconds(1);
    EventSystem::Current()->Submit();
    EXPECT_GT(game.Loudness(), -45);
}

TEST(GameSounds, TheRoadHasItsNight) {
    HeardGame game;
    EventSystem::Current()->Submit();
    game.RunSeconds(4);
    AudioManager::Instance()->SetUserVolume_Music(0);
    AudioManager::Instance()->SetUserVolume_SFX(0);
    game.RunSeconds(1);
    // With music and effects turned off, the ambient sound is what is left to hear. Turning that
    // off as well must bring silence.
    EXPECT_GT(game.Loudness(), -45);
    AudioManager::Instance()->SetUserVolume_Ambient(0);
    game.Loudness();
    EXPECT_LT(game.Loudness(), -80);
}
