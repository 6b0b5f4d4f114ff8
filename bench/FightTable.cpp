// `game-bench --fights 50` walks the whole way so often, on each of the three roads, and prints how
// its fights went: once with somebody in a hurry, who only fights whoever stands in the way, and
// once with somebody who leaves out nothing. Both use what they have learned, combos and timed
// blows, too; they keep their experience, their money and their wounds, as players do. Neither of
// them should find a fight hopeless, or not worth a thought.

#include <array>
#include <cstdio>

#include "Bench.h"
#include "battle/TowerPlay.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/SkillsDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Template.h"
#include "overworld/rpg/NumberedVariables.h"

namespace {

using namespace Plotwright;
using Names = std::vector<std::string>;

// Which fields matter depends on the kind: a name for Fight, Detour and Join, exp for Light, goods
// for Shop. The helpers below fill just those, and the rest keep their defaults.
struct Step {
    enum class What { Fight, Detour, Join, Light, Rest, Shop };
    What what;
    std::string name = {};  // of a troop, or of an actor who joins
    int exp = 0;            // that a light brings
    Names goods = {};
};
Step Fight(const char* troop) { return {Step::What::Fight, troop}; }
Step Detour(const char* troop) { return {Step::What::Detour, troop}; }  // not for the hurried
Step Join(const char* actor) { return {Step::What::Join, actor}; }
Step Light(int exp) { return {Step::What::Light, "", exp}; }
Step Shop(const Names& goods) { return {Step::What::Shop, "", 0, goods}; }
const Step Rest = {Step::What::Rest};

// The position in this list is also the index into Tallies, so a troop that appears twice, such as
// "The choir", gets two rows. The order matters, as levels, wounds and money are carried from one
// step to the next.
const std::vector<Step> way = {
    // --- The road
    Detour("A rat"),
    Detour("A drip"),
    Rest,
    Detour("A lamp moth"),
    Rest,
    Join("Bellows"),
    Shop({"Pot lid", "Boots with a view", "Torch", "Tallow bread"}),
    Fight("The well"),
    Fight("Two rats"),
    Detour("Rats and a drip"),
    Detour("Drips in the cellar"),
    Join("Old Snuff"),
    Fight("The keeper"),
    Light(150),
    Rest,
    Shop({"Pot lid", "Boots with a view", "Torch", "Tall hat", "Stopped watch", "Tallow bread"}),
    Fight("Moths at the gate"),
    Detour("Moths round a lamp"),
    Detour("A snuffer and its drips"),
    Detour("Soot and an old wick"),
    Detour("Night moths"),

    // --- The hill town
    Join("Rush"),
    Fight("A lantern and its moths"),
    Detour("What the toll let through"),
    Join("Taper"),
    Rest,
    Shop({"Juggler's torch", "Ticket blade", "Crook of the upper lamps", "Strong man's mallet",
          "Night watch helmet", "Tall hat", "Bandstand drum", "Fair pie"}),
    Detour("Wasps at the sweets"),
    Detour("Two borrowed faces"),
    Detour("Nobody"),
    Light(600),
    Rest,
    Fight("The crow"),
    Rest,
    Fight("Lanterns over the roofs"),
    Detour("Chimney crabs"),
    Fight("Two spiders"),
    Detour("The weathercock"),
    Detour("The highest roof"),
    Detour("Three spiders"),
    Detour("Spiders in the attic"),
    Detour("The clerk"),
    Fight("Dereza Vuri"),
    Light(400),
    Rest,
    Shop({"Spider's needle", "Chandler's waistcoat", "Juggler's torch", "Ticket blade",
          "Crook of the upper lamps", "Night watch helmet", "Bandstand drum", "Fair pie",
          "Candle stub"}),

    // --- The tower
    Fight("Red drips"),
    Detour("Hands in the wall"),
    Shop({"Great lamp's poker", "Long-distance blade", "Cheese wire", "The tower's doorstop",
          "Great kettle's lid", "Coat left alight", "Candle stub"}),
    Fight("Hands in the wall"),
    Detour("Unfinished guests"),
    Fight("Unfinished guests"),
    Shop({"Blue tonic", "Candle stub"}),
    Fight("The choir"),
    Detour("The choir"),
    Light(400),
};

// Shared by all the travellers on a road. Three visits with highest levels of 5, 6 and 7 add up to
// 18, which Print divides by the visits to get 6.0.
struct Tally {
    tests::ManyFights fights;
    int visits = 0, highest = 0, lowest = 0;  // the levels are sums
};
using Tallies = std::vector<Tally>;  // a step of the way each

// Walks the way once. Money and the list of bought gear are its own, but party and bag belong to
// the managers, so two travellers can't be under way at the same time.
class Traveller {
public:
    explicit Traveller(bool hurries) : m_hurries(hurries) {}

