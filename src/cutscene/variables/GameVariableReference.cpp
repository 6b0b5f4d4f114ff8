/*
 * Leads from stored ids, or from a name after "self.", to a live game variable. The ids are
 * resolved in two stages, first the set and then the variable in it, and the pointer and index
 * found are reused as long as the ids there still match. Even const methods update this cache and
 * the names beside it, so that messages can name a variable whose set is gone. References to
 * "self" depend on the asker and bypass the cache.
 */
#include "cutscene/variables/GameVariableReference.h"

#include "cutscene/variables/GameVariableSet.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

// The cached names belong to the record, while the set pointer and the index are left out, as they
// hold only for the running game.
ENGINE_FIELDS(GameVariableReference, dataId, variableId, selfVariableName, cachedDataName,
              cachedPathName, cachedVarName, supportedTypesInfo)

namespace {

std::string Quoted(const std::string& text) { return "\"" + text + "\""; }

}  // namespace

GameVariableSet* GameVariableReference::gameVariableSet(const VariableScope& scope) const {
    if (!selfVariableName.empty()) return GameVariableSet::OfSelf(scope);
    GameVariableSet* known = m_cachedGameVariableSet;
    // The id is compared again because a set can be given another one while this reference
    // remembers it.
    if (known && known->id() == dataId) return known;
    // Forgotten before the search, so that a failed one leaves no old set behind. The names stay,
    // for messages about the missing set.
    m_cachedGameVariableSet = nullptr;
    m_cachedGameVariableIndex = -1;
    m_cachedSetInstanceId = 0;
    if (!GameVariable::ValidId(dataId)) return nullptr;
    GameVariablesManager* manager = GameVariablesManager::Instance();
    GameVariableSet* found = manager ? manager->TryFindGameVariableSet(dataId) : nullptr;
    if (!found) return nullptr;
    m_cachedGameVariableSet = found;
    m_cachedSetInstanceId = found->InstanceId();
    cachedDataName = found->Name();
    cachedPathName = found->GetFormattedPath();
    return found;
}

GameVariable* GameVariableReference::gameVariable(const VariableScope& scope) const {
    if (!selfVariableName.empty()) return GameVariableSet::FindOfSelf(scope, selfVariableName);
    GameVariableSet* set = gameVariableSet();
    if (!set || !GameVariable::ValidId(variableId)) return nullptr;
    // The remembered index is only a hint, and the id decides. If variable 7 was at index 2 and an
    // earlier one is removed, index 2 holds another variable or none, and the search below finds 7
    // at index 1.
    GameVariable* known = set->data().GetGameVariableAtIndex(m_cachedGameVariableIndex);
    if (known && known->id() == variableId) return known;
    m_cachedGameVariableIndex = set->data().GetGameVariableIndex(variableId);
    GameVariable* found = set->data().GetGameVariableAtIndex(m_cachedGameVariableIndex);
    // A failure isn't remembered: each further call searches and logs again.
    if (found)
        cachedVarName = found->name;
    else
        engine::LogError("GameVariableReference: failed to find GameVariable with variableId " +
                         std::to_string(variableId) + "\n" + ToString());
    return found;
}

GameVariableReference GameVariableReference::WithIds(const VariableScope& scope) const {
    if (selfVariableName.empty()) return *this;
    const GameVariable* variable = gameVariable(scope);
    // An empty reference, for which IsNone holds, stands for a variable that the asker doesn't
    // have.
    if (!variable) return {};
    // The set can't be null here, because the variable was just found in it. The names are left
    // empty until the new reference is resolved.
    return {gameVariableSet(scope)->id(), variable->id(), supportedTypesInfo};
}

bool GameVariableReference::IsNone() const {
    return selfVariableName.empty() && !GameVariable::ValidId(dataId);
}

// Goes by the remembered names and not by the live set, so it can answer while the set isn't
// loaded.
std::optional<ComparisonType> GameVariableReference::KnownKind() const {
    std::string ignoredError;
    const GameVariable* variable =
        GameVariablesManager::FindByName(cachedDataName + "." + cachedVarName, ignoredError)
            .variable;
    if (!variable) return {};
    return variable->GetComparisonType();
}

