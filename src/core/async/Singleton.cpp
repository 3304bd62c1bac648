/*
 * Does the work of the manager bases that needs no template: finds or makes the component, logs
 * refusals and keeps the resets to run when an engine ends.
 */
#include "core/async/Singleton.h"

#include "core/Debug.h"
#include "engine/core/Engine.h"

namespace singletons {
namespace {

struct EngineEnd {
  std::vector<void (*)()> calls;
  ~EngineEnd() {
    for (auto call : calls) call();
  }
};

}  // namespace

void atEngineEnd(void (*call)()) {
  // With no engine there is no end to wait for, so the call is dropped.
  if (engine::Engine::exists()) engine::module<EngineEnd>().calls.push_back(call);
}

Component* findOrMake(const engine::ComponentType& type) {
  Component* found = nullptr;
  for (const auto& component : engine::Engine::get().world.findComponents<Component>()) {
    if (!type.is(*component)) continue;
    if (found) {
      Debug::LogError(
          "[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopening "
          "the scene might fix it.");
      // One duplicate is enough for the error; the first one found is still returned.
      break;
    }
    found = component.get();
  }
  if (found) return found;

  Ref<Object> object = Object::make("(singleton) " + type.name);
  object->surviveSceneChange();
  // Creation may ask for the instance again, which is why Singleton::obtain checks wasRegistered
  // once more after this returns.
  return &object->add(type);
}

void warnAlreadyDestroyed(const engine::ComponentType& type) {
  Debug::LogWarning("[Singleton] Instance '", type.name,
                    "' already destroyed on application quit. Won't create again - returning null.");
}

void warnSecond(const std::string& objectName) { Debug::LogWarning(objectName, " is Singleton"); }

}  // namespace singletons
