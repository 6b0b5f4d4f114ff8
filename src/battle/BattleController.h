#pragma once

#include <array>
#include <optional>
#include <vector>

#include "battle/BattleAnimationHandler.h"
#include "battle/BattleEventTrigger.h"
#include "battlers/Party.h"
#include "battlers/Troop.h"
#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/records/BattleCommand.h"
#include "database/records/SkillComboDataCollection.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/Template.h"
#include "engine/sound/SoundClip.h"
#include "overworld/rpg/RPGSoundType.h"

namespace BattleSystem {

// Runs the battles, one after the other, from the first event to the last word. It decides what
// happens and when; what is seen and heard of it is up to the BattleStage.
//
// A battle goes in turns. First the player chooses a command for each battle slot, then everybody
// acts, the fastest first. Between two actions, the troop's events have their chance.
class BattleController : public Plotwright::GameManagementBehaviour<BattleController> {
    ENGINE_CLASS(BattleController, engine::Component)

public:
    enum class BattleState { Inactive, InBattle, Won, Lost, Escaped };
    enum class BattleResult { Won, Escaped, Lost, None };
    enum class Phase { NoPhase, Init, Turn, TurnEnd, Aborting, Input, Lose, Win };
    MEMBER_ENUM_NAMES(Phase, NoPhase, Init, Turn, TurnEnd, Aborting, Input, Lose, Win)

    // --- From the start to the end: BattleController.cpp
    bool CanStartBattle() const;  // not while anything of the last one is left
    void StartBattle(TroopData* troopData, bool escapable, bool continueWhenLoser);
    void Abort();                    // counts as an escape
    void BreakOff();                 // something else goes on in its place, such as the title
    void ReleaseEverything();        // that it loaded, once nothing of it is seen any more
    void MakeEnemiesAppear() const;  // the stage calls it as it opens
    bool InBattleSequence() const { return battleState != BattleState::Inactive; }
    BattleResult LastBattleResult() const { return m_battleResult; }

    BattleState battleState = BattleState::Inactive;
    bool canEscape = false, continueWhenLoser = false;
    TroopData* curTroopData = nullptr;  // of this battle or the last one
    Party party;
    Troop troop;
    engine::Event<> BattleEnded;
    bool tileEventTriggerLock = false;  // no map event may begin

    // --- Who is who. None for those that aren't there.
    static ActorData* GetAllyByPartyIndex(int slot);
    ActorData* GetAllyByActorIndex(int actorIndex) const;
    Enemy* FindEnemyWithMemberIndex(int index) const { return troop.FindEnemy(index); }
    Enemy* GetEnemyByDatabaseIndex(int enemyId) const;

    // --- The player's commands: BattleControllerInput.cpp
    bool allowInput = false;             // not before the first events are over
    int curChoosingActorSlotIndex = -1;  // whose command is next; 4 once all have theirs
    ActorData* curChoosingActor = nullptr;
    std::vector<BattleCommand> curCharacterBattleCommands;  // that they can choose from
    std::array<BattleCommand, 4> chosenBattleCommands;      // by battle slot
    engine::Event<> PlayerTurnStart;                        // but for the first turn
    engine::Event<int> BattleCommandChosen;                 // the slot that chooses next, or 4
    // To the next or the one before who can choose: gives the slot, 4 behind the last, -1 before
    // the first.
    int MoveToNextEquippedCharacterChoice(bool runCommandChosenAction);
    int MoveToPrevEquippedCharacterChoice(bool runCommandChosenAction);
    void RefreshCurActorAndBattleCommands();
    void ChooseBattleCommand(const BattleCommand& chosenCommand);  // and on to the next one
    void StartTurn();                                              // once all have chosen
    engine::Routine TryEscape();
    float escapeRatio = 0;  // the chance to, which grows with each attempt

    // --- A turn: BattleControllerTurns.cpp
    Phase phase = Phase::NoPhase;
    Phase endPhase = Phase::NoPhase;  // how the battle would end now; NoPhase: it goes on
    int m_turnCount = 0;              // turns that are over
    bool InTurn() const { return phase == Phase::Turn; }
    bool InTurnEnd() const { return phase == Phase::TurnEnd; }
    bool Aborting() const { return phase == Phase::Aborting; }
    engine::Event<int> TurnStart, TurnEnd;  // with the turns that were over before
    Battler* subject = nullptr;             // who acts

