// Reading and writing JSON. Apart from the value itself, whose functions the compiler would inline here into
// false warnings.
#include "engine/json/Json.h"
#include "engine/json/exactNumber.h"
#include "engine/text/text.h"

#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>

namespace engine {
namespace {

// Deep enough for any template, shallow enough for every recursion over a value.
constexpr size_t maxDepth = 256;
// Each takes twenty times as much memory as its letters.
constexpr size_t mostValues = 1 << 20;

// Builds the value from the reader's events. Containers under construction stand on a stack of their own,
// since growing a parent would move them.
class Builder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Builder> {
 public:
  // Keeps a reference to the stream, which must therefore outlive the builder.
  explicit Builder(const rapidjson::MemoryStream& in) : in_(in) {}

  bool Null() { return add(nullptr); }
  bool Bool(bool value) { return add(value); }
  bool Int(int value) { return add(value); }
  bool Uint(unsigned value) { return add(value); }
  bool Int64(int64_t value) { return add(value); }
  bool Uint64(uint64_t value) { return add(value); }
  // The reader reports a number when the stream stands just behind it. In `[1.5,2.5]` the second
  // report comes at offset 8, and the search backwards stops at the comma, so the digits are read
  // again from offset 5.
  bool Double(double value) { return add(exactNumber({in_.begin_, in_.size_}, in_.Tell(), value)); }
  bool String(const char* text, rapidjson::SizeType length, bool) { return add(std::string(text, length)); }
  bool Key(const char* text, rapidjson::SizeType length, bool) {
    // The member starts out as null and `add` fills it with the value that follows. A repeated
    // name makes a second member.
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
    // Returning false makes the reader stop with kParseErrorTermination, which `parse` words as a
    // text too deep or too long. 256 containers may be open at once; the next is refused.
    if (open_.size() == maxDepth) return false;
    open_.push_back(std::move(container));
    return true;
  }
  // The finished container leaves the stack first, so that `add` finds its parent on top, or an
  // empty stack if it was the outermost.
  bool end() {
    Json done = std::move(open_.back());
    open_.pop_back();
    return add(std::move(done));
  }
  bool add(Json value) {
    // Containers count too, once they close; names of members do not.
    if (++count_ > mostValues) return false;
    if (open_.empty()) {
      result_ = std::move(value);
    } else if (open_.back().isObject()) {
      // The last member is the one that `Key` has just opened.
      open_.back().members().back().value = std::move(value);
    } else {
      open_.back().items().push_back(std::move(value));
    }
    return true;
  }

  const rapidjson::MemoryStream& in_;
  std::vector<Json> open_;
  size_t count_ = 0;  // of all values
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
  // Relies on `repairUtf8` returning what `isUtf8` accepts, or this would never end.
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
  // The double serves for the sign alone, which rounding cannot change. Asking `asInt64` instead
  // would throw for numbers from 2^63 up, which have to go out as unsigned.
  return json.asDouble() < 0 ? writer.Int64(json.asInt64()) : writer.Uint64(json.asUInt64());
}

template <class Writer>
std::string written(Writer& writer, rapidjson::StringBuffer& buffer, const Json& json) {
  // What was written before the failure stays in the caller's buffer and is dropped with it.
  // `buffer` must be the one that `writer` writes to.
  if (!writeTo(writer, json)) throw JsonError("JSON has no way to write a number that is not finite");
  return {buffer.GetString(), buffer.GetSize()};
}

}  // namespace

Json Json::parse(std::string_view text) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  // Takes a length, so the text needs no zero at its end.
  rapidjson::MemoryStream stream(text.data(), text.size());
  rapidjson::Reader reader;
  Builder builder(stream);
  // The flag makes invalid UTF-8 in a string an error, where RapidJSON would otherwise let it
  // through.
  rapidjson::ParseResult result = reader.Parse<rapidjson::kParseValidateEncodingFlag>(stream, builder);
  if (result) return std::move(builder.result());
  // Termination comes from a Builder function that returned false, and those do so for the depth
  // and the number of values.
  const char* what = result.Code() == rapidjson::kParseErrorTermination
                         ? "Nested too deeply, or too long."
                         : rapidjson::GetParseError_En(result.Code());
  // The offset is held to the text's length, since `substr` in `place` throws beyond it. It counts
  // from behind a byte-order mark.
  throw JsonError("JSON, " + place(text, std::min(result.Offset(), text.size())) + ": " + what);
}

std::string Json::write() const {
  rapidjson::StringBuffer buffer;
  rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
  return written(writer, buffer, *this);
}

std::string Json::writePretty() const {
  rapidjson::StringBuffer buffer;
  rapidjson::PrettyWriter<rapidjson::StringBuffer> writer(buffer);
  // RapidJSON would indent by four blanks if not told.
  writer.SetIndent(' ', 2);
  return written(writer, buffer, *this);
}

}  // namespace engine
