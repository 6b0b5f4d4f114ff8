/*
 * Counts steps, saves and battles in game variables and keeps three music clips in step with the
 * names stored in such variables. Setters write the variables first and then call Refresh, which
 * drops a clip whose name no longer fits and starts Load for the one that is named. Load waits for
 * the asset and compares the name once more, since it may have changed in between. Loaded
 * variables and a new game send all three clips through the same Refresh.
 */
#include "overworld/rpg/RURUrezaSaveHelper.h"

#include "core/saving/SavegameDataManager.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/sound/SoundSource.h"
#include "overworld/rpg/RPGAddressablesManager.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(RURUrezaSaveHelper, savedBGMPosGVRef, savedBGMNameGVRef, battleBGMNameGVRef,
              battleBGMSettingsGVRef, battleEndMENameGVRef, battleEndMESettingsGVRef, stepsGVRef,
              disablePlayerDashingGVRef, saveCountGVRef, battleCountGVRef, saveAccessGVRef,
              menuAccessGVRef, disablePauseMenuGVRef, formationAccessGVRef)

GameVariable* RURUrezaSaveHelper::Find(const GameVariableReference& reference,
                                       const std::string& label, const std::string& message) const {
    // A missing variable is logged here and comes back as null, so callers need only skip their
    // work.
    GameVariable* variable = reference.gameVariable();
    if (!variable)
        engine::LogError("GameVariableReference \"" + label +
                             "\" lookup failed. Referenced GameVariable is null. " + message,
                         this);
    return variable;
}

// --- Counters

void RURUrezaSaveHelper::AddOne(const GameVariableReference& reference, const std::string& label,
                                const std::string& message) const {
    if (GameVariable* count = Find(reference, label, message)) count->AddToNumValue(1, true);
}
void RURUrezaSaveHelper::IncrementStepCount() {
    AddOne(stepsGVRef, "StepCount", "Could not add a step to step count.");
}
void RURUrezaSaveHelper::AddToSaveCount() {
    AddOne(saveCountGVRef, "SaveCount", "Could not increment save count.");
}
void RURUrezaSaveHelper::AddToBattleCount() {
    AddOne(battleCountGVRef, "BattleCount", "Could not increment battle count.");
}

// --- Music

void RURUrezaSaveHelper::SaveBGM(const engine::SoundSource& audioSource) {
    if (!audioSource.Clip()) return engine::LogError("SaveBGM: null audioSource.clip", this);
    // Both are looked up before the test so that each missing one gets its own message. Nothing is
    // written unless both exist, which keeps position and name a pair.
    GameVariable* position = Find(savedBGMPosGVRef, "savedBGMPos", "Could not SaveBGM");
    GameVariable* name = Find(savedBGMNameGVRef, "savedBGMName", "Could not SaveBGM");
    if (!position || !name) return;
    position->SetNumValue(static_cast<float>(audioSource.PositionInSamples()), true);
    name->SetStringValue(audioSource.Clip()->Name(), true);
    // The source's clip itself isn't kept. Refresh loads one by the name just written, or keeps
    // the present clip if it already has that name.
    Refresh(m_savedBGM);
}

void RURUrezaSaveHelper::SetBattleBGM(engine::SoundClip* clip, const AudioSettings& settings) {
    SetBattleAudio(m_battleBGM, battleBGMSettingsGVRef, "battleBGM", clip, settings);
}
void RURUrezaSaveHelper::SetBattleEndME(engine::SoundClip* clip, const AudioSettings& settings) {
    SetBattleAudio(m_battleEndME, battleEndMESettingsGVRef, "battleEndME", clip, settings);
}

void RURUrezaSaveHelper::SetBattleAudio(KeptMusic& music,
                                        const GameVariableReference& settingsGVRef,
                                        const std::string& name, engine::SoundClip* clip,
                                        const AudioSettings& settings) {
    // The address tells which of the two battle pieces this is, as both come through here.
    const std::string error =
        std::string("Could not Set") + (&music == &m_battleBGM ? "BattleBGM" : "BattleEndME");
    GameVariable* clipName = Find(music.nameGVRef, name + "Name", error);
    GameVariable* clipSettings = Find(settingsGVRef, name + "Settings", error);
    if (!clipName || !clipSettings) return;
    // An empty name stands for no music: Refresh then has nothing to load.
    clipName->SetStringValue(clip ? clip->Name() : "", true);
    clipSettings->SetVectorValue({settings.volume, settings.pitch, settings.pan}, true);
    // Set before Refresh, so that clip and name already agree and it isn't loaded again. If a load
    // is under way, Refresh returns at once, and Load puts its own result here before it checks
    // the name.
    music.clip = clip;
    Refresh(music);
}