bool GameVariableReference::InvalidTypeFound() const {
    const GameVariable* variable = gameVariable();
    // A variable that can't be found doesn't count as one of a wrong type.
    return variable && !supportedTypesInfo.TypeIsSupported(variable->variableType());
}

std::string GameVariableReference::ToString() const {
    // Reads the cache without resolving anything. gameVariable calls this method for its error
    // message, so a lookup from here could go round in circles.
    const GameVariableSet* set = m_cachedGameVariableSet;
    return "{dataId: " + std::to_string(dataId) + "; variableId: " + std::to_string(variableId) +
           "; cachedSetInstanceId: " + std::to_string(m_cachedSetInstanceId) +
           "; cachedGameVariableSet: " + (set ? set->Name() : "NULL") +
           "; cachedGameVariableIndex: " + std::to_string(m_cachedGameVariableIndex) +
           "; cachedDataName: " + Quoted(cachedDataName) +
           "; cachedPathName: " + Quoted(cachedPathName) +
           "; cachedVarName: " + Quoted(cachedVarName) + "}";
}

std::string GameVariableReference::GetCurDisplayString() const {
    if (IsNone()) return "None";
    if (!selfVariableName.empty()) return Quoted("self." + selfVariableName);
    if (!gameVariableSet()) return "Missing Set (" + Quoted(cachedDataName) + ")";
    // Has to come before the path is put together, since the lookups refresh the names in it.
    const GameVariable* variable = gameVariable();
    std::string path = Quoted(cachedDataName + "." + cachedVarName);
    // Tells a reference without a variable id from one whose id the set doesn't know; gameVariable
    // gives null for both.
    if (!GameVariable::ValidId(variableId)) return "Missing Variable (" + path + ")";
    if (!variable) return "NULL Variable (" + path + ")";
    return (InvalidTypeFound() ? "(INVALID TYPE) " : "") + path;
}

std::string GameVariableReference::GetPathDisplayString() const {
    // Called only for its effect on cachedPathName.
    gameVariableSet();
    return "Hierarchy path: " + cachedPathName;
}

GameVariableReference GameVariableReference::FromName(std::string_view setAndName,
                                                      std::string& error) {
    NamedVariable named = GameVariablesManager::FindByName(setAndName, error);
    GameVariableReference reference;
    reference.selfVariableName = named.selfVariableName;
    // For "self.A" there is no variable yet, and the name alone makes the reference.
    if (!named.variable) return reference;
    // Replaces the whole reference, so the names can be filled in only afterwards.
    reference = {named.dataId, named.variable->id()};
    reference.cachedDataName = named.setName;
    reference.cachedVarName = named.variable->name;
    return reference;
}

void GameVariableReference::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from.IsObject() || from.IsList()) return ClassInfo().ReadFields(from, this, references);
    if (!from.IsText()) return from.ReportExpected("a variable, such as Global.gold");
    std::string error;
    // Read into a reference of its own, so that this one stays as it was when the text is wrong.
    GameVariableReference named = FromName(from.Text(), error);
    if (!error.empty()) return from.Report(error);
    // FromName knows nothing of the types that the owner of this field accepts, so they are
    // carried over before the assignment below.
    named.supportedTypesInfo = supportedTypesInfo;
    // The type is checked only where the lookup gives a variable. For "self.A" it depends on who
    // will ask.
    if (const GameVariable* variable =
            GameVariablesManager::FindByName(from.Text(), error).variable;
        variable && !supportedTypesInfo.TypeIsSupported(variable->variableType()))
        return from.Report("\"" + std::string(from.Text()) + "\" is of the type " +
                           engine::EnumName(variable->variableType()) + ". " +
                           supportedTypesInfo.GetSupportedTypesSummaryString());
    *this = named;
}

}  // namespace Plotwright
