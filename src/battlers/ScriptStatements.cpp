// The party and its bag in play scripts; docs/play-scripts.md explains the words.

#include <stdexcept>

#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "engine/kernel/PlayScript.h"

namespace Plotwright {
namespace {

using engine::PlayScript;

// join Rush
PlayScript::Progress Join(const PlayScript::Line& line) {
    // An id of 0 counts as not found, so a misspelt name stops the statement before the party is
    // touched.
    const int id = FindRecordId(Table::Actors, line[1]);
    if (!id) throw std::runtime_error("there is no actor \"" + line[1] + "\"");
    ActorManager::Instance()->SetActorIsInParty(id, true, true);
    return PlayScript::Progress::Done;
}

// level 12
PlayScript::Progress Level(const PlayScript::Line& line) {
    const int level = static_cast<int>(line.Number(1));
    // RecoverAll comes after SetLevel, so it works on the actor as the new level leaves it.
    for (ActorData* actor : ActorManager::Instance()->curPartyMembers()) {
        actor->SetLevel(level, false, true);
        actor->RecoverAll();
    }
    return PlayScript::Progress::Done;
}

// stats
PlayScript::Progress Stats(const PlayScript::Line&) {
    // A place in equippedPartyMembers can be empty, hence the test for null before printing.
    for (const ActorData* actor : ActorManager::Instance()->equippedPartyMembers)
        if (actor) actor->PrintStatDebug();
    return PlayScript::Progress::Done;
}

// get 3 "Tallow bread"
PlayScript::Progress Get(const PlayScript::Line& line) {
    InventoryManager& bag = *InventoryManager::Instance();
    const int count = static_cast<int>(line.Number(1));
    // The tables are asked in this order and the first match wins: if an item and a weapon share a
    // name, the item is what the bag gets. Only a name that all three lack is an error.
    if (const int item = FindRecordId(Table::Items, line[2]))
        bag.TryAddOrSubtractItemCountInInventory(item, count);
    else if (const int weapon = FindRecordId(Table::Weapons, line[2]))
        bag.TryAddOrSubtractWeaponCountInInventory(weapon, count);
    else if (const int armor = FindRecordId(Table::Armors, line[2]))
        bag.TryAddOrSubtractArmorCountInInventory(armor, count);
    else
        throw std::runtime_error("there is no item, weapon or armor \"" + line[2] + "\"");
    return PlayScript::Progress::Done;
}

// Initialising this constant is what registers the words; its value isn't needed afterwards. The
// chain goes on only while AddStatement returns true, so a false for "join" would leave the other
// three unregistered.
[[maybe_unused]] const bool added =
    PlayScript::AddStatement("join", Join) && PlayScript::AddStatement("level", Level) &&
    PlayScript::AddStatement("stats", Stats) && PlayScript::AddStatement("get", Get);

}  // namespace
}  // namespace Plotwright
