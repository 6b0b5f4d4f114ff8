/*
 * Leads from the end of a battle to the map: experience, a screen for each member with new levels,
 * what was found, and the way back through the dark. ShowResults starts one routine that awaits
 * these screens in turn; a game variable can make it leave them out. Each screen sets its title
 * and contents with ShowScreen and ends in WaitForContinue, which the invisible button releases.
 * The order matters: the experience screen gives out the experience and notes the levels gained,
 * on which the level screens build. LeadBack closes the stage and switches this object off.
 */
#include "battle/screen/BattleResultsDisplay.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/screen/BattleBackground.h"
#include "battle/screen/BattleLightbar.h"
#include "battle/screen/BattleUIState.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "database/records/SkillData.h"
#include "database/records/SystemDatabase.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/lists/InventorySlotsMenu.h"
#include "screens/widgets/CharacterStatusElementCore.h"
#include "screens/widgets/GradientFillbar.h"
#include "services/feedback/LightbarManager.h"
#include "ui/ScreenFade.h"
#include "ui/UIStaticFunctions.h"
#include "ui/text/DialogueContainer.h"
#include "ui/text/DialogueData.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleResultsDisplay::PartyMemberExpElement, parentObject, coreElement, addExpText,
              expPercValueText, expFillbar, levelUpFillbar)
ENGINE_FIELDS(BattleResultsDisplay::NewSkillElement, parentObject, iconImage, skillNameText)
ENGINE_FIELDS(BattleResultsDisplay, topTextDialogueContainer, bottomTextDialogueContainer, topText,
              bottomCharacterNameText, bottomCharacterImage, invisibleContinueButton,
              winTermReference, levelUpTermReference, leftoversTermReference, expShareTermReference,
              expDialogueContainer, expContents, partyMemberExpElements, expSoundEffectRate,
              levelUpContents, levelUpCoreElement, oldLevelUpStatTexts, newLevelUpStatTexts,
              statNormalColor, statIncreaseColor, levelUpNewSkills, newSkillElements, LevelUpSound,
              leftoversContents, leftoversGround, leftoversSlotsMenu, moneyIcon, goldGVRef,
              battleResultsLightbarClip, levelUpLightbarClip, finalFadeOutStartDelay,
              finalFadeDuration, finalFadeOutBlackScreenDelay)

using Lightbar = LightbarManager::DuplicateClipMode;
using AudioMode = TroopData::BattleResultsAudioMode;

namespace {

ActorData* MemberInSlot(size_t slot) {
    return BattleController::GetAllyByPartyIndex(static_cast<int>(slot));
}

AudioMode Audio() { return BattleController::Instance()->curTroopData->battleResultsAudioMode; }

bool ResultsAreDisabled() {
    const GameVariable* variable =
        SystemDatabase::Instance()->disableBattleResultsGVRef.gameVariable();
    return variable && variable->boolValue();
}

const ActorData* DrawWinner() {
    // A copy, so taking out the dead leaves the party as it is. With nobody alive the result is
    // null, and the first and last screens go without a quote.
    std::vector<ActorData*> winners = BattleController::Instance()->party.Actors();
    std::erase_if(winners, [](const ActorData* actor) { return !actor->Alive(); });
    if (winners.empty()) return nullptr;
    return winners[static_cast<size_t>(
        engine::RandomForLooks::Range(0, static_cast<int>(winners.size())))];
}

}  // namespace

void BattleResultsDisplay::OnAwake() {
    invisibleContinueButton->onClick.Subscribe(this, [this] { acceptContinueInput = false; });
    bottomCharacterImage->SetEnabled(false);  // until somebody speaks
    Owner()->SetActive(false);
}

void BattleResultsDisplay::ShowResults() {
    // On before the routine starts, since the routines of this object end when it is switched off.
    Owner()->SetActive(true);
    ShowScreen(nullptr, "");
    bottomTextDialogueContainer->SetInitialContents("", false);
    UpdateRewardData();
    UIStaticFunctions::SelectSelectable(this, invisibleContinueButton,
                                        UIStaticFunctions::SelectSelectableMode::EndOfFrame);
    StartRoutine(ResultsAreDisabled() ? SkipResultsDisplay() : ResultsDisplay());
}

void BattleResultsDisplay::HideResults() {
    m_resultsDisplayActive = false;
    Owner()->SetActive(false);  // and with it all routines
}

void BattleResultsDisplay::UpdateRewardData() {
    using DropItemData = EnemyData::DropItemData;
    m_finalDropItems.clear();
    DropItemData money;
    money.type = DropItemData::Type::MagPlaceholderDisplay;
    // The money is the first entry, even if there was none, with its amount as the count.
    m_finalDropItems.push_back({money, BattleController::Instance()->goldGain});
    // Equal finds go together where the first of them stands: potion, sword, potion becomes two
    // entries, with the potion counted once more.
    for (const DropItemData& found : BattleController::Instance()->droppedItems) {
        const auto same = std::ranges::find_if(m_finalDropItems, [&](const Drop& drop) {
            return DropItemData::EqualData(drop.item, found);
        });
        if (same == m_finalDropItems.end())
            m_finalDropItems.push_back({found});
        else
            ++same->count;
    }
}

