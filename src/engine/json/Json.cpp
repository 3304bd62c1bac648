#include "engine/json/Json.h"

#include "engine/text/text.h"

#include <charconv>
#include <limits>
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>

namespace engine {
namespace {

// Deep enough for any template, shallow enough for every recursion over a value.
constexpr size_t maxDepth = 256;

// Builds the value from the reader's events. Containers under construction stand on a stack of their own,
// since growing a parent would move them.
class Builder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Builder> {
 public:
  bool Null() { return add(nullptr); }
  bool Bool(bool value) { return add(value); }
  bool Int(int value) { return add(value); }
  bool Uint(unsigned value) { return add(value); }
  bool Int64(int64_t value) { return add(value); }
  bool Uint64(uint64_t value) { return add(value); }
  bool Double(double value) { return add(value); }
  bool String(const char* text, rapidjson::SizeType length, bool) { return add(std::string(text, length)); }
  bool Key(const char* text, rapidjson::SizeType length, bool) {
    open_.back().members().push_back({std::string(text, length), {}});
    return true;
  }
  bool StartObject() { return start(Json::object()); }
  bool StartArray() { return start(Json::array()); }
  bool EndObject(rapidjson::SizeType) { return end(); }
  bool EndArray(rapidjson::SizeType) { return end(); }

  Json& result() { return result_; }

 private:
  bool start(Json container) {
    if (open_.size() == maxDepth) return false;
    open_.push_back(std::move(container));
    return true;
  }
  bool end() {
    Json done = std::move(open_.back());
    open_.pop_back();
    return add(std::move(done));
  }
  bool add(Json value) {
    if (open_.empty()) {
      result_ = std::move(value);
    } else if (open_.back().isObject()) {
      open_.back().members().back().value = std::move(value);
    } else {
      open_.back().items().push_back(std::move(value));
    }
    return true;
  }

  std::vector<Json> open_;
  Json result_;
};

std::string place(std::string_view text, size_t offset) {
  std::string_view before = text.substr(0, offset);
  size_t line = 1 + std::count(before.begin(), before.end(), '\n');
  size_t column = offset - (before.rfind('\n') + 1) + 1;
  return "line " + std::to_string(line) + ", column " + std::to_string(column);
}

// A broken text is repaired, since nobody could read the file or message that holds it.
template <class Writer>
bool writeText(Writer& writer, const std::string& text, bool isName) {
  if (!isUtf8(text)) return writeText(writer, repairUtf8(text), isName);
  auto length = static_cast<rapidjson::SizeType>(text.size());
  return isName ? writer.Key(text.data(), length) : writer.String(text.data(), length);
}

template <class Writer>
bool writeTo(Writer& writer, const Json& json) {
  if (json.isNull()) return writer.Null();
  if (json.isBool()) return writer.Bool(json.asBool());
  if (json.isText()) return writeText(writer, json.asText(), false);
  if (json.isArray()) {
    writer.StartArray();
    for (const Json& item : json.items())
      if (!writeTo(writer, item)) return false;
    return writer.EndArray();
  }
  if (json.isObject()) {
    writer.StartObject();
    for (const Json::Member& member : json.members()) {
      writeText(writer, member.name, true);
      if (!writeTo(writer, member.value)) return false;
    }
    return writer.EndObject();
  }
  if (!json.isInteger()) return writer.Double(json.asDouble());
  return json.asDouble() < 0 ? writer.Int64(json.asInt64()) : writer.Uint64(json.asUInt64());
}

template <class Writer>
std::string written(Writer& writer, rapidjson::StringBuffer& buffer, const Json& json) {
  if (!writeTo(writer, json)) throw JsonError("JSON has no way to write a number that is not finite");
  return {buffer.GetString(), buffer.GetSize()};
}

}  // namespace

Json Json::parse(std::string_view text) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  rapidjson::MemoryStream stream(text.data(), text.size());
  rapidjson::Reader reader;
  Builder builder;
  constexpr unsigned flags = rapidjson::kParseFullPrecisionFlag | rapidjson::kParseValidateEncodingFlag;
  rapidjson::ParseResult result = reader.Parse<flags>(stream, builder);
  if (result) return std::move(builder.result());
  const char* what = result.Code() == rapidjson::kParseErrorTermination
                         ? "Nested too deeply."
                         : rapidjson::GetParseError_En(result.Code());
  throw JsonError("JSON, " + place(text, std::min(result.Offset(), text.size())) + ": " + what);
}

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

int64_t Json::asInt64() const {
  if (auto* value = std::get_if<int64_t>(&value_)) return *value;
  if (std::holds_alternative<uint64_t>(value_)) failRange();
  auto* number = std::get_if<double>(&value_);
  if (!number || *number != std::floor(*number)) fail("an integer");
  if (!(*number >= -0x1p63 && *number < 0x1p63)) failRange();
  return static_cast<int64_t>(*number);
}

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

const Json* Json::find(std::string_view name) const {
  if (!isObject()) return nullptr;
  const Members& all = members();
  auto found =
      std::find_if(all.rbegin(), all.rend(), [&](const Member& member) { return member.name == name; });
  return found == all.rend() ? nullptr : &found->value;
}

const Json& Json::operator[](std::string_view name) const {
  members();
  if (const Json* value = find(name)) return *value;
  throw JsonError("JSON: no member \"" + std::string(name) + "\"");
}

Json& Json::set(std::string_view name, Json value) {
  if (isNull()) value_ = Members{};
  if (auto* present = const_cast<Json*>(find(name))) return *present = std::move(value);
  return members().emplace_back(Member{std::string(name), std::move(value)}).value;
}

bool Json::remove(std::string_view name) {
  return isObject() &&
         std::erase_if(members(), [&](const Member& member) { return member.name == name; }) > 0;
}

size_t Json::size() const { return isArray() ? items().size() : isObject() ? members().size() : 0; }

std::string Json::write() const {
  rapidjson::StringBuffer buffer;
  rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
  return written(writer, buffer, *this);
}

std::string Json::writePretty() const {
  rapidjson::StringBuffer buffer;
  rapidjson::PrettyWriter<rapidjson::StringBuffer> writer(buffer);
  writer.SetIndent(' ', 2);
  return written(writer, buffer, *this);
}

bool Json::operator==(const Json& other) const { return value_ == other.value_; }

void Json::fail(const char* expected) const {
  constexpr const char* kinds[] = {"null",     "true or false", "an integer", "an integer",
                                   "a number", "a text",        "an array",   "an object"};
  throw JsonError(std::string("JSON: expected ") + expected + ", found " + kinds[value_.index()]);
}

void Json::failRange() { throw JsonError("JSON: the number is too large for its place"); }

}  // namespace engine
