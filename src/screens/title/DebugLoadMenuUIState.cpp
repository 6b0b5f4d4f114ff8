/*
 * A menu of plain text that picks a prepared game and starts it. UpdateActiveState reads the
 * input, moves curGroupIndex and curSaveIndex, and has RefreshDisplay write the whole list anew;
 * ACCEPT hands over to Load. Both indices outlive ExitState, so the menu opens again where it was
 * left. Without a collection it shows a message and takes no input.
 */
#include "screens/title/DebugLoadMenuUIState.h"

#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/menus/MenuSounds.h"
#include "screens/title/MainMenuUIState.h"
#include "services/input/InputWrapper.h"
#include "ui/UIStaticFunctions.h"

namespace Plotwright {

ENGINE_FIELDS(DebugLoadMenuUIState, collection, headerText, optionsTextContainer)

namespace {

void Play(SoundEffectKey key) { RPGAudioPool::Instance()->PlaySoundEffect(key); }

bool IsPressed(InputWrapperAction action) { return InputWrapper::IsActionPressed(action, true); }

// Moves on by one to the side that is pressed, from one end to the other.
bool Move(int& place, size_t size, InputWrapperAction back, InputWrapperAction on) {
    // Going back adds count - 1 rather than -1, since % on a negative int gives no positive place:
    // of 5 places, 0 goes back to (0 + 4) % 5 = 4, and 4 goes on to (4 + 1) % 5 = 0. size must not
    // be 0, which UpdateActiveState makes sure of. If both are pressed, back wins.
    const int count = static_cast<int>(size);
    const int step = IsPressed(back) ? count - 1 : IsPressed(on) ? 1 : 0;
    if (step == 0) return false;
    place = (place + step) % count;
    Play(SoundEffectKey::Cursor);
    return true;
}

}  // namespace

void DebugLoadMenuUIState::OnAwake() { canvasGroupFader->SetIsVisibleInstant(false); }

void DebugLoadMenuUIState::EnterState(engine::Component*) {
    debugLoadMenuActive = true;
    canvasGroupFader->SetIsVisible(true);
    UIStaticFunctions::SelectSelectable(this, nullptr,
                                        UIStaticFunctions::SelectSelectableMode::Instant);
    RefreshDisplay();
}

void DebugLoadMenuUIState::ExitState(engine::Component*) {
    debugLoadMenuActive = false;
    canvasGroupFader->SetIsVisible(false);
}

const DebugLoadMenuUIState::SaveGroup* DebugLoadMenuUIState::GetCurSaveGroup() const {
    // The cast makes a negative index huge, so the check below covers it too. collection is used
    // unchecked here: callers test it first.
    const auto index = static_cast<size_t>(curGroupIndex);
    return index < collection->saveGroups.size() ? &collection->saveGroups[index] : nullptr;
}

void DebugLoadMenuUIState::RefreshDisplay() {
    if (!collection) {
        headerText->text = "null RPGSavegameAssetCollection";
        return;
    }
    const SaveGroup* group = GetCurSaveGroup();
    const std::string name = group && !group->groupName.empty() ? group->groupName : "Untitled";
    // For the second of three groups, named Intro, this reads Intro (2/3) between the arrows; an
    // empty collection gives Untitled (0/0).
    headerText->text = "< " + name + " (" + std::to_string(group ? curGroupIndex + 1 : 0) + "/" +
                       std::to_string(collection->saveGroups.size()) + ") >";

    std::string& list = optionsTextContainer->text;
    list = !group ? "NULL SaveGroup" : group->saves.empty() ? "EMPTY" : "";
    for (size_t i = 0; group && i < group->saves.size(); ++i) {
        const RPGSaveGameDataAsset* save = group->saves[i];
        list += static_cast<int>(i) == curSaveIndex ? "--> " : "    ";
        list += save ? save->Name() : "NULL";
        if (save && !save->description.empty()) list += ": " + save->description;
        list += "\n";
    }
}

void DebugLoadMenuUIState::UpdateActiveState() {
    if (!collection) return;
    if (IsPressed(InputWrapperAction::BACK)) {
        PlayMenuSound(SoundEffectKey::Cancel);
        UIStateController::Instance()->SetUIState(MainMenuUIState::Instance(), false, false);
    }
    const SaveGroup* group = GetCurSaveGroup();
    if (!group) return;
    if (Move(curGroupIndex, collection->saveGroups.size(), InputWrapperAction::LEFT,
             InputWrapperAction::RIGHT)) {
        // The new group may have fewer saves than the old index needs.
        curSaveIndex = 0;
        RefreshDisplay();
        // Until this, group points at the one just left, and the lines below would go by its
        // saves.
        group = GetCurSaveGroup();
    }
    if (group->saves.size() > 1 &&
        Move(curSaveIndex, group->saves.size(), InputWrapperAction::UP, InputWrapperAction::DOWN))
        RefreshDisplay();
    if (IsPressed(InputWrapperAction::ACCEPT)) Load();
}

void DebugLoadMenuUIState::Load() {
    const auto& saves = GetCurSaveGroup()->saves;
    const auto index = static_cast<size_t>(curSaveIndex);
    // An empty group has no save 0, and an entry may be null; both only buzz.
    if (index >= saves.size() || !saves[index]) return Play(SoundEffectKey::Buzzer);
    Play(SoundEffectKey::Load);
    auto& games = *RPGSavegameDataManager::Instance();
    games.PrepareLoadedGameFromAsset(saves[index]);
    const int mapId = games.curRPGSavegameData().mapId;
    // Checked before the menus are hidden, so that a bad id leaves them on screen.
    if (mapId <= 0)
        return engine::LogError(
            "Load Save Slot Error. The mapId to load is invalid (" + std::to_string(mapId) + ")",
            this);
    canvasGroupFader->SetIsVisibleInstant(false);
    // The main menu stays visible behind the screens it leads to, so it must be hidden here as
    // well.
    MainMenuUIState::Instance()->SetMainMenuState(false);
    LetterboxArtManager::Instance()->SyncLetterboxFadeWithNextScreenFade(true);
    GameManager::Instance()->LoadScene(RPGGameManager::GetLoadSavegameSceneTransitionParameters(
        RURUrezaUtils::GetFormattedSceneName(mapId)));
}

}  // namespace Plotwright
