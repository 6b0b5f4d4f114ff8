// Reads conditions as people write them.

#include <algorithm>

#include "core/utilities/FromText.h"
#include "core/utilities/TextForm.h"
#include "cutscene/variables/ConditionalData.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/data/Fields.h"

namespace Plotwright {
namespace {

using ElementType = ConditionalDataElement::ElementType;

struct Operator {
    std::string_view text;
    int type;  // its number in the comparison types
    bool isNegated = false;
};
// One that begins like another stands before it.
constexpr Operator operators[] = {
    {"==", 0},          {"!=", 0, true},   {">=", 3},
    {"<=", 4},          {"~=", 5},         {">", 1},
    {"<", 2},           {" contains ", 6}, {" starts with ", 7},
    {" ends with ", 8},
};

// The first operator outside brackets and quotes, and where it stands.
const Operator* FindOperator(std::string_view text, size_t& at) {
    char closing = 0;
    for (at = 0; at < text.size(); ++at) {
        char c = text[at];
        if (closing) {
            if (c == closing) closing = 0;
        } else if (c == '[' || c == '\'') {
            closing = c == '[' ? ']' : '\'';
        } else {
            for (const Operator& each : operators)
                if (text.substr(at).starts_with(each.text)) return &each;
        }
    }
    return nullptr;
}

bool Has(ComparisonType kind, int operatorType) {
    switch (kind) {
        case ComparisonType::Number:
            return operatorType <= 5;
        case ComparisonType::String:
            return operatorType == 0 || operatorType >= 6;
        case ComparisonType::Vector:
            return operatorType == 0 || operatorType == 5;
        default:
            return operatorType == 0;
    }
}

// An expression, and what kind of value it has if that is certain.
struct Side {
    ExpressionData expression;
    std::optional<ComparisonType> kind;
};

Side ReadSide(std::string_view text, std::string& error) {
    text = Trim(text);
    if (text.empty()) error = "one side of the comparison is missing";
    bool isQuoted = text.size() > 1 && text.starts_with('\'') && text.ends_with('\'');
    if (isQuoted) text = text.substr(1, text.size() - 2);
    std::string wrong;
    Side side{ExpressionData::FromText(std::string(text), wrong), {}};
    if (!wrong.empty()) error = wrong;
    if (side.expression.inputType == ExpressionData::InputType::GameVariable)
        side.kind = GameVariablesManager::FindByName(text.substr(1, text.size() - 2), wrong)
                        .variable->GetComparisonType();
    if (BoolFromText(text)) side.kind = ComparisonType::Bool;
    if (isQuoted) side.kind = ComparisonType::String;
    return side;
}

}  // namespace

std::string ConditionalDataElement::ReadText(std::string_view text) {
    text = Trim(text);
    notComparison = text.starts_with('!') && !text.starts_with("!=");
    if (notComparison) text.remove_prefix(1);
    size_t at;
    std::string error;
    const Operator* found = FindOperator(text, at);
    Side left = ReadSide(text.substr(0, at), error);
    leftExpression = left.expression;
    if (!found) {
        comparisonType = ComparisonType::Bool;
        rightExpression = ExpressionData::ConstantBoolExpression(true);
        return error;
    }
    Side right = ReadSide(text.substr(at + found->text.size()), error);
    rightExpression = right.expression;
    notComparison ^= found->isNegated;
    bool isForTexts = found->type >= 6;
    if (left.kind && right.kind && left.kind != right.kind && !isForTexts)
        return "compares a " + engine::EnumName(*left.kind) + " with a " +
               engine::EnumName(*right.kind);
    comparisonType = isForTexts ? ComparisonType::String
                                : left.kind.value_or(right.kind.value_or(ComparisonType::Number));
    if (!Has(comparisonType, found->type))
        return "a " + engine::EnumName(comparisonType) + " can't be compared with \"" +
               std::string(found->text) + "\"";
    numberComparison = static_cast<FloatComparisonType>(found->type);
    stringComparison = static_cast<StringComparisonType>(found->type);
    vectorComparison = static_cast<VectorComparisonType>(found->type);
    return error;
}

void ConditionalData::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from["elements"]) return ClassInfo().ReadFields(from, this, references);
    elements.clear();
    if (!from.IsList()) return ReadElements(from, references);
    for (engine::Json each : from) ReadElements(each, references);
}

void ConditionalData::ReadElements(const engine::Json& from, engine::References& references) {
    using Kind = engine::Json::Kind;
    if (from.IsText() || from.kind() == Kind::True || from.kind() == Kind::False) {
        std::string text =
            from.IsText() ? std::string(from.Text()) : TextForm(from.kind() == Kind::True);
        std::string error = elements.emplace_back().ReadText(text);
        if (!error.empty()) from.Report(error);
        return;
    }
    if (!from.IsObject())
        return from.ReportExpected("a comparison, {\"any\": [...]} or {\"all\": [...]}");
    for (engine::Json member : from) {
        bool isAny = member.key() == "any";
        if (member.key() == "customVariables") {
            customVariablesCollection.ReadFrom(member, references);
        } else if (isAny || member.key() == "all") {
            elements.emplace_back(isAny ? ElementType::AnyTrue : ElementType::AllTrue);
            for (engine::Json each : member) ReadElements(each, references);
            elements.emplace_back(ElementType::EndGroup);
        } else {
            member.Report("a condition has no \"" + std::string(member.key()) + "\"");
        }
    }
}

}  // namespace Plotwright
