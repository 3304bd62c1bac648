// How a value in a template becomes a component's field, and how a field of a clone is made to point into the
// clone. Specialise `Setting` for a type of your own that templates should be able to give.
#pragma once

#include "engine/core/Ref.h"
#include "engine/core/enumerators.h"
#include "engine/json/Json.h"
#include "engine/math/vector.h"

#include <cmath>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

namespace engine {

class Component;
class Object;

// Finds the objects that a template names, seen from the object whose component is being set: "Frame/Title"
// is a child by path, "../Title" goes up first, "." is the object itself. "/Title" starts at the root of the
// template in which the line stands, and in a scene names one of its objects. "Frame#2" means the second of
// an object's components that would do.
class Binder {
 public:
  explicit Binder(Object& self) : self_(self) {}
  Binder(Object& self, Object* top, const std::vector<Object*>& sceneRoots)
      : self_(self), top_(top), sceneRoots_(&sceneRoots) {}

  struct Found {
    Object* object = nullptr;  // null when there is none
    size_t number = 1;         // which of its components
    bool isOutside = false;    // above the template's root, where anything may stand
  };
  Found find(std::string_view path) const;

 private:
  Object* fromTop(std::string_view path) const;

  Object& self_;
  Object* top_ = nullptr;  // none: the line stands in a scene
  const std::vector<Object*>* sceneRoots_ = nullptr;
};

// From the objects and components of a subtree to those of its clone.
using Remap = std::unordered_map<const Tracked*, Tracked*>;

template <class T>
struct Setting {
  static void read(T& field, const Json& json, const Binder&) {
    if constexpr (std::is_same_v<T, bool>)
      field = json.asBool();
    else if constexpr (std::is_enum_v<T>)
      field = enumeration(json);
    else if constexpr (std::is_integral_v<T>)  // a clip may pass between two whole numbers
      field =
          json.isInteger() || !json.isNumber() ? json.as<T>() : Json(std::llround(json.asDouble())).as<T>();
    else if constexpr (std::is_arithmetic_v<T>)
      field = json.as<T>();
    else if constexpr (std::is_same_v<T, Json>)
      field = json;
    else
      field = T(json.asText());
  }
  static void repoint(T&, const Remap&) {}

 private:
  // By its name or by its number.
  static T enumeration(const Json& json) {
    const auto value = json.isText() ? enumerator<T>(json.asText()) : enumerator<T>(json.asInt64());
    if (!value) throw std::invalid_argument("there is no value " + json.write());
    return *value;
  }
};

template <class T>
requires(std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3> || std::is_same_v<T, Vec4>) struct Setting<T> {
  static void read(T& field, const Json& json, const Binder&) {
    for (int i = 0; i < field.length(); ++i)
      field[i] = static_cast<float>(json[static_cast<size_t>(i)].asDouble());
  }
  static void repoint(T&, const Remap&) {}
};

// [r, g, b], [r, g, b, a] from 0 to 1, or "RRGGBB" or "RRGGBBAA".
template <>
struct Setting<Color> {
  static void read(Color& field, const Json& json);
  static void read(Color& field, const Json& json, const Binder&) { read(field, json); }
  static void repoint(Color&, const Remap&) {}
};

// [x, y, width, height]
template <>
struct Setting<Rect> {
  static void read(Rect& field, const Json& json, const Binder&) {
    const auto& parts = json.items();
    field = Rect{parts.at(0).asFloat(), parts.at(1).asFloat(), parts.at(2).asFloat(), parts.at(3).asFloat()};
  }
  static void repoint(Rect&, const Remap&) {}
};

template <class T>
struct Setting<Ref<T>> {
  static Ref<T> from(Object& object, size_t number = 1);
  static void read(Ref<T>& field, const Json& json, const Binder& binder) {
    field = {};
    if (json.isNull()) return;
    const Binder::Found found = binder.find(json.asText());
    if (found.object) field = from(*found.object, found.number);
    if (!field && !found.isOutside) throw std::invalid_argument("there is none at \"" + json.asText() + "\"");
  }
  static void repoint(Ref<T>& field, const Remap& remap) {
    if (auto twin = remap.find(field.get()); field && twin != remap.end())
      field = dynamic_cast<T*>(twin->second);
  }
};

template <class T>
struct Setting<Maybe<T>> : Setting<Ref<T>> {};

template <class T>
struct Setting<std::vector<T>> {
  static void read(std::vector<T>& field, const Json& json, const Binder& binder) {
    field.clear();
    for (const Json& item : json.items()) {
      T value{};
      Setting<T>::read(value, item, binder);
      field.push_back(std::move(value));
    }
  }
  static void repoint(std::vector<T>& field, const Remap& remap) {
    if constexpr (!std::is_same_v<T, bool>)
      for (T& item : field) Setting<T>::repoint(item, remap);
  }
};

}  // namespace engine
