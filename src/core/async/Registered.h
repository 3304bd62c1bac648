// The base of the managers that register themselves: the first one created stays and survives scene changes,
// a second one destroys its object.
//
// A scene may bring the manager, or `obtain` makes it when it is first asked for. Other than with Singleton,
// another one may follow once it is destroyed.
#pragma once

#include "core/async/Singleton.h"

template <class T, class Base = Component>
class Registered : public Base {
 public:
  void onCreated() override {
    if (_instance) {
      singletons::warnSecond(this->name());
      return this->object().destroy();
    }
    _instance = static_cast<T*>(this);
    this->object().surviveSceneChange();
    onRegistered();
  }
  void onDestroyed() override {
    if (_instance.get() == this) _instance = nullptr;
  }

 protected:
  virtual void onRegistered() {}

  static const Ref<T>& obtain() {
    if (!_instance) Object::make(engine::ComponentType::of<T>().name)->template add<T>();
    return _instance;
  }

  static inline Ref<T> _instance;  // null while there is none
};