    // Gives what they have for the top of the tower, as statements of a play script.
    std::string Walk(Tallies& tallies) {
        // The managers outlive a traveller, so party and bag are set back before each walk.
        // Otherwise the next one would start with what the last one had.
        SystemDatabase::Instance()->initialParty = {FindRecordId(Table::Actors, "Ember")};
        m_bag.ResetInventory();
        m_actors.ResetPartyMembers();
        // The tallies need an entry for each step of the way before this is called; ShowWay sees
        // to that.
        for (size_t i = 0; i < way.size(); ++i) Take(way[i], tallies[i]);
        return Belongings();
    }

private:
    void Take(const Step& step, Tally& tally) {
        switch (step.what) {
            case Step::What::Detour:
                // Leaves before anything is counted, so visits stays 0 and Print drops the row
                // from the table of the hurried.
                if (m_hurries) return;
                [[fallthrough]];
            case Step::What::Fight:
                return FightUntilWon(step.name, tally);
            case Step::What::Join:
                return m_actors.SetActorIsInParty(FindRecordId(Table::Actors, step.name), true,
                                                  false);
            case Step::What::Light:
                for (ActorData* actor : m_actors.curPartyMembers()) actor->AddExp(step.exp);
                return;
            case Step::What::Rest:
                for (ActorData* actor : m_actors.curPartyMembers()) actor->RecoverAll();
                return;
            case Step::What::Shop:
                for (const std::string& name : step.goods) Buy(name);
                return;
        }
    }

    // Whoever loses tries again, rested; but for the dream, where it doesn't matter, and the clerk,
    // who goes home.
    void FightUntilWon(const std::string& troop, Tally& tally) {
        // These two get one attempt, the others up to five. Whatever the outcome, the walk goes on
        // afterwards.
        const bool isOnlyOnce = troop == "The crow" || troop == "The clerk";
        CountLevels(tally);
        GetReady();
        bool isWon = false;
        for (int attempt = 0; attempt < (isOnlyOnce ? 1 : 5) && !isWon; ++attempt) {
            if (attempt > 0) Take(Rest, tally);
            // The tally adds up over all travellers, so a win shows only as a rise of the number
            // during this attempt.
            const int wins = tally.fights.wins;
            tally.fights.isHurrying = m_hurries;
            tally.fights.Fight(troop);
            isWon = tally.fights.wins > wins;
        }
        // Before the fallen are raised to 1 HP below, because TakeRewards leaves out the dead. The
        // other way round they would get experience too.
        if (isWon) TakeRewards();
        for (ActorData* actor : m_actors.curPartyMembers())
            if (actor->Dead()) actor->HP(1);
    }

    // Called before the fight, so the levels are those with which the party goes into it. Members
    // at 4, 6 and 5 add 6 to highest and 4 to lowest. Empty places in the party are null and
    // skipped.
    void CountLevels(Tally& tally) const {
        int highest = 0, lowest = BattleSystem::Ally::MaxLevel;
        for (const ActorData* actor : m_actors.equippedPartyMembers) {
            if (!actor) continue;
            highest = std::max(highest, actor->level);
            lowest = std::min(lowest, actor->level);
        }
        ++tally.visits;
        tally.highest += highest;
        tally.lowest += lowest;
    }

