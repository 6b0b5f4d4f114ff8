/*
 * Changes how many of an item, weapon or armor the party has, or strips it of its normal items and
 * its leader's equipment. changeCommandType decides which of the three indices counts, through
 * databaseIndex, and which method of InventoryManager is called. The signed amount comes from the
 * inherited GetNumberFromOperation, and a change that the bag turns down becomes a runtime error.
 */
#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "commands/ChangeDataCommand.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Puts things into the party's bag or takes them out:
// {"ChangeInventory": {"item": "Tallow bread", "operationIsAdd": true, "operandIsConstant": true,
// "setValue": 2}}
class ChangeInventoryCommand : public ChangeDataCommand {
    ENGINE_CLASS(ChangeInventoryCommand, ChangeDataCommand)

public:
    enum class ChangeCommandType {
        Items,
        Weapons,
        Armor,
        RemoveAllNormalItemsAndPartyLeaderEquipment
    };
    MEMBER_ENUM_NAMES(ChangeCommandType, Items, Weapons, Armor,
                      RemoveAllNormalItemsAndPartyLeaderEquipment)

    ChangeCommandType changeCommandType = ChangeCommandType::Items;
    RecordId<Table::Items> itemIndex;
    RecordId<Table::Weapons> weaponIndex;
    RecordId<Table::Armors> armorIndex;
    bool includeEquipment = false;  // what is worn can be taken away, too

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Change " + std::string(engine::EnumName(changeCommandType));
    }

    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override {
        ChangeDataCommand::OnValidateData(scheme, commandIndex);
        // Removing everything needs neither an index nor an amount, so the checks below would
        // complain without cause.
        if (!NeedsOperand()) return;
        if (databaseIndex() == 0)
            AddEditorError("with \"changeCommandType\": \"" +
                           std::string(engine::EnumName(changeCommandType)) +
                           "\" it has to name one of them");
        // Only a constant can be judged here; what a variable holds is known when the command
        // runs.
        if (operandIsConstant && setValue == 0) AddEditorError("it lacks how many: setValue");
    }

    void OnCommandStart(CutsceneContext& context) override {
        InventoryManager& bag = *InventoryManager::Instance();
        const int id = databaseIndex();
        // Evaluated only in the cases that call it, so removing everything doesn't log an error
        // about an operand variable that it never needed.
        auto operand = [&] {
            return GetNumberFromOperation(
                context, "changeCommandType: " + std::string(engine::EnumName(changeCommandType)) +
                             "; databaseIndex: " + std::to_string(id));
        };
        // Turns a false from the bag into an error. The kind is used twice, the second time with a
        // small first letter: "Weapon" with id 3 gives "Failed to Change Weapon count for weapon
        // id 3".
        auto check = [&](bool isDone, const std::string& kind) {
            if (!isDone)
                AddRuntimeError(context, "Failed to Change " + kind + " count for " +
                                             static_cast<char>(std::tolower(kind[0])) +
                                             kind.substr(1) + " id " + std::to_string(id));
        };
        switch (changeCommandType) {
            case ChangeCommandType::Items:
                return check(bag.TryAddOrSubtractItemCountInInventory(id, operand()), "Item");
            case ChangeCommandType::Weapons:
                return check(
                    bag.TryAddOrSubtractWeaponCountInInventory(id, operand(), includeEquipment),
                    "Weapon");
            case ChangeCommandType::Armor:
                return check(
                    bag.TryAddOrSubtractArmorCountInInventory(id, operand(), includeEquipment),
                    "Armor");
            case ChangeCommandType::RemoveAllNormalItemsAndPartyLeaderEquipment:
                bag.RemoveAllNormalItems();
                // The party may have no leader; the normal items are gone by then all the same.
                if (ActorData* leader = ActorManager::Instance()->partyLeader())
                    bag.RemoveAllWeaponsAndArmorsFromActor(*leader);
                return;
        }
    }

private:
    // The base class asks this too, so for this type it doesn't demand a setValue or a variable
    // either.
    bool NeedsOperand() const override {
        return changeCommandType != ChangeCommandType::RemoveAllNormalItemsAndPartyLeaderEquipment;
    }
    int databaseIndex() const {
        switch (changeCommandType) {
            case ChangeCommandType::Weapons:
                return weaponIndex;
            case ChangeCommandType::Armor:
                return armorIndex;
            // RemoveAllNormalItemsAndPartyLeaderEquipment also lands here, but its case never uses
            // the id.
            default:
                return itemIndex;
        }
    }
};
COMMAND_FIELDS(ChangeInventoryCommand, dataColor, changeCommandType, itemIndex, weaponIndex,
               armorIndex, includeEquipment)

}  // namespace Plotwright
