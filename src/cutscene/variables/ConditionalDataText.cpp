// Reads conditions as people write them.

#include <algorithm>

#include "core/utilities/FromText.h"
#include "core/utilities/TextForm.h"
#include "cutscene/variables/ConditionalData.h"
#include "cutscene/variables/TextScan.h"
#include "engine/data/Fields.h"

namespace Plotwright {
namespace {

using ElementType = ConditionalDataElement::ElementType;
using InputType = ExpressionData::InputType;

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
// From this number on, only StringComparisonType has operators.
constexpr int firstForTexts = 6;

// Looks only at the beginning of the text and takes the first match in the table, so ">= 3" gives
// ">=" and not ">". The null for no match lets FindOutside use it as a condition.
const Operator* OperatorAt(std::string_view text) {
    auto found = std::ranges::find_if(
        operators, [&](const Operator& each) { return text.starts_with(each.text); });
    return found == std::end(operators) ? nullptr : found;
}

// Whether the kind has the operator with that number: numbers have 0 to 5, texts 0 and 6 to 8,
// vectors 0 and 5, bools only 0. "!=" is a negated 0, so every kind has it.
bool Has(ComparisonType kind, int operatorType) {
    switch (kind) {
        case ComparisonType::Number:
            return operatorType < firstForTexts;
        case ComparisonType::String:
            return operatorType == 0 || operatorType >= firstForTexts;
        case ComparisonType::Vector:
            return operatorType == 0 || operatorType == 5;
        default:
            return operatorType == 0;
    }
}

std::string KindText(ComparisonType kind) { return "a " + engine::EnumName(kind); }

// An expression, and what kind of value it must have; none where it can be read as several.
struct Side {
    ExpressionData expression;
    std::optional<ComparisonType> kind;
};

// Turns one text into elements, which it appends to the list it was given. ReadCondition splits
// the text at its logical signs and calls itself for the parts until ReadComparison gets a single
// comparison. Reading goes on after a problem, so elements may be appended even when Read returns
// an error.
class ConditionReader {
public:
    ConditionReader(const CustomVariablesCollection& declared,
                    std::vector<ConditionalDataElement>& elements)
        : m_declared(declared), m_elements(elements) {}

    // What is wrong with the text, or nothing. It may stand in a group of which all or any hold.
    std::string Read(std::string_view text, bool isInAllGroup) {
        auto isEnd = [](std::string_view rest) { return rest.size() == 1; };
        // The added space is the last character, and it is found only if nothing is still open
        // there. An unclosed quote, as in "'Anna", hides it and gives npos.
        if (FindOutside(std::string(text) + " ", isEnd) == text.npos)
            return "a quote, bracket or parenthesis isn't closed";
        ReadCondition(text, false, isInAllGroup);
        return m_error;
    }

private:
    // The elements have no negated groups: the negation goes inwards and turns "all" into "any".
    void ReadCondition(std::string_view text, bool isNegated, bool isInAllGroup) {
        // "!([a] && [b])" in an "all" group becomes AnyTrue, not a, not b, EndGroup. "[a] || [b]
        // && [c]" is split at "||" first, so b and c form an "all" group within the "any" group.
        text = Trim(text);
        for (std::string_view separator : {"||", "&&"}) {  // the first binds less
            auto parts = SplitOutside(text, separator);
            if (parts.size() == 1) continue;
            const bool isAll = (separator == "&&") != isNegated;
            // Parts joined the same way as the group around them need no group of their own: "[a]
            // && [b]" in an "all" group only adds two comparisons.
            const bool isGroup = isAll != isInAllGroup;
            if (isGroup)
                m_elements.emplace_back(isAll ? ElementType::AllTrue : ElementType::AnyTrue);
            for (std::string_view part : parts) ReadCondition(part, isNegated, isAll);
            if (isGroup) m_elements.emplace_back(ElementType::EndGroup);
            return;
        }
        // By now the text has no "&&" or "||" outside, so "!" covers one comparison or one pair of
        // parentheses. A text that begins with "!=" goes on to ReadComparison, which reports the
        // missing left side.
        if (text.starts_with('!') && !text.starts_with("!="))
            ReadCondition(text.substr(1), !isNegated, isInAllGroup);
        else if (IsInParentheses(text))
            ReadCondition(text.substr(1, text.size() - 2), isNegated, isInAllGroup);
        else
            ReadComparison(text, isNegated);
    }

