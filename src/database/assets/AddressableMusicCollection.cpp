/*
 * Loads the sounds of the entries one after the other over several frames, and lets go of them
 * together. Clips that are already there are skipped, so a new run goes on where a stopped one
 * ended.
 */
#include "database/assets/AddressableMusicCollection.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"

namespace Plotwright {

ENGINE_FIELDS(AddressableMusicCollection, entries)
ENGINE_FIELDS(AddressableMusicCollection::MusicEntry, audio, trackId, overrideTrackName,
              overrideSpectrumPresetKey, overrideSpectrumMultiplier, spectrumMultiplier,
              requiredPersistentString)

bool AddressableMusicCollection::MusicEntry::DisplayAsHidden() const {
    if (requiredPersistentString.empty()) return false;
    const auto& unlocked =
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().persistentStrings;
    return std::ranges::count(unlocked, requiredPersistentString) == 0;
}

engine::Routine AddressableMusicCollection::LoadCollectionRoutine() {
    if (m_isLoaded) co_return;
    m_loadProgress = 0;
    for (size_t i = 0; i < entries.size(); ++i) {
        if (!entries[i].clip) {
            entries[i].clip = Load<engine::SoundClip>(entries[i].audio);
            if (!entries[i].clip) engine::LogError("There is no sound " + entries[i].audio, this);
            // Gives the frame back after each attempt, also a failed one; a clip that was there
            // costs no wait.
            co_await engine::NextFrame();
        }
        // Four entries give 0.25, 0.5, 0.75 and 1.
        m_loadProgress = static_cast<float>(i + 1) / static_cast<float>(entries.size());
    }
    m_isLoaded = true;
}

void AddressableMusicCollection::ReleaseCollection() {
    // The entries must drop their clips first, or these would still be in use when UnloadUnused
    // looks.
    for (MusicEntry& entry : entries) entry.clip = nullptr;
    m_isLoaded = false;
    UnloadUnused();
}

}  // namespace Plotwright
