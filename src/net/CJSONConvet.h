// JSON texts from values and back: records, whatever a record can hold, and engine::Json.
//
// Reading never throws. What is broken is logged and reads as the type's empty value: 0, false, a null Ptr.
#pragma once

#include "core/Debug.h"
#include "engine/fields/AnyRecord.h"
#include "engine/fields/json.h"
#include "engine/json/Json.h"

class CJSONConvet {
 public:
  template <class T>
  static std::string SerializeObject(const T& val) {
    if constexpr (std::is_same_v<T, engine::Json>)
      return val.writePretty();
    else
      return engine::toJson(val, engine::JsonStyle::indented);
  }

  // Ask for a record as Ptr<AccountData>.
  template <class T>
  static T DeserializeObject(std::string_view jsonstr) {
    return readOr<T>("JSON DeserializeObject ERR:", [&] {
      T value{};
      engine::fromJson(jsonstr, value);
      return value;
    });
  }
  static engine::AnyRecord DeserializeObject(std::string_view jsonstr, const engine::RecordType& tp);

  // Null for what is no object, or no array.
  static engine::Json ObjectParse(std::string_view jsonstr);
  static engine::Json ArrayParse(std::string_view jsonstr);

 private:
  template <class T, class F>
  static T readOr(const char* complaint, F read) {
    try {
      return read();
    } catch (const std::exception& error) {
      Debug::LogError(complaint, error.what());
      return T{};
    }
  }
};
