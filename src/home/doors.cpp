/*
 * Leaves the main menu for a screen: leaveForWith checks that the screen exists, foresees it and
 * hides the menu, and enter opens it once HidePanel calls back.
 */
#include "home/doors.h"

#include "engine/ui/foresee.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "ui/panels/screens.h"

namespace {

void enter(const Door& door, std::vector<Payload> given) {
  Object* host = screens::home();
  // The callback may run later, when home is gone.
  if (!host) return;
  if (const auto background = HomeBG::instance) {
    if (door.background) background->changeBG(door.background);
    if (door.noBlackMask) background->setMask(false);
    if (door.missionMask) background->setMissionMask(true);
  }
  const auto screen = screens::openWith(door.screen, *host, std::move(given));
  if (!screen) return HomeMenu::ShowPanel();
  if (door.then) door.then(*screen);
}

}  // namespace

bool leaveForWith(Door door, std::vector<Payload> given) {
  if (!screens::has(door.screen)) {
    if (!HomeMenu::isShown()) HomeMenu::ShowPanel();
    return false;
  }
  screens::foresee(door.screen);
  if (door.background) engine::foresee("pictures", HomeBG::pathOf(door.background));
  // Door holds a view and a bare pointer, so both texts must last until this callback runs, as
  // literals do.
  HomeMenu::HidePanel([door = std::move(door), given = std::move(given)] { enter(door, given); });
  return true;
}
