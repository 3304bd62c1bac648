/*
 * Shows one mail as a row of the gift box, or a notice when there is none. setup fills the row and
 * may run again with another mail, so it resets what the last one left behind. A timer then calls
 * updateTimeLimit every second, which rewrites the time left and takes the button away once the
 * mail has expired.
 */
#include "rewards/giftbox/OneGift.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "data/store/ServerClock.h"
#include "engine/text/text.h"
#include "engine/view/Collider.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/TimeCommon.h"
#include "ui/panels/HelpTweener.h"
#include "ui/widgets/captions.h"
#include "wire/player/mail.h"

COMPONENT(OneGift, getButton, giftNameLabel, DetailLabel, DateLabel, ExpireLabel, giftIcon, NormalPart,
          NoPart, clock, DetailCaption)

void OneGift::OninitDo() {
  caption(getButton, "[20038]");
  if (DetailCaption) caption(DetailCaption, "[20039]");
  caption(NoPart->componentInChildren<engine::Label>(true), "[20044A]");
  if (const auto touchArea = giftIcon->component<engine::Collider>()) touchArea->setEnabled(false);
}

void OneGift::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(getButton);
  HelpDelayer::Instance()->SetTimeInterval_Safe(1, this, [this] {
    if (object().isActive()) updateTimeLimit();
  });
}

void OneGift::setup(const Ptr<MailBox>& data) {
  gData = data;
  GiftUID = data ? data->UID : 0;
  component<HelpTweener>()->StopFinishTween();  // it may have been taken when it showed another one
  // updateTimeLimit only ever hides the button, so a reused row has to bring it back here before
  // the new mail is checked.
  getButton->object().setActive(true);
  NormalPart->setActive(data != nullptr);
  NoPart->setActive(data == nullptr);
  if (!data) return;
  writeOn(DetailLabel, data->title);
  writeOn(DateLabel, TimeCommon::GetLastTimeStr(data->createTime, true));
  updateTimeLimit();
  showRewards();
}

// The first name is never cut; of the others come those that fit.
void OneGift::showRewards() {
  constexpr size_t longestText = 12;
  std::vector<int64_t> types, ids, counts;
  GiftRelatedStaticFunc::getGiftByString(gData->giftType, gData->giftID, gData->giftCount, types, ids,
                                         counts);
  // The three lists run in parallel; if their lengths differ, only the rewards that have all three
  // values are shown.
  const size_t count = std::min({types.size(), ids.size(), counts.size()});
  if (count != std::max({types.size(), ids.size(), counts.size()}))
    Debug::Log("error: MailBox |giftType|!=|giftID|!=|giftCount|");
  std::string names;
  for (size_t i = 0; i < count; ++i) {
    const std::string name = GiftRelatedStaticFunc::universial_setGiftIcon(
        types[i], ids[i], counts[i], i == 0 ? giftIcon : nullptr, true, false, false);
    // The subtraction takes out the commas. Names of 5 and 8 letters give 13 - 1 = 12 and fit; 5
    // and 9 give 13, and ", ..." takes the place of the second.
    if (!names.empty() && engine::codePoints(names + name) - i > longestText) {
      names += ", ...";
      break;
    }
    names += (names.empty() ? "" : ",") + name;
  }
  writeOn(giftNameLabel, names);
}

void OneGift::updateTimeLimit() {
  if (!gData) return;
  // An ExpireTime of 0 means that the mail has no limit.
  const bool isLimited = gData->ExpireTime > 0;
  const engine::TimeSpan left = ServerClock::instant(gData->ExpireTime) - ServerClock::utcNow();
  const bool isOver = isLimited && left < engine::TimeSpan();
  if (clock) clock->setActive(isLimited && !isOver);
  if (isOver) getButton->object().setActive(false);
  if (!isLimited || isOver)
    caption(ExpireLabel, isOver ? "[20043E]" : "[20043D]");
  else
    caption(ExpireLabel, "[20043C]", TimeCommon::GetTimeRemain(left));
}
