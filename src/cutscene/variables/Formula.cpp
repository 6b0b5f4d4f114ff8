#include "cutscene/variables/Formula.h"

#include <muParser.h>

#include <limits>

namespace Plotwright {

double ComputeFormula(const std::string& formula, std::string& error) {
    static mu::Parser parser;  // making one costs far more than using it
    try {
        parser.SetExpr(formula);
        int resultCount = 0;
        const double* results = parser.Eval(resultCount);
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
        double value = 0;
        mu::Parser parser;
        parser.DefineVar(variable, &value);
        parser.SetExpr(formula);
        for (; value < count; ++value) results.push_back(parser.Eval());
        return results;
    } catch (const mu::ParserError& failure) {
        error = failure.GetMsg();
        return {};
    }
}

}  // namespace Plotwright
