/*
 * Works out a new value for one game variable from its current value, an expression and setMode,
 * then notes the change in the context. The variable's kind decides how the expression is
 * evaluated and which modes are allowed. HasSetMode holds that rule for both the check of authored
 * data and the run. A run finds the variable, tests the mode and only then lets Change pick the
 * routine for the kind; the string and vector routines rely on that test.
 */
#include <cmath>

#include "core/utilities/TextForm.h"
#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/variables/ExpressionData.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Sets a game variable, or changes it by a value. Graphs say just {"Set": ["Global.gold", 5]}.
class SetGameVariableCommand : public Command {
    ENGINE_CLASS(SetGameVariableCommand, Command)

public:
    // The order matters: HasSetMode allows strings and vectors the modes up to a limit, using <=.
    // A new mode placed before Add or Subtract would become allowed for them as well.
    enum class SetMode { Set, Add, Subtract, Multiply, Divide, Modulo };
    MEMBER_ENUM_NAMES(SetMode, Set, Add, Subtract, Multiply, Divide, Modulo)

    GameVariableReference targetGameVariableRef;
    ExpressionData expressionData;
    SetMode setMode = SetMode::Set;

    void PropertyDefinition(Properties& properties) const override {
        const std::string& ofSelf = targetGameVariableRef.selfVariableName;
        // A variable of "self" is shown by its written name, with no lookup, since no run is there
        // to say what "self" is.
        const GameVariable* variable =
            ofSelf.empty() ? targetGameVariableRef.gameVariable() : nullptr;
        properties.infoString = !ofSelf.empty() ? ofSelf : variable ? variable->name : "Undefined";
    }

    void OnCommandStart(CutsceneContext& context) override {
        // The context brings the scope in which "self" is the owner of the running graph. When no
        // variable is found the command ends with the error, and no change is noted.
        GameVariable* variable = targetGameVariableRef.gameVariable(context);
        if (!variable)
            return AddRuntimeError(
                context,
                "Set GameVariable failed. GameVariable is not assigned or could not be found");
        // What a variable of "self" holds is mostly known only now.
        if (!targetGameVariableRef.selfVariableName.empty())
            if (const std::string problem = expressionData.ProblemAs(variable->GetComparisonType());
                !problem.empty())
                AddRuntimeError(context, problem, true);
        // Tested in the run too, because OnValidateData can't judge the mode while the kind is
        // unknown.
        if (HasSetMode(variable->GetComparisonType()))
            Change(*variable, context);
        else
            AddRuntimeError(
                context, "Set GameVariable failed. Invalid setMode: " + engine::EnumName(setMode));
        // Pages that this run calls share its list of changes, so what is set on a called page
        // also shows up for the caller.
        context.AddGameVariableChange(targetGameVariableRef);
    }

    void OnValidateData(const CutsceneScheme& scheme, int) override {
        const std::optional<ComparisonType> kind = targetGameVariableRef.selfVariableName.empty()
                                                       ? targetGameVariableRef.KnownKind()
                                                       : scheme.kindOfSelf;
        // Without a known kind neither check can be made. For a variable of "self" the run makes
        // both of them later.
        if (!kind) return;
        std::string problem = expressionData.ProblemAs(*kind);
        if (!problem.empty()) AddEditorError(std::move(problem));
        if (!HasSetMode(*kind))
            AddEditorError("a " + engine::EnumName(*kind) + " has no " + engine::EnumName(setMode));
    }

private:
    // Multiply on a string gives false, as does Add on a bool. A kind that isn't listed allows no
    // mode at all, so Change is never reached with it.
    bool HasSetMode(ComparisonType kind) const {
        switch (kind) {
            case ComparisonType::Number:
                return true;
            case ComparisonType::Bool:
                return setMode == SetMode::Set;
            case ComparisonType::String:
                return setMode <= SetMode::Add;
            case ComparisonType::Vector:
                return setMode <= SetMode::Subtract;
        }
        return false;
    }

    void Change(GameVariable& variable, const CutsceneContext& context) const {
        switch (variable.GetComparisonType()) {
            case ComparisonType::Number:
                return RunNumberType(variable, context);
            case ComparisonType::Bool:
                return variable.SetBoolValue(expressionData.EvaluateBool(context), true);
            case ComparisonType::String:
                return RunStringType(variable, context);
            case ComparisonType::Vector:
                return RunVectorType(variable, context);
        }
    }

    void RunNumberType(GameVariable& variable, const CutsceneContext& context) const {
        const float result = Compute(variable.numValue(), expressionData.EvaluateNum(context));
        // The test for a finite result keeps NaN out of the warning: NaN is unequal to its own
        // truncation and would otherwise pass as a decimal portion.
        if (variable.variableType() == GameVariableType::Int && std::isfinite(result) &&
            result != std::trunc(result))
            AddRuntimeWarning(context,
                              "Set GameVariable <int>. The result contains a decimal portion, "
                              "which will be truncated when assigning back to the int "
                              "GameVariable. Original result: " +
                                  TextForm(result) +
                                  "; Final result: " + TextForm(std::trunc(result)));
        // The result is handed on untruncated; the warning only says what the assignment will make
        // of it. An int of 7 with Divide by 2 gives 3.5 and is reported as 3.5 and 3; -7 gives
        // -3.5 and -3.
        variable.SetNumValue(result, true);
    }

    // Modulo keeps the sign of current: -7 by 3 gives -1, not 2. Dividing by zero raises no error
    // here but follows the float rules: 5 by 0 gives infinity, and 0 by 0 gives NaN.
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

    void RunStringType(GameVariable& variable, const CutsceneContext& context) const {
        const std::string value = expressionData.EvaluateString(context);
        // Whatever isn't Set appends, since HasSetMode has let only Add through besides it: "ab"
        // with "c" becomes "abc".
        variable.SetStringValue(setMode == SetMode::Set ? value : variable.stringValue() + value,
                                true);
    }

    // The last branch stands for Subtract, the only mode left after HasSetMode. A further mode for
    // vectors needs a branch of its own, or it would subtract.
    void RunVectorType(GameVariable& variable, const CutsceneContext& context) const {
        const engine::Vector3 value = expressionData.EvaluateVector(context);
        if (setMode == SetMode::Set)
            variable.SetVectorValue(value, true);
        else if (setMode == SetMode::Add)
            variable.SetVectorValue(variable.vectorValue() + value, true);
        else
            variable.SetVectorValue(variable.vectorValue() - value, true);
    }
};
COMMAND_FIELDS(SetGameVariableCommand, dataColor, targetGameVariableRef, expressionData, setMode)

}  // namespace Plotwright
