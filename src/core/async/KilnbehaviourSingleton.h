// The base of a manager that comes with a scene and registers itself; it then survives scene changes. A
// second one destroys its object.
#pragma once

#include "core/async/OptimaizeKilnbehaviour.h"
#include "core/async/Singleton.h"

template <class T>
class KilnbehaviourSingleton : public OptimaizeKilnbehaviour {
 public:
  static const Ref<T>& Instance() { return _instance; }  // null until a scene brings one
  static void setInstance(Ref<T> instance) { _instance = std::move(instance); }

  void onCreated() override {
    if (_instance) {
      singletons::warnSecond(name());
      return object().destroy();
    }
    _instance = dynamic_cast<T*>(this);
    SingletonAwake();
    object().surviveSceneChange();
  }
  virtual void SingletonAwake() {}

 private:
  static inline Ref<T> _instance;
};
