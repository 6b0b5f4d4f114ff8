// Tags: how a text names a game variable.

#include "core/utilities/FromText.h"
#include "core/utilities/ReportOnce.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "cutscene/variables/VariableTable.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {
namespace {

constexpr const char* notTwoParts =
    "lookupString must have exactly two substring parts, separated by periods. There cannot be any "
    "extra periods in variable or gameObject names. The string can only have 1 period total.";

// Neither half is searched for periods here. A path or name that holds one gives a tag that
// SplitAtPoint turns down.
std::string MakeTag(const auto& set, const auto& variable) {
    return (std::string("[") += set) + "." + variable + "]";
}

// Cuts the text at its one point; false when it hasn't exactly one.
bool SplitAtPoint(std::string_view text, std::string_view& first, std::string_view& second) {
    // For "Global.gold" the point is at 6 and the second search starts at 7, finds nothing, and
    // the halves are "Global" and "gold". "a.b.c" and "gold" both fail and leave the two outputs
    // untouched. An empty half passes, so callers have to notice that themselves. The halves are
    // views and last only as long as the caller's text.
    size_t point = text.find('.');
    if (point == text.npos || text.find('.', point + 1) != text.npos) return false;
    first = text.substr(0, point);
    second = text.substr(point + 1);
    return true;
}

// The tag without its brackets, for a conversion.
std::optional<std::string_view> Inside(std::string_view tag, std::string& error) {
    // Trim serves only to recognise a blank text. The bracket test below sees the tag as it came,
    // so a space before '[' or after ']' makes it fail.
    if (Trim(tag).empty()) {
        error = "lookupString is null, empty, or white space";
    } else if (tag.size() < 2 || !tag.starts_with('[') || !tag.ends_with(']')) {
        error =
            "GameVariable lookup string conversion. lookupString does not have both start and end "
            "square brackets; lookupString: " +
            std::string(tag);
    } else {
        // "[12.5]" has 6 characters, so this takes 4 from index 1: "12.5". The result is a view
        // into the caller's text, not a copy.
        return tag.substr(1, tag.size() - 2);
    }
    return {};
}

}  // namespace

std::string GameVariablesManager::GetGameVariableLookupString(const GameVariableSet& set,
                                                              int variableId,
                                                              bool isReadableVariant) {
    std::string id = std::to_string(variableId);
    // The id form never asks whether the set has such a variable, so it gives a tag for an unknown
    // id too.
    if (!isReadableVariant) return MakeTag(std::to_string(set.id()), id);
    const GameVariable* variable = set.data().GetGameVariableById(variableId);
    // An unknown id still gives a readable tag, such as "Missing Variable 7" after the path, so
    // that the number isn't lost. The set must sit on an object, since its path is the first half.
    return MakeTag(set.Owner()->Path(), variable ? variable->name : "Missing Variable " + id);
}

GameVariable* GameVariablesManager::LookupGameVariableString(std::string_view lookupString) {
    std::string_view tag = lookupString, first, second;
    if (Trim(tag).empty()) {
        engine::Log(
            "LookupGameVariableString parameter error. lookupString is null, empty, or white "
            "space");
        return nullptr;
    }
    // Each bracket is taken off on its own if it is there, so "12.5" and "[12.5]" mean the same,
    // unlike in the conversions, which insist on both. Only ids work here: the readable
    // "[Global.gold]" fails when its first half is read as a number.
    if (tag.starts_with('[')) tag.remove_prefix(1);
    if (tag.ends_with(']')) tag.remove_suffix(1);
    // Returning nullptr from here lets each failed step report and leave in a single return
    // statement. The whole lookup string goes into the message to show which tag was meant.
    auto fail = [&](const std::string& message) {
        ReportOnce("LookupGameVariableString parameter " + message +
                   "; lookupString: " + std::string(lookupString));
        return nullptr;
    };
    if (!SplitAtPoint(tag, first, second)) return fail(std::string("error. ") + notTwoParts);
    std::optional<int> setId = IntFromText(first);
    if (!setId)
        return fail("1 error. The first token is not a valid int id. First token contents: " +
                    std::string(first));
    GameVariablesManager* manager = Instance();
    // Having no manager counts as not finding the set, and the message then gives 0 tracked
    // instances.
    GameVariableSet* set = manager ? manager->TryFindGameVariableSet(*setId) : nullptr;
    if (!set)
        return fail("1 error. The GameVariable Set could not be found. variablesDataId: " +
                    std::to_string(*setId) + "; Tracked instances count: " +
                    std::to_string(manager ? manager->m_trackedSets.size() : 0));
    // The second half is read only once the set is found, so a tag with two bad halves is reported
    // for its first.
    std::optional<int> variableId = IntFromText(second);
    if (!variableId)
        return fail(
            "2 error. The GameVariable id was not recognized as a valid int. token string: " +
            std::string(second));
    GameVariable* variable = set->FindVariable(*variableId);
    if (!variable)
        return fail(
            "error. The GameVariable id could not be found within the GameVariablesData. "
            "GameVariableSet gameObject name: " +
            set->Name() + "; variable id: " + std::to_string(*variableId));
    return variable;
}

