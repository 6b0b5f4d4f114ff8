/*
 * Checks what wearing, losing, trading and using things does to the actors and to the inventory
 * they share. The fixture defines a few weapons and pieces of armor, begins a game with the given
 * party and then fills the bag. Tests change gear through an actor, the party or the bag, and
 * compare what the other two report. Counts of gear include worn pieces or leave them out,
 * depending on a flag.
 */
#include <gtest/gtest.h>

#include "battlers/Rulebook.h"

using namespace tests;

namespace {

// Swords are weapons 5 and 6. Of armor, 1 is a shield, 7 a hat, 8 a coat, and 9 a belt with which
// one can wield two weapons. There is one of each, besides what is worn.
struct Gear : Rulebook {
    explicit Gear(const std::vector<int>& party = {1, 2}) {
        Define<WeaponsDatabase>(5, R"({"weaponType": 1, "parameterChanges": {"ATK": 5}})");
        Define<WeaponsDatabase>(6, R"({"weaponType": 1, "parameterChanges": {"ATK": 9},
            "traitData": [["Parameter", "AGI", 2]]})");
        Define<ArmorsDatabase>(
            1, R"({"armorType": 1, "equipType": "Shield", "parameterChanges": {"DEF": 4}})");
        Define<ArmorsDatabase>(
            7, R"({"armorType": 1, "equipType": "Head", "parameterChanges": {"DEF": 1}})");
        Define<ArmorsDatabase>(
            8, R"({"armorType": 1, "equipType": "Body", "parameterChanges": {"DEF": 2}})");
        Define<ArmorsDatabase>(
            9,
            R"({"armorType": 2, "equipType": "Accessory", "traitData": [["SlotType", "DualWield"]]})");
        for (int id : {1, 2, 3, 4})
            Define<ActorsDatabase>(
                id, R"({"class": 1, "traitData": [["EquipWeapon", 1], ["EquipArmor", 1]]})");
        // The records come first, because the party is built from them, and the bag is filled
        // last, because BeginWith() resets the inventory.
        BeginWith(party);
        for (int id : {5, 6}) bag.TryAddOrSubtractWeaponCountInInventory(id, 1);
        for (int id : {1, 7, 8, 9}) bag.TryAddOrSubtractArmorCountInInventory(id, 1);
    }
    // The lists in these tests run weapon, shield, head, body, accessory. While two weapons are
    // wielded, the second place holds the id of the second weapon.
    static std::vector<int> Worn(int actor) {
        const ActorData& who = Actor(actor);
        return {who.weaponIndex(), who.shieldIndex(), who.headIndex(), who.bodyIndex(),
                who.accessoryIndex()};
    }
    InventoryManager& bag = *InventoryManager::Instance();
    ActorManager& party = *ActorManager::Instance();
};

using Ids = std::vector<int>;

}  // namespace

TEST(Gear, StaysWhenSomeoneLeavesAndComesBackAsFarAsItIsFree) {
    Gear game({1, 2, 3, 4});
    game.Actor(2).SetEquippedItem(EquipType::Weapon, 5);
    game.Actor(2).SetEquippedItem(EquipType::Head, 7);
    game.Actor(2).SetEquippedItem(EquipType::Body, 8);
    game.party.SetActorIsInParty(2, false, false);
    Ids slots;
    for (const ActorData* actor : game.party.equippedPartyMembers)
        slots.push_back(actor ? actor->actorIndex : -1);
    EXPECT_EQ(slots, (Ids{1, 3, 4, -1}));
    // With true, worn pieces aren't counted, so the 1 shows that the coat came off when actor 2
    // left.
    EXPECT_EQ(game.bag.GetArmorCountInInventory(8, true), 1);

    // The only coat goes to actor 3 while actor 2 is away. On return, actor 2 gets back sword and
    // hat, but the body slot stays empty rather than taking the coat from its new wearer.
    game.Actor(3).SetEquippedItem(EquipType::Body, 8);
    game.party.SetActorIsInParty(2, true, false);
    EXPECT_EQ(Gear::Worn(2), (Ids{5, -1, 7, -1, -1}));
    EXPECT_TRUE(game.party.ActorIsEquipped(2));
}

