// What an actor wears. It is never counted here: the bag counts it, and derives what is free from
// what everybody wears.

#include <algorithm>

#include "battlers/ActorData.h"
#include "battlers/InventoryManager.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

// A slot number means the same in IdInSlot, equips, TypeOfSlot, backupEquips and the slots named
// by traits: weapon, other hand, head, body, accessory. Changing the order in one place means
// changing it in all of them.
constexpr size_t firstHand = 0, otherHand = 1, slotCount = 5;
// The second hand comes last: what is worn elsewhere decides what fits there.
constexpr size_t slotsInOrder[] = {0, 2, 3, 4, 1};

const AbstractItem* Weapon(int id) { return WeaponsDatabase::Instance()->GetElement(id); }
const AbstractItem* Armor(int id) { return ArmorsDatabase::Instance()->GetElement(id); }

// A null item fails both casts and scores 0, so an empty slot can be compared like any other. An
// item whose changes add up to 0 or less therefore never beats an empty slot.
int Score(const AbstractItem* item) {
    if (auto* weapon = dynamic_cast<const WeaponData*>(item))
        return weapon->parameterChanges.GetSum();
    if (auto* armor = dynamic_cast<const ArmorData*>(item)) return armor->parameterChanges.GetSum();
    return 0;
}

}  // namespace

// --- What they wear

int& ActorData::IdInSlot(size_t slot) {
    // The pointers lead to the actor's own fields, so the reference outlives this array. The slot
    // isn't checked and must be below slotCount.
    int* ids[] = {&m_weaponIndex, &m_shieldIndex, &m_headIndex, &m_bodyIndex, &m_accessoryIndex};
    return *ids[slot];
}

// The id in the other hand has no kind of its own: 7 is weapon 7 while DualWield holds and armor 7
// otherwise. That is why ChangeGear empties this slot whenever DualWield changes.
ActorData::Equips ActorData::equips() const {
    const AbstractItem* other = DualWield() ? Weapon(m_shieldIndex) : Armor(m_shieldIndex);
    return {Weapon(m_weaponIndex), other, Armor(m_headIndex), Armor(m_bodyIndex),
            Armor(m_accessoryIndex)};
}

// Addresses are compared, not ids, because a weapon and an armor can have the same id. The same
// weapon in both hands counts as 2.
int ActorData::CountWorn(const AbstractItem& item) const {
    return static_cast<int>(std::ranges::count(equips(), &item));
}

// --- Traits

ActorData::TraitLists ActorData::TraitsWithoutSecondHand() const {
    // The second hand is left out because DualWield reads these lists to find out what that hand
    // holds.
    TraitLists lists;
    lists.reserve(16);
    if (const ClassData* data = currentClass()) lists.push_back(data->traitData);
    if (const ActorBaseData* record = baseData()) lists.push_back(record->traitData);
    if (auto* weapon = WeaponsDatabase::Instance()->GetElement(m_weaponIndex))
        lists.push_back(weapon->traitData);
    for (int id : {m_headIndex, m_bodyIndex, m_accessoryIndex})
        if (auto* armor = ArmorsDatabase::Instance()->GetElement(id))
            lists.push_back(armor->traitData);
    return lists;
}

// Neither a state nor what is in the second hand itself can turn a shield into a sword.
bool ActorData::DualWield() const {
    for (std::span<const TraitData> traits : TraitsWithoutSecondHand())
        for (const TraitData& trait : traits)
            if (trait.traitType == TraitType::SlotType &&
                trait.slotType() == TraitData::SlotType::DualWield)
                return true;
    return false;
}

// This must not be used by DualWield: equips asks DualWield first, so the two would call each
// other without end. The second hand and the states are added only here, after that question is
// settled.
ActorData::TraitLists ActorData::FeatureObjects() const {
    TraitLists lists = TraitsWithoutSecondHand();
    const AbstractItem* other = equips()[otherHand];
    if (auto* weapon = dynamic_cast<const WeaponData*>(other)) lists.push_back(weapon->traitData);
    if (auto* shield = dynamic_cast<const ArmorData*>(other)) lists.push_back(shield->traitData);
    for (std::span<const TraitData> traits : StateTraits()) lists.push_back(traits);
    return lists;
}

