/*
 * Stores, converts and looks up JSON values, all held in one variant. The setters choose the
 * alternative, and the typed readers either return what fits or throw a JsonError through `fail`
 * or `failRange`. Arrays and objects are plain vectors, so finding a member is a linear search and
 * a reference to an item lasts until its vector grows or shrinks.
 */
#include "engine/json/Json.h"

#include <charconv>
#include <limits>

namespace engine {

// Defaulted here, where `Member` is complete; inside the class it is merely declared, as it holds
// a Json itself.
Json::Json() noexcept = default;
Json::Json(double value) : value_(value) {}
Json::Json(std::string value) : value_(std::move(value)) {}
Json::Json(Items items) : value_(std::move(items)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

// Goes by way of the float's shortest digits, since plain widening would turn 0.1f into
// 0.10000000149. Infinity and NaN skip the digits and are widened directly.
Json::Json(float value) {
  char digits[32];
  double shortest = value;
  if (std::isfinite(value)) {
    auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
    std::from_chars(digits, end, shortest);
  }
  value_ = shortest;
}

Json Json::object(std::initializer_list<Member> members) {
  Json json;
  json.value_ = Members(members);
  return json;
}

void Json::setBool(bool value) { value_ = value; }
void Json::setSigned(int64_t value) { value_ = value; }
// Small unsigned numbers are stored as signed, so that 5u and 5 hold the same alternative and
// compare equal.
void Json::setUnsigned(uint64_t value) {
  if (value <= uint64_t{std::numeric_limits<int64_t>::max()})
    value_ = static_cast<int64_t>(value);
  else
    value_ = value;
}

bool Json::isInteger() const {
  return std::holds_alternative<int64_t>(value_) || std::holds_alternative<uint64_t>(value_);
}

bool Json::asBool() const {
  if (auto* value = std::get_if<bool>(&value_)) return *value;
  fail("true or false");
}

// A stored uint64_t is above the signed range by the rule of `setUnsigned`. A double passes if it
// is whole: 3.0 gives 3, while 3.5 and NaN fail as no integer. The range is tested before the
// cast, which would be undefined outside it; 2^63 itself is already too large.
int64_t Json::asInt64() const {
  if (auto* value = std::get_if<int64_t>(&value_)) return *value;
  if (std::holds_alternative<uint64_t>(value_)) failRange();
  auto* number = std::get_if<double>(&value_);
  if (!number || *number != std::floor(*number)) fail("an integer");
  if (!(*number >= -0x1p63 && *number < 0x1p63)) failRange();
  return static_cast<int64_t>(*number);
}

// What is not stored as uint64_t takes the rules of `asInt64`, so a double must be whole and below
// 2^63.
uint64_t Json::asUInt64() const {
  if (auto* value = std::get_if<uint64_t>(&value_)) return *value;
  int64_t value = asInt64();
  if (value < 0) failRange();
  return static_cast<uint64_t>(value);
}

double Json::asDouble() const {
  if (auto* value = std::get_if<double>(&value_)) return *value;
  if (auto* value = std::get_if<int64_t>(&value_)) return static_cast<double>(*value);
  if (auto* value = std::get_if<uint64_t>(&value_)) return static_cast<double>(*value);
  fail("a number");
}

const std::string& Json::asText() const {
  if (auto* value = std::get_if<std::string>(&value_)) return *value;
  fail("a text");
}

const Json::Items& Json::items() const& {
  if (auto* value = std::get_if<Items>(&value_)) return *value;
  fail("an array");
}
// `as_const` picks the const overload with its check; without it this function would call itself.
Json::Items& Json::items() & { return const_cast<Items&>(std::as_const(*this).items()); }

const Json& Json::operator[](size_t index) const {
  if (index >= items().size()) throw JsonError("JSON: no item " + std::to_string(index));
  return items()[index];
}

Json& Json::push(Json value) {
  if (isNull()) value_ = Items{};
  return items().emplace_back(std::move(value));
}

const Json::Members& Json::members() const& {
  if (auto* value = std::get_if<Members>(&value_)) return *value;
  fail("an object");
}
Json::Members& Json::members() & { return const_cast<Members&>(std::as_const(*this).members()); }

// Searches from the back, so that {"a":1,"a":2} gives 2.
const Json* Json::find(std::string_view name) const {
  if (!isObject()) return nullptr;
  const Members& all = members();
  auto found =
      std::find_if(all.rbegin(), all.rend(), [&](const Member& member) { return member.name == name; });
  return found == all.rend() ? nullptr : &found->value;
}

const Json& Json::operator[](std::string_view name) const {
  // Called for its exception alone: a value that is no object is reported as such, not as lacking
  // the member.
  members();
  if (const Json* value = find(name)) return *value;
  throw JsonError("JSON: no member \"" + std::string(name) + "\"");
}

Json& Json::set(std::string_view name, Json value) {
  if (isNull()) value_ = Members{};
  // Replacing leaves the member at its place in the order. For an array or a number `find` gives
  // null, and `members()` below then throws.
  if (auto* present = const_cast<Json*>(find(name))) return *present = std::move(value);
  return members().emplace_back(Member{std::string(name), std::move(value)}).value;
}

// Erases all members of that name; otherwise an earlier duplicate would come to light in `find`.
bool Json::remove(std::string_view name) {
  return isObject() &&
         std::erase_if(members(), [&](const Member& member) { return member.name == name; }) > 0;
}

size_t Json::size() const { return isArray() ? items().size() : isObject() ? members().size() : 0; }

// The alternative counts, so 1 and 1.0 differ, and so does the order of members.
bool Json::operator==(const Json& other) const { return value_ == other.value_; }

void Json::fail(const char* expected) const {
  // Must follow the order of the alternatives in `value_`, as its index picks the word.
  constexpr const char* kinds[] = {"null",     "true or false", "an integer", "an integer",
                                   "a number", "a text",        "an array",   "an object"};
  throw JsonError(std::string("JSON: expected ") + expected + ", found " + kinds[value_.index()]);
}

void Json::failRange() { throw JsonError("JSON: the number is too large for its place"); }

}  // namespace engine
