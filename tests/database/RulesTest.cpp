// The game's own rules: what can be read, but wouldn't work for a player.

#include <gtest/gtest.h>

#include <algorithm>

#include "GameWithManagers.h"
#include "battlers/Troop.h"
#include "cutscene/commands/CutsceneScheme.h"
#include "database/assets/AnimationData.h"
#include "database/events/CommonEventsDatabase.h"
#include "database/records/ActorsDatabase.h"
#include "database/records/AnimationsDatabase.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/ClassesDatabase.h"
#include "database/records/EnemiesDatabase.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/SkillsDatabase.h"
#include "database/records/StatesDatabase.h"
#include "database/records/SystemDatabase.h"
#include "database/records/TroopsDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Json.h"
#include "engine/data/Type.h"

using namespace Plotwright;

namespace {

using Traits = std::vector<TraitData>;

// The fixture builds a game with its managers anew for each test, and the checks reach its
// databases through Instance().
class Rules : public testing::Test {
protected:
    GameWithManagers game;
};

// Calls `check` for each record, and says in what fails there where the record is written.
void ForEachIn(const std::string& table, const auto& records, const auto& check) {
    const std::string file = "database/" + table + ".json";
    // The table is parsed again as plain JSON just to learn the place of each record, which is
    // looked up by its name.
    const auto written =
        engine::JsonDocument::FromFile(engine::Game::Current().options.content + "/" + file, file);
    for (const auto& record : records) {
        if (!record) continue;
        // The trace lasts for one turn of the loop, so each failure inside check is shown with the
        // record it concerns.
        SCOPED_TRACE(written->root()[record->name].Place() + ": " + record->name);
        check(*record);
    }
}

template <class Database>
void ForEach(const auto& check) {
    // The file name comes from the class name: ActorsDatabase is cut to Actors, which leads to
    // database/Actors.json. A class without Database in its name can't be passed, since rfind
    // would give npos and resize would throw.
    std::string table(Database::ClassInfo().ShortName());
    table.resize(table.rfind("Database"));
    ForEachIn(table, *Database::Instance()->list(), check);
}

// Compares type and index only; the trait's value plays no part, so a trait of any strength
// counts.
bool Has(const Traits& traits, TraitData::TraitType type, int dataIndex) {
    return std::ranges::any_of(traits, [&](const TraitData& trait) {
        return trait.traitType == type && trait.dataIndex == dataIndex;
    });
}

void CheckHits(const Traits& traits) {
    EXPECT_TRUE(Has(traits, TraitData::TraitType::ExParameter, int(ExParameter::HIT)))
        << "without a HIT trait every physical blow misses";
}

void CheckUse(const BaseItemSkillData& use) {
    EXPECT_GT(use.SuccessRate(), 0) << "it never succeeds";
    EXPECT_GT(use.Repeats(), 0) << "it does nothing";
    // Damage or a single effect is enough to count as doing something. Only a use with neither may
    // go without a scope.
    bool doesSomething =
        use.DamageData().damageType != DamageData::DamageType::None || !use.EffectsData().empty();
    EXPECT_TRUE(use.Scope() != UseScope::None || !doesSomething) << "it needs a scope";
}

}  // namespace

TEST_F(Rules, ActorsBeginWithWhatThereIs) {
    ForEach<ActorsDatabase>([](const ActorBaseData& actor) {
        // ASSERT leaves just this lambda, so the actor is skipped before its null class is read,
        // and the other actors are still checked.
        ASSERT_TRUE(actor.classData()) << "it needs a class";
        EXPECT_GE(actor.initialLevel, 1);
        EXPECT_LE(actor.initialLevel, 99);
        // The traits of the actor and of the class are joined in a copy, as the second weapon may
        // be allowed by either.
        Traits traits = actor.traitData;
        traits.insert(traits.end(), actor.classData()->traitData.begin(),
                      actor.classData()->traitData.end());
        bool hasTwo = Has(traits, TraitData::TraitType::SlotType, 1);
        EXPECT_TRUE(hasTwo || !actor.secondWeapon) << "a second weapon needs the trait DualWield";
        using Type = ArmorData::EquipType;
        // An empty slot passes; a filled one needs armor made for that slot.
        auto checkSlot = [](const ArmorData* armor, Type slot) {
            EXPECT_TRUE(!armor || armor->equipType == slot) << armor->name << " isn't worn there";
        };
        // With two weapons allowed, the shield slot isn't held to shields.
        if (!hasTwo) checkSlot(actor.shield(), Type::Shield);
        checkSlot(actor.head(), Type::Head);
        checkSlot(actor.body(), Type::Body);
        checkSlot(actor.accessory(), Type::Accessory);
    });
    EXPECT_FALSE(SystemDatabase::Instance()->initialParty.empty());
}