TEST(Gear, HasNoShieldWhereThereIsASecondWeapon) {
    Gear game;
    ActorData& actor = game.Actor(1);
    actor.SetEquippedItem(EquipType::Weapon, 5);
    actor.SetEquippedItem(EquipType::Shield, 1);
    // 10 from the class and 4 from the shield.
    EXPECT_EQ(actor.def(), 14);
    actor.SetEquippedItem(EquipType::Accessory, 9);
    EXPECT_EQ(actor.shieldIndex(), -1);  // shield 1 isn't sword 1
    actor.SetEquippedItem(EquipType::Weapon2, 6);
    EXPECT_EQ(actor.atk(), 10 + 5 + 9);
    // The trait of sword 6 multiplies: 10 * 2 = 20.
    EXPECT_EQ(actor.agi(), 20);
    EXPECT_EQ(game.bag.GetWeaponCountInInventory(6, true), 0);

    // Both hands come back, each with its own sword.
    game.party.SetActorIsInParty(1, false, false);
    EXPECT_EQ(Gear::Worn(1), (Ids{-1, -1, -1, -1, -1}));
    game.party.SetActorIsInParty(1, true, false);
    EXPECT_EQ(Gear::Worn(1), (Ids{5, 6, -1, -1, 9}));
    // Without the belt, the 6 in this slot would be read as armor 6 instead of sword 6, so the
    // slot has to be emptied along with it.
    actor.SetEquippedItem(EquipType::Accessory, -1);
    EXPECT_EQ(actor.shieldIndex(), -1);
}

TEST(Gear, IsTakenFromTheOneWhoIsStripped) {
    Gear game;
    // This makes two hats, one for each actor.
    game.bag.TryAddOrSubtractArmorCountInInventory(7, 1);
    game.Actor(1).SetEquippedItem(EquipType::Head, 7);
    game.Actor(2).SetEquippedItem(EquipType::Head, 7);
    game.bag.RemoveAllWeaponsAndArmorsFromActor(game.Actor(2));
    EXPECT_EQ(game.Actor(1).headIndex(), 7);
    EXPECT_EQ(game.Actor(2).headIndex(), -1);
    // Stripping destroys the piece instead of putting it back: of two hats, worn ones included,
    // one is left.
    EXPECT_EQ(game.bag.GetArmorCountInInventory(7, false), 1);

    // Of what there is, the spare ones go first.
    game.bag.TryAddOrSubtractArmorCountInInventory(7, 1);
    game.bag.TryAddOrSubtractArmorCountInInventory(7, -1);
    EXPECT_EQ(game.Actor(1).headIndex(), 7);
    // With false, worn pieces are out of reach. The last hat is on actor 1, so asking for five
    // takes nothing; the same call without the flag takes it off the actor's head.
    game.bag.TryAddOrSubtractArmorCountInInventory(7, -5, false);
    EXPECT_EQ(game.Actor(1).headIndex(), 7);
    game.bag.TryAddOrSubtractArmorCountInInventory(7, -5);
    EXPECT_EQ(game.Actor(1).headIndex(), -1);
}

TEST(Gear, IsChosenByItsNumbersAndTriedWithoutBeingPutOn) {
    Gear game;
    ActorData& actor = game.Actor(1);
    // 10 from the class and 9 from sword 6. The next check shows that the preview left the actor's
    // slots as they were.
    EXPECT_EQ(actor.GetPreviewStatsFromEquipmentChange(EquipType::Weapon, 6).atk, 19);
    // Slots that were never filled read 0 here, while emptied ones read -1.
    EXPECT_EQ(Gear::Worn(1), (Ids{0, 0, 0, 0, 0}));
    EXPECT_TRUE(actor.OptimizeEquipmentFromAvailableEquipment());
    // Sword 6 beats sword 5 by 9 ATK to 5. The belt, which changes no parameter, is left alone. A
    // second call finds nothing better and returns false.
    EXPECT_EQ(Gear::Worn(1), (Ids{6, 1, 7, 8, 0}));
    EXPECT_FALSE(actor.OptimizeEquipmentFromAvailableEquipment());
    EXPECT_TRUE(game.Actor(2).OptimizeEquipmentFromAvailableEquipment());
    // Actor 1 wears the rest, so sword 5 is all that remains to be chosen.
    EXPECT_EQ(Gear::Worn(2), (Ids{5, 0, 0, 0, 0}));
}

