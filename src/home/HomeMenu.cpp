/*
 * Hides the main menu for other screens and brings it back, through the shared instance, whose
 * comeBack and leave do the work.
 */
#include "home/HomeMenu.h"

#include "home/doors.h"

void HomeMenu::ShowPanel() {
  // Off while it is asked: what it opens may bring the menu back after all.
  if (auto hook = std::exchange(PreShowPanelHook, nullptr)) {
    if (hook()) return;
    // A hook that declined is kept for the next return, unless it set a new one while it ran; one
    // that answered true is spent.
    if (!PreShowPanelHook) PreShowPanelHook = std::move(hook);
  }
  if (instance) instance->comeBack();
}

void HomeMenu::HidePanel(std::function<void()> finishCB) {
  if (isShown())
    instance->leave(std::move(finishCB));
  else if (finishCB)
    finishCB();
}

LCB HomeMenu::HidePanel() {
  const auto hidden = LCB::make();
  HidePanel([hidden] { hidden->Trigger(); });
  return hidden;
}

void HomeMenu::goToMission(int32_t questID, bool isPilot) {
  leaveFor({.screen = "MissionPanel", .background = "chapterbg01", .noBlackMask = true, .missionMask = true},
           questID, isPilot, true);
}

void HomeMenu::GoAssmeblyUnit(int64_t uid) {
  leaveFor({.screen = "AssemblyPanel",
            .background = "Base",
            .noBlackMask = true,
            .then = [uid](Component& garage) { garage.object().send("chooseRobot", engine::Json(uid)); }},
           false);
}
