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
            return constant;
        case ExpressionData::InputType::GameVariable:
            return "[" + expression.inputGVRef.cachedDataName + "." +
                   expression.inputGVRef.cachedVarName + "]";
        case ExpressionData::InputType::CustomExpressionVariable:
            return expression.customExpressionVariableName;
    }
    return "";
}

}  // namespace

bool PageEntryParams::Matches(const PageEntryParams& other, const VariableScope& scope) const {
    using enum PageEntryType;
    if (pageEntryType != other.pageEntryType) return false;
    bool hasText = pageEntryType == String || pageEntryType == StringAndNumber;
    if (hasText && GetStringParam(scope) != other.GetStringParam(scope)) return false;
    bool hasNumber = pageEntryType == Number || pageEntryType == StringAndNumber;
    return !hasNumber || GetNumParam(scope) == other.GetNumParam(scope);
}

bool PageEntryParams::DataEquals(const PageEntryParams& params1, const PageEntryParams& params2) {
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
    pageEntryType = from.IsText() ? PageEntryType::String : PageEntryType::Number;
    ExpressionData& expression = from.IsText() ? stringExpression : numExpression;
    engine::TypeOf<ExpressionData>().Read(from, &expression, references);
}

}  // namespace Plotwright
