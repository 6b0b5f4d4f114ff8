/*
 * Compares, prints and reads the values that tell page entries apart. The type decides which of
 * the two expressions count: Matches evaluates just those in a scope, while DataEquals goes by the
 * printed form and evaluates nothing. Reading takes a full object or a bare value, and the kind of
 * a bare value then sets the type.
 */
#include "cutscene/commands/PageEntryParams.h"

#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(PageEntryParams, pageEntryType, stringExpression, numExpression)

namespace {

// The expression as people wrote it.
std::string ReadableText(const ExpressionData& expression, std::string constant) {
    switch (expression.inputType) {
        case ExpressionData::InputType::StringExpression:
            return expression.readableContents();
        case ExpressionData::InputType::Constant:
            // The caller passes the text of the constant it means: inputString, or inputNum put
            // through TextForm.
            return constant;
        case ExpressionData::InputType::GameVariable:
            return "[" + expression.inputGVRef.cachedDataName + "." +
                   expression.inputGVRef.cachedVarName + "]";
        case ExpressionData::InputType::CustomExpressionVariable:
            return expression.customExpressionVariableName;
    }
    return "";
}

// A tag alone is what its variable is; anything around it makes a text.
bool IsNumber(const ExpressionData& expression) {
    if (expression.inputType == ExpressionData::InputType::Constant) return true;
    // A variable whose kind isn't known is unequal to Number here, so its entry becomes a text.
    if (expression.inputType == ExpressionData::InputType::GameVariable)
        return expression.inputGVRef.KnownKind() == ComparisonType::Number;
    // The input types that are left go by the custom variable of that name; without one the entry
    // becomes a text.
    const CustomExpressionVariable* custom =
        expression.customVariablesCollection.GetCustomExpressionVariable(
            expression.customExpressionVariableName);
    return custom && custom->comparisonType == ComparisonType::Number;
}

}  // namespace

bool PageEntryParams::Matches(const PageEntryParams& other, const VariableScope& scope) const {
    using enum PageEntryType;
    // The type counts before the values: Number 3 doesn't match a StringAndNumber that also has 3.
    // Two Default entries match without evaluating anything.
    if (pageEntryType != other.pageEntryType) return false;
    bool hasText = pageEntryType == String || pageEntryType == StringAndNumber;
    if (hasText && GetStringParam(scope) != other.GetStringParam(scope)) return false;
    bool hasNumber = pageEntryType == Number || pageEntryType == StringAndNumber;
    // Compared exactly, with no tolerance.
    return !hasNumber || GetNumParam(scope) == other.GetNumParam(scope);
}

bool PageEntryParams::DataEquals(const PageEntryParams& params1, const PageEntryParams& params2) {
    // The printed form has only the expressions that the type uses, so a leftover text in a Number
    // entry makes no difference. A constant 5 and a variable that holds 5 are written differently
    // and count as different.
    return params1.GetDisplayString() == params2.GetDisplayString();
}

std::string PageEntryParams::GetDisplayString() const {
    using enum PageEntryType;
    std::string type = engine::EnumName(pageEntryType);
    std::string text = "\"" + ReadableText(stringExpression, stringExpression.inputString) + "\"";
    std::string number = ReadableText(numExpression, TextForm(numExpression.inputNum));
    switch (pageEntryType) {
        case Default:
            return type;
        case String:
            return type + ": " + text;
        case Number:
            return type + ": " + number;
        case StringAndNumber:
            return type + ": " + text + ", " + number;
    }
    return "Unrecognized PageEntryType";
}

void PageEntryParams::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from.IsObject()) return ClassInfo().ReadFields(from, this, references);
    ExpressionData expression;
    engine::TypeOf<ExpressionData>().Read(from, &expression, references);
    // Settled before the move below empties expression. A constant gives Number and lands in
    // numExpression, while stringExpression stays as it was.
    const bool isNumber = IsNumber(expression);
    pageEntryType = isNumber ? PageEntryType::Number : PageEntryType::String;
    (isNumber ? numExpression : stringExpression) = std::move(expression);
}

}  // namespace Plotwright
