// Records as JSON, by the names of their fields. Save files, page files and the JSON messages hold it.
//
//   std::string text = toJson(*account);
//   AccountData account;
//   fromJson(text, account);
//
// Besides records, whatever a record can hold can be written and read alone: numbers, texts, lists of rows.
// An absent text or record is null, bytes are base64, and 64-bit numbers keep all their digits.
#pragma once

#include "engine/fields/RecordType.h"

#include <string>

namespace engine {

enum class JsonStyle {
  compact,
  indented,  // by two blanks
  shown      // indented and without secrets, for logs
};

std::string toJson(const Field& field, const void* record, JsonStyle style = JsonStyle::compact);
std::string toJson(const RecordType& type, const void* record, JsonStyle style = JsonStyle::compact);

// Unknown names are skipped and missing ones leave their field as it is. Broken JSON, or a value of another
// kind than its field's, throws JsonError.
void fromJson(std::string_view text, const Field& field, void* record);
void fromJson(std::string_view text, const RecordType& type, void* record);

template <class T>
concept HasFields = requires(const T* record) {
  recordType(record);
};

template <class T>
std::string toJson(const T& value, JsonStyle style = JsonStyle::compact) {
  if constexpr (HasFields<T>)
    return toJson(recordType<T>(), &value, style);
  else
    return toJson(detail::makeField<T>("", 1, 0), &value, style);
}

template <class T>
void fromJson(std::string_view text, T& value) {
  if constexpr (HasFields<T>)
    fromJson(text, recordType<T>(), &value);
  else
    fromJson(text, detail::makeField<T>("", 1, 0), &value);
}

}  // namespace engine
