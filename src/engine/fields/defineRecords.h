// Include this before anything else in the one source that shall hold the tables of some records: each RECORD
// line that follows, in the headers included or in the source itself, then makes its table.
#pragma once

#include "engine/fields/RecordType.h"
#include "engine/fields/each.h"

#include <cstddef>

// GCC gives the right offsets; it only notes that the language does not promise them for every struct.
#pragma GCC diagnostic ignored "-Winvalid-offsetof"

#undef RECORD
#undef RECORD_FROM

#define RECORD(T, ...) RECORD_FROM(1, T, __VA_ARGS__)
#define RECORD_FROM(first, T, ...)                                                           \
  const ::engine::RecordType& recordType(const T*) {                                         \
    static constexpr size_t before = (first)-1;                                              \
    static constexpr ::engine::Field fields[] = {FIELDS_EACH(RECORD_FIELD, T, __VA_ARGS__)}; \
    static constexpr ::engine::RecordType type{#T, fields, ::engine::detail::makeRecord<T>}; \
    return type;                                                                             \
  }
#define RECORD_FIELD(T, number, x) \
  ::engine::detail::makeField<decltype(T::x)>(#x, before + (number), offsetof(T, x)),
