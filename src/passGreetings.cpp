#include "passGreetings.h"

#include "app/KilnInternalAuto.h"
#include "rewards/giftbox/LoginPrizePanel.h"
#include "rewards/giftbox/NewbiePrizePanel.h"

bool passGreetings() {
  if (const auto firstWeek = NewbiePrizePanel::instance)
    return firstWeek->onGetClick(), true;  // what is not claimed comes again
  if (LoginPrizePanel::instance) return LoginPrizePanel::RemovePanel(), true;
  return KilnInternalAuto::killMsgbox();
}
