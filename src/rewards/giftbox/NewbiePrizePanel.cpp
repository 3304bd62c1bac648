/*
 * Shows the prizes for the first days of login and lets the player claim those he has reached.
 * setupPrizeIcon goes through the days in order, remembers the last one reached and names the
 * prizes of the first one still open. Claiming takes two taps: fullButton stamps the latest prize
 * and then uncovers getButton, which sends the requests and closes the panel. The home menu is
 * hidden meanwhile and returns before onFinishCB runs.
 */
#include "rewards/giftbox/NewbiePrizePanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "net/NetClient.h"
#include "rewards/giftbox/NewbiePrizePopPanel.h"
#include "rewards/giftbox/prizes.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/AchievementCommon.h"
#include "ui/panels/HelpTweener.h"
#include "ui/widgets/captions.h"
#include "wire/master/stories.h"
#include "wire/player/items.h"

#include <algorithm>

COMPONENT(NewbiePrizePanel, TitleCaption, chatLabel, tomorowCation, tomorowLabel, DaysLabel, prizeParent,
          getButton, fullButton, chatObj)

namespace {

// Each mission of the day has to be finished. An empty day would count as reached, so
// setupPrizeIcon sorts those out before it asks.
bool isReached(const List<MissionDS>& day) {
  return std::ranges::all_of(
      day, [](const Ptr<MissionDS>& prize) { return AchievementCommon::isThisMissionFinish(*prize); });
}

std::string namesOf(const List<MissionDS>& day) {
  constexpr size_t longestText = 20;
  std::string names;
  for (const Ptr<MissionDS>& prize : day) {
    // Checked before a name is added, so the text may grow past the limit: names of 15 and 10
    // characters give 26 with the comma, and a third is replaced by the dots. Code points are
    // counted because a character can take several bytes.
    if (engine::codePoints(names) > longestText) return names + ",...";
    names += (names.empty() ? "" : ",") +
             GiftRelatedStaticFunc::universial_setGiftIcon(prize->RewardType, prize->RewardID,
                                                           prize->RewardValue, nullptr, true, true, false);
  }
  return names;
}

}  // namespace

void NewbiePrizePanel::OninitDo() {
  caption(TitleCaption, "[20571]");
  caption(tomorowCation, "[20572]");
  caption(getButton, "[20573]");
  caption(chatLabel, "[20574]");
  setupPrizeIcon();
}

void NewbiePrizePanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(getButton)->clicked.add(this, &NewbiePrizePanel::onGetClick);
  ButtonAddSound::addCancelBtnSound(fullButton)->clicked.add(this, &NewbiePrizePanel::onFullClick);
  prizes::hideHome();
}

void NewbiePrizePanel::noretActionDo() {
  prizes::showHome();
  if (onFinishCB) onFinishCB();
}

// --- the calendar ---

void NewbiePrizePanel::setupPrizeIcon() {
  std::string next;
  for (size_t slot = 0; slot < days; ++slot) {
    // Slots count from 0, days of login from 1: slot 0 is day 1.
    const auto missions = AchievementCommon::getDayLoginMission(static_cast<int32_t>(slot) + 1);
    if (missions.empty()) {
      writeOn(DaysLabel.at(slot), "");
      continue;
    }
    setupDay(slot, missions);
    if (next.empty() && !isReached(missions)) next = namesOf(missions);
  }
  writeOn(tomorowLabel, next.empty() ? "---" : next);
  if (latestPrize) {
    // Takes back the mark that setupDay has set, so that the player sees the stamp fall in
    // onFullClick.
    latestPrize->setGet(false);
    latestPrize->object().parent()->componentInChildren<HelpTweener>(true)->PlayStartTween(true);
  }
  // Stays hidden until onFullClick has run, so the stamp comes before the claim.
  getButton->object().setActive(false);
  chatObj->setActive(false);
}

void NewbiePrizePanel::setupDay(size_t slot, const List<MissionDS>& missions) {
  constexpr float prizeSize = 1.4f;
  caption(DaysLabel.at(slot), "[20570]", slot + 1);
  Object& place = *prizeParent.at(slot);
  const bool isHis = isReached(missions);
  if (isHis) engine::Engine::get().templates.instantiate("prefabs/SmallCover/ButtonShineEffect", &place);
  const auto prize = ButtonGiftItem::create(place, prizeSize);
  const MissionDS& first = *missions.front();
  prize->SetIcon(first.RewardType, first.RewardID, first.RewardValue, true, false);
  prize->setGet(isHis);
  // The place shows the first prize alone; a day with several opens a panel with them on a tap.
  if (missions.size() > 1) prize->onClickCB = [this, slot] { onDayClick(slot); };
  if (!isHis) return;
  // The days come in rising order and each one reached replaces the one before: with days 1 to 3
  // reached, latestPrize and gData end at day 3. If none is reached, both stay empty.
  latestPrize = prize;
  gData = missions.front();
}

void NewbiePrizePanel::onDayClick(size_t slot) {
  HidePanel();
  const auto all = NewbiePrizePopPanel::Create(*object().parent());
  all->setup(static_cast<int32_t>(slot));
  all->getActionHandle()->SetRoute(NewbiePrizePopPanel::close,
                                   LinkCallBack::FromCB(this, [] { ShowPanel(); }));
}

// --- claiming ---

void NewbiePrizePanel::onFullClick() {
  // exchange returns the old value, so only the first tap passes; another would start the steps
  // below anew.
  if (std::exchange(isStamped, true)) return;
  const auto after = [this](float seconds, auto action) {
    HelpDelayer::Instance()->SafeDelayDo(this, seconds, action);
  };
  // All three delays count from the tap, not from the step before: the button follows the chat by
  // 0.3 seconds.
  after(0.1f, [this] { prizes::stamp(latestPrize); });
  after(0.6f, [this] { chatObj->setActive(true); });
  after(0.9f, [this] { getButton->object().setActive(true); });
}

// Also those that were claimed before: the server knows. Nobody waits for its answers.
void NewbiePrizePanel::onGetClick() {
  for (const auto& prize : AchievementCommon::getMissionByCondType(AchievementCommon::LoginCount))
    if ((!gData || gData->CondValue <= static_cast<int32_t>(days)) &&
        AchievementCommon::isThisMissionFinish(*prize))
      NetClient::instance()->SendMsg(make<RequestMissionGift>({.ID = prize->ID}));
  removeThis();
}
