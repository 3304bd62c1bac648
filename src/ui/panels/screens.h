// The screens by name, for those who open what another part of the game has built.
//
//   SCREEN(GroupPanel, int32_t)   // in its source: the types are those that Create takes after the parent
//
//   if (screens::has("GroupPanel"))  // ask before anything closes for it
//     HomeMenu::HidePanel([host] { screens::open("GroupPanel", *host, 1); });
//
// A screen is a class with a static `instance` and `RemovePanel()`, and mostly `Create(parent, ...)` and
// `ShowPanel()`, such as every BaseUIPanel.
#pragma once

#include "core/async/payload.h"
#include "core/prelude.h"

#include <functional>
#include <string_view>
#include <vector>

namespace screens {

bool has(std::string_view name);

// A name that nobody has registered is logged, and the result is null; so are wrong values for `Create`.
Ref<Component> openWith(std::string_view name, Object& parent, std::vector<Payload> given);
template <class... Given>
Ref<Component> open(std::string_view name, Object& parent, Given&&... given) {
  return openWith(name, parent, std::vector<Payload>{Payload(std::forward<Given>(given))...});
}
// Has its pictures made ready while the player still sees what he leaves for it.
void foresee(std::string_view name);
// Runs when that screen has closed, in place of what it does then by itself.
void returnTo(const Ref<Component>& screen, std::function<void()> returnAction);

Ref<Component> shown(std::string_view name);  // the open one, or null
void show(std::string_view name);             // brings the open one back, if it is hidden
void close(std::string_view name);

// Under which the screens of the home scene stand; null in other scenes.
Object* home();

struct Screen {
  std::string_view name;
  Ref<Component> (*open)(Object& parent, std::vector<Payload>& given);
  Component* (*shown)();
  void (*show)();  // may be null, as `open`
  void (*close)();
  const char* look = nullptr;  // its template
};
bool add(Screen screen);

template <class T, class... Given>
Screen describe(std::string_view name) {
  Screen screen{name, nullptr, [] { return static_cast<Component*>(T::instance.get()); }, nullptr,
                [] { T::RemovePanel(); }};
  if constexpr (requires(Object & parent, Given... given) { T::Create(parent, given...); })
    screen.open = [](Object& parent, std::vector<Payload>& given) -> Ref<Component> {
      if (given.size() != sizeof...(Given)) throw std::invalid_argument("another number of values is needed");
      return [&]<size_t... index>(std::index_sequence<index...>) {
        return Ref<T>(T::Create(parent, payloadAs<Given>(given[index].value)...));
      }
      (std::index_sequence_for<Given...>());
    };
  if constexpr (requires { T::prefabPath; }) screen.look = T::prefabPath;
  if constexpr (requires { T::ShowPanel(); }) screen.show = [] { T::ShowPanel(); };
  return screen;
}

}  // namespace screens

#define SCREEN(T, ...)                           \
  [[maybe_unused]] static const bool screen##T = \
      screens::add(screens::describe<T __VA_OPT__(, ) __VA_ARGS__>(#T));
