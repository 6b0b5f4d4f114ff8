/*
 * Turns the JSON of one variable set into a GameVariablesData list. ReadJson first reads the whole
 * content into plain records, and the form of each value picks the variable's type on the way.
 * Then each declaration places itself in the list through AddTo. One that can't be placed is
 * reported at its own entry and left out, while the others still go in.
 */
#include "cutscene/variables/VariableTable.h"

#include <algorithm>

#include "core/containers/SDictionaryType.h"

namespace Plotwright {

using engine::Json;

ENGINE_FIELDS(VariableTable)

namespace {

struct InitialValue {
    ENGINE_RECORD(InitialValue)
    GameVariable variable;

    void ReadFrom(const Json& from, engine::References& references);
};
ENGINE_FIELDS(InitialValue)

struct Declaration {
    ENGINE_RECORD(Declaration)
    int at = -1;
    int id = 0;
    std::optional<InitialValue> value;
    bool saveable = true;

    // What is wrong with it, or nothing.
    std::string AddTo(GameVariablesData& data, const std::string& name) const;
};
ENGINE_FIELDS(Declaration, at, id, value, saveable)

struct TableContent {
    ENGINE_RECORD(TableContent)
    int id = 0;
    SDictionary<std::string, Declaration> variables;
};
ENGINE_FIELDS(TableContent, id, variables)

void InitialValue::ReadFrom(const Json& from, engine::References& references) {
    auto take = [&](GameVariableType type, auto value) {
        engine::TypeOf<decltype(value)>().Read(from, &value, references);
        variable = GameVariable(type);
        variable.SetValue(value, false);
    };
    if (from.kind() == Json::Kind::Number) {
        // The spelling of the number decides: 10 is an Int, but 10.0 and 1e3 are Floats.
        bool isWhole = from.Text().find_first_of(".eE") == std::string_view::npos;
        take(isWhole ? GameVariableType::Int : GameVariableType::Float, 0.0f);
    } else if (from.IsText()) {
        take(GameVariableType::String, std::string());
    } else if (from.IsList()) {
        // Both vectors are read through a Vector3; a list of any length but two is taken for a
        // Vector3.
        bool isFlat = from.Count() == 2;
        take(isFlat ? GameVariableType::Vector2 : GameVariableType::Vector3, engine::Vector3());
    } else {
        take(GameVariableType::Bool, false);
    }
}

std::string Declaration::AddTo(GameVariablesData& data, const std::string& name) const {
    // Bounds the list, since `at` alone sets its length: a single entry at 99999 makes 100000
    // places.
    constexpr int mostPlaces = 100'000;
    if (name.find_first_of(".[]") != name.npos)
        return "can't be a name: a point and square brackets have a meaning in texts";
    if (at < 0 || at >= mostPlaces) return "needs its place in the list, \"at\"";
    if (!value) return "needs a value, which gives its type";
    GameVariable variable = value->variable;
    variable.name = name;
    variable.saveable = saveable;
    // An id of 0 counts as not written, and the place plus one stands in for it. So id 4 written
    // at place 0 clashes with a place 3 that has no id, and whichever is added second is refused.
    variable.SetId(id ? id : at + 1);
    if (!GameVariable::ValidId(variable.id())) return "has an id that means none";
    if (GameVariable* other = data.GetGameVariableById(variable.id()))
        return "has the id of \"" + other->name + "\"";
    std::vector<GameVariable>& list = data.gameVariables();
    auto place = static_cast<size_t>(at);
    // Growing leaves unnamed variables in the gaps, and an empty name marks a free place: in an
    // empty list, at 3 makes four places, and 0 to 2 stay free.
    if (list.size() <= place) list.resize(place + 1);
    if (!list[place].name.empty()) return "is at the place of \"" + list[place].name + "\"";
    list[place] = std::move(variable);
    return {};
}

}  // namespace

void VariableTable::ReadJson(const Json& content) {
    TableContent read;
    engine::References none;
    TableContent::ClassInfo().Read(content, &read, none);
    id = read.id;
    if (!GameVariable::ValidId(id)) content.ReportExpected("a table with an id");
    for (auto [name, declaration] : read.variables)
        if (std::string error = declaration.AddTo(m_data, name); !error.empty())
            content["variables"][name].Report("\"" + name + "\" " + error);
}

VariableTable* VariableTable::Find(std::string_view setName) {
    return Load<VariableTable>("variables/" + std::string(setName) + ".json");
}

}  // namespace Plotwright
