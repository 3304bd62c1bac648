// An operation that a template names: the object it is called on, the operation, and what it is given.
//
//   "onClick": [{"target": "..", "call": "OnClose"}, {"target": "/Sound", "call": "play", "argument":
//   "click"}]
#pragma once

#include "engine/core/Object.h"

namespace engine {

struct Call {
  Ref<Object> target;
  std::string operation;
  Json argument;

  void run() const {
    if (target) target->send(operation, argument);
  }
};

template <>
struct Setting<Call> {
  static void read(Call& field, const Json& json, const Binder& binder) {
    Setting<Ref<Object>>::read(field.target, json.get("target", "."), binder);
    field.operation = json["call"].asText();
    if (const Json* argument = json.find("argument")) field.argument = *argument;
  }
  static void repoint(Call& field, const Remap& remap) { Setting<Ref<Object>>::repoint(field.target, remap); }
};

}  // namespace engine
