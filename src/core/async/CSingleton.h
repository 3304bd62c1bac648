// The base of plain objects that exist once, made when first asked for: the CSV tables and their like.
#pragma once

#include "core/async/Singleton.h"

#include <memory>

template <class T>
class CSingleton {
 public:
  static T* Instance() {
    if (!_instance) {
      _instance = std::make_unique<T>();
      singletons::atEngineEnd([] { _instance.reset(); });
    }
    return _instance.get();
  }

 private:
  static inline std::unique_ptr<T> _instance;
};
