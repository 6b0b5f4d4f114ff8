// Who stands in the party, and how they look.

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "database/assets/GraphicsDatabase.h"
#include "database/records/RecordId.h"
#include "engine/data/Fields.h"

namespace Plotwright {

namespace {

// In the middle of a battle, everybody fights from the slot that they have now.
void TakePlaces(const ActorManager::Slots& slots) {
    BattleSystem::BattleController& battle = *BattleSystem::BattleController::Instance();
    // Outside a battle the changed slots are enough.
    if (!battle.InBattleSequence()) return;
    for (const ActorData* member : battle.party.Actors())
        if (std::ranges::count(slots, member) == 0)
            battle.party.RemoveActor(member->actorIndex, false);
    // The index in slots becomes the battle slot, and empty slots are passed over. Members who
    // kept their place are added again as well: with actors 3 and 2 in the first two slots,
    // AddActor is called for 3 with slot 0 and for 2 with slot 1.
    for (size_t slot = 0; slot < slots.size(); ++slot)
        if (slots[slot]) battle.party.AddActor(*slots[slot], static_cast<int>(slot));
    // Comes after both loops, so that the stage is refreshed with the final line-up.
    BattleSystem::BattleStage::Current().Refresh();
}

}  // namespace

// Puts an actor into one of the four battle slots, in place of whoever stood there. Without an
// actor the slot is free.
class SetEquippedActorCommand : public Command {
    ENGINE_CLASS(SetEquippedActorCommand, Command)

public:
    int slotIndex = 0;  // 0 to 3; the first one leads
    // Both 0 and -1 mean no actor and free the slot.
    RecordId<Table::Actors> actorId;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "SetEquippedActorCommand";
        properties.infoString = "[" + std::to_string(slotIndex) + "]: " + std::to_string(actorId);
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (slotIndex < 0 || slotIndex > 3) AddEditorError("slotIndex goes from 0 to 3");
    }
    void OnCommandStart(CutsceneContext& context) override {
        ActorManager& party = *ActorManager::Instance();
        auto& slots = party.equippedPartyMembers;
        const std::string name = "SetEquippedActorCommand: ";
        if (slotIndex < 0 || slotIndex >= static_cast<int>(slots.size()))
            return AddRuntimeError(context,
                                   name + "invalid slotIndex " + std::to_string(slotIndex));
        // Has to be read before the slots change, since they are altered in place and the old
        // leader couldn't be told afterwards.
        const ActorData* before = party.partyLeader();
        // A reference to the pointer in ActorManager's own slots, so assigning to it changes the
        // party itself. The index has been checked above.
        ActorData*& slot = slots[static_cast<size_t>(slotIndex)];
        if (actorId == 0 || actorId == -1) {
            slot = nullptr;
            return TakePlaces(slots);
        }
        // With 0 and -1 dealt with, valid ids run from 1 to one less than the size: for a size of
        // 5, from 1 to 4.
        if (actorId < -1 || actorId >= static_cast<int>(party.actors.size()))
            return AddRuntimeError(context,
                                   name + "actorId " + std::to_string(actorId) + " out of range");
        ActorData* actor = party.GetActor(actorId);
        if (!actor)
            return AddRuntimeWarning(context,
                                     name + "null actorData at actorId " + std::to_string(actorId));
        // Takes the actor out of any slot they hold, so that nobody stands in the party twice. It
        // is no swap: with actors 1, 2, 3 in the first three slots, putting 3 into slot 0 gives 3,
        // 2 and an empty slot, and 1 is out. If the actor already stands in the wanted slot, the
        // next line puts them back.
        std::ranges::replace(slots, actor, nullptr);
        slot = actor;
        TakePlaces(slots);
        // The event is raised only if there is a leader now and it is a different actor than
        // before; a change further back in the party doesn't trigger it.
        if (party.partyLeader() && party.partyLeader() != before)
            party.LeaderGraphicChanged.Raise();
    }
};
COMMAND_FIELDS(SetEquippedActorCommand, RURUrezaColor, slotIndex, actorId)

// Gives an actor another look, on the map and where their face is shown.
class ChangeActorGraphicCommand : public Command {
    ENGINE_CLASS(ChangeActorGraphicCommand, Command)

public:
    RecordId<Table::Actors> actorIndex;
    std::string faceGraphicKey;  // a file in art/faces/
    int faceGraphicIndex = 0;
    IndexedStringKey characterGraphicIndexedStringKey;  // ["Ember", 0]

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = std::to_string(actorIndex);
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (actorIndex == 0) AddEditorError("it has to name an actor");
        AddEditorError(GraphicsDatabase::ProblemOfFace(faceGraphicKey, faceGraphicIndex));
        AddEditorError(GraphicsDatabase::ProblemOf(characterGraphicIndexedStringKey));
    }
    void OnCommandStart(CutsceneContext& context) override {
        ActorManager& party = *ActorManager::Instance();
        // Indexes below 1 never reach GetActor; they end in the same error as an index for which
        // it finds nobody.
        ActorData* actor = actorIndex >= 1 ? party.GetActor(actorIndex) : nullptr;
        if (!actor)
            return AddRuntimeError(
                context, "Cannot change actor graphic. actorIndex out of range. actorIndex: " +
                             std::to_string(actorIndex) +
                             "; Actors.Instance.actorsBaseData.Length: " +
                             std::to_string(party.actors.size()));
        // The map graphic is set through ActorManager by index, the face on the actor's own data.
        // Both are handed on every time, so a command meant to change just one of them still has
        // to name the other.
        party.SetActorCharacterGraphicData(actorIndex, characterGraphicIndexedStringKey);
        actor->SetOverrideFaceGraphicKey(faceGraphicKey, faceGraphicIndex);
    }
};
COMMAND_FIELDS(ChangeActorGraphicCommand, dataColor, actorIndex, faceGraphicKey, faceGraphicIndex,
               characterGraphicIndexedStringKey)

}  // namespace Plotwright
