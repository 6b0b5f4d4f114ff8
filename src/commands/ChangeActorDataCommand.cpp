/*
 * Applies one kind of change to a single actor or to the whole party. OnCommandStart gets the
 * actors from Targets, runs Update on each and then refreshes them. Update switches on
 * changeCommandType and asks the inherited GetNumberFromOperation for a signed number where the
 * type works with one. OnValidateData tells the author about settings that don't fit together,
 * with NeedsOperand and LacksWhatItChanges saying what a type requires, so a new type has to be
 * considered in both of them as well as in Update.
 */
#include "commands/ChangeActorDataCommand.h"

#include <cstdlib>

#include "battlers/ActorManager.h"
#include "battlers/InBattle.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/math/Truncate.h"
#include "overworld/rpg/RPGDebugManager.h"

namespace Plotwright {

COMMAND_FIELDS(ChangeActorDataCommand, dataColor, changeCommandType, fixedActor, setActorIndex,
               actorVariableReference, setStateIndex, setSkillIndex, setParameter, setEquipmentType,
               setWeaponIndex, setArmorIndex, setName, setClassIndex, keepExp, keepSkills,
               allowKnockout, shouldDisplayMessage, showLevelUpMessage)

void ChangeActorDataCommand::PropertyDefinition(Properties& properties) const {
    properties.infoString = engine::EnumName(changeCommandType);
}

void ChangeActorDataCommand::OnValidateData(const CutsceneScheme& scheme, int commandIndex) {
    ChangeDataCommand::OnValidateData(scheme, commandIndex);
    // A fixed actor with index 0 passes both tests, because that is how the whole party is chosen.
    if (setActorIndex != 0 && !fixedActor)
        AddEditorError("setActor counts only together with \"fixedActor\": true");
    else if (!fixedActor && actorVariableReference.IsNone())
        AddEditorError("it lacks whom: \"fixedActor\": true, or actorVariableReference");
    if (LacksWhatItChanges())
        AddEditorError(engine::EnumName(changeCommandType) + " lacks what it changes");
    // Only the authored number can be judged here; one from a variable is known when the command
    // runs.
    if (changeCommandType == ChangeCommandType::ChangeLevel && setValue > ActorData::MaxLevel)
        AddEditorError("levels end with " + std::to_string(ActorData::MaxLevel));
    const bool isWeapon =
        setEquipmentType == EquipType::Weapon || setEquipmentType == EquipType::Weapon2;
    // A weapon slot refuses an armor and the other slots refuse a weapon. Shield is the exception,
    // since ChangeEquipment puts the weapon into the second hand of an actor who wields two, so it
    // may name both.
    if (isWeapon ? setArmorIndex != 0
                 : setWeaponIndex != 0 && setEquipmentType != EquipType::Shield)
        AddEditorError(engine::EnumName(setEquipmentType) + " takes a " +
                       (isWeapon ? "setWeapon" : "setArmor"));
}

bool ChangeActorDataCommand::NeedsOperand() const {
    using enum ChangeCommandType;
    // These are the types for which Update reads the number. One left out would pass validation
    // with neither a setValue nor a variable, and GetNumberFromOperation would then log an error
    // and give 0.
    return changeCommandType == ChangeHP || changeCommandType == ChangeMP ||
           changeCommandType == ChangeEXP || changeCommandType == ChangeLevel ||
           changeCommandType == ChangeParameters;
}

bool ChangeActorDataCommand::LacksWhatItChanges() const {
    switch (changeCommandType) {
        case ChangeCommandType::ChangeState:
            return setStateIndex == 0;
        case ChangeCommandType::ChangeSkills:
            return setSkillIndex == 0;
        case ChangeCommandType::ChangeClass:
            return setClassIndex == 0;
        case ChangeCommandType::ChangeEquipment:
            return setEquipmentType == EquipType::None;
        case ChangeCommandType::ChangeName:
        case ChangeCommandType::ChangeNickname:
            return !setName.hasValue();
        // Types that work with a number are checked through NeedsOperand, and RecoverAll needs no
        // further field.
        default:
            return false;
    }
}

void ChangeActorDataCommand::OnCommandStart(CutsceneContext& context) {
    // operationIsAdd alone decides this, since GetNumberFromOperation drops the authored sign: -5
    // with operationIsAdd still heals 5.
    const bool hurts = changeCommandType == ChangeCommandType::ChangeHP && !operationIsAdd;
    const RPGDebugManager* debug = RPGDebugManager::Instance();
    // Invincibility ends the command before the targets are looked up. Healing and the other types
    // go on as usual.
    if (hurts && debug && debug->invincibleOn) return;
    const std::vector<ActorData*> targets = Targets(context);
    for (ActorData* actor : targets) {
        Update(*actor, context);
        actor->Refresh();
    }
    // Asked once, after everybody has changed, so that it sees the party's final HP and not a
    // state halfway through the loop.
    if (hurts && !targets.empty() && !BattleSystem::InBattle())
        ActorManager::Instance()->CheckForGameOver();
}

// Describes the variable that picks the actor. Update also hands this text to
// GetNumberFromOperation, so there it tells which command failed and not which operand.
std::string ChangeActorDataCommand::VariableInfo() const {
    return "cachedPathName: " + actorVariableReference.cachedPathName +
           "; cachedDataName: " + actorVariableReference.cachedDataName +
           "; cachedVarName: " + actorVariableReference.cachedVarName +
           "; variableId: " + std::to_string(actorVariableReference.variableId);
}

std::vector<ActorData*> ChangeActorDataCommand::Targets(const CutsceneContext& context) const {
    const ActorManager& party = *ActorManager::Instance();
    int id = setActorIndex;
    // Index 0 means the party only with fixedActor; a 0 from a variable is looked up as an id.
    if (fixedActor && id == 0) return party.curPartyMembers();
    if (!fixedActor) {
        const GameVariable* variable = actorVariableReference.gameVariable(context);
        if (!variable) {
            engine::LogError("GetTargetActor; actorVariableReference.gameVariable is null. " +
                             VariableInfo());
            return {};
        }
        id = engine::Truncate(variable->numValue());
        if (id < 0) return {};  // nobody
    }
    // With 10 actors the ids 0 to 9 pass. A negative id gets here only from setActorIndex, as one
    // from a variable has already returned.
    if (id < 0 || id >= static_cast<int>(party.actors.size())) {
        engine::LogError("GetTargetActor, setActorIndex for single fixed actor out of range. " +
                         std::string(fixedActor ? "setActorIndex: " : "singleActorIndex: ") +
                         std::to_string(id) + "; ActorManager.Instance.actors.Length: " +
                         std::to_string(party.actors.size()));
        return {};
    }
    // An id in range can still yield no actor; the command then changes nobody and logs nothing.
    ActorData* actor = party.GetActor(id);
    return actor ? std::vector{actor} : std::vector<ActorData*>();
}

void ChangeActorDataCommand::Update(ActorData& actor, const CutsceneContext& context) const {
    // A lambda, so that types without a number never log a missing variable. It reads the variable
    // anew for each actor.
    auto operand = [&] { return GetNumberFromOperation(context, VariableInfo()); };
    // Added as double, because the sum of two large ints could overflow before Truncate makes it
    // an int again.
    auto plus = [&](int value) { return engine::Truncate(static_cast<double>(value) + operand()); };
    switch (changeCommandType) {
        // 30 HP less 50 gives -20, which still goes to SetHp because the actor stood. 0 HP less 10
        // fails both tests, while 0 HP plus 10 passes the first and raises the actor.
        case ChangeCommandType::ChangeHP:
            // What hurts doesn't raise the fallen, though it leaves everybody else 1 HP.
            if (const int hp = plus(actor.hp); hp > 0 || actor.hp > 0)
                actor.SetHp(hp, allowKnockout);
            return;
        case ChangeCommandType::ChangeMP:
            return actor.MP(plus(actor.mp));
        case ChangeCommandType::ChangeState:
            if (operationIsAdd) return actor.AddState(setStateIndex, shouldDisplayMessage);
            return actor.RemoveState(setStateIndex, shouldDisplayMessage);
        case ChangeCommandType::RecoverAll:
            return actor.RecoverAll();
        case ChangeCommandType::ChangeEXP:
            return actor.SetExp(plus(actor.curExp));
        case ChangeCommandType::ChangeLevel:
            // The number is the new level and not a difference, so its sign has to go: 12 without
            // operationIsAdd arrives as -12 and still sets level 12.
            return actor.SetLevel(std::abs(operand()), showLevelUpMessage, true);
        case ChangeCommandType::ChangeParameters:
            return actor.SetParamPlus(static_cast<int>(setParameter), operand());
        case ChangeCommandType::ChangeSkills:
            return actor.SetSkillUnlocked(setSkillIndex, operationIsAdd);
        case ChangeCommandType::ChangeEquipment:
            return ChangeEquipment(actor);
        case ChangeCommandType::ChangeName:
            actor.overrideCharacterName = setName;
            return;
        case ChangeCommandType::ChangeClass:
            return actor.ChangeClass(setClassIndex, keepExp, keepSkills);
        case ChangeCommandType::ChangeNickname:
            actor.overrideNickname = setName;
            return;
    }
}

void ChangeActorDataCommand::ChangeEquipment(ActorData& actor) const {
    // Shield with weapon 7 and armor 3 gives a dual wielder weapon 7 in Weapon2, and anybody else
    // armor 3 in the shield slot.
    const bool isOtherHand = setEquipmentType == EquipType::Shield && actor.DualWield();
    const EquipType slot = isOtherHand ? EquipType::Weapon2 : setEquipmentType;
    const bool isWeapon = slot == EquipType::Weapon || slot == EquipType::Weapon2;
    actor.SetEquippedItem(slot, isWeapon ? setWeaponIndex.value : setArmorIndex.value);
}

}  // namespace Plotwright
