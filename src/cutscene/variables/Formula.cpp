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

}  // namespace Plotwright