TEST_F(Rules, ClassesHaveEveryLevel) {
    ForEach<ClassesDatabase>([](const ClassData& each) {
        CheckHits(each.traitData);
        // One level is enough to notice a curve that couldn't be computed, for which
        // GetParameterAtLevel gives -1.
        for (int parameter = 0; parameter < CharacterBattleStats::STAT_COUNT; ++parameter)
            EXPECT_GT(each.GetParameterAtLevel(BattleParameter(parameter), 99), 0)
                << "it needs a curve for " << engine::EnumName(BattleParameter(parameter));
        // The last level checked is 98, as 99 has no next one. ASSERT ends the check of this class
        // at the first gap, so one short table doesn't fail up to 98 times.
        for (int level = 1; level < 99; ++level)
            ASSERT_GT(each.GetRelativeExpToNextlevel(level), 0) << "expTotals at level " << level;
        EXPECT_FALSE(each.allBattleCommands.empty());
    });
}

TEST_F(Rules, WhatIsUsedDoesSomething) {
    ForEach<SkillsDatabase>([](const SkillData& skill) {
        CheckUse(skill);
        EXPECT_TRUE(!skill.hasCombos || skill.comboMax > 0) << "comboMax lets no button in";
    });
    ForEach<ItemsDatabase>([](const ItemData& item) { CheckUse(item); });
    for (int id : {1, 2}) EXPECT_TRUE(SkillsDatabase::Instance()->GetElement(id)) << id;
}

TEST_F(Rules, WhatIsCarriedHasAnIcon) {
    const auto check = [](const AbstractItem& item) { EXPECT_TRUE(item.icon); };
    ForEach<ItemsDatabase>(check);
    ForEach<WeaponsDatabase>(check);
    ForEach<ArmorsDatabase>(check);
}

TEST_F(Rules, GearPromisesNothingThatNobodyCan) {
    // The lambda is generic because armors and weapons are different types that both have
    // traitData.
    const auto check = [](const auto& gear) {
        for (const ExParameter answer : {ExParameter::CNT, ExParameter::MRF})
            EXPECT_FALSE(Has(gear.traitData, TraitData::TraitType::ExParameter, int(answer)))
                << "blows and magic can't be thrown back";
        using enum TraitData::PartyAbility;
        for (const auto ability : {CancelSurprise, RaisePreemptive})
            EXPECT_FALSE(Has(gear.traitData, TraitData::TraitType::PartyAbility, int(ability)))
                << "no fight begins with a surprise";
    };
    ForEach<ArmorsDatabase>(check);
    ForEach<WeaponsDatabase>(check);
}

TEST_F(Rules, EnemiesCanFight) {
    ForEach<EnemiesDatabase>([](const EnemyData& enemy) {
        CheckHits(enemy.traitData);
        EXPECT_GT(enemy.battleStats.mHp, 0);
        EXPECT_FALSE(enemy.actionPatterns.empty()) << "it never does anything";
        for (const auto& drop : enemy.dropItems) EXPECT_GT(drop.probabilityDenominator, 0);
    });
    ForEach<TroopsDatabase>([](const TroopData& troop) {
        EXPECT_FALSE(troop.members.empty());
        EXPECT_LE(troop.members.size(), BattleSystem::Troop::MaxMembers);
        for (const auto& member : troop.members) EXPECT_TRUE(member.enemyData());
        // The expected number of pages stays 0 when the troop has no event or when its graph has
        // no commands, even if the graph has page names. A graph with commands and three pages
        // needs exactly three entries in battleEventPageData.
        size_t pages = 0;
        if (!troop.battleEventAddress.empty()) {
            auto* graph = engine::Asset::Load<CutsceneScheme>(troop.battleEventAddress);
            ASSERT_TRUE(graph) << troop.battleEventAddress;
            if (!graph->Commands().empty()) pages = graph->GetPageNames().size();
        }
        EXPECT_EQ(troop.battleEventPageData.size(), pages) << "each page needs its conditions";
    });
}

