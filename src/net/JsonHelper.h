// JSON for values of any kind, for readers that take nothing but objects: a value that is no record is
// wrapped in an object with one member.
#pragma once

#include "net/CJSONConvet.h"

struct JsonHelper {
  // A record around a value, to write it or to read what was written: DeserializeObject<Ptr<Wrapper<int>>>.
  template <class T>
  struct Wrapper {
    T wrapedArray{};

    const T& getList() const { return wrapedArray; }
    void setList(T obj) { wrapedArray = std::move(obj); }

    friend const engine::RecordType& recordType(const Wrapper*) {
      static constexpr engine::Field fields[]{engine::detail::makeField<T>("wrapedArray", 1, 0)};
      static constexpr engine::RecordType type{"Wrapper", fields, engine::detail::makeRecord<Wrapper>};
      return type;
    }
  };
  template <class T>
  using ListWrapper = Wrapper<std::vector<T>>;  // of records: Wrapper<List<T>>

  template <class T>
  static std::string ToJson(const T& obj) {
    if constexpr (engine::HasFields<T>)
      return CJSONConvet::SerializeObject(obj);
    else
      return CJSONConvet::SerializeObject(Wrapper<T>{obj});
  }
  // Reads the bare value, as it stands inside a wrapping.
  template <class T>
  static T FromJson(std::string_view json) {
    return CJSONConvet::DeserializeObject<T>(json);
  }
};
