#pragma once

#include <map>
#include <string>

#include "core/managers/GameManagementBehaviour.h"
#include "database/assets/LetterboxArt.h"

namespace Plotwright {

// Chooses what is painted round the game's view: by the map that the player is on, for the title
// and for the end of a game, or as a command asks. LetterboxFrame shows it.
class LetterboxArtManager : public GameManagementBehaviour<LetterboxArtManager> {
    ENGINE_CLASS(LetterboxArtManager, engine::Component)

public:
    engine::Ref<LetterboxArtConfiguration> letterboxArtConfiguration;

    LetterboxArtPreset* LetterboxArtForMap(int mapId, bool defaultIfNone) const;
    LetterboxArtPreset* LetterboxArtForId(const std::string& identifier) const;

    void SwitchToMainMenuLetterboxArt();  // with the next screen fade
    void SwitchToGameOverLetterboxArt();  // the same
    void SwitchToNoLetterboxArt();
    void SwitchToPreset(LetterboxArtPreset* preset);

    void FadeLetterboxArtOverFrames(int frames, bool fadeIn);  // 60 are a second
    void SyncLetterboxFadeWithNextScreenFade(bool sync);
    void LockInArt(bool lockArt);

    void OnAwake() override;

private:
    std::map<std::string, engine::Ref<LetterboxArtPreset>> _identifierToLetterboxArtPresetMapping;
};

}  // namespace Plotwright