// --- From the first screen to the last

// The battle's music ends, and the light bar comes out of the dark.
void BattleResultsDisplay::LeaveBattle() {
    // Only in this mode at once; LeadBack fades the music for FadeoutBGMAfterResults, and in other
    // modes it is left alone here.
    if (Audio() == AudioMode::StopAudio) {
        RPGAudioPool::Instance()->StopRPGSoundType(RPGSoundType::BGM);
        RPGAudioPool::Instance()->StopRPGSoundType(RPGSoundType::BGS);
    }
    const BattleLightbar& lights = *BattleLightbar::Instance();
    BattleLightbar::Start(lights.blackFadeOutLightbarClip);
    LightbarManager::Instance()->StopClip(lights.blackLightbarClip);
}

engine::Routine BattleResultsDisplay::SkipResultsDisplay() {
    LeaveBattle();
    co_await engine::WaitSeconds(0.25f);
    co_await LeadBack();
}

engine::Routine BattleResultsDisplay::ResultsDisplay() {
    m_resultsDisplayActive = true;
    LeaveBattle();
    BattleLightbar::Start(battleResultsLightbarClip);
    co_await engine::WaitSeconds(0.25f);
    // Drawn once, so that the same one speaks on the experience screen and on that of the finds.
    randomWinner = DrawWinner();
    for (DialogueContainer* panel : {expDialogueContainer.Get(), topTextDialogueContainer.Get(),
                                     bottomTextDialogueContainer.Get()})
        co_await panel->StartRoutine(panel->AppearIfHidden(true, panel != expDialogueContainer));
    co_await DisplayExpScreen();
    // One screen for each who rose, however many levels it was. The list has its entries only
    // after DisplayExpScreen.
    for (size_t slot = 0; slot < partyMemberLevelsAdded.size(); ++slot)
        if (partyMemberLevelsAdded[slot] > 0) co_await DisplayLevelUpScreen(slot);
    // Only after the last of them, so that it goes on between two level screens.
    LightbarManager::Instance()->StopClip(levelUpLightbarClip);
    co_await DisplayLeftoversScreen();
    LightbarManager::Instance()->StopClip(battleResultsLightbarClip);
    co_await ClosePanels();
    co_await LeadBack();
}

engine::Routine BattleResultsDisplay::ClosePanels() {
    ShowScreen(nullptr, "");
    bottomCharacterNameText->text.clear();
    bottomCharacterImage->SetEnabled(false);
    for (DialogueContainer* panel : {bottomTextDialogueContainer.Get(), expDialogueContainer.Get(),
                                     topTextDialogueContainer.Get()})
        co_await panel->StartRoutine(
            panel->DisappearIfVisible(true, panel == topTextDialogueContainer));
}

// Through the dark to the map. The battle's ground closes while it can still be seen.
engine::Routine BattleResultsDisplay::LeadBack() {
    co_await engine::WaitSeconds(finalFadeOutStartDelay);
    // The music fades as long as the way into the dark and the wait in it take: 1.5 seconds for a
    // fade of 0.5 and a delay of 1.
    if (Audio() == AudioMode::FadeoutBGMAfterResults)
        for (RPGSoundType type : {RPGSoundType::BGM, RPGSoundType::BGS})
            RPGAudioPool::Instance()->FadeoutRPGSoundType(
                type, finalFadeOutBlackScreenDelay + finalFadeDuration);
    // Only starts the fade. The ground closes meanwhile, and the loop after it waits for whatever
    // is left of the fade.
    ScreenFade::SetFadeOut(finalFadeDuration);
    const engine::Image& ground = *BattleUIState::Instance()->battleBackground;
    co_await engine::Need<BattleBackground>(*ground.Owner()).ReverseBattleback();
    while (ScreenFade::transitionActive()) co_await engine::NextFrame();
    co_await engine::WaitSeconds(finalFadeOutBlackScreenDelay);
    // The fade has run its course by now, so the stage closes out of sight.
    BattleController::Instance()->battleState = BattleController::BattleState::Inactive;
    BattleStage::Current().Close();
    ScreenFade::SetFadeIn(finalFadeDuration);
    // Has to be last: switching the object off ends this routine, too.
    HideResults();
}

// --- Experience

