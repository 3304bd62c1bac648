/*
 * Lays out the calendar of login prizes while the home menu is kept hidden. Each day with a prize
 * gets an entry in PrizeTable and a numbered tile in NumberTable, in the same order, so the two
 * grids match place for place. Today's prize is stamped half a second after the layout; closing
 * brings the menu back and then runs onFinishCB.
 */
#include "rewards/giftbox/LoginPrizePanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "rewards/banners/EventBannerTexture.h"
#include "rewards/giftbox/prizes.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "wire/master/home.h"
#include "wire/player/mail.h"

#include <algorithm>

COMPONENT(LoginPrizePanel, titleTexture, PrizeTable, NumberTable, ButtonClose)

void LoginPrizePanel::OninitDo() {
  const auto title = GetOrAddComponent<EventBannerTexture>(*titleTexture);
  title->icon = titleTexture;
  title->setSize(*titleTexture->width, *titleTexture->height);
  title->setImg_full(ConfigData::Instance()->Get("[HARD_LOGIN_PRIZR_BANNER]"));
}

void LoginPrizePanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &LoginPrizePanel::removeThis);
  setupPrizeIcon();
  prizes::hideHome();
}

// Again and again: something may bring the menu back while he looks.
void LoginPrizePanel::onStep() {
  // A panel that is no longer the current one must not hide the menu that noretActionDo may have
  // brought back.
  if (instance == this) prizes::hideHome();
}

void LoginPrizePanel::noretActionDo() {
  prizes::showHome();
  if (onFinishCB) onFinishCB();
}

void LoginPrizePanel::setupPrizeIcon() {
  constexpr float prizeSize = 1.15f;
  const auto store = DataManager::instance();
  const auto rows = store->GetLoginBonusDSList();
  List<LoginBonusDS> days(rows.begin(), rows.end());
  std::ranges::stable_sort(days, {}, [](const Ptr<LoginBonusDS>& day) { return day->ID; });
  // Without login data this is 0, so no day with a positive ID is stamped or lit. With 3, days 1
  // and 2 are stamped and day 3 is lit.
  const int32_t today = store->loginBounds() ? store->loginBounds()->giftType : 0;  // the ID of its row
  Ref<ButtonGiftItem> todaysPrize;
  for (const Ptr<LoginBonusDS>& day : days) {
    if (day->Type <= 0) continue;  // nothing comes on that day
    Debug::Log("loginbound:", day->Type, ",", day->RewardID, ",", day->Count);
    const auto prize = ButtonGiftItem::create(PrizeTable->object(), prizeSize);
    prize->SetIcon(day->Type, day->RewardID, day->Count, true, false);
    prize->setGet(day->ID < today);
    if (day->ID == today) todaysPrize = prize;
    const auto tile =
        engine::Engine::get().templates.instantiate("prefabs/LoginPrize/OneNumCap", &NumberTable->object());
    tile->componentInChildren<engine::Label>()->text = std::to_string(day->ID);
    tile->findNearest("Lit")->setActive(day->ID == today);
  }
  // Two full weeks fill the screen. Longer calendars have longer rows, of smaller prizes.
  constexpr int week = 7, weeks = 2;
  const auto count = static_cast<int>(PrizeTable->object().childCount());
  // Finds the shortest line at which all rows fit after scaling by week / perLine. With 14 prizes
  // 7 will do: 2 rows * 7 = 14 is not above 2 * 7. With 28, a line of 10 still fails, as 3 * 7 =
  // 21 is above 20, but 11 passes with 21 against 22, and the scale is 7 / 11, about 0.64.
  int perLine = week;
  while ((count + perLine - 1) / perLine * week > weeks * perLine) ++perLine;
  for (const auto& table : {PrizeTable, NumberTable}) {
    table->perLine = perLine;
    table->object().setLocalScale(engine::Vec3(static_cast<float>(week) / static_cast<float>(perLine)));
    table->place();
  }
  HelpDelayer::Instance()->SafeDelayDo(this, 0.5f, [todaysPrize] { prizes::stamp(todaysPrize); });
}
