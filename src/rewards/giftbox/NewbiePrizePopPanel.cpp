/*
 * Lists the login missions of one day as prizes: setup picks the day, and the row callback turns
 * each mission into an icon with its own long press.
 */
#include "rewards/giftbox/NewbiePrizePopPanel.h"

#include "assets/ButtonAddSound.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rules/AchievementCommon.h"
#include "ui/widgets/captions.h"
#include "wire/master/stories.h"

COMPONENT(NewbiePrizePopPanel, TitleCaption, inlist, closeButton)

void NewbiePrizePopPanel::OninitDo() {
  caption(TitleCaption, "[20571A]");
  inlist->rows<ButtonGiftItem>(
      "prefabs/LoginPrize/OneDayPrize", [this](ButtonGiftItem& prize, const Ptr<MissionDS>& mission) {
        // A row without a mission is drawn as an empty slot.
        if (!mission) return prize.setNull();
        prize.SetIcon(mission->RewardType, mission->RewardID, mission->RewardValue, true, false);
        prize.onLongPressCB = [this, &prize] {
          prize.CommonLongPressAction(*object().parent(), &HidePanel, &ShowPanel, nullptr, true);
        };
      });
}

void NewbiePrizePopPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(closeButton)->clicked.add(this, [this] {
    removeThis();
    anyPanelAction->Trigger(close);
  });
}

void NewbiePrizePopPanel::setup(int32_t day) {
  // Callers count days from 0 and the missions from 1: day 0 asks for those of day 1.
  inlist->InitTableViewShortCut(AchievementCommon::getDayLoginMission(day + 1));
}