    // Reads the gains of the latest fight from the controller, so it has to run before another one
    // starts.
    void TakeRewards() {
        const auto& battle = *BattleSystem::BattleController::Instance();
        m_money += battle.goldGain;
        for (ActorData* actor : m_actors.equippedPartyMembers)
            if (actor && !actor->Dead()) actor->AddExp(battle.expGain);
    }

    // --- On the way to the next one
    void GetReady() const {
        for (ActorData* actor : m_actors.curPartyMembers()) {
            // Food is tried only when no skill helps, and the loop ends once neither does. With
            // 100 HP at most, somebody at 60 is mended and somebody at 75 is not.
            while (actor->HPPercentage() < 0.7f && (MendBySkill(*actor) || MendByFood(*actor))) {
            }
            // With 130 MP at most, somebody at 100 lacks 30 and drinks nothing, while somebody at
            // 90 lacks 40 and does. Drink gives false when the tonics run out, which ends the
            // loop.
            while (actor->mmp() - actor->mp >= 40 && Drink(*actor)) {
            }
        }
    }
    // The first member with a fitting skill uses it, and that may be the hurt one. One skill is
    // used per call, so GetReady looks at the HP again before the next.
    bool MendBySkill(ActorData& hurt) const {
        for (ActorData* user : m_actors.curPartyMembers())
            for (const auto& skill : *SkillsDatabase::Instance()->list()) {
                // The list can have empty places, so the null check comes before anything is read
                // from the skill.
                if (!skill || !user->HasLearnedSkill(skill->id) || !user->Usable(skill.get()) ||
                    skill->scope != UseScope::OneAlly ||
                    skill->damageData.damageType != DamageData::DamageType::HPRecover)
                    continue;
                user->UseItemSkill(*skill);
                hurt.ItemSkillApply(*user, *skill);
                return true;
            }
        return false;
    }
    // Two are kept for fights.
    bool MendByFood(ActorData& hurt) const {
        // Bread goes before pie. With three in the bag one is eaten, with two none, and then the
        // next kind is tried.
        for (const char* food : {"Tallow bread", "Fair pie"})
            if (const int id = FindRecordId(Table::Items, food);
                m_bag.GetItemCountInInventory(id) > 2 && m_bag.TryUseItem(id, hurt.actorIndex))
                return true;
        return false;
    }
    bool Drink(ActorData& tired) const {
        const int tonic = FindRecordId(Table::Items, "Blue tonic");
        return m_bag.GetItemCountInInventory(tonic) > 0 &&
               m_bag.TryUseItem(tonic, tired.actorIndex);
    }

    // Those who fight are at nearly the same level.
    std::string Belongings() const {
        // Writes the bag, the gear and the level as script lines, which is all that passes from
        // this game to the one with the last fight. At least one member is needed, as the sum is
        // divided by their number.
        int levels = 0, members = 0;
        for (const ActorData* actor : m_actors.equippedPartyMembers)
            if (actor) levels += actor->level, ++members;
        // Gear comes from the traveller's own list of purchases, since the loop below looks at
        // items only.
        std::string belongings = m_gear;
        for (const auto& item : *ItemsDatabase::Instance()->list())
            if (const int count = item ? m_bag.GetItemCountInInventory(item->id) : 0)
                belongings += Get(count, item->name);
        // Adding half the members before dividing rounds to the nearest level: 7, 8 and 8 give (23
        // + 1) / 3 = 8. "equip" stands after the gear, so that everything is in the bag by then.
        return belongings + "equip\nlevel " + std::to_string((levels + members / 2) / members) +
               "\n";
    }
    static std::string Get(int count, const std::string& name) {
        return "get " + std::to_string(count) + " \"" + name + "\"\n";
    }

