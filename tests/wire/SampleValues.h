// Fills the fields of any record with values that a codec could get wrong.
#pragma once

#include "engine/fields/RecordType.h"

#include <limits>

// Acts as the visitor of the fields: fill hands each field to the overload for its type. One
// counter runs through all of them, so the same seed gives the same record again.
class SampleValues {
 public:
  explicit SampleValues(int seed) : next_(seed) {}

  void fill(const engine::RecordType& type, void* record, int depth = 0) {
    for (const engine::Field& field : type.fields) {
      // Set anew for each field, because filling a nested record overwrites both members.
      field_ = &field;
      depth_ = depth;
      field.visit(record, *this);
    }
  }

  void operator()(bool& value) { value = ++next_ % 2; }
  template <class T>
  requires std::is_arithmetic_v<T>
  void operator()(T& number) {
    constexpr T lowest = std::numeric_limits<T>::lowest(), highest = std::numeric_limits<T>::max();
    // 127 and 128 lie on both sides of the step from one byte to two. For whole numbers 0.1
    // becomes 0, and for unsigned ones -1 becomes the highest.
    const T samples[] = {
        1, 0, highest, lowest, 127, static_cast<T>(128), static_cast<T>(0.1), static_cast<T>(-1)};
    number = samples[++next_ % std::size(samples)];
  }
  void operator()(engine::Text& text) {
    const engine::Text samples[] = {"x", "", nullptr, "\"機體\"\n\\ é", std::string(300, 'y')};
    text = samples[++next_ % std::size(samples)];
  }
  void operator()(engine::Bytes& bytes) { bytes = std::string("\0\xFF\x80", 3) + std::to_string(++next_); }
  void operator()(engine::Handle& record) {
    const engine::RecordType& type = field_->record();
    // Kept before fill is called. Records made at depth 3 stay empty, which ends types that
    // contain themselves.
    const int depth = depth_;
    record = type.make();
    if (depth < 3) fill(type, record.address(), depth + 1);
  }
  template <class T>
  void operator()(std::vector<T>& list) {
    list.resize(3);
    for (T& element : list) (*this)(element);
    if constexpr (std::is_same_v<T, engine::Text>)
      for (T& text : list) text.set(text);  // a message has no absent elements
  }
  void operator()(engine::Handles& rows) {
    // Both are restored for each row, since filling the first one leaves the members on its last
    // field.
    const engine::Field* field = field_;
    const int depth = depth_;
    for (int i = 0; i < 2; ++i) {
      field_ = field;
      depth_ = depth;
      (*this)(rows.add({}));
    }
  }

 private:
  int next_;
  const engine::Field* field_ = nullptr;
  int depth_ = 0;
};