    // Whether the first and last parentheses are a pair. In "(a) == (b)" the depth is back at 0
    // after "(a)", so they aren't. The last character is left out because a real pair closes
    // there.
    static bool IsInParentheses(std::string_view text) {
        if (!text.starts_with('(') || !text.ends_with(')')) return false;
        int depth = 0;
        for (char c : text.substr(0, text.size() - 1)) {
            depth += c == '(' ? 1 : c == ')' ? -1 : 0;
            if (depth == 0) return false;
        }
        return true;
    }

    void ReadComparison(std::string_view text, bool isNegated) {
        // The reference holds only until the list grows, so nothing may be appended before this
        // method ends.
        ConditionalDataElement& element = m_elements.emplace_back();
        const size_t at = FindOutside(text, OperatorAt);
        Side left = ReadSide(text.substr(0, at));
        element.leftExpression = left.expression;
        element.notComparison = isNegated;
        if (at == text.npos) {
            // A text without an operator is compared with true, so "![Inn.isOpen]" becomes a
            // negated [Inn.isOpen] == true.
            element.comparisonType = ComparisonType::Bool;
            element.rightExpression = ExpressionData::ConstantBoolExpression(true);
            // An unknown kind counts as a number here and is reported, unless the expression names
            // a self variable.
            if (left.kind.value_or(ComparisonType::Number) != ComparisonType::Bool &&
                left.expression.inputGVRef.selfVariableName.empty())
                Report("\"" + std::string(text) + "\" isn't true or false: it lacks a comparison");
            return;
        }
        const Operator& found = *OperatorAt(text.substr(at));
        Side right = ReadSide(text.substr(at + found.text.size()));
        element.rightExpression = right.expression;
        // Two negations cancel out: in "!([a] != 3)" both are true, and the result is false.
        element.notComparison ^= found.isNegated;
        const bool isForTexts = found.type >= firstForTexts;
        // Operators for texts are exempt, as they compare both sides as texts whatever their
        // kinds.
        if (left.kind && right.kind && left.kind != right.kind && !isForTexts)
            return Report("compares " + KindText(*left.kind) + " with " + KindText(*right.kind));
        // The operator decides first, then a side whose kind is known. Only if neither side has
        // one does the look of both texts decide.
        const ComparisonType kind = isForTexts   ? ComparisonType::String
                                    : left.kind  ? *left.kind
                                    : right.kind ? *right.kind
                                                 : KindOfTexts(left, right);
        element.comparisonType = kind;
        // All three fields get the same number, though it may mean nothing in some of them.
        // Evaluate reads only the field that belongs to comparisonType.
        element.numberComparison = static_cast<FloatComparisonType>(found.type);
        element.stringComparison = static_cast<StringComparisonType>(found.type);
        element.vectorComparison = static_cast<VectorComparisonType>(found.type);
        if (!Has(kind, found.type))
            Report(KindText(kind) + " can't be compared with \"" + std::string(found.text) + "\"");
        Report(left.expression.ProblemAs(kind));
        Report(right.expression.ProblemAs(kind));
    }

    // Two sides that can both be read as vectors are compared as vectors, anything else as
    // numbers.
    static ComparisonType KindOfTexts(const Side& left, const Side& right) {
        const bool areVectors = left.expression.ProblemAs(ComparisonType::Vector).empty() &&
                                right.expression.ProblemAs(ComparisonType::Vector).empty();
        return areVectors ? ComparisonType::Vector : ComparisonType::Number;
    }

    Side ReadSide(std::string_view text) {
        text = Trim(text);
        // Tested before the quotes come off, so '' is a valid empty text and not a missing side.
        if (text.empty()) Report("one side of the comparison is missing");
        const bool isQuoted = text.size() > 1 && text.starts_with('\'') && text.ends_with('\'');
        if (isQuoted)
            text = text.substr(1, text.size() - 2);
        else
            ReportStraySigns(text);
        std::string wrong;
        Side side{ExpressionData::FromText(std::string(text), wrong), {}};
        Report(wrong);
        ReportUnknownVariables(text);
        if (side.expression.inputType == InputType::GameVariable)
            side.kind = side.expression.inputGVRef.KnownKind();
        if (side.expression.inputType == InputType::CustomExpressionVariable)
            side.kind = KindOfCustomVariable(side.expression);
        if (BoolFromText(text) || (text.starts_with('!') && !isQuoted))
            side.kind = ComparisonType::Bool;
        // Comes last so that quotes win: 'true' is a text, while true without quotes is a bool.
        if (isQuoted) side.kind = ComparisonType::String;
        return side;
    }

