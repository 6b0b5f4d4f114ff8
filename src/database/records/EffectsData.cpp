/*
 * Reads an effect from its list form and looks up the record it is about. Most codes go through
 * ReadCodedEntry and the table of forms, which fill the type, the index and two numbers. The two
 * codes that set a game variable branch off to ReadVariable, since a variable reference doesn't
 * fit into such an entry. What value1, value2 and databaseIndex mean depends on the type, so
 * whoever uses them has to look at that first.
 */
#include "database/records/EffectsData.h"

#include "database/records/CodedEntry.h"
#include "database/records/Parameters.h"
#include "database/records/SkillsDatabase.h"
#include "database/records/StatesDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(EffectsData, type, value1, value2, databaseIndex, gvRef)

namespace {

using Type = EffectsData::Type;

// "OfUser" leaves it to the user's own traits, mostly those of the weapon.
int AboutAddedState(const engine::Json& from) {
    // 0 stands for "OfUser" in databaseIndex. Other texts are looked up as the name of a state.
    return from.Text() == "OfUser" ? 0 : AboutRecord<Table::States>(from);
}

constexpr const char* recovery = "the share of the most that one can have, then points";
using Form = CodedForm;
// After the reader come the fewest and the most numbers, then the value of a first number left
// out: ["AddState", "Poisoned"] has the chance 1, while ["RecoverHP", 0.25] must have its first
// number and may have a second. A new type needs a line here unless ReadVariable handles it.
constexpr Form forms[] = {
    Form(Type::RecoverHP, recovery, nullptr, 1, 2),
    Form(Type::RecoverMP, recovery, nullptr, 1, 2),
    Form(Type::GainTP, "the TP", nullptr, 1, 1),
    Form(Type::AddState, "the state, then the chance", AboutAddedState, 0, 1, 1),
    Form(Type::RemoveState, "the state, then the chance", AboutRecord<Table::States>, 0, 1, 1),
    Form(Type::AddBuff, "the parameter, then the turns", AboutParameter, 1, 1),
    Form(Type::AddDebuff, "the parameter, then the turns", AboutParameter, 1, 1),
    Form(Type::RemoveBuff, "the parameter", AboutParameter),
    Form(Type::RemoveDebuff, "the parameter", AboutParameter),
    Form(Type::SpecialEffect, "nothing", nullptr),
    Form(Type::Grow, "the parameter, then the points", AboutParameter, 1, 1),
    Form(Type::LearnSkill, "the skill", AboutRecord<Table::Skills>),
    Form(Type::CommonEvent, "the common event", AboutRecord<Table::CommonEvents>),
    Form(Type::SetPreBattleMaxTP, "the TP", nullptr, 1, 1),
    Form(Type::NormalizeEXPToLeader, "nothing", nullptr),
};

bool SetsVariable(const engine::Json& from) {
    // The count is checked before the first part is touched, as an empty list has none.
    if (!from.IsList() || from.Count() == 0) return false;
    std::string_view code = (*from.begin()).Text();
    return code == "SetBoolVariable" || code == "SetNumVariable";
}

}  // namespace

// The type isn't checked here: with a LearnSkill effect this would look for a state under the
// skill's id.
StateData* EffectsData::state() const {
    return StatesDatabase::Instance()->GetElement(databaseIndex);
}
SkillData* EffectsData::skill() const {
    return SkillsDatabase::Instance()->GetElement(databaseIndex);
}

void EffectsData::ReadFrom(const engine::Json& from, engine::References& references) {
    if (SetsVariable(from)) return ReadVariable(from, references);
    auto entry = ReadCodedEntry(from, EnumValues(Type()), forms);
    // The fields keep their values when the list couldn't be read.
    if (!entry) return;
    type = static_cast<Type>(entry->code);
    databaseIndex = entry->about;
    value1 = entry->numbers[0];
    value2 = entry->numbers[1];
}

// Relies on SetsVariable having found a first part, which is one of the two codes.
void EffectsData::ReadVariable(const engine::Json& from, engine::References& references) {
    auto part = from.begin();
    bool isBool = (*part).Text() == "SetBoolVariable";
    if (from.Count() != 3)
        return from.Report("behind \"" + std::string((*part).Text()) +
                           "\" stands the variable, then its new value");
    type = isBool ? Type::SetBoolVariable : Type::SetNumVariable;
    // Narrowed to the one kind that fits the code before the reference is read; by default it
    // takes both Int and Bool.
    gvRef = GameVariableReference({isBool ? GameVariableType::Bool : GameVariableType::Int});
    engine::TypeOf<GameVariableReference>().Read(*++part, &gvRef, references);
    // Each read moves on by one part, so the variable has to be read before its value.
    if (!isBool) return engine::TypeOf<float>().Read(*++part, &value1, references);
    bool truth = false;
    engine::TypeOf<bool>().Read(*++part, &truth, references);
    // A truth is kept in value1 as 1 or 0, where boolValue looks for it.
    SetBoolValue(truth);
}

}  // namespace Plotwright
