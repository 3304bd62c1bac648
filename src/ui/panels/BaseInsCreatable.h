// The base of what there is once at a time: a newer one takes the place of the one before.
#pragma once

#include "ui/panels/BaseCreatable.h"

template <class T>
class BaseInsCreatable : public BaseCreatable<T> {
 public:
  static inline Ref<T> instance;  // null once it is destroyed

 protected:
  void init() override {
    if (instance && &instance->object() != &this->object()) instance->object().destroy();
    instance = static_cast<T*>(this);
    BaseCreatable<T>::init();
  }
};