    // Gear that somebody is better off with, and six of what is eaten.
    void Buy(const std::string& name) {
        // An id of 0 means that there is no such record, so a name is looked for among the items,
        // then the weapons, and is otherwise taken for armor.
        if (const int id = FindRecordId(Table::Items, name)) {
            const int price = ItemsDatabase::Instance()->GetElement(id)->price;
            // Stops at six in the bag or when the money is short. With 100 to spend, a price of 30
            // and none in the bag, three are bought and 10 is left.
            for (; m_money >= price && m_bag.GetItemCountInInventory(id) < 6; m_money -= price)
                m_bag.TryAddOrSubtractItemCountInInventory(id, 1);
        } else if (const int weapon = FindRecordId(Table::Weapons, name)) {
            BuyGear(*WeaponsDatabase::Instance()->GetElement(weapon), [&](int change) {
                m_bag.TryAddOrSubtractWeaponCountInInventory(weapon, change);
            });
        } else {
            const int armor = FindRecordId(Table::Armors, name);
            BuyGear(*ArmorsDatabase::Instance()->GetElement(armor), [&](int change) {
                m_bag.TryAddOrSubtractArmorCountInInventory(armor, change);
            });
        }
    }
    // Tries before paying: the piece goes into the bag, and each member in turn may change into
    // better gear. The first who does makes it a purchase, and if nobody does it is taken out
    // again. One piece at most is bought per call.
    template <class Add>
    void BuyGear(const AbstractItem& gear, const Add& add) {
        if (m_money < gear.price) return;
        add(1);
        for (ActorData* actor : m_actors.curPartyMembers())
            if (actor->OptimizeEquipmentFromAvailableEquipment()) {
                m_money -= gear.price;
                m_gear += Get(1, gear.name);
                return;
            }
        add(-1);
    }