    // They act out of turn. Refused silently while an enemy is down.
    void ForceAction(Battler& battler);
    bool forcedActionPending = false;
    // In the middle of the battle: the party, or only their place in it.
    void OnActorLeft(const ActorData& actor, bool leftParty);

    // --- The outcome: BattleControllerOutcome.cpp
    std::vector<EnemyData::DropItemData> droppedItems;  // of the last victory
    int goldGain = 0, expGain = 0;
    void KillAllEnemies();

    // --- An action: BattleControllerActions.cpp
    Battler* curSkillEffectsBattler = nullptr;  // whom it hits now
    // The factor of a button that was pressed in time for the action that goes on; none without.
    std::optional<float> timedHitMultiplier;
    // An animation over one enemy, or over all for -1. Start it here.
    engine::Routine AnimateSkillRoutine(int enemyIndex, int animationIndex,
                                        engine::Ref<AnimationData> preloaded, float speedMultiplier,
                                        bool forceShow);
    // One over a battler, which everybody sees.
    engine::Routine AnimateBattler(Battler& battler, int animationIndex);

    // --- Music: BattleControllerMusic.cpp. The stage calls these as it opens and closes.
    void PlaySystemBattleBGM();  // unless the map's own is the battle's, too
    void PlaySystemBattleBGS();
    void ReleaseMusic();         // back to the map's
    void ClearMapResumeAudio();  // the map stays silent then

    // --- Enemies whose collapse is still seen, by their index
    void StartedDeathAnimForBattler(int index) { m_deathAnimations.push_back(index); }
    void FinishedDeathAnimForBattler(int index);
    bool DeathAnimationIsRunningForBattler(int index) const;

    // --- What a single fight asks for, beyond the rules of all: BattleControllerDezur.cpp
    // What of the damage counts, and what has come of it for the target.
    float LimitDamage(float damage, const Battler& target, const BaseItemSkillData& itemSkill);
    void CountDamage(const Battler& target, const BaseItemSkillData& itemSkill);
    bool SparesLeader(const BaseItemSkillData& itemSkill) const;  // while there is someone else

    // --- The last boss, in its three troops: BattleControllerDezur.cpp. Its strength and the
    // number of its sacs are variables, since it stays the same from one fight to the next.
    bool inDezurBattle = false, inDezurSpiderBattle = false, inDezurPhase3 = false;
    int dezurBossMemberID = 0;  // in the last troop
    GameVariableReference dezurHPGVRef{{GameVariableType::Int}};
    int RefreshDezurHP();                // in the last form the boss's own HP go into the variable
    std::vector<int> killedByDezurBoss;  // the last six whom it has swallowed
    engine::Sprite* SpiderSprite(int memberIndex) const;  // none: it looks as its record says
    engine::Ref<engine::SceneObject> dezurTentacleInGame;
    engine::Routine TransformDezurPhase3();
    void DestroyTentacle();

    // Spiders wear the faces of whom it has swallowed. Negative ids are for those with nobody's.
    struct ActorSpiderStruct {
        ENGINE_RECORD(ActorSpiderStruct)
        int id = 0;
        engine::Ref<engine::Sprite> sprite;
    };

    // --- Set up with the game
    engine::Ref<BattleEventTrigger> battleEventTrigger;

private:
    using ButtonInput = SkillComboDataCollection::ButtonInput;

    void EnableStep() override;
    void DisableStep() override;

    // --- BattleController.cpp
    BattleResult m_battleResult = BattleResult::None;
    void Reset();
    engine::Routine StartBattleTransition();
    void BattleEnd(BattleResult result);  // the first one counts
    engine::Routine WaitForAnimationsBeforeEndBattle();
    void ReviveBattleMembers();

