#pragma once

namespace engine {
class SceneObject;
}

namespace Plotwright {

class CustomVariablesCollection;

// Who asks for a value. It decides what two kinds of names mean. A command passes its context:
//
//     expression.EvaluateNum(context)
//     damage.expression.EvaluateNum({.customVariables = &damage.expressionVariables})
struct VariableScope {
    // "self.A" is a variable of its GameVariableSet, or else of the nearest one above it.
    const engine::SceneObject* self = nullptr;
    const CustomVariablesCollection* customVariables = nullptr;  // what "$damage" names
};

}  // namespace Plotwright
