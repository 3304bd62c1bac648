// The plug-in layer's own singleton base: a plain object, made when first used, which lives as long as the
// program.
#pragma once

namespace plugin {

template <class T>
class Singleton {
 public:
  static T* Instance() {
    static T _instance;
    return &_instance;
  }
};

}  // namespace plugin
