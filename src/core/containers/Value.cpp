/*
 * Reads the fields of game records through their runtime descriptions and hands them out as values
 * that carry their own type. A name is looked up in the record's type, the field's kind picks the
 * C++ type to read, and tables become lists of record values. Text, hash and order each dispatch
 * on the held alternative, so a new alternative in `held_` has to suit all three visitors.
 */
#include "core/containers/Value.h"

#include "engine/fields/RecordType.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"

#include <cmath>

namespace {

// Joins several lambdas into one visitor. Overload resolution prefers an exact, non-generic
// parameter, so the `auto` lambdas take only what the others leave.
template <class... F>
struct Overloaded : F... {
  using F::operator()...;
};

template <class T>
int32_t order(const T& a, const T& b) {
  // NaN against 5 gives 0 - 1 = -1, and two NaN tie. The plain comparison below would tie NaN with
  // every number, which is no consistent order to sort by.
  if constexpr (std::is_floating_point_v<T>)
    if (std::isnan(a) || std::isnan(b)) return std::isnan(b) - std::isnan(a);  // below every number
  return (a > b) - (a < b);
}

// Length decides before content, so [9] comes before [1, 1]. Elements without an order between
// them tie, and the next pair decides.
int32_t orderOfLists(const Value::List& a, const Value::List& b) {
  if (a.size() != b.size()) return order(a.size(), b.size());
  for (size_t i = 0; i < a.size(); ++i)
    if (const int32_t difference = a[i].compare(b[i])) return difference;
  return 0;
}

template <class T>
Value read(const engine::Field& field, const void* record) {
  if (!field.isList) return field.in<T>(record);
  const auto& elements = field.in<std::vector<T>>(record);
  return Value::List(elements.begin(), elements.end());
}

Value readRecords(const engine::Field& field, const void* record) {
  const engine::RecordType& type = field.record();
  if (!field.isList) return Value(type, field.in<engine::Handle>(record));
  const auto& rows = field.in<engine::Handles>(record);
  Value::List values;
  values.reserve(rows.size());
  for (size_t i = 0; i < rows.size(); ++i) values.emplace_back(type, rows.row(i));
  return values;
}

}  // namespace

// An empty handle leaves the value nothing, so a held record has a row to read.
Value::Value(const engine::RecordType& type, const engine::Handle& record) {
  if (record) held_ = Record{&type, record};
}

const Value::List* Value::list() const {
  auto* list = std::get_if<ListHandle>(&held_);
  return list ? list->get() : nullptr;
}

// A list recurses into its first element: [[7, 8], 9] shows "7". The two small integer types are
// widened to int32 first; bool matches the generic lambda exactly and so isn't taken for a number.
std::string Value::toText() const {
  return std::visit(
      Overloaded{[](std::monostate) { return std::string(); }, [](const std::string& text) { return text; },
                 [](const ListHandle& list) { return list->empty() ? "" : list->front().toText(); },
                 [](const Record& record) { return std::string(record.type->name); },
                 [](uint8_t number) { return engine::toText(int32_t{number}); },
                 [](int16_t number) { return engine::toText(int32_t{number}); },
                 [](auto number) { return engine::toText(number); }},
      held_);
}

Value Value::field(std::string_view name) const {
  auto* record = std::get_if<Record>(&held_);
  const engine::Field* field = record ? record->type->field(name) : nullptr;
  // Unknown names, secret fields and values that are no record all end here alike, so a caller
  // can't tell them apart.
  if (!field || field->isSecret) return {};
  const void* row = record->row.address();
  switch (field->kind) {
    case engine::Kind::boolean:
      return field->in<bool>(row);
    case engine::Kind::byte:
      return read<uint8_t>(*field, row);
    case engine::Kind::int16:
      return read<int16_t>(*field, row);
    case engine::Kind::int32:
      return read<int32_t>(*field, row);
    case engine::Kind::int64:
      return read<int64_t>(*field, row);
    case engine::Kind::float32:
      return read<float>(*field, row);
    case engine::Kind::float64:
      return read<double>(*field, row);
    case engine::Kind::text:
      return read<engine::Text>(*field, row);
    case engine::Kind::record:
      return readRecords(*field, row);
    case engine::Kind::bytes:
      return {};  // nothing that a text could show
  }
  return {};
}

// A table in which no row passes gives an empty list, which differs from the `nullopt` for a field
// that is no table.
std::optional<Value::List> Value::rowsWhere(std::string_view name,
                                            const std::function<bool(const Value&)>& passes) const {
  auto* record = std::get_if<Record>(&held_);
  const engine::Field* field = record ? record->type->field(name) : nullptr;
  if (!field || field->isSecret || !field->isList || field->kind != engine::Kind::record) return std::nullopt;
  const auto& rows = field->in<engine::Handles>(record->row.address());
  List found;
  // Each row is wrapped as a record value for the test, and only those that pass are kept.
  for (size_t i = 0; i < rows.size(); ++i)
    if (Value row(field->record(), rows.row(i)); passes(row)) found.push_back(std::move(row));
  return found;
}

// Has to agree with `==`, or sets of values would miss their elements. Lists therefore hash by
// their shared pointer, not their content, and a record's type plays no part in either.
size_t Value::hash() const {
  return std::visit(Overloaded{[](const Record& record) { return std::hash<void*>()(record.row.address()); },
                               []<class T>(const T& held) { return std::hash<T>()(held); }},
                    held_);
}

// 0 does not mean equal: 3 as int32 and 3 as int64 compare as 0 but differ under `==`. Nothing
// against 3 gives 0 - 1 = -1.
int32_t Value::compare(const Value& other) const {
  if (isNull() || other.isNull()) return other.isNull() - isNull();
  return std::visit(
      Overloaded{[](const std::string& a, const std::string& b) { return engine::compareForReaders(a, b); },
                 [](const ListHandle& a, const ListHandle& b) { return orderOfLists(*a, *b); },
                 []<class T>(const T& a, const T& b) -> int32_t {
                   if constexpr (std::is_arithmetic_v<T>) return order(a, b);
                   return 0;
                 },
                 [](const auto&, const auto&) { return 0; }},
      held_, other.held_);
}
