#include <cmath>

#include "core/utilities/TextForm.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/variables/ExpressionData.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Sets a game variable, or changes it by a value. Graphs say just {"Set": ["Global.gold", 5]}.
class SetGameVariableCommand : public Command {
    ENGINE_CLASS(SetGameVariableCommand, Command)

public:
    enum class SetMode { Set, Add, Subtract, Multiply, Divide, Modulo };
    MEMBER_ENUM_NAMES(SetMode, Set, Add, Subtract, Multiply, Divide, Modulo)

    GameVariableReference targetGameVariableRef;
    ExpressionData expressionData;
    SetMode setMode = SetMode::Set;

    void PropertyDefinition(Properties& properties) const override {
        const std::string& ofSelf = targetGameVariableRef.selfVariableName;
        const GameVariable* variable =
            ofSelf.empty() ? targetGameVariableRef.gameVariable() : nullptr;
        properties.infoString = !ofSelf.empty() ? ofSelf : variable ? variable->name : "Undefined";
    }

    void OnCommandStart(CutsceneContext& context) override {
        GameVariable* variable = targetGameVariableRef.gameVariable(context);
        if (!variable)
            return AddRuntimeError(
                context,
                "Set GameVariable failed. GameVariable is not assigned or could not be found");
        switch (variable->GetComparisonType()) {
            case ComparisonType::Number:
                RunNumberType(*variable, context);
                break;
            case ComparisonType::Bool:
                RunBoolType(*variable, context);
                break;
            case ComparisonType::String:
                RunStringType(*variable, context);
                break;
            case ComparisonType::Vector:
                RunVectorType(*variable, context);
                break;
        }
        context.AddGameVariableChange(targetGameVariableRef);
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        const std::optional<ComparisonType> kind = targetGameVariableRef.KnownKind();
        std::string problem = kind ? expressionData.ProblemAs(*kind) : "";
        if (!problem.empty()) AddEditorError(std::move(problem));
    }

private:
    void RunNumberType(GameVariable& variable, const CutsceneContext& context) const {
        const float result = Compute(variable.numValue(), expressionData.EvaluateNum(context));
        if (variable.variableType() == GameVariableType::Int && std::isfinite(result) &&
            result != std::trunc(result))
            AddRuntimeWarning(context,
                              "Set GameVariable <int>. The result contains a decimal portion, "
                              "which will be truncated when assigning back to the int "
                              "GameVariable. Original result: " +
                                  TextForm(result) +
                                  "; Final result: " + TextForm(std::trunc(result)));
        variable.SetNumValue(result, true);
    }

    float Compute(float current, float value) const {
        switch (setMode) {
            case SetMode::Set:
                return value;
            case SetMode::Add:
                return current + value;
            case SetMode::Subtract:
                return current - value;
            case SetMode::Multiply:
                return current * value;
            case SetMode::Divide:
                return current / value;
            case SetMode::Modulo:
                return std::fmod(current, value);
        }
        return current;
    }

    void RunBoolType(GameVariable& variable, const CutsceneContext& context) const {
        const bool value = expressionData.EvaluateBool(context);
        if (setMode == SetMode::Set)
            variable.SetBoolValue(value, true);
        else
            ReportInvalidMode(context);
    }

    void RunStringType(GameVariable& variable, const CutsceneContext& context) const {
        const std::string value = expressionData.EvaluateString(context);
        if (setMode == SetMode::Set)
            variable.SetStringValue(value, true);
        else if (setMode == SetMode::Add)
            variable.SetStringValue(variable.stringValue() + value, true);
        else
            ReportInvalidMode(context);
    }

    void RunVectorType(GameVariable& variable, const CutsceneContext& context) const {
        const engine::Vector3 value = expressionData.EvaluateVector(context);
        if (setMode == SetMode::Set)
            variable.SetVectorValue(value, true);
        else if (setMode == SetMode::Add)
            variable.SetVectorValue(variable.vectorValue() + value, true);
        else if (setMode == SetMode::Subtract)
            variable.SetVectorValue(variable.vectorValue() - value, true);
        else
            ReportInvalidMode(context);
    }

    void ReportInvalidMode(const CutsceneContext& context) const {
        AddRuntimeError(context,
                        "Set GameVariable failed. Invalid setMode: " + engine::EnumName(setMode));
    }
};
COMMAND_FIELDS(SetGameVariableCommand, dataColor, targetGameVariableRef, expressionData, setMode)

}  // namespace Plotwright