    void ReportStraySigns(std::string_view text) {
        // A leading "!" is allowed, as in "[a] == ![b]".
        const size_t at = text.starts_with('!') ? 1 : 0;
        const size_t stray = FindOutside(text.substr(at), [](std::string_view rest) {
            return std::string_view("=<>!&|").find(rest[0]) != std::string_view::npos;
        });
        if (stray != text.npos)
            Report("\"" + std::string(text) +
                   "\" isn't understood: comparisons are == != > < >= <= ~=, joined by && and ||");
    }

    void ReportUnknownVariables(std::string_view text) {
        for (size_t at = text.find("[$"); at != text.npos; at = text.find("[$", at + 1)) {
            // The name keeps its "$" but not the brackets: "[$luck]" gives "$luck".
            std::string_view name = text.substr(at + 1, text.find(']', at) - at - 1);
            if (!m_declared.GetCustomExpressionVariable(name))
                Report("there is no custom variable \"" + std::string(name) + "\"");
        }
    }

    std::optional<ComparisonType> KindOfCustomVariable(const ExpressionData& expression) const {
        // The expression's own variables go before those declared for the whole condition.
        for (const auto* collection : {&expression.customVariablesCollection, &m_declared})
            if (const CustomExpressionVariable* variable = collection->GetCustomExpressionVariable(
                    expression.customExpressionVariableName))
                return variable->comparisonType;
        return {};
    }

    void Report(const std::string& problem) {
        // Keeps the first problem only. An empty text changes nothing, so callers can pass on a
        // result without testing it.
        if (m_error.empty()) m_error = problem;
    }

    const CustomVariablesCollection& m_declared;
    std::vector<ConditionalDataElement>& m_elements;
    std::string m_error;
};

}  // namespace

void ConditionalData::ReadFrom(const engine::Json& from, engine::References& references) {
    // With an "elements" member the fields are read as they are, without the written notation.
    if (from["elements"]) return ClassInfo().ReadFields(from, this, references);
    elements.clear();
    // Has to come before the elements, since ConditionReader looks up the names they use in this
    // collection.
    if (engine::Json declared = from["customVariables"])
        customVariablesCollection.ReadFrom(declared, references);
    if (!from.IsList()) return ReadElements(from, true);
    // The list needs no group around it, because Evaluate starts as an "all" group.
    for (engine::Json each : from) ReadElements(each, true);
}

void ConditionalData::ReadElements(const engine::Json& from, bool isInAllGroup) {
    using Kind = engine::Json::Kind;
    if (from.IsText() || from.kind() == Kind::True || from.kind() == Kind::False) {
        // A bare true or false goes the same way as a text and becomes a comparison with true.
        std::string text =
            from.IsText() ? std::string(from.Text()) : TextForm(from.kind() == Kind::True);
        std::string error =
            ConditionReader(customVariablesCollection, elements).Read(text, isInAllGroup);
        if (!error.empty()) from.Report(error);
        return;
    }
    if (!from.IsObject())
        return from.ReportExpected("a comparison, {\"any\": [...]} or {\"all\": [...]}");
    for (engine::Json member : from) {
        bool isAny = member.key() == "any";
        if (member.key() == "customVariables") continue;
        if (isAny || member.key() == "all") {
            // Such a group always gets its own beginning and end, even inside one of the same
            // kind. An object with both "any" and "all" adds two groups, which the surrounding
            // group joins.
            elements.emplace_back(isAny ? ElementType::AnyTrue : ElementType::AllTrue);
            for (engine::Json each : member) ReadElements(each, !isAny);
            elements.emplace_back(ElementType::EndGroup);
        } else {
            member.Report("a condition has no \"" + std::string(member.key()) + "\"");
        }
    }
}

}  // namespace Plotwright
