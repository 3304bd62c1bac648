// A live list or map that the store shares with whoever asks for it.
//
// It shows every later merge, and it stays usable after a logout has destroyed the store, so that a screen
// may keep it and walk it at any time. One that the server has not sent yet may be null; it walks as an empty
// one.
#pragma once

#include "core/prelude.h"

#include <memory>
#include <type_traits>

template <class C>
class Live {
 public:
  Live() : held_(std::make_shared<C>()) {}
  Live(std::nullptr_t) {}
  Live(std::shared_ptr<C> held) : held_(std::move(held)) {}

  explicit operator bool() const { return held_ != nullptr; }
  C* get() const { return held_.get(); }
  C* operator->() const { return held_.operator->(); }
  C& operator*() const { return *held_; }

  auto begin() const { return held_ ? held_->begin() : decltype(held_->begin())(); }
  auto end() const { return held_ ? held_->end() : decltype(held_->end())(); }
  size_t size() const { return held_ ? held_->size() : 0; }
  bool empty() const { return size() == 0; }

 private:
  Ptr<C> held_;
};

template <class Row>
class Rows : public Live<List<Row>> {
 public:
  using Live<List<Row>>::Live;

  // The first row that has this value in that field, or meets the condition; null when there is none.
  //   store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID)
  template <class Value>
  Ptr<Row> first(Value Row::*field, const std::type_identity_t<Value>& value) const {
    return first([&](const Row& row) { return row.*field == value; });
  }
  template <class Condition>
  Ptr<Row> first(Condition condition) const {
    for (const Ptr<Row>& row : *this)
      if (condition(*row)) return row;
    return nullptr;
  }
};

// Rows of one group, with the version at which the server sent them.
template <class T>
struct Versioned {
  int64_t version = 0;
  Rows<T> rows;
};
