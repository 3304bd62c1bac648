// The base of a manager that comes with a scene and registers itself. See Registered.
#pragma once

#include "core/async/OptimaizeKilnbehaviour.h"
#include "core/async/Registered.h"

template <class T>
class KilnbehaviourSingleton : public Registered<T, OptimaizeKilnbehaviour> {
 public:
  static const Ref<T>& Instance() {
    return KilnbehaviourSingleton::_instance;
  }  // null until a scene brings one
  static void setInstance(Ref<T> instance) { KilnbehaviourSingleton::_instance = std::move(instance); }

  virtual void SingletonAwake() {}

 protected:
  void onRegistered() override { SingletonAwake(); }
};