RURUrezaSaveHelper::AudioSettings RURUrezaSaveHelper::GetBattleAudioSettings(
    bool isBattleBGM) const {
    const GameVariable* settings =
        Find(isBattleBGM ? battleBGMSettingsGVRef : battleEndMESettingsGVRef,
             isBattleBGM ? "battleBGMSettings" : "battleEndMESettings",
             "Could not get saved audio settings (volume,pitch,pan). Using defaults. Check "
             "GlobalVariable setup and RURUrezaSaveHelper settings GameVariableReference");
    // Without the variable the defaults of AudioSettings apply: volume 1, pitch 1, pan 0.
    if (!settings) return {};
    const engine::Vector3 values = settings->vectorValue();
    return {values.x, values.y, values.z};
}

// --- Keeping the clips in step with their names

void RURUrezaSaveHelper::EnableStep() {
    GameVariablesManager::GameVariablesDataLoaded->Subscribe(
        this, &RURUrezaSaveHelper::RefreshAddressableAudioLoaded);
    SavegameDataManager::Instance()->NewGamePrepared.Subscribe(
        this, &RURUrezaSaveHelper::RefreshAddressableAudioLoaded);
    // The variables may have been filled before this was enabled, and no event would tell of that.
    RefreshAddressableAudioLoaded();
}
void RURUrezaSaveHelper::DisableStep() {
    GameVariablesManager::GameVariablesDataLoaded->Unsubscribe(this);
    // Asks first whether the manager still exists, as it may be gone before this component is
    // disabled.
    if (SavegameDataManager::HasInstance())
        SavegameDataManager::Instance()->NewGamePrepared.Unsubscribe(this);
}

void RURUrezaSaveHelper::RefreshAddressableAudioLoaded() {
    for (KeptMusic* music : {&m_savedBGM, &m_battleBGM, &m_battleEndME}) Refresh(*music);
}

// With clip "A" kept, the name "A" changes nothing, "B" releases A and loads B, and an empty name
// only releases A.
void RURUrezaSaveHelper::Refresh(KeptMusic& music) {
    // No change is lost by leaving here, because Load compares the names when it ends.
    if (music.isLoading) return;
    const GameVariable* name = Find(music.nameGVRef, music.label, music.refreshError);
    if (!name) return;
    // Relies on a loaded clip's Name() being equal to the string in the variable; otherwise each
    // Refresh would release and load it anew. The exchange empties the field, which lets the next
    // test start a load.
    if (music.clip && music.clip->Name() != name->stringValue())
        RPGAddressablesManager::Instance()->ReleaseAsset(std::exchange(music.clip, nullptr).Get(),
                                                         RPGAddressableCategory::Audio);
    if (!music.clip && !name->stringValue().empty()) StartRoutine(Load(music));
}

engine::Routine RURUrezaSaveHelper::Load(KeptMusic& music) {
    const GameVariable* variable = Find(music.nameGVRef, music.label, "Could not ReplayBGM");
    if (!variable || variable->stringValue().empty()) co_return;
    // A copy, because the variable can change during the wait and the old name is needed for the
    // comparison at the end.
    const std::string name = variable->stringValue();
    const std::string path = RURUrezaUtils::GetAudioPath(music.soundType) + name + ".ogg";
    music.isLoading = true;
    // Shared with the loader, which fills it while this routine is suspended.
    auto loaded = std::make_shared<AddressableLoadResult<engine::SoundClip>>();
    co_await RPGAddressablesManager::Instance()->LoadAsset(path, RPGAddressableCategory::Audio,
                                                           loaded);
    music.isLoading = false;
    music.clip = loaded->value;
    // After a failure the clip stays null. The same name isn't tried again until something calls
    // Refresh or Load.
    if (!music.clip)
        engine::LogError(
            std::string("Unable to load ") + music.loadError + " at path: \"" + path + "\"", this);
    // Another piece may have been chosen meanwhile.
    variable = music.nameGVRef.gameVariable();
    // If "A" was loaded but the variable now says "B", Refresh releases A and starts on B.
    if (variable && variable->stringValue() != name) Refresh(music);
}

}  // namespace Plotwright
