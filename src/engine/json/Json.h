// A JSON value: what templates, the gateway and small protocol messages are read from and written to.
// Objects keep the order in which members were added, and integers keep all their 64 bits. Whole tables of
// records are read straight into their structs instead (see wire/).
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace engine {

// Broken JSON, a missing member, or a value of another kind than the one asked for.
class JsonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class Json {
 public:
  struct Member;
  using Items = std::vector<Json>;
  using Members = std::vector<Member>;

  // Throws JsonError, which names line and column. The text must be valid UTF-8; a byte-order mark is
  // skipped.
  static Json parse(std::string_view text);

  Json() noexcept;  // null
  Json(const Json&);
  Json(Json&&) noexcept;
  Json& operator=(const Json&);
  Json& operator=(Json&&) noexcept;
  ~Json();
  Json(std::nullptr_t) : Json() {}
  Json(std::same_as<bool> auto value) : Json() { setBool(value); }
  Json(std::signed_integral auto value) : Json() { setSigned(value); }
  Json(std::unsigned_integral auto value) requires(!std::same_as<decltype(value), bool>) : Json() {
    setUnsigned(value);
  }
  Json(double value);
  Json(float value);  // kept as the shortest number that reads back as this float: 0.1f is written as 0.1
  Json(std::string value);
  Json(std::string_view value) : Json(std::string(value)) {}
  Json(const char* value) : Json(std::string(value)) {}
  Json(Items items);
  static Json array(std::initializer_list<Json> items = {}) { return Json(Items(items)); }
  static Json object(std::initializer_list<Member> members = {});

  bool isNull() const { return value_.index() == 0; }
  bool isBool() const { return std::holds_alternative<bool>(value_); }
  bool isNumber() const { return isInteger() || std::holds_alternative<double>(value_); }
  bool isInteger() const;  // written without fraction or exponent
  bool isText() const { return std::holds_alternative<std::string>(value_); }
  bool isArray() const { return std::holds_alternative<Items>(value_); }
  bool isObject() const { return std::holds_alternative<Members>(value_); }

  // The value as a C++ type: bool, any integer (throws if it does not fit), float, double, std::string.
  template <class T>
  T as() const;
  bool asBool() const;
  int32_t asInt() const { return as<int32_t>(); }
  int64_t asInt64() const;
  uint64_t asUInt64() const;
  float asFloat() const { return static_cast<float>(asDouble()); }
  double asDouble() const;
  const std::string& asText() const;

  // Arrays. `items` of anything else throws.
  const Items& items() const&;
  Items& items() &;
  Items items() && { return std::move(items()); }  // so that a loop may run over `parse(text).items()`
  const Json& operator[](size_t index) const;
  Json& push(Json value);  // null becomes an array first

  // Objects. Where a text names a member twice, the last one holds.
  const Members& members() const&;
  Members& members() &;
  Members members() && { return std::move(members()); }
  bool has(std::string_view name) const { return find(name) != nullptr; }
  const Json* find(std::string_view name) const;  // null if missing, or if this is no object
  const Json& operator[](std::string_view name) const;
  const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
  Json& set(std::string_view name, Json value);  // adds or replaces; null becomes an object first
  bool remove(std::string_view name);

  // The member, or `fallback` where it is missing or null. A member of another kind throws.
  template <class T>
  T get(std::string_view name, T fallback) const;
  std::string get(std::string_view name, const char* fallback) const {
    return get(name, std::string(fallback));
  }

  size_t size() const;  // of an array or object; 0 for anything else

  std::string write() const;        // in one line, without blanks
  std::string writePretty() const;  // one member or item a line, indented by two blanks

  bool operator==(const Json& other) const;

 private:
  void setBool(bool value);
  void setSigned(int64_t value);
  void setUnsigned(uint64_t value);
  [[noreturn]] void fail(const char* expected) const;
  [[noreturn]] static void failRange();

  // An unsigned integer stands here only if it is too large for the signed one.
  std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, Items, Members> value_;
};

struct Json::Member {
  std::string name;
  Json value;
  bool operator==(const Member&) const = default;
};

template <class T>
T Json::as() const {
  if constexpr (std::same_as<T, bool>) {
    return asBool();
  } else if constexpr (std::unsigned_integral<T>) {
    uint64_t value = asUInt64();
    if (static_cast<T>(value) != value) failRange();
    return static_cast<T>(value);
  } else if constexpr (std::signed_integral<T>) {
    int64_t value = asInt64();
    if (static_cast<T>(value) != value) failRange();
    return static_cast<T>(value);
  } else if constexpr (std::floating_point<T>) {
    return static_cast<T>(asDouble());
  } else {
    static_assert(std::same_as<T, std::string>, "JSON holds no such type");
    return asText();
  }
}

template <class T>
T Json::get(std::string_view name, T fallback) const {
  const Json* value = find(name);
  return value && !value->isNull() ? value->as<T>() : fallback;
}

}  // namespace engine
