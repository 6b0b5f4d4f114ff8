/*
 * Reads a damage record and turns a formula written as text into an expression with the custom
 * variables it needs. ReadFrom takes the plain fields first; ReadFormula then rewrites each
 * parameter of the user or the target as a variable tag, tries out the result with numbers in
 * place of the tags, and builds the expression only if that works. Problems are reported on the
 * Json they were found in.
 */
#include "database/records/DamageData.h"

#include <regex>

#include "cutscene/variables/Formula.h"
#include "database/records/Parameters.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(DamageData, damageType, elementIndex, variance, criticalHits, expression,
              expressionVariables)

namespace {

// "user.ATK" as a custom variable. Whoever computes the damage fills in who that is.
std::optional<CustomExpressionVariable> ParameterVariable(const std::string& name) {
    std::string parameter = name.substr(name.find('.') + 1);
    CustomExpressionVariable variable(name, "RUR Ureza", ComparisonType::Number);
    // True for the user, false for the target. The two integers then hold the family and the place
    // in it, so "user.ATK" becomes true, Battle and 2.
    variable.boolParameter1 = name.starts_with("user");
    if (auto status = engine::EnumFromName<StatusParameter>(parameter)) {
        variable.intParameter2 = static_cast<int>(RPGParameterType::Status);
        variable.intParameter3 = static_cast<int>(*status);
    } else if (auto battle = engine::EnumFromName<BattleParameter>(parameter)) {
        variable.intParameter2 = static_cast<int>(RPGParameterType::Battle);
        variable.intParameter3 = static_cast<int>(*battle);
    } else {
        return {};
    }
    return variable;
}

// What is wrong with a formula whatever its variables hold, or nothing.
std::string SyntaxError(const std::string& formula) {
    // A tag becomes (1), so "[$user.ATK] * 4" is tried as "(1) * 4" and needs no variable. The
    // parentheses keep the 1 from joining a digit beside it.
    static const std::regex tag(R"(\[[^\]]*\])");
    std::string error;
    ComputeFormula(std::regex_replace(formula, tag, "(1)"), error);
    return error;
}

}  // namespace

void DamageData::ReadFrom(const engine::Json& from, engine::References& references) {
    // The fields come first, so the variables that the file itself lists are already there when
    // ReadFormula looks for them.
    ClassInfo().ReadFields(from, this, references);
    if (engine::Json formula = from["expression"]; formula.IsText()) ReadFormula(formula);
}

void DamageData::ReadFormula(const engine::Json& from) {
    static const std::regex ofBattler(R"(\b(user|target)\.\w+)");
    std::string text(from.Text()), formula;
    // Where the text not yet copied begins. It and the matches point into text, which must
    // therefore stay unchanged until the last append.
    auto rest = text.cbegin();
    for (std::sregex_iterator match(text.begin(), text.end(), ofBattler), end; match != end;
         ++match) {
        std::string name = match->str();
        auto variable = ParameterVariable(name);
        // The first unknown name ends the reading, before expression is touched.
        if (!variable)
            return from.Report("\"" + name + "\" isn't one of Level, HP, MP, TP, MHP, MMP, ATK, " +
                               "DEF, MAT, MDF, AGI, LUK");
        formula.append(rest, (*match)[0].first).append("[$" + name + "]");
        rest = (*match)[0].second;
        // A parameter that the formula uses twice needs only one variable, though both places get
        // their tag.
        if (!expressionVariables.GetCustomExpressionVariable("$" + name))
            expressionVariables.customVariables.push_back(*variable);
    }
    formula.append(rest, text.cend());
    std::string error = SyntaxError(formula);
    // Skipped after a syntax error, so the first message is the one reported and expression stays
    // as it was.
    if (error.empty()) expression = ExpressionData::FromText(formula, error);
    if (!error.empty()) from.Report("the formula can't be computed: " + error);
}

}  // namespace Plotwright
