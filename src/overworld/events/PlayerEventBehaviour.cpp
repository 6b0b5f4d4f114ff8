/*
 * Gives the player's event the graphic of the party's leader. Waking subscribes to changes of that
 * graphic and then runs one full refresh by hand, so the look is right before the first change
 * comes. A change by the leader always loads the graphic, a refresh only under a condition. Self
 * switches are refused with a logged error and false.
 */
#include "overworld/events/PlayerEventBehaviour.h"

#include "battlers/ActorManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(PlayerEventBehaviour)

void PlayerEventBehaviour::WakeStep() {
    ActorManager::Instance()->LeaderGraphicChanged.Subscribe(
        this, &PlayerEventBehaviour::LoadCharacterGraphicDataFromActorDatabase);
    OnStateDataRefreshed(RefreshStateCallbackOptions(true));
}

void PlayerEventBehaviour::LoadCharacterGraphicDataFromActorDatabase() {
    const IndexedStringKey key =
        ActorManager::Instance()->GetPlayerCharacterGraphicIndexedStringKey();
    SetEventPropertyValue(EventVariableType::CharacterGraphicIndexedStringKey, key, true);
    if (eventStateData().spriteInfo.SpriteIsMissingError())
        engine::LogError(
            "Failed to retrieve CharacterGraphicData for the player with graphic IndexedStringKey "
            "\"" +
            key.ToString() +
            "\". A corresponding CharacterGraphicData object was not found in GraphicsDatabase");
}

bool PlayerEventBehaviour::SetSelfSwitchValue(EventVariableType, bool) {
    engine::LogError(
        "Attempted to set self switch value for the player event behaviour. The player does not "
        "support self switches.",
        this);
    return false;
}

void PlayerEventBehaviour::OnStateDataRefreshed(const RefreshStateCallbackOptions& options) {
    // Only the key that stands for an actor's graphic is swapped for the leader's. A state that
    // names another graphic keeps it through a refresh, until the leader's graphic changes.
    if (options.refreshCharacterGraphicSpriteInfo &&
        eventStateData().spriteInfo.graphicIndexedStringKey().key() ==
            CharacterGraphicSpriteInfo::ACTOR_CHARACTER_GRAPHIC_KEY)
        LoadCharacterGraphicDataFromActorDatabase();
}

}  // namespace Plotwright
