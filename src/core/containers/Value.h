// A value whose type is known only while the client runs: nothing, a number, a truth value, a text, a record
// or a list. Texts that read game data work on these: see LCCEXP and ReflectionHelper.
#pragma once

#include "engine/fields/Record.h"

#include <functional>
#include <memory>
#include <optional>
#include <variant>

class Value {
 public:
  using List = std::vector<Value>;

  Value() = default;  // nothing
  Value(std::nullptr_t) {}
  template <class T>
  requires std::is_arithmetic_v<T> Value(T number) : held_(number) {}
  Value(std::string text) : held_(std::move(text)) {}
  Value(std::string_view text) : held_(std::string(text)) {}
  Value(const char* text) : held_(std::string(text)) {}
  Value(const engine::Text& text) {
    if (!text.isNull()) held_ = std::string(text);
  }
  Value(List elements) : held_(std::make_shared<const List>(std::move(elements))) {}
  template <class T>
  Value(const engine::Ptr<T>& record) : Value(engine::recordType<T>(), record) {}
  Value(const engine::RecordType& type, const engine::Handle& record);

  bool isNull() const { return std::holds_alternative<std::monostate>(held_); }
  bool isRecord() const { return std::holds_alternative<Record>(held_); }
  const std::string* text() const { return std::get_if<std::string>(&held_); }  // null when it is none
  const List* list() const;                                                     // the same

  // What a screen shows of it: "True", "12", a record's class; of a list its first element.
  std::string toText() const;

  // Of a record, by its exact name. Nothing when there is no such field or the field is empty or secret.
  Value field(std::string_view name) const;
  // The rows of a record's table that pass; the others are looked at where they are. Nothing when the field
  // is no table.
  std::optional<List> rowsWhere(std::string_view name, const std::function<bool(const Value&)>& passes) const;

  // Numbers are equal only within their type; records and lists only to themselves.
  bool operator==(const Value& other) const { return held_ == other.held_; }
  size_t hash() const;

  // Negative, 0 or positive. Nothing comes first; values of different types are not ordered, nor are records.
  int32_t compare(const Value& other) const;

 private:
  struct Record {
    const engine::RecordType* type;
    engine::Handle row;
    bool operator==(const Record& other) const { return row == other.row; }
  };
  using ListHandle = std::shared_ptr<const List>;

  std::variant<std::monostate, bool, uint8_t, int16_t, int32_t, int64_t, float, double, std::string,
               ListHandle, Record>
      held_;
};
