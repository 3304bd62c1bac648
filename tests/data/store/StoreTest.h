// A store of its own for each test, on a clock that stands still, and a diary of the events that it raised.
#pragma once

#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/deviceTime.h"
#include "wire/player/account.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

class StoreTest : public testing::Test, public engine::Tracked {
 protected:
  // For the device and, until it says otherwise, for the server.
  static constexpr int64_t now = 1'700'000'000;
  static constexpr int64_t ownUID = 7;

  engine::ManualClock clock{engine::DateTime::fromUnixSeconds(now)};
  engine::Engine engine{CONTENT_DIR};
  Ref<DataManager> store = DataManager::instance();
  std::vector<std::string> raised;

  StoreTest() { DataManager::SetServerTime(now); }

  void logIn() { store->UpdateAccountData(make<AccountData>({.UID = ownUID, .LV = 9})); }

  template <class... Args>
  void follow(Event<Args...>& event, std::string name) {
    event.add(this, [this, name](Args...) { raised.push_back(name); });
  }
};

// Rows by the value of a field, in order.
template <class T, class Value>
std::vector<Value> valuesOf(const Rows<T>& rows, Value T::*field) {
  std::vector<Value> values;
  for (const auto& row : rows) values.push_back((*row).*field);
  return values;
}
