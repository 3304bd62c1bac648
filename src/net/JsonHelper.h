// JSON for values of any kind, for readers that take nothing but objects: a value that is no record is
// wrapped in an object with one member.
#pragma once

#include "net/CJSONConvet.h"

struct JsonHelper {
  template <class T>
  static std::string ToJson(const T& obj) {
    if constexpr (engine::HasFields<T>)
      return CJSONConvet::SerializeObject(obj);
    else
      return "{\"wrapedArray\": " + CJSONConvet::SerializeObject(obj) + "}";
  }
  // Reads the bare value, as it stands inside a wrapping.
  template <class T>
  static T FromJson(std::string_view json) {
    return CJSONConvet::DeserializeObject<T>(json);
  }
};