TEST_F(Rules, StatesThatTheCodeKnowsAreThere) {
    for (int id : {1, 9, 10}) ASSERT_TRUE(StatesDatabase::Instance()->GetElement(id)) << id;
    // State 10 must resist state 1: for StateResist the trait's data index is the id of the
    // resisted state.
    EXPECT_TRUE(Has(StatesDatabase::Instance()->GetElement(10)->traitData,
                    TraitData::TraitType::StateResist, 1))
        << "state 10 keeps battlers up at 0 HP";
    ForEach<StatesDatabase>([](const StateData& state) {
        EXPECT_LE(state.minTurnDuration, state.maxTurnDuration);
        // A state without a timing for its removal may have a maximum of 0 turns; one with a
        // timing needs more.
        EXPECT_TRUE(state.autoRemovalTiming == StateData::AutoRemovalTiming::None ||
                    state.maxTurnDuration > 0)
            << "it ends before anyone has it";
        EXPECT_TRUE(!state.removeByWalking || state.stepsToRemove > 0);
        EXPECT_TRUE(!state.icon || !state.stateDisplayInfos.empty())
            << "battles show its icon, but wouldn't list it: it needs stateDisplayInfos";
    });
}

TEST_F(Rules, CommonEventsHaveCommandsForEachPage) {
    const auto& events = CommonEventsDatabase::Instance()->commonEventsCollection->commonEvents;
    ForEachIn("CommonEvents", events, [](const CommonEventData& event) {
        ASSERT_TRUE(event.graph);
        // The graph may have more pages than the event, but each page of the event needs one in
        // the graph.
        EXPECT_LE(event.pages.size(), event.graph->GetPageNames().size());
        for (const auto& page : event.pages)
            EXPECT_TRUE(page.starts != CommonEventData::Page::Starts::Autorun ||
                        !page.condition.elements.empty())
                << "an autorun that always holds never lets the player go";
    });
}

TEST_F(Rules, EveryAnimationIsThere) {
    for (const std::string& address :
         AnimationsDatabase::Instance()->animationsCollection->animationAddresses)
        EXPECT_TRUE(address.empty() || engine::Asset::Load<AnimationData>(address)) << address;
}

// One small star between the enemies would land beside all of them.
TEST_F(Rules, WhatReachesSeveralIsSeenAcrossTheWidth) {
    auto check = [](const BaseItemSkillData& used) {
        const std::string address = AnimationsDatabase::GetAnimationAddress(used.AnimationIndex());
        // Uses without an animation or aimed at one target are free of the rule.
        if (address.empty() || UseScopeExt::ForOneTarget(used.Scope())) return;
        // Both start at 0 and then take the farthest element of any frame on each side. Elements
        // at x -120 and 40 give left -120, which passes, and right 40, which fails: one wide side
        // isn't enough.
        int left = 0, right = 0;
        for (const auto& frame : engine::Asset::Load<AnimationData>(address)->frames)
            for (const auto& element : frame.elements) {
                left = std::min(left, element.x);
                right = std::max(right, element.x);
            }
        EXPECT_LT(left, -90) << address;
        EXPECT_GT(right, 90) << address;
    };
    ForEach<SkillsDatabase>(check);
    ForEach<ItemsDatabase>(check);
}

TEST_F(Rules, EveryTermHasAText) {
    const TermsDatabase& terms = *TermsDatabase::Instance();
    // Only the type of value matters: it picks the enum whose names are listed, which is why the
    // calls below pass a default value.
    auto check = [](const std::vector<LocalizedString>& texts, auto value) {
        for (const engine::EnumValue& term : EnumValues(value)) {
            // The enum's number is the index into the texts, so the size is compared before the
            // text is touched.
            auto place = static_cast<size_t>(term.value);
            if (term.name == "MTP" || term.name.starts_with("Undefined")) continue;
            EXPECT_TRUE(place < texts.size() && texts[place].hasValue()) << term.name;
        }
    };
    check(terms.basicTerms, TermsDatabase::BasicTerm());
    check(terms.parameterTerms, BattleParameter());
    check(terms.equipTypeTerms, TraitData::EquipSlot());
    check(terms.commandTerms, TermsDatabase::CommandTerm());
    check(terms.messageTerms, TermsDatabase::MessageTerm());
}
