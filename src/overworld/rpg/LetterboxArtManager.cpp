/*
 * Finds the art for a map or an identifier and hands it to LetterboxFrame, which keeps the loaded
 * art, its lock and its fades. OnAwake builds the table of identifiers from the configuration, and
 * LetterboxArtForId reads nothing else. The switches for the title and the end of a game prepare
 * the frame before they load their art; the other ones load it directly.
 */
#include "overworld/rpg/LetterboxArtManager.h"

#include "engine/data/Fields.h"
#include "screens/scaling/LetterboxFrame.h"

namespace Plotwright {

ENGINE_FIELDS(LetterboxArtManager, letterboxArtConfiguration)

void LetterboxArtManager::OnAwake() {
    if (!letterboxArtConfiguration) return;
    // The first one of a name keeps it.
    auto add = [this](LetterboxArtPreset* preset) {
        // Presets without an identifier can't be asked for by name, so they stay out of the table.
        if (preset && !preset->identifier.empty())
            _identifierToLetterboxArtPresetMapping.try_emplace(preset->identifier, preset);
    };
    const LetterboxArtConfiguration& art = *letterboxArtConfiguration;
    // The order decides who keeps a shared identifier: these four come before the presets of maps,
    // and those before the rest.
    add(art.defaultLetterboxArtPreset);
    add(art.mainMenuLetterboxArtPreset);
    add(art.gameOverLetterboxArtPreset);
    add(art.noArtLetterboxArtPreset);
    for (const auto& assignment : art.letterboxArtMapAssignments)
        add(assignment.letterboxArtPreset);
    for (LetterboxArtPreset* preset : art.identifiableLetterboxArtPresets) add(preset);
}

LetterboxArtPreset* LetterboxArtManager::LetterboxArtForMap(int mapId, bool defaultIfNone) const {
    // The first assignment of a map counts. If it holds no preset the answer is null, even with
    // defaultIfNone.
    for (const auto& assignment : letterboxArtConfiguration->letterboxArtMapAssignments)
        if (assignment.mapId == mapId) return assignment.letterboxArtPreset;
    return defaultIfNone ? letterboxArtConfiguration->defaultLetterboxArtPreset.Get() : nullptr;
}

LetterboxArtPreset* LetterboxArtManager::LetterboxArtForId(const std::string& identifier) const {
    const auto found = _identifierToLetterboxArtPresetMapping.find(identifier);
    return found == _identifierToLetterboxArtPresetMapping.end() ? nullptr : found->second.Get();
}

// --- Switching

void LetterboxArtManager::SwitchToMainMenuLetterboxArt() {
    LetterboxFrame::Instance()->ReturnAtOnce();
    LetterboxArtPreset* art = letterboxArtConfiguration->mainMenuLetterboxArtPreset;
    // With the title's art already there, neither the fade sync nor the lock is changed.
    if (LetterboxFrame::Instance()->LoadedLetterboxArtPreset() == art) return;
    SyncLetterboxFadeWithNextScreenFade(true);
    LockInArt(false);
    SwitchToPreset(art);
}

void LetterboxArtManager::SwitchToGameOverLetterboxArt() {
    LetterboxFrame::Instance()->ReturnAtOnce();
    SyncLetterboxFadeWithNextScreenFade(true);
    LockInArt(false);
    SwitchToPreset(letterboxArtConfiguration->gameOverLetterboxArtPreset);
}

void LetterboxArtManager::SwitchToNoLetterboxArt() {
    SwitchToPreset(letterboxArtConfiguration->noArtLetterboxArtPreset);
}

void LetterboxArtManager::SwitchToPreset(LetterboxArtPreset* preset) {
    LetterboxFrame::Instance()->LoadLetterboxArtPreset(preset);
}

// --- Showing

void LetterboxArtManager::FadeLetterboxArtOverFrames(int frames, bool fadeIn) {
    // 90 frames make 1.5 seconds. Without the cast, whole-number division would turn 30 frames
    // into 0.
    LetterboxFrame::Instance()->FadeOverSeconds(static_cast<float>(frames) / 60, fadeIn);
}
void LetterboxArtManager::SyncLetterboxFadeWithNextScreenFade(bool sync) {
    LetterboxFrame::Instance()->SyncUpcomingTransitionWithScreenFade(sync);
}
void LetterboxArtManager::LockInArt(bool lockArt) {
    LetterboxFrame::Instance()->LockInCurrentArt(lockArt);
}

}  // namespace Plotwright
