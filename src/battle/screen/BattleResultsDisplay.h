#pragma once

#include <string>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/records/EnemyData.h"
#include "database/text/TermReference.h"
#include "engine/math/Color.h"
#include "engine/sound/SoundClip.h"

namespace engine {
class Button;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace Plotwright {
class ActorData;
class CharacterStatusElementCore;
class DialogueContainer;
class GradientFillbar;
class InventorySlotsMenu;
class LightbarClip;
}  // namespace Plotwright

namespace BattleSystem {

using namespace Plotwright;

// What a won battle brings, one screen after the other: everybody's experience, the levels that it
// gives, and what was found. Whoever fought gets their experience here, and the party its money;
// the items are in the bag already. At the end it leads back to the map.
class BattleResultsDisplay : public GameManagementBehaviour<BattleResultsDisplay> {
    ENGINE_CLASS(BattleResultsDisplay, engine::Component)

public:
    void ShowResults();
    void HideResults();  // wherever it is
    bool resultsDisplayActive() const { return m_resultsDisplayActive; }

    // The money first, then things in the order in which they were first found.
    struct Drop {
        EnemyData::DropItemData item;
        int count = 1;
    };
    const std::vector<Drop>& finalDropItems() const { return m_finalDropItems; }

    // --- What every screen has: a title, somebody who comments, and a button over all of it
    engine::Ref<DialogueContainer> topTextDialogueContainer, bottomTextDialogueContainer;
    engine::Ref<engine::Label> topText, bottomCharacterNameText;
    engine::Ref<engine::Image> bottomCharacterImage;
    engine::Ref<engine::Button> invisibleContinueButton;
    TermReference winTermReference, levelUpTermReference, leftoversTermReference;
    TermReference expShareTermReference;  // %1 whole per cent and %2 hundredths

    // --- Experience
    struct PartyMemberExpElement {
        ENGINE_RECORD(PartyMemberExpElement)
        engine::Ref<engine::SceneObject> parentObject;
        engine::Ref<CharacterStatusElementCore> coreElement;
        engine::Ref<engine::Label> addExpText, expPercValueText;
        engine::Ref<GradientFillbar> expFillbar;
        engine::Ref<engine::SceneObject> levelUpFillbar;  // in place of the bar, once it is full
    };
    engine::Ref<DialogueContainer> expDialogueContainer;
    engine::Ref<engine::SceneObject> expContents;
    std::vector<PartyMemberExpElement> partyMemberExpElements;  // by battle slot
    float expSoundEffectRate = 1 / 15.0f;                       // seconds between two ticks

    // --- Levels. Of the texts, the first one is the level, then come the parameters in order.
    engine::Ref<engine::SceneObject> levelUpContents;
    engine::Ref<CharacterStatusElementCore> levelUpCoreElement;
    std::vector<engine::Ref<engine::Label>> oldLevelUpStatTexts, newLevelUpStatTexts;
    engine::Color statNormalColor, statIncreaseColor;
    struct NewSkillElement {
        ENGINE_RECORD(NewSkillElement)
        engine::Ref<engine::SceneObject> parentObject;
        engine::Ref<engine::Image> iconImage;
        engine::Ref<engine::Label> skillNameText;
    };
    engine::Ref<engine::SceneObject> levelUpNewSkills;
    std::vector<NewSkillElement> newSkillElements;
    engine::Ref<engine::SoundClip> LevelUpSound;

    // --- What was found
    engine::Ref<engine::SceneObject> leftoversContents;
    engine::Ref<engine::Image> leftoversGround;  // that of the battle, where it has a painted one
    engine::Ref<InventorySlotsMenu> leftoversSlotsMenu;
    engine::Ref<engine::Sprite> moneyIcon;
    GameVariableReference goldGVRef;

    engine::Ref<LightbarClip> battleResultsLightbarClip, levelUpLightbarClip;
    float finalFadeOutStartDelay = 0.25f, finalFadeDuration = 0.5f,
          finalFadeOutBlackScreenDelay = 0.5f;  // seconds

    void OnAwake() override;

private:
    void UpdateRewardData();
    static void LeaveBattle();
    engine::Routine SkipResultsDisplay();  // as the system's record may want it
    engine::Routine ResultsDisplay();
    engine::Routine DisplayExpScreen();
    engine::Routine UpdatePartyMemberExpElement(size_t slot);
    void PlayEXPSound();
    engine::Routine DisplayLevelUpScreen(size_t slot);
    void ShowParameters(const ActorData& actor, int oldLevel);
    void ShowNewSkills(const ActorData& actor, int oldLevel);
    engine::Routine DisplayLeftoversScreen();
    void AddGold(int gold);
    engine::Routine ClosePanels();
    engine::Routine LeadBack();

    void ShowScreen(const engine::SceneObject* contents, const std::string& title);
    void Say(const ActorData* speaker, const std::vector<LocalizedString>& quotes);
    engine::Routine WaitForContinue();

    std::vector<Drop> m_finalDropItems;
    std::vector<int> partyMemberLevelsAdded;  // by battle slot
    const ActorData* randomWinner = nullptr;  // speaks for everybody; may be none
    bool m_resultsDisplayActive = false;
    bool acceptContinueInput = false;
    float expCounter = 0;  // seconds until the next tick
};

}  // namespace BattleSystem
