// A record whose type is known only while the client runs.
#pragma once

#include "engine/fields/RecordType.h"

#include <stdexcept>
#include <string>

namespace engine {

class AnyRecord {
 public:
  AnyRecord() = default;  // none
  AnyRecord(std::nullptr_t) {}
  AnyRecord(const RecordType& type, Handle record) : type_(&type), record_(std::move(record)) {}
  template <class T>
  AnyRecord(const Ptr<T>& record) : AnyRecord(recordType<T>(), record) {}

  explicit operator bool() const { return static_cast<bool>(record_); }
  const RecordType* type() const { return type_; }  // null for none

  // The record as one of that type: null if there is none; one of another type throws.
  const Handle& as(const RecordType& type) const {
    if (record_ && type_ != &type)
      throw std::invalid_argument(std::string(type_->name) + " is no " + std::string(type.name));
    return record_;
  }
  template <class T>
  Ptr<T> as() const {
    return Ptr<T>(as(recordType<T>()));
  }

 private:
  const RecordType* type_ = nullptr;
  Handle record_;
};

}  // namespace engine
