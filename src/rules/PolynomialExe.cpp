/*
 * Walks the triples once and adds up their terms: {2, 0, 3} with the parameter 4 gives 2 * 4^3 =
 * 128.
 */
#include "rules/PolynomialExe.h"

#include <cmath>

double PolynomialExe::getValue(std::span<const double> formual, std::span<const double> para) {
  double sum = 0;
  for (size_t at = 0; at + 3 <= formual.size(); at += 3) {
    double index = std::trunc(formual[at + 1]);
    // The negated comparison also catches NaN, which must not reach the cast.
    if (index < 0 || !(index < static_cast<double>(para.size()))) continue;
    sum += formual[at] * std::pow(para[static_cast<size_t>(index)], formual[at + 2]);
  }
  return sum;
}
