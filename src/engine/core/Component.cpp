/*
 * Turns the switches of a component and its object into hook calls. The wanted running state is
 * compared with the stored one, so a call that changes nothing runs no enabling or disabling hook.
 * Ending bars the component from running again, calls the last hooks and only then makes handles
 * read null.
 */
#include "engine/core/Component.h"

#include "engine/core/Engine.h"
#include "engine/core/Object.h"
#include "engine/core/log.h"

#include <cstdlib>
#include <cxxabi.h>

namespace engine {

Component::~Component() = default;

const std::string& Component::name() const { return object().name(); }

void Component::setEnabled(bool enabled) {
  const bool changed = std::exchange(enabled_, enabled) != enabled;
  updateRunning(object().isActive());
  if (changed && created_) guarded(type().name, [&] { onSwitched(); });
}

void Component::updateRunning(bool objectActive) {
  const bool runs = enabled_ && created_ && objectActive && !ending_;
  if (runs == running_) return;
  // Stored before the hook runs, so a hook that calls `setEnabled` compares against the new state.
  running_ = runs;
  guarded(type().name, [&] { runs ? onEnabled() : onDisabled(); });
  // Asked again, as the hook may have switched the component off.
  if (running_) Engine::get().world.enlist(*this);
}

Running Component::run(Task task) { return object().run(std::move(task)); }

void Component::destroy() { Engine::get().world.doom(*this); }

void Component::destroyNow() {
  if (!life()->alive) return;
  end();
  auto& siblings = object().components_;
  // Searched after the hooks, which may have changed the list.
  for (auto it = siblings.begin(); it != siblings.end(); ++it)
    if (it->get() == this) {
      Engine::get().world.bury(std::move(*it));
      siblings.erase(it);
      return;
    }
}

void Component::end() {
  if (std::exchange(ending_, true)) return;  // no hook switches it on again
  updateRunning(false);
  if (std::exchange(created_, false)) guarded(type().name, [&] { onDestroyed(); });
  expire();
}

std::string typeNameOf(const std::type_info& type) {
  char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
  std::string name = readable ? readable : type.name();
  std::free(readable);
  const std::string own = "engine::";
  // "engine::Camera" becomes "Camera"; "Novel::TextObject" stays whole.
  return name.starts_with(own) ? name.substr(own.size()) : name;
}

}  // namespace engine