    bool m_hurries;
    int m_money = 0;
    std::string m_gear;  // that they have bought
    // Taken when the traveller is made, so the managers have to exist by then.
    ActorManager& m_actors = *ActorManager::Instance();
    InventoryManager& m_bag = *InventoryManager::Instance();
};

const char* const roads[] = {"Painless", "As it is", "Pain"};
// Both switches are written each time, so nothing is left over from the road before. The middle
// road, 1, turns both off.
void ChooseRoad(size_t road) {
    constexpr int isPain = 513, isPainless = 523;
    FindSwitch(isPainless)->SetBoolValue(road == 0, true);
    FindSwitch(isPain)->SetBoolValue(road == 2, true);
}

// Shares are in percent. "Down" is how far down somebody came; "fell", how many did in a fight.
void Print(const tests::ManyFights& all) {
    // The 1 keeps a troop that was never fought from dividing by zero. Four fights give a share of
    // 25, so three wins print as 75 %, and ten turns as 25 * 10 / 100 = 2.5 per fight.
    const double share = 100.0 / std::max(all.fights, 1);
    std::printf(" | %5.1f %4.0f %4.0f %4.0f %4.1f %4.0f", share * all.turns / 100,
                all.hpLost * share, all.mpLost * share, all.danger * share,
                share * all.fallen / 100, all.wins * share);
}
void PrintHead(bool hurries) {
    std::printf("\n%-37s", hurries ? "--- In a hurry" : "--- Leaving out nothing");
    for (const char* road : roads) std::printf(" | %-30s", road);
    std::printf("\n%-26s %9s ", "troop", "levels");
    for (size_t road = 0; road < 3; ++road) std::printf(" | turns   HP   MP down fell  won");
    std::printf("\n");
}
void Print(const std::array<Tallies, 3>& tallies) {
    for (size_t i = 0; i < way.size(); ++i) {
        // The levels shown are those of the middle road. A step is visited equally often on all
        // three, so its visits also tell whether the row is needed at all.
        const Tally& usual = tallies[1][i];
        if (usual.visits == 0) continue;
        std::printf("%-26s %4.1f-%4.1f ", way[i].name.c_str(), 1.0 * usual.lowest / usual.visits,
                    1.0 * usual.highest / usual.visits);
        for (const Tallies& road : tallies) Print(road[i].fights);
        std::printf("\n");
    }
}

// What each traveller has at the end of the way, by road.
using Travellers = std::array<std::vector<std::string>, 3>;

// The top of the tower, by those who have come so far. Here nobody presses anything while skills
// play.
int ShowLastFight(bool hurries, const Travellers& travellers) {
    const std::string player = hurries ? "hurry" : "play";
    const std::array<std::string, 3> choices = {"set Switches.isPainless true\n", "",
                                                "set Switches.isPain true\n"};
    std::array<std::map<std::string, tests::ManyFights>, 3> tallies;
    // Keeps the log out of the printed table for as long as this function runs.
    engine::LogCapture log;
    log.quiet = true;
    int errors = 0;
    for (size_t road = 0; road < tallies.size(); ++road) {
        // The tally is global and PlayOnTheTower adds to it, so it is emptied for each road and
        // copied before the next one begins.
        tests::towerFights.clear();
        // Starts anew on each road, so the first traveller has seed 1 on all three.
        int seed = 0;
        // The script sets the road first, then hands out the belongings, then plays. The parts
        // before the last end with a line break, so they can simply be joined.
        for (const std::string& belongings : travellers[road])
            errors += tests::PlayOnTheTower(
                "build/last-fight",
                choices[road] + belongings + player + " towards Switches.vyraIsFree", ++seed);
        tallies[road] = tests::towerFights;
    }
    PrintHead(hurries);
    // A form that nobody reached gets an empty tally from the map's operator[] and prints as
    // zeros.
    for (const char* form : {"The shadows", "The borrowed faces", "Dezur"}) {
        std::printf("%-36s ", form);
        for (auto& road : tallies) Print(road[form]);
        std::printf("\n");
    }
    return errors;
}

// The game lives only inside this function, so what the travellers have leaves it as text. Gives
// the number of errors: fights without an end plus errors in the log.
int ShowWay(bool hurries, int count, Travellers& travellers) {
    engine::Options options = BenchOptions();
    // Fifteen times the step of the other benchmarks, so a fight takes far fewer frames.
    options.frameTime = 0.25;
    // A fixed seed, so that the tables of two runs can be compared.
    options.seed = 1;
    engine::Game game(options);
    game.RunFrame();
    engine::Asset::Load<engine::Template>("templates/GameManagement.json")->Create();
    game.RunFrame();

    int errors = 0;
    engine::LogCapture log;
    log.quiet = true;
    std::array<Tallies, 3> tallies;
    for (size_t road = 0; road < tallies.size(); ++road) {
        ChooseRoad(road);
        tallies[road].resize(way.size());
        for (int i = 0; i < count; ++i)
            travellers[road].push_back(Traveller(hurries).Walk(tallies[road]));
        for (const Tally& tally : tallies[road]) errors += tally.fights.endless;
    }
    PrintHead(hurries);
    Print(tallies);
    // Every error is counted, but printing stops once the sum reaches ten. The endless fights are
    // in it already, so after three of them seven lines are printed at most.
    for (const engine::LogLine& line : log.lines)
        if (line.level == engine::LogLevel::Error && errors++ < 10)
            std::printf("error: %s\n", line.text.c_str());
    return errors;
}

}  // namespace

int ShowFights(int count) {
    int errors = 0;
    // ShowWay has to come first, as it fills the travellers whose belongings the last fight starts
    // from.
    for (const bool hurries : {true, false}) {
        Travellers travellers;
        errors += ShowWay(hurries, count, travellers);
        errors += ShowLastFight(hurries, travellers);
    }
    // The count itself would not do as an exit code: where only its low eight bits are kept, 256
    // errors would look like success.
    return errors ? 1 : 0;
}
