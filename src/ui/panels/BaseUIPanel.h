// The base of screens: each is there once, slides out and in with the tweens of its HelpTweener, and leads on
// when it closes.
//
//   MailPanel::Create(*host)->returnAction = [] { GiftPanel::ShowPanel(); };
//
// The static operations act on the open screen and do nothing when there is none.
#pragma once

#include "core/async/HelpDelayer.h"
#include "ui/panels/BaseInsCreatable.h"
#include "ui/panels/PanelExit.h"
#include "ui/panels/Returning.h"
#include "ui/panels/screens.h"

#include <map>

template <class T>
class BaseUIPanel : public BaseInsCreatable<T>, public Returning {
 public:
  using BaseInsCreatable<T>::instance;
  std::map<std::string, int> allInterval;  // the ids of its timers

  static void ShowPanel() {
    if (instance) PanelExit::show(instance->object());
  }
  static void HidePanel() {
    if (instance) PanelExit::hide(instance->object());
  }
  // For good: `returnAction`, or else `noretActionDo`, says what comes next. At once there is room for a new
  // one.
  static void RemovePanel() {
    if (const Ref<T> closing = std::exchange(instance, nullptr))
      PanelExit::close(closing->object(), [panel = closing.get()] { panel->goBack(); });
  }
  static void HidePanelM() { RemovePanel(); }  // for HomeStatus::MenuEvent
  // For a screen's own buttons: while it closes, `instance` may be the next one.
  void removeThis() {
    if (instance.get() == static_cast<T*>(this)) RemovePanel();
  }
  // Gives way to another screen, known by name, until that has closed. False: it cannot be opened, and this
  // one stays.
  template <class... Given>
  bool visit(std::string_view screen, Given&&... given) {
    if (!screens::has(screen)) return false;
    HidePanel();
    const auto opened = screens::open(screen, *this->object().parent(), std::forward<Given>(given)...);
    opened ? screens::returnTo(opened, &ShowPanel) : ShowPanel();
    return static_cast<bool>(opened);
  }

 protected:
  // Every `times` seconds of game time, until the screen goes. The name's former timer ends.
  void setInterval(const std::string& timerName, float times, std::function<void()> actCB) {
    int& id = allInterval[timerName];
    HelpDelayer::Instance()->StopTimeInterval(id);
    id = HelpDelayer::Instance()->SetTimeInterval_Safe(times, this, std::move(actCB));
  }
  // Once, as soon as the screen is seen; looks every `dt` seconds.
  void DelayDoActivOnlyFunc(std::function<void()> setupMailList, float dt) {
    HelpDelayer::Instance()->SafeDelayDo(this, dt, [this, setupMailList = std::move(setupMailList), dt] {
      this->object().isActive() ? setupMailList() : DelayDoActivOnlyFunc(setupMailList, dt);
    });
  }
};
