/*
 * Walks a type's field table over two records and returns the first field whose values differ, or
 * null. Nested records go through the same walk, so they compare by content.
 */
#include "engine/fields/compare.h"

#include <algorithm>

namespace engine {
namespace {

struct Same {
  const Field& field;

  // Only NaN differs from itself, so two NaNs count as the same here.
  template <class T>
  requires std::is_arithmetic_v<T>
  bool operator()(T a, T b) const { return a == b || (a != a && b != b); }
  bool operator()(const Text& a, const Text& b) const { return a == b && a.isNull() == b.isNull(); }
  bool operator()(const Handle& a, const Handle& b) const {
    // A shared row needs no walk; an empty handle matches only another empty one.
    return a == b || (a && b && !firstDifference(field.record(), a.address(), b.address()));
  }
  template <class T>
  bool operator()(const std::vector<T>& a, const std::vector<T>& b) const {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), *this);
  }
  bool operator()(const Handles& a, const Handles& b) const {
    for (size_t i = 0; i < a.size() && i < b.size(); ++i)
      if (!(*this)(a.row(i), b.row(i))) return false;
    return a.size() == b.size();
  }
};

}  // namespace

const Field* firstDifference(const RecordType& type, const void* a, const void* b) {
  for (const Field& field : type.fields) {
    bool same = false;
    // Both records must be of `type`, as b is read with the value type found in a.
    field.visit(a, [&]<class T>(const T& value) { same = Same{field}(value, field.in<T>(b)); });
    if (!same) return &field;
  }
  return nullptr;
}

}  // namespace engine
