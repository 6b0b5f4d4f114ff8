/*
 * Lists the tracks of the collection that MusicPlayerUIState holds and draws each with its number
 * and name. Those texts are written when a slot is refreshed. The button's sprite and whether it
 * shows are worked out in each frame, since the current track and the playback can change without
 * a refresh.
 */
#include "screens/lists/MusicSlotsMenu.h"

#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "screens/music/MusicPlayerUIState.h"

namespace Plotwright {

ENGINE_FIELDS(MusicSlotsMenu)
ENGINE_FIELDS(MusicSlotUIElement, trackNumberText, trackNameText, playButton)

int MusicSlotsMenu::GetValuesCount() const {
    // Without a collection the list is simply empty.
    const AddressableMusicCollection* collection = MusicPlayerUIState::Instance()->collection;
    return collection ? static_cast<int>(collection->entries.size()) : 0;
}

void MusicSlotUIElement::RefreshDisplay(int setValueIndex) {
    RPGSlotUIElement::RefreshDisplay(setValueIndex);
    SetDimmed(false, 1);
    const MusicPlayerUIState& player = *MusicPlayerUIState::Instance();
    const bool isHidden = player.GetTrackIsHidden(setValueIndex);
    trackNumberText->text = player.GetTrackNumberFormattedString(setValueIndex);
    trackNameText->text =
        isHidden ? TermsDatabase::Instance()->GetString(player.hiddenTrackTermReference)
                 : player.GetTrackNameText(setValueIndex);
    constexpr float DISABLED_ALPHA = 0.3f;
    playButton->color.a = isHidden ? DISABLED_ALPHA : 1;
}

void MusicSlotUIElement::FrameStep() {
    const MusicPlayerUIState& player = *MusicPlayerUIState::Instance();
    if (!player.musicPlayerMenuActive()) return;
    // An unused slot is never the current track, whatever index it still holds.
    const bool isCurrent = !unused && m_curValueIndex == player.curTrack();
    // A slot that is merely selected shows the play sprite, even while another track is playing.
    playButton->SetEnabled(isCurrent || IsSelectedInEventSystem());
    playButton->sprite =
        isCurrent && player.playbackActive() ? player.pauseSprite : player.playSprite;
}

}  // namespace Plotwright
