// Small polynomials given as data: triples of a coefficient, the index of a parameter and its exponent.
#pragma once

#include <span>

class PolynomialExe {
 public:
  // The sum of c * para[i]^e over the triples (c, i, e); one with an unknown index counts as 0.
  static double getValue(std::span<const double> formual, std::span<const double> para);
};
