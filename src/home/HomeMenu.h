// The main menu as the screens know it that open before it: they hide it and bring it back.
//
//   HomeMenu::HidePanel([] { ... });  // then opens the screen; see home/doors.h
//   HomeMenu::ShowPanel();            // when the screen has closed
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/prelude.h"

#include <functional>

class HomeMenu : public Component {
 public:
  static inline Ref<HomeMenu> instance;
  static constexpr int32_t LIMIT_LV = 10;     // opens the guild and the choice of a nation
  static constexpr float LoadingTime = 0.5f;  // seconds

  static inline bool PassThoughOnly = false;  // the next time it comes back, nothing greets the player
  // Asked once when the menu is to come back. True: something else comes in its place.
  static inline std::function<bool()> PreShowPanelHook;

  static bool isShown() { return instance && instance->object().isActive(); }
  static void ShowPanel();
  static void HidePanel(std::function<void()> finishCB);  // at once when it is not shown
  static LCB HidePanel();
  static void goToMission(int32_t questID, bool isPilot);
  static void GoAssmeblyUnit(int64_t uid);

 private:
  virtual void comeBack() = 0;
  virtual void leave(std::function<void()> finishCB) = 0;
};
