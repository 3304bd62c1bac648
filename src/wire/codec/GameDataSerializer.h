// The message types of the protocol and their keys. A key numbers a record class inside the client and never
// travels; on the wire a message is named by its record class.
#pragma once

#include "engine/fields/AnyRecord.h"

#include <span>
#include <string>
#include <string_view>

class GameDataSerializer {
 public:
  using AnyRecord = engine::AnyRecord;

  static std::span<const engine::RecordType* const> knownTypes();  // indexed by key
  static int32_t GetKeyImpl(const engine::RecordType& type);       // -1 for a record that is no message

  // Appends the record's bytes. An unknown key writes and reads nothing; a record of another type than the
  // key's throws.
  static void Serialize(int32_t key, const AnyRecord& object, std::string& writer);
  // Fills the given record, or a new one when there is none, and returns it.
  static AnyRecord Deserialize(int32_t key, const AnyRecord& object, std::string_view reader);

 private:
  static const engine::RecordType* typeOf(int32_t key);
};