std::array<bool, 5> ActorData::GetFixedOrSealedEquipTypes(bool includeFixEquip,
                                                          bool includeSealEquip) const {
    std::array<bool, slotCount> found{};
    auto find = [&](TraitType type) {
        for (int slot : FeaturesSet(type)) {
            // A negative slot turns into a huge number in the cast, so one comparison catches both
            // ends. A bad slot is logged and skipped, and the others still count.
            if (static_cast<size_t>(slot) < slotCount)
                found[static_cast<size_t>(slot)] = true;
            else
                engine::LogError(
                    "ActorData.GetFixedOrSealedEquipTypes; unexpected trait "
                    "equipIndex " +
                    std::to_string(slot) + "; actorIndex: " + std::to_string(actorIndex));
        }
    };
    if (includeFixEquip) find(TraitType::FixEquip);
    if (includeSealEquip) find(TraitType::SealEquip);
    // With two weapons the other hand follows the first one, and this replaces whatever was found
    // for it. If only slot 0 is sealed, slots 0 and 1 both end up sealed.
    if (DualWield()) found[otherHand] = found[firstHand];
    return found;
}

std::vector<const AbstractItem*> ActorData::RemovableEquips() const {
    std::vector<const AbstractItem*> removable;
    std::array<bool, slotCount> isStuck = GetFixedOrSealedEquipTypes(true, true);
    Equips worn = equips();
    for (size_t slot = 0; slot < slotCount; ++slot)
        if (worn[slot] && !isStuck[slot]) removable.push_back(worn[slot]);
    return removable;
}

// --- Changes

// A change can seal slots, and decide whether the other hand holds a weapon or a shield. What no
// longer fits is taken off.
template <class Change>
void ActorData::ChangeGear(const Change& change) {
    // DualWield is read before the change and again after the sealed slots are emptied, since a
    // piece taken off there may be the one that allowed two weapons. If the answer differs, the id
    // in the other hand would now name an item of the other kind, so it is cleared.
    bool hadTwoWeapons = DualWield();
    change();
    // Only seals count here. A fixed slot keeps what it holds, and it is up to the callers to
    // leave it alone.
    std::array<bool, slotCount> isSealed = GetFixedOrSealedEquipTypes(false, true);
    for (size_t slot = 0; slot < slotCount; ++slot)
        if (isSealed[slot]) IdInSlot(slot) = -1;
    if (DualWield() != hadTwoWeapons) m_shieldIndex = -1;
}

void ActorData::ChangeClass(int classIndex, bool keepExp, bool keepSkills) {
    bool hadTwoWeapons = DualWield();
    ChangeGear([&] { currentClassIndex = classIndex; });
    // The backup holds a bare id too, so after a change of DualWield it would be looked up among
    // the wrong kind of item. The size check skips an actor without a backup.
    if (DualWield() != hadTwoWeapons && backupEquips.size() == slotCount)
        backupEquips[otherHand] = -1;
    // The class has already changed, so level 1 and its experience come from the new class's
    // table.
    if (!keepExp) SetLevel(1, false, true);
    RefreshData();  // may raise the level, and so comes before the skills
    // Passing true forgets all skills and then unlocks those of the new class up to the current
    // level. With keepSkills the old ones stay beside the new ones.
    if (!keepSkills) RefreshUnlockedSkills(true);
}

void ActorData::SetEquippedItem(EquipType type, int dataIndex) {
    // Two types lead to slot 1, since a shield and a second weapon share the other hand. The
    // caller picks the type that fits DualWield, as TypeOfSlot does.
    static constexpr size_t slots[] = {0, 0, 1, 2, 3, 4, 1};  // by EquipType
    auto place = static_cast<size_t>(type);
    if (type == EquipType::None || place >= std::size(slots))
        return engine::LogError("SetEquippedItem: invalid EquipType " + engine::EnumName(type) +
                                ".");
    bool isWeapon = type == EquipType::Weapon || type == EquipType::Weapon2;
    // An id without a record becomes -1, the value for an empty slot, while 0 is stored as it is.
    if (dataIndex != 0 && !(isWeapon ? Weapon(dataIndex) : Armor(dataIndex))) dataIndex = -1;
    ChangeGear([&] { IdInSlot(slots[place]) = dataIndex; });
}

