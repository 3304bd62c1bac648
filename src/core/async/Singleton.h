// The base of the managers that exist once and live across scene changes:
//
//   class HelpDelayer : public Singleton<HelpDelayer> { ... };
//   HelpDelayer::Instance()->DelayDo(0.3f, [] { ... });
//
// The first `Instance` finds the manager in a loaded scene or makes it, on an object of its own that survives
// scene changes. Once it is destroyed `Instance` stays null, so that nobody revives a manager while the
// client quits; `UnInstatce` allows a new one.
#pragma once

#include "core/prelude.h"

template <class T>
class Singleton : public Component {
 public:
  // A reference, so that a call through it costs no more than a look at whether the manager is alive.
  static const Ref<T>& Instance() {
    if (!_instance) obtain();
    return _instance;
  }
  static void UnInstatce();

 private:
  static void obtain();
  static void forget();

  static inline Ref<T> _instance;
  static inline bool wasRegistered = false;
};

// The parts that do not depend on the manager's type.
namespace singletons {
Component* findOrMake(const engine::ComponentType& type);
void warnAlreadyDestroyed(const engine::ComponentType& type);
void warnSecond(const std::string& objectName);
void atEngineEnd(void (*call)());  // the next engine starts afresh
}  // namespace singletons

template <class T>
void Singleton<T>::obtain() {
  const auto& type = engine::ComponentType::of<T>();
  if (wasRegistered) return singletons::warnAlreadyDestroyed(type);
  Component* found = singletons::findOrMake(type);
  if (wasRegistered) return;  // its own creation asked for it
  _instance = dynamic_cast<T*>(found);
  wasRegistered = true;
  singletons::atEngineEnd(&Singleton::forget);
}

template <class T>
void Singleton<T>::UnInstatce() {
  if (_instance) _instance->destroyNow();
  forget();
}

template <class T>
void Singleton<T>::forget() {
  _instance = nullptr;
  wasRegistered = false;
}
