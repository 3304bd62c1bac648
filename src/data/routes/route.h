// The lines of which the table of message keys is made: a key, and where its record goes.
#pragma once

#include "data/store/DataManager.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBSimpleHandle.h"

namespace detail {

template <class F>
struct TakenRecord;
template <class C, class T>
struct TakenRecord<void (C::*)(const Ptr<T>&) const> {
  using Type = T;
};

}  // namespace detail

// To a function that takes a `const Ptr<T>&`.
template <class F>
void route(const char* key, F handler) {
  using T = typename detail::TakenRecord<decltype(&F::operator())>::Type;
  NetworkManager::AddPacketCallBack(key, std::make_unique<CBSimpleHandle<T>>(std::move(handler)));
}

// To one operation of the store.
template <class Part, class T>
void store(const char* key, void (Part::*update)(Ptr<T>)) {
  route(key, [update](const Ptr<T>& record) { ((*DataManager::instance()).*update)(record); });
}

// To the subscribers of a reply event.
template <class T>
void reply(const char* key, void (*raise)(Ptr<T>)) {
  route(key, [raise](const Ptr<T>& record) { raise(record); });
}