    // --- BattleControllerDezur.cpp
    RecordId<Table::Troops> dezurBloodBossTroopID, dezurSpiderBossTroopID, dezurBossTroopID;
    int dezurHeartMemberID = 0;  // Vuri, among his spiders
    int numberOfSpiderBossSpiders = 0;
    GameVariableReference spiderSacGVRef{{GameVariableType::Int}};
    int dezurBossForm2HP = 75000, derezaVuriAppearHP = 50000;
    int dezurMaxDamagePerCharacter = 1000;         // by one action
    float dezurDamageReductionPercentage = 0.05f;  // of what goes beyond that
    int m_DezurDamageThisCharacter = 0;            // by the one that goes on
    std::vector<ActorSpiderStruct> actorIDSpiderSpriteList;
    engine::Ref<engine::Template> dezurTentacleHeadPrefab;  // the head on its neck
    void SetUpDezurBattle();
    void ColorEnemies(bool asShadows) const;
    void SetUpLastForm();
    void SetUpSpiders();
    void SetDezurTransformationValues();
    void LeaveDezur();
    void AddKilledByDezur(int actorId);
    bool HasDamageLimit(const Battler& target, const BaseItemSkillData& itemSkill) const;

    // --- BattleControllerInput.cpp
    void InputStart(bool isFirst);
    void MakeEscapeRatio();

    // --- BattleControllerTurns.cpp
    bool preemptive = false, surprise = false;   // only one side acts in the first turn
    std::vector<Battler*> actionBattlers;        // who still acts in this turn, in order
    std::vector<Battler*> forcedActionBattlers;  // the same for those out of turn
    bool m_isForcing = false;                    // one of them acts
    void OnEncounter();                          // draws who begins
    void MakeActionOrders();
    Battler* NextSubject();
    engine::Routine UpdateRoutine();
    engine::Routine ProcessEvent();
    engine::Routine ProcessForcedAction();
    engine::Routine ProcessAction();
    engine::Routine PerformAction(Battler& acting);
    engine::Routine EndTurn();

    // --- BattleControllerOutcome.cpp
    void JudgeWinLoss();
    engine::Routine ProcessEndPhaseEvents();
    void ProcessWinLoss();
    void ProcessDefeat();
    void ProcessVictory();
    void GainDropItems();
    void GainExp();

    // --- BattleControllerMusic.cpp
    struct MapTrack {
        engine::Ref<engine::SoundClip> clip;
        float volume = 1, pitch = 1, pan = 0;
        float position = 0;  // in seconds
    };
    MapTrack mapBGM, mapBGS;
    bool battleBGMSameAsMap = false;
    static MapTrack PlayingTrack(RPGSoundType soundType);
    static void Resume(const MapTrack& track, RPGSoundType soundType);
    void SetMapTrackEndPosition();
    static void PlaySystemBattleEndME();

    // --- BattleControllerActions.cpp
    struct Use;
    BattleAnimationHandler animationHandler;
    bool m_panelsClosed = false;  // by an action before the first turn
    engine::Routine UseSkillOrItem(bool isFromCombo);
    engine::Routine Present(Use& use);
    engine::Routine PresentTimedHit(Use& use);
    engine::Routine ApplyToTargets(Use& use);
    void InvokeItemSkill(Use& use, Battler& target);

    // --- BattleControllerCombos.cpp
    engine::Ref<engine::SoundClip> ComboSuccess, ComboButton;
    const SkillData* currentComboSkill = nullptr;  // none: no combo is open
    std::vector<const SkillData*> comboSkillQueue;
    std::vector<ButtonInput> comboSkillButtonList;  // pressed so far
    std::vector<engine::Routine> m_comboUses;
    int totalComboSkills = 0;
    bool breakCombo = false;
    bool OpenCombo(const SkillData& skill);  // false: this one gives none
    void CloseCombo();
    engine::Routine RunCombo();
    bool BreakInputCombo() const;
    engine::Routine UpdateInputComboSkillSelect();
    bool CheckInputComboSkill(ButtonInput button);
    const SkillData* FindSpecialInputCombo() const;
    void UseNextComboSkill();

    std::vector<int> m_deathAnimations;
    bool DeathAnimationsAreRunning() const { return !m_deathAnimations.empty(); }
};

}  // namespace BattleSystem