TEST(Gear, LeavesSealedSlotsAlone) {
    Gear game;
    // Replacing the record is enough to give the actor these traits, although the party has
    // already been set up.
    game.Define<ActorsDatabase>(
        1, R"({"class": 1, "traitData": [["SealEquip", "Head"], ["FixEquip", "Body"]]})");
    game.Actor(1).SetEquippedItem(EquipType::Head, 7);
    game.Actor(1).SetEquippedItem(EquipType::Body, 8);
    game.Actor(1).ClearEquippedItems();
    // The fixed coat can be put on but survives ClearEquippedItems(); the other slots end up
    // empty.
    EXPECT_EQ(Gear::Worn(1), (Ids{-1, -1, -1, 8, -1}));
}

TEST(Bag, HasItsLimits) {
    Gear game;
    const ItemData& bread = game.Define<ItemsDatabase>(1, R"({"consumable": true})");
    auto held = [&] { return game.bag.GetItemCountInInventory(1); };
    game.bag.TryAddOrSubtractItemCountInInventory(1, 97);
    BattleSystem::BattleController::Instance()->party.GainItem(&bread, 5);  // refused whole
    EXPECT_EQ(held(), 97);
    // Unlike GainItem(), the bag takes as many as fit: 97 + 5 would be 102, so it stops at 99.
    game.bag.TryAddOrSubtractItemCountInInventory(1, 5);
    EXPECT_EQ(held(), 99);

    GameVariable money(GameVariableType::Int);
    money.SetNumValue(50, false);
    // The money would do, 50 against a price of 10, but a hundredth bread is over the cap.
    EXPECT_FALSE(game.bag.PurchaseItem(&bread, 1, 10, &money));
    game.ExpectError("exceed the item cap");
    game.bag.SellItem(&bread, 100, 900, &money);
    game.ExpectError("Can't sell 100");
    // The price is for the whole lot: nine breads bring 20, which makes 70. That is one short of
    // the 71 asked next, and after a purchase for 10 it leaves 60, with 99 - 9 + 1 = 91 breads.
    game.bag.SellItem(&bread, 9, 20, &money);
    game.bag.PurchaseItem(&bread, 1, 71, &money);
    game.ExpectError("finalCost > availFunds");
    EXPECT_TRUE(game.bag.PurchaseItem(&bread, 1, 10, &money));
    EXPECT_EQ(held(), 91);
    EXPECT_EQ(money.numValue(), 60);
    game.bag.TryAddOrSubtractItemCountInInventory(1, -500);
    EXPECT_EQ(held(), 0);
}

TEST(Bag, HoldsWhatHelps) {
    Gear game;
    game.Define<ItemsDatabase>(
        1, R"({"consumable": true, "scope": "OneAlly", "effectsData": [["RecoverHP", 0, 60]]})");
    game.bag.TryAddOrSubtractItemCountInInventory(1, 2);
    EXPECT_FALSE(game.bag.TryUseItem(1, 2));  // nobody is hurt
    game.Actor(2).HP(30);
    // The refused attempt above used nothing up, so after this one, which heals 30 + 60 = 90, one
    // of the two is left.
    EXPECT_TRUE(game.bag.TryUseItem(1, 2));
    EXPECT_EQ(game.Actor(2).hp, 90);
    EXPECT_EQ(game.bag.GetItemCountInInventory(1), 1);
}