engine::Routine BattleResultsDisplay::DisplayExpScreen() {
    ShowScreen(expContents, TermsDatabase::Instance()->GetString(winTermReference));
    if (randomWinner) Say(randomWinner, randomWinner->baseData()->winQuotes);
    // Before the bars start, as they write into it. Whoever can't gain anything keeps 0 and so
    // gets no level screen.
    partyMemberLevelsAdded.assign(partyMemberExpElements.size(), 0);
    std::vector<engine::Routine> bars;
    for (size_t slot = 0; slot < partyMemberExpElements.size(); ++slot) {
        bars.push_back(UpdatePartyMemberExpElement(slot));
        StartRoutine(bars.back());
    }
    while (!std::ranges::all_of(bars, &engine::Routine::IsOver)) {
        PlayEXPSound();
        co_await engine::NextFrame();
    }
    co_await WaitForContinue();
}

void BattleResultsDisplay::PlayEXPSound() {
    expCounter -= engine::Time::Delta();
    if (expCounter > 0) return;
    // Used as the seconds between two sounds: at 0.1 one comes about every tenth of a second.
    expCounter = expSoundEffectRate;
    RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Cursor);
}

engine::Routine BattleResultsDisplay::UpdatePartyMemberExpElement(size_t slot) {
    constexpr int lastLevel = 99;
    const PartyMemberExpElement& element = partyMemberExpElements[slot];
    ActorData* actor = MemberInSlot(slot);
    // An empty slot or somebody at the last level has no element shown and gets no experience.
    const bool canGain = actor && actor->level < lastLevel;
    element.parentObject->SetActive(canGain);
    if (!canGain) co_return;

    // The dead are shown, but with 0, and their bar stays where it is.
    const int reward = actor->Dead() ? 0 : BattleController::Instance()->expGain;
    // At least 1, as the shares below divide by it.
    const auto toNext = static_cast<float>(std::max(actor->GetRelativeExpToNextLevel(), 1));
    const float start = static_cast<float>(actor->GetExpAboveCurLevel()) / toNext;
    // With 30 of 120 points and a reward of 60 the bar goes from 0.25 to 0.75. A target of 1 or
    // more means a new level.
    const float target = start + static_cast<float>(reward) / toNext;
    auto show = [this, &element](float share) {
        // Percent with two places, cut and not rounded: 0.140625 gives 1406, shown as 14 and 06.
        // Without the zero in front the 6 would read as 60.
        const int hundredths = static_cast<int>(share * 10'000);
        const std::string rest = std::to_string(hundredths % 100);
        element.expFillbar->SetFillAmount(share);
        element.expPercValueText->text = TermsDatabase::Instance()->GetString(
            expShareTermReference,
            {.parameter1 = TermReference(std::to_string(hundredths / 100)),
             .parameter2 = TermReference((rest.size() < 2 ? "0" : "") + rest)});
        element.expFillbar->Owner()->SetActive(share < 1);
        element.levelUpFillbar->SetActive(share >= 1);
    };
    element.coreElement->RefreshDisplay(actor);
    element.addExpText->text =
        "+" + std::to_string(reward) + " " +
        TermsDatabase::Instance()->GetBasicTermString(TermsDatabase::BasicTerm::EXP_Short);
    show(start);
    co_await engine::WaitSeconds(0.5f);
    float share = start;
    // Ends after a second, at the target or when the bar is full. From 0.25 to a target of 2.25 it
    // is full after 0.375 seconds and stays so, however many levels follow. With no reward it
    // doesn't run at all.
    for (float time = 0; time < 1 && share < 1 && share < target; co_await engine::NextFrame()) {
        // Unscaled, so the bar takes its second at any game speed.
        time = std::min(time + engine::Time::UnscaledDelta(), 1.0f);
        share = std::min(start + (target - start) * time, 1.0f);
        show(share);
    }
    // Only after the bar, which was reckoned with the old level. What comes back is taken as the
    // number of levels gained.
    partyMemberLevelsAdded[slot] = actor->AddExp(reward);
    element.coreElement->RefreshDisplay(actor);
}

// --- Levels

engine::Routine BattleResultsDisplay::DisplayLevelUpScreen(size_t slot) {
    const ActorData* actor = MemberInSlot(slot);
    if (!actor) co_return;
    RPGAudioPool::Instance()->Play(LevelUpSound, RPGSoundType::SE);
    LightbarManager::Instance()->StartClip(levelUpLightbarClip, Lightbar::DontPlayIfAlreadyPlaying);
    // The level has already risen by now: 12 with 2 levels added was 10.
    const int oldLevel = actor->level - partyMemberLevelsAdded[slot];
    ShowScreen(levelUpContents,
               TermsDatabase::Instance()->GetString(
                   levelUpTermReference, {.parameter1 = TermReference(actor->characterName())}));
    Say(actor, actor->baseData()->levelQuotes);
    levelUpCoreElement->RefreshDisplay(actor);
    levelUpCoreElement->nameText->color = engine::Color::White();  // no warning here
    ShowParameters(*actor, oldLevel);
    ShowNewSkills(*actor, oldLevel);
    co_await WaitForContinue();
}

void BattleResultsDisplay::ShowParameters(const ActorData& actor, int oldLevel) {
    const CharacterBattleStats before = actor.GetBaseCharacterBattleStatsAtLevel(oldLevel);
    const CharacterBattleStats now = actor.GetBaseCharacterBattleStatsAtLevel(actor.level);
    for (size_t i = 0; i < newLevelUpStatTexts.size(); ++i) {
        // The first row is the level itself, so the row after it has parameter 0. There must be at
        // least as many old texts as new ones.
        const int parameter = static_cast<int>(i) - 1;
        const int oldValue = i == 0 ? oldLevel : before.GetStat(parameter);
        const int newValue = i == 0 ? actor.level : now.GetStat(parameter);
        oldLevelUpStatTexts[i]->text = std::to_string(oldValue);
        newLevelUpStatTexts[i]->text = std::to_string(newValue);
        newLevelUpStatTexts[i]->color = newValue > oldValue ? statIncreaseColor : statNormalColor;
    }
}

void BattleResultsDisplay::ShowNewSkills(const ActorData& actor, int oldLevel) {
    const std::vector<SkillData*> learned =
        actor.GetSkillsUnlockedBetweenLevels(oldLevel, actor.level);
    levelUpNewSkills->SetActive(!learned.empty());
    // Goes through all elements, so those left on by a member before are switched off. Skills
    // beyond the number of elements aren't shown.
    for (size_t i = 0; i < newSkillElements.size(); ++i) {
        newSkillElements[i].parentObject->SetActive(i < learned.size());
        if (i >= learned.size()) continue;
        newSkillElements[i].iconImage->sprite = learned[i]->GetIcon();
        newSkillElements[i].skillNameText->text = learned[i]->GetSkillName();
    }
}

// --- What was found

engine::Routine BattleResultsDisplay::DisplayLeftoversScreen() {
    ShowScreen(leftoversContents, TermsDatabase::Instance()->GetString(leftoversTermReference));
    if (randomWinner) Say(randomWinner, randomWinner->baseData()->dropsQuotes);
    // The gold is booked here, once for each time this screen runs.
    AddGold(BattleController::Instance()->goldGain);
    leftoversGround->sprite = BattleController::Instance()->curTroopData->battleBackground1;
    leftoversGround->SetEnabled(leftoversGround->sprite);
    leftoversSlotsMenu->equipCategory = InventorySlotsMenu::EquipCategory::BattleResultsDrops;
    leftoversSlotsMenu->RebuildSlotUIElements(InventorySlotsMenu::RefreshSlotsMode::ResetScrollPos);
    co_await WaitForContinue();
}

void BattleResultsDisplay::AddGold(int gold) {
    GameVariable* money = goldGVRef.gameVariable();
    // Without a variable to hold it the gold is lost, but the screen goes on.
    if (!money)
        return engine::LogError(
            "BattleResultsDisplay: Cannot add gold. goldGVRef gameVariable is null", this);
    money->SetNumValue(money->numValue() + static_cast<float>(gold), true);
}

// --- What every screen has

void BattleResultsDisplay::ShowScreen(const engine::SceneObject* contents,
                                      const std::string& title) {
    topText->text = title;
    // With null no contents match, so all three go off.
    for (engine::SceneObject* screen :
         {expContents.Get(), levelUpContents.Get(), leftoversContents.Get()})
        screen->SetActive(screen == contents);
}

void BattleResultsDisplay::Say(const ActorData* speaker,
                               const std::vector<LocalizedString>& quotes) {
    // Without quotes the box keeps who spoke last and what was said. The speaker must not be null;
    // the callers check that first.
    if (quotes.empty()) return;
    bottomCharacterNameText->text = speaker->characterName();
    bottomCharacterImage->sprite = speaker->faceGraphic();
    bottomCharacterImage->SetEnabled(speaker->faceGraphic());
    const std::string said = quotes[static_cast<size_t>(
        engine::RandomForLooks::Range(0, static_cast<int>(quotes.size())))];
    DialogueData quote;
    quote.dialogueString = LocalizedString(said);
    quote.dialogueString.p_lockRefresh = true;
    DialogueContainer& box = *bottomTextDialogueContainer;
    // Not awaited: the quote types itself while the screen goes on.
    box.StartRoutine(box.TypeText(quote, true, nullptr, true));
}

engine::Routine BattleResultsDisplay::WaitForContinue() {
    // Set at the start, so a click from before, say while the bars still run, doesn't count. The
    // button's handler clears it, and the loop sees that in the next frame.
    acceptContinueInput = true;
    while (acceptContinueInput) co_await engine::NextFrame();
}

}  // namespace BattleSystem
