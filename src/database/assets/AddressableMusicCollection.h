#pragma once

#include <vector>

#include "database/records/RecordId.h"
#include "engine/kernel/Routine.h"
#include "engine/sound/SoundClip.h"

namespace Plotwright {

// The tracks of the music player, which are only in memory while it needs them.
//
//     {"class": "AddressableMusicCollection",
//      "entries": [{"audio": "Audio/BGM/Road.ogg", "track": "The Tallow Road"}]}
class AddressableMusicCollection : public engine::Asset {
    ENGINE_CLASS(AddressableMusicCollection, engine::Asset)

public:
    struct MusicEntry {
        ENGINE_RECORD(MusicEntry)
        std::string audio;                          // the address
        RecordId<Table::MusicTracks> trackId = -1;  // its title in the terms
        std::string overrideTrackName;              // where titles aren't translated
        std::string overrideSpectrumPresetKey;      // how it rumbles; empty: like the others
        bool overrideSpectrumMultiplier = false;
        float spectrumMultiplier = 1;
        std::string requiredPersistentString;  // what unlocks it; empty: nothing need

        engine::Ref<engine::SoundClip> clip;  // none unless it is loaded
        bool DisplayAsHidden() const;         // not unlocked yet
    };

    std::vector<MusicEntry> entries;

    // Over once all are there. A track that can't be loaded stays without its clip.
    engine::Routine LoadCollectionRoutine();
    void ReleaseCollection();  // also after a load that was stopped half-way
    bool isLoaded() const { return m_isLoaded; }
    float loadProgress() const { return m_loadProgress; }  // 0 to 1

private:
    bool m_isLoaded = false;
    float m_loadProgress = 0;
};

}  // namespace Plotwright
