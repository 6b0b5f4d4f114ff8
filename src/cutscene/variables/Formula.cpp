/*
 * Computes formulas given as text with muParser, to which it adds rounding functions and a
 * remainder operator. Each function keeps one static parser and gives it a new formula on every
 * call, so calls must come one after the other. Parser exceptions end here as messages; the error
 * is written only on failure, so callers start with an empty one.
 */
#include "cutscene/variables/Formula.h"

#include <muParser.h>

#include <cmath>
#include <limits>

namespace Plotwright {
namespace {

class Calculator : public mu::Parser {
public:
    Calculator() {
        // The casts pick the double version of each overloaded function.
        DefineFun("floor", static_cast<double (*)(double)>(std::floor));
        DefineFun("ceil", static_cast<double (*)(double)>(std::ceil));
        DefineFun("round", static_cast<double (*)(double)>(std::round));
        // Binds like * and /, and takes fractions: 7.5 % 2 is 1.5.
        DefineOprt("%", static_cast<double (*)(double, double)>(std::fmod), mu::prMUL_DIV);
    }
};

}  // namespace

double ComputeFormula(const std::string& formula, std::string& error) {
    static Calculator calculator;  // making one costs far more than using it
    try {
        calculator.SetExpr(formula);
        // "1, 2" is a valid formula with two results, hence the count.
        int resultCount = 0;
        const double* results = calculator.Eval(resultCount);
        if (resultCount == 1) return *results;
        error = "it has " + std::to_string(resultCount) + " results";
    } catch (const mu::ParserError& failure) {
        error = failure.GetMsg();
    }
    return std::numeric_limits<double>::quiet_NaN();
}

std::vector<double> ComputeSeries(const std::string& formula, const std::string& variable,
                                  int count, std::string& error) {
    std::vector<double> results;
    try {
        // Static because the parser keeps its address between calls.
        static double value;
        static Calculator calculator;
        // Otherwise names from earlier calls would still be accepted.
        calculator.ClearVar();
        calculator.DefineVar(variable, &value);
        calculator.SetExpr(formula);
        for (value = 0; value < count; ++value) results.push_back(calculator.Eval());
        return results;
    } catch (const mu::ParserError& failure) {
        error = failure.GetMsg();
        return {};
    }
}

}  // namespace Plotwright