// What "Global.gold" names: a variable of a table, or else of a loaded set, by its object's path.
NamedVariable GameVariablesManager::FindByName(std::string_view setAndName, std::string& error) {
    std::string_view setName, name;
    if (!SplitAtPoint(setAndName, setName, name)) {
        error = notTwoParts;
        return {};
    }
    NamedVariable named;
    // A "self" name can't be resolved without knowing who asks, so only selfVariableName is filled
    // in. The variable stays null and the error isn't touched: callers have to look at
    // selfVariableName before they take a null variable for a failure.
    if (setName == "self") {
        named.selfVariableName = name;
        return named;
    }
    // Tables come first, so a table hides a loaded set whose path is the same. The manager is
    // needed only for the second attempt, which is skipped when there is none.
    if (const VariableTable* table = VariableTable::Find(setName)) {
        named = {"", table->name, table->id, table->data().GetGameVariableByName(name)};
    } else if (const GameVariableSet* set =
                   HasInstance() ? Instance()->GetGameVariableSetFromPath(setName) : nullptr) {
        named = {"", set->Name(), set->id(), set->data().GetGameVariableByName(name)};
    } else {
        error = "there is no table \"" + std::string(setName) + "\"";
        return {};
    }
    // The set's name and id remain filled in when just the variable is missing, so a caller can
    // tell this from an unknown set.
    if (!named.variable)
        error = "Could not find a GameVariable with the name \"" + std::string(name) +
                "\" within the GameVariablesData \"" + named.setName + "\"";
    return named;
}

std::optional<std::string> GameVariablesManager::ConvertReadableContentsToContents(
    std::string_view tag, std::string& error) {
    // FindByName writes the error only on failure, so an old message has to be cleared here or it
    // would outlive a success.
    error.clear();
    std::optional<std::string_view> inside = Inside(tag, error);
    if (!inside) return {};
    NamedVariable named = FindByName(*inside, error);
    // The tag goes back unchanged, brackets included, because there is no fixed set id to put in
    // for "self".
    if (!named.selfVariableName.empty()) return std::string(tag);
    if (!named.variable) return {};
    // If Global has the id 3 and gold the id 7, "[Global.gold]" becomes "[3.7]".
    return MakeTag(std::to_string(named.dataId), std::to_string(named.variable->id()));
}

std::optional<std::string> GameVariablesManager::ConvertContentsToReadableContents(
    std::string_view tag, std::string& error) {
    error.clear();
    std::string_view first, second;
    auto fail = [&error](const std::string& message) {
        error = message;
        return std::nullopt;
    };
    std::optional<std::string_view> inside = Inside(tag, error);
    if (!inside) return {};
    if (!SplitAtPoint(*inside, first, second)) return fail(notTwoParts);
    // Both halves are read at once but judged in turn: the set's id, then the set itself, then the
    // variable's id. The first of these that is wrong decides the message.
    std::optional<int> setId = IntFromText(first), variableId = IntFromText(second);
    if (!setId)
        return fail(
            "Could not parse integer from the string for the GameVariablesData id (first portion "
            "of the lookup tag). Found string: " +
            std::string(first));
    const GameVariableSet* set = Instance()->TryFindGameVariableSet(*setId);
    if (!set)
        return fail("Could not find a GameVariableSet instance associated with the id " +
                    std::to_string(*setId));
    if (!variableId)
        return fail(
            "Failed to parse GameVariable id integer from the second portion of the lookup tag. "
            "Detected string: " +
            std::string(second));
    // GetGameVariableLookupString would answer an unknown id with a "Missing Variable" tag, so the
    // id has to be tested first for this to count as an error.
    if (!set->data().GetGameVariableById(*variableId))
        return fail("Could not find a GameVariable in the GameVariablesData " + set->Name() +
                    " with the id: " + std::to_string(*variableId));
    return GetGameVariableLookupString(*set, *variableId, true);
}

}  // namespace Plotwright
