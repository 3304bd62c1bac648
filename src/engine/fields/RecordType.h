// What is known of a record struct at run time: its name, its fields in order, and how to make and hold its
// records. Codec, JSON, comparison and access by name are written once over these tables.
#pragma once

#include "engine/fields/Record.h"

#include <span>
#include <type_traits>

namespace engine {

enum class Kind : uint8_t { boolean, byte, int16, int32, int64, float32, float64, text, bytes, record };

struct Field {
  std::string_view name;  // as messages, saves and expressions spell it
  uint16_t number;
  uint16_t offset;
  Kind kind;  // of the value, or of each element of a list
  bool isList;
  bool isSecret;  // never shown in logs or by text expressions; messages and saves carry it
  const RecordType& (*record)() = nullptr;        // of a record or a list of records
  bool isPlain = kind == Kind::int32 && !isList;  // which most fields are: they go a short way

  template <class V>
  V& in(void* record) const {
    return *reinterpret_cast<V*>(static_cast<char*>(record) + offset);
  }
  template <class V>
  const V& in(const void* record) const {
    return *reinterpret_cast<const V*>(static_cast<const char*>(record) + offset);
  }
  void* at(void* record) const { return static_cast<char*>(record) + offset; }

  // Calls `visitor` with the field's value as what it is: a number, a Text, Bytes, a Handle, or a list of
  // them (a std::vector, or Handles for records).
  template <class Record, class Visitor>
  void visit(Record* record, Visitor&& visitor) const {
    if (isPlain) return visitor(in<int32_t>(record));
    switch (kind) {
      case Kind::boolean:
        return visitor(in<bool>(record));
      case Kind::byte:
        return visitAs<uint8_t>(record, visitor);
      case Kind::int16:
        return visitAs<int16_t>(record, visitor);
      case Kind::int32:
        return visitAs<int32_t>(record, visitor);
      case Kind::int64:
        return visitAs<int64_t>(record, visitor);
      case Kind::float32:
        return visitAs<float>(record, visitor);
      case Kind::float64:
        return visitAs<double>(record, visitor);
      case Kind::text:
        return visitAs<Text>(record, visitor);
      case Kind::bytes:
        return visitAs<Bytes>(record, visitor);
      case Kind::record:
        return isList ? visitor(in<Handles>(record)) : visitor(in<Handle>(record));
    }
  }

 private:
  template <class V, class Record, class Visitor>
  void visitAs(Record* record, Visitor& visitor) const {
    return isList ? visitor(in<std::vector<V>>(record)) : visitor(in<V>(record));
  }
};

struct RecordType {
  std::string_view name;
  std::span<const Field> fields;  // by number, without gaps
  Handle (*make)();               // a new record, every field 0 or absent

  const Field* field(std::string_view name) const;  // exactly of that name, or null
  const Field* field(uint32_t number) const {
    const size_t index = number - fields.front().number;
    return index < fields.size() ? &fields[index] : nullptr;
  }
};

namespace detail {

template <class V>
struct FieldKind {
  using Number =
      typename std::conditional_t<std::is_enum_v<V>, std::underlying_type<V>, std::type_identity<V>>::type;
  static constexpr Kind kind = std::is_same_v<Number, bool>      ? Kind::boolean
                               : std::is_same_v<Number, uint8_t> ? Kind::byte
                               : std::is_same_v<Number, int16_t> ? Kind::int16
                               : std::is_same_v<Number, int32_t> ? Kind::int32
                               : std::is_same_v<Number, int64_t> ? Kind::int64
                               : std::is_same_v<Number, float>   ? Kind::float32
                                                                 : Kind::float64;
  static_assert(kind != Kind::float64 || std::is_same_v<Number, double>,
                "no record holds a field of this type");
  static constexpr bool isList = false;
  static constexpr const RecordType& (*record)() = nullptr;
};
template <>
struct FieldKind<Text> {
  static constexpr Kind kind = Kind::text;
  static constexpr bool isList = false;
  static constexpr const RecordType& (*record)() = nullptr;
};
template <>
struct FieldKind<Bytes> : FieldKind<Text> {
  static constexpr Kind kind = Kind::bytes;
};
template <class T>
struct FieldKind<Ptr<T>> {
  static constexpr Kind kind = Kind::record;
  static constexpr bool isList = false;
  static constexpr const RecordType& (*record)() = &recordType<T>;
};
template <class T>
struct FieldKind<List<T>> : FieldKind<Ptr<T>> {
  static constexpr bool isList = true;
};
template <class V>
struct FieldKind<std::vector<V>> : FieldKind<V> {
  static_assert(!std::is_same_v<V, bool>, "std::vector<bool> has no elements to point at");
  static constexpr bool isList = true;
};

// Credentials keep their names in every record that carries them.
constexpr bool isSecret(std::string_view name) {
  return name == "password" || name == "inheritPW" || name == "token";
}

template <class V>
constexpr Field makeField(std::string_view name, size_t number, size_t offset) {
  if (name.ends_with('_')) name.remove_suffix(1);  // set apart from a keyword or type only in C++
  return {name,
          static_cast<uint16_t>(number),
          static_cast<uint16_t>(offset),
          FieldKind<V>::kind,
          FieldKind<V>::isList,
          isSecret(name),
          FieldKind<V>::record};
}

// Without braces after T: they would clear the whole record first, which costs more than its initialisers.
template <class T>
Handle makeRecord() {
  return Handle(
      sizeof(T), nullptr, [](void* record, void*) { new (record) T; },
      [](void* record) { static_cast<T*>(record)->~T(); });
}

}  // namespace detail

}  // namespace engine
