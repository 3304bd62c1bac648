/*
 * Keeps a table from names to the functions of each screen, and passes calls on to them, so that
 * callers need not include the screen's class. The table fills through add() during static
 * initialization; later calls look a name up and do without what is not there. Only opening logs
 * an unknown name.
 */
#include "ui/panels/screens.h"

#include "engine/core/log.h"
#include "engine/ui/foresee.h"
#include "ui/panels/Returning.h"

#include <map>

namespace screens {
namespace {

// Filled while the program starts.
std::map<std::string_view, Screen>& all() {
  // Made on first use, since the SCREEN lines of other sources may run before the statics of this
  // one.
  static std::map<std::string_view, Screen> screens;
  return screens;
}

const Screen* find(std::string_view name) {
  const auto found = all().find(name);
  return found == all().end() ? nullptr : &found->second;
}

}  // namespace

// The first screen of a name stays; a second one is dropped and gives false. The key is a view, so
// the name must outlive the table, as the literal from SCREEN does.
bool add(Screen screen) { return all().emplace(screen.name, screen).second; }

bool has(std::string_view name) { return find(name) != nullptr; }

Ref<Component> openWith(std::string_view name, Object& parent, std::vector<Payload> given) {
  Ref<Component> opened;
  if (const Screen* screen = find(name); screen && screen->open)
    engine::guarded("the screen " + std::string(name), [&] { opened = screen->open(parent, given); });
  else
    engine::logError("there is no screen " + std::string(name));
  return opened;
}

void foresee(std::string_view name) {
  if (const Screen* screen = find(name); screen && screen->look) engine::foresee("templates", screen->look);
}

void returnTo(const Ref<Component>& screen, std::function<void()> returnAction) {
  // A null screen, or one that is not Returning, is passed over and the action dropped.
  if (auto* returning = dynamic_cast<Returning*>(screen.get()))
    returning->returnAction = std::move(returnAction);
}

Ref<Component> shown(std::string_view name) {
  const Screen* screen = find(name);
  return screen ? screen->shown() : nullptr;
}

void show(std::string_view name) {
  if (const Screen* screen = find(name); screen && screen->show) screen->show();
}

void close(std::string_view name) {
  if (const Screen* screen = find(name)) screen->close();
}

Object* home() {
  const Ref<Component> menu = shown("MenuPanel");
  return menu ? menu->object().parent() : nullptr;
}

}  // namespace screens