bool ActorData::TakeOff(const AbstractItem& item) {
    // The copy is kept in a local because the search result and begin() must come from the same
    // array. One call takes off one piece, the first that matches, and false tells ForceUnequip to
    // go on to the next actor.
    Equips worn = equips();
    auto found = std::ranges::find(worn, &item);
    if (found == worn.end()) return false;
    ChangeGear([&] { IdInSlot(static_cast<size_t>(found - worn.begin())) = -1; });
    return true;
}

void ActorData::InitializeEquipment() {
    const ActorBaseData& record = *baseData();
    const int ids[] = {record.weaponIndex, record.shieldIndex, record.headIndex, record.bodyIndex,
                       record.accessoryIndex};
    InventoryManager& bag = *InventoryManager::Instance();
    for (size_t slot : slotsInOrder) {
        // An actor who starts over skips the pieces already in place, so the bag doesn't get a
        // second copy of them.
        if (initialized && IdInSlot(slot) == ids[slot]) continue;
        // DualWield is asked again for each slot, because a piece put on a moment ago may have
        // changed it. The bag gets the item before it is worn, since its count includes what is
        // worn.
        bool isWeapon = slot == firstHand || (slot == otherHand && DualWield());
        if (isWeapon)
            bag.TryAddOrSubtractWeaponCountInInventory(ids[slot], 1);
        else
            bag.TryAddOrSubtractArmorCountInInventory(ids[slot], 1);
        SetEquippedItem(TypeOfSlot(slot), ids[slot]);
    }
}

void ActorData::ClearEquippedItems() {
    std::array<bool, slotCount> isStuck = GetFixedOrSealedEquipTypes(true, true);
    backupEquips.clear();
    // All five ids are saved before anything comes off, including those in stuck slots, which stay
    // on.
    for (size_t slot = 0; slot < slotCount; ++slot) backupEquips.push_back(IdInSlot(slot));
    ChangeGear([&] {
        for (size_t slot = 0; slot < slotCount; ++slot)
            if (!isStuck[slot]) IdInSlot(slot) = -1;
    });
}

void ActorData::RestoreBackupEquips() {
    // Without a full backup nothing happens, so calling this for somebody who never left does no
    // harm to their gear.
    if (backupEquips.size() != slotCount) return;
    const InventoryManager& bag = *InventoryManager::Instance();
    for (size_t slot : slotsInOrder) {
        int id = backupEquips[slot];
        bool isWeapon = slot == firstHand || (slot == otherHand && DualWield());
        const AbstractItem* item = isWeapon ? Weapon(id) : Armor(id);
        // Somebody else may have put the piece on, or it may have been sold, in the meantime. It
        // is then left out and the slot stays as it is.
        if (item && bag.CountFree(*item) > 0) SetEquippedItem(TypeOfSlot(slot), id);
    }
    backupEquips.clear();
}

// Only what is strictly better replaces what they wear.
bool ActorData::OptimizeEquipmentFromAvailableEquipment() {
    bool changed = false;
    for (size_t slot : slotsInOrder) {
        // This is asked anew for each slot, because the piece chosen for the slot before can fix
        // or seal others.
        if (GetFixedOrSealedEquipTypes(true, true)[slot]) continue;
        const AbstractItem* best = equips()[slot];
        // The search starts from what is worn. With 12 worn and 12 and 15 free, the first 12 loses
        // the tie and 15 wins.
        for (const auto& free : InventoryManager::Instance()->FreeEquipment(TypeOfSlot(slot)))
            if (Equippable(free.item) && Score(free.item) > Score(best)) best = free.item;
        if (best == equips()[slot]) continue;
        SetEquippedItem(TypeOfSlot(slot), best->id);
        changed = true;
    }
    return changed;
}

CharacterBattleStats ActorData::GetPreviewStatsFromEquipmentChange(EquipType type,
                                                                   int itemIndex) const {
    // The change is made on a copy, so the preview includes sealed slots and a cleared second hand
    // while the actor keeps their gear.
    ActorData other = *this;
    other.SetEquippedItem(type, itemIndex);
    return other.GetCurCharacterBattleStats();
}

// This is the way back from the table in SetEquippedItem, and the two must agree.
EquipType ActorData::TypeOfSlot(size_t slot) const {
    constexpr EquipType types[] = {EquipType::Weapon, EquipType::Shield, EquipType::Head,
                                   EquipType::Body, EquipType::Accessory};
    return slot == otherHand && DualWield() ? EquipType::Weapon2 : types[slot];
}

}  // namespace Plotwright
