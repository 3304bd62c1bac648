/*
 * Runs each parse inside readOr, so that a broken text or the wrong kind of value ends as a log
 * line and an empty result.
 */
#include "net/CJSONConvet.h"

using engine::Json;

engine::AnyRecord CJSONConvet::DeserializeObject(std::string_view jsonstr, const engine::RecordType& tp) {
  return readOr<engine::AnyRecord>("JSON DeserializeObject ERR:", [&] {
    const engine::Handle record = tp.make();
    engine::fromJson(jsonstr, tp, record.address());
    return engine::AnyRecord(tp, record);
  });
}

Json CJSONConvet::ObjectParse(std::string_view jsonstr) {
  return readOr<Json>("JSON ObjectParse ERR:", [&] {
    Json parsed = Json::parse(jsonstr);
    parsed.members();  // throws for anything but an object
    return parsed;
  });
}

Json CJSONConvet::ArrayParse(std::string_view jsonstr) {
  return readOr<Json>("JSON Parse ERR:", [&] {
    Json parsed = Json::parse(jsonstr);
    // Throws for anything but an array, which readOr turns into null.
    parsed.items();
    return parsed;
  });
}
