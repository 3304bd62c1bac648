/*
 * Shows ranked places or the rewards for them, for the period, country and kind of owner that the
 * open tabs select. The selection lives in the page names of the two tab managers, which the
 * GetNow methods translate into rule values. Tab changes, mode switches and new ranking data all
 * end in updateList, which redraws from what DataManager has stored. ChangeShowMode draws first
 * and then sends a request, and WorldWarRankingDataUpdateEvent brings the flow back to updateList.
 */
#include "war/nation/ranking/WarRankPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "data/store/PointCommon.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "net/NetClient.h"
#include "rules/GuildCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/TimeCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "war/nation/ranking/OneRankReward.h"
#include "war/nation/ranking/OneWarRanking.h"
#include "wire/battle/rankings.h"
#include "wire/master/events.h"
#include "wire/player/account.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(WarRankPanel, PointLabel, NowRankCaption, NowRANKLabel, EndTimeCaption, EndTimeLabel,
          UpdateTimeLabel, HRankCaption, HNameCaption, HGuildCaption, HRatingCaption, HScoreCaption,
          battleRecordSCRView, RankingSCRView, ButtonClose, ButtonTop, modeIcon, ButtonWeekTab,
          ButtonSessionTab, ButtonUSHPerson, ButtonUSHGuild, ButtonPKUPerson, ButtonPKUGuild, countryTabs,
          countryIcon, SelfRankingContainer, RewardPart, RankPart, setEventID)
SCREEN(WarRankPanel, int32_t)

using Rules = NationWarCommon;

// The number is a PanelUseType, 0 for the nation war and 1 for a raid. It has to be stored before
// show, which builds rows, captions and tabs according to it.
Ref<WarRankPanel> WarRankPanel::Create(Object& parent, int32_t use) {
  const auto page = BaseUIPanel::Create(parent);
  page->nowPanelUseMode = static_cast<PanelUseType>(use);
  page->show();
  return page;
}

void WarRankPanel::show() {
  const bool isRaid = nowPanelUseMode == StrongEnemy;
  battleRecordSCRView->rows<OneRankReward>(
      [](OneRankReward& row, const Ptr<EventReward>& bracket) { row.setup(bracket); });
  RankingSCRView->rows<OneWarRanking>([isRaid](OneWarRanking& row, const Ptr<RankingData>& place) {
    row.isOfRaid = isRaid;
    // A null place sets isNoShow here. The player's own row in showOwnRank passes null with false
    // instead, which shows the player himself.
    row.setup(place, !place);
  });
  caption(NowRankCaption, "[20547]");
  caption(EndTimeCaption, "[20548]");
  caption(HRankCaption, "[20557]");
  caption(HNameCaption, "[20558]");
  caption(HGuildCaption, "[20559]");
  caption(HRatingCaption, isRaid ? "[20623]" : "[20560]");
  caption(HScoreCaption, "[20561]");
  addTabs();
  // Comes after addTabs, because it leads to updateList, which reads the names of the pages opened
  // there.
  ChangeShowMode(RankingMode);
}

// The page names carry meaning: GetNowCountry reads their start and GetNowPointOwnerType their
// end. "PKUGuild" therefore selects guilds of PKU, and a renamed page could select another
// ranking.
void WarRankPanel::addTabs() {
  const auto add = [this](const char* name, const Ref<engine::Button>& button, const char* key) {
    caption(button, key);
    tabman.addPage(name, button, nullptr, [this] { updateList(); })->nonLighten = true;
  };
  tabman.setUpDownLayer(40, 31).setUseButtonEnDisable(true);
  // A raid keeps one tab, registered as "USHPerson" so that the owner type comes out as player.
  // The other three buttons are destroyed at once, before countryTabs places what is left.
  if (nowPanelUseMode == StrongEnemy) {
    for (const auto& button : {ButtonUSHGuild, ButtonPKUPerson, ButtonPKUGuild})
      button->object().destroyNow();
    countryIcon->setActive(false);
    ButtonWeekTab->object().setActive(false);
    caption(ButtonSessionTab, "[RANK_OVERALL]");
    add("USHPerson", ButtonUSHPerson, "[20622]");
  } else {
    add("USHPerson", ButtonUSHPerson, "[20549]");
    add("USHGuild", ButtonUSHGuild, "[20550]");
    add("PKUPerson", ButtonPKUPerson, "[20551]");
    add("PKUGuild", ButtonPKUGuild, "[20552]");
  }
  countryTabs->place();
  Modetabman.setUseButtonEnDisable(true);
  Modetabman.addPage("WEEKINFO", ButtonWeekTab, nullptr, [this] { updateList(); });
  Modetabman.addPage("MONTHINFO", ButtonSessionTab, nullptr, [this] { updateList(); });
  // Raids open this page too, although its button is hidden; GetNowRankingType answers for them
  // without reading it.
  Modetabman.ChangePage(Modetabman.getPageByName("WEEKINFO"));
  // In the nation war a player of PKU starts on the ranking of his own country. Everyone else, and
  // every raid, starts on "USHPerson".
  const bool isPKU = nowPanelUseMode == NationWar && Rules::getMyCountry() == Rules::PKU;
  tabman.ChangePage(tabman.getPageByName(isPKU ? "PKUPerson" : "USHPerson"));
}

void WarRankPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &WarRankPanel::removeThis);
  ButtonAddSound::addCancelBtnSound(ButtonTop)->clicked.add(
      this, [this] { ChangeShowMode(nowRankShowMode == RankingMode ? RewardMode : RankingMode); });
  // New ranking data redraws the whole list, while a change of points refreshes only the points
  // and the end time.
  DataManager::WorldWarRankingDataUpdateEvent.add(this, &WarRankPanel::updateList);
  DataManager::PointUpdateEvent.add(this, &WarRankPanel::updateInfo);
  HomeStatus::MenuEvent.add(this, &WarRankPanel::HidePanelM);
}

// Shows what is known, and asks for what is new.
void WarRankPanel::ChangeShowMode(RankShowMode rsm) {
  nowRankShowMode = rsm;
  RewardPart->setActive(rsm == RewardMode);
  RankPart->setActive(rsm == RankingMode);
  // Caption and icon announce the mode that a tap leads to, not the current one: over the ranking
  // the button shows the gift.
  caption(ButtonTop, rsm == RankingMode ? "[20564]" : "[20563]");
  modeIcon->sprite = rsm == RankingMode ? "gift" : "ranking";
  updateList();
  // The request carries the update time of the stored ranking, or 0 when nothing is stored yet.
  const auto stored = DataManager::instance()->WorldWarRankingData();
  NetClient::instance()->SendMsg(
      make<RequestRanking>({.rankingUpdateTime = stored ? stored->curRankingUpdateTime : 0}));
}

// --- which ranking it is ---

int32_t WarRankPanel::GetNowPointOwnerType() const {
  return tabman.GetNowPageName().ends_with("Person") ? PointCommon::player : PointCommon::guild;
}

Rules::RankingType WarRankPanel::GetNowRankingType() const {
  if (nowPanelUseMode == StrongEnemy) return Rules::RankingType::StrongEnemyRank;
  return Modetabman.GetNowPageName() == "WEEKINFO" ? Rules::RankingType::WorldWarWeeklyRank
                                                   : Rules::RankingType::WorldWarMonthlyRank;
}

// Raids use 0 as their country. updateRankingList and showOwnRank compare it with place->country,
// so only places with country 0 show up in a raid.
int32_t WarRankPanel::GetNowCountry() const {
  if (nowPanelUseMode == StrongEnemy) return 0;
  return tabman.GetNowPageName().starts_with("USH") ? Rules::USH : Rules::PKU;
}

// --- what it shows ---

void WarRankPanel::updateInfo() {
  const bool isRaid = nowPanelUseMode == StrongEnemy;
  const auto point =
      PointCommon::getPointByID(isRaid ? PointCommon::StrongEnemy : PointCommon::WorldWar,
                                static_cast<PointCommon::PointOwnerType>(GetNowPointOwnerType()));
  writeOn(PointLabel, point ? std::to_string(point->Value) : "----");
  // A default DateTime stands for an unknown end and is written as "---". For a raid it stays that
  // way unless a chapter is running; then the first one's battleEndTime counts.
  engine::DateTime end = isRaid ? engine::DateTime() : Rules::getExpiredTime(Rules::StrongHoldCutOffTimeType);
  if (isRaid)
    if (const auto raids = StrongEnemyCommon::GetRunningEventChapterDS(StrongEnemyCommon::LV); !raids.empty())
      end = DataManager::getToTime(raids[0]->battleEndTime);
  writeOn(EndTimeLabel, end == engine::DateTime() ? "---" : TimeCommon::Date2String(end));
}

void WarRankPanel::updateList() {
  updateInfo();
  nowRankShowMode == RankingMode ? updateRankingList() : updateRewardList();
  // The owner is either a player or a guild, so exactly one of these two column captions is
  // visible.
  HNameCaption->object().setActive(GetNowPointOwnerType() == PointCommon::player);
  HGuildCaption->object().setActive(GetNowPointOwnerType() == PointCommon::guild);
  // A rank of 0 or below means no place and is written as dashes.
  const int32_t rank = Rules::getNowRanking(GetNowRankingType(), GetNowPointOwnerType(), GetNowCountry());
  caption(NowRANKLabel, "[20556]", rank > 0 ? std::to_string(rank) : "-----");
  const auto stored = DataManager::instance()->WorldWarRankingData();
  if (!stored) return writeOn(UpdateTimeLabel, "---");
  caption(UpdateTimeLabel, "[20477A]",
          TimeCommon::Date2String(DataManager::getServerTime(stored->curRankingUpdateTime)));
}

void WarRankPanel::updateRewardList() {
  // Ranking type, owner and country together determine one reward type, and its brackets are then
  // ordered by CondValue: 10, 1, 4 becomes 1, 4, 10.
  auto brackets =
      Rules::selectDistinctRankRewardList(Rules::RankingTypeNPointOwnerType2EventRewardType(
                                              GetNowRankingType(), GetNowPointOwnerType(), GetNowCountry()),
                                          Rules::Rank);
  std::ranges::stable_sort(brackets, {}, [](const auto& bracket) { return bracket->CondValue; });
  battleRecordSCRView->InitTableView(brackets.empty() ? ListData::nothing() : ListData(brackets), 0, false);
}

void WarRankPanel::updateRankingList() {
  const int32_t owner = GetNowPointOwnerType(), country = GetNowCountry();
  const auto ranking = static_cast<int32_t>(GetNowRankingType());
  List<RankingData> places;
  if (const auto stored = DataManager::instance()->WorldWarRankingData())
    for (const auto& place :
         owner == PointCommon::guild ? stored->topGuildRankList : stored->topPlayerRankList)
      if (place->country == country && place->rankType == ranking) places.push_back(place);
  // Places with the same Ranking keep their stored order: 2, 1, 2 becomes 1 followed by both 2s as
  // they were stored.
  std::ranges::stable_sort(places, {}, [](const auto& place) { return place->Ranking; });
  RankingSCRView->InitTableView(places.empty() ? ListData::nothing() : ListData(places), 0, false);
  showOwnRank(owner, country, ranking);
}

// Keeps one row in SelfRankingContainer and reuses it on later calls. The player's place comes
// from personalRanking, not from the top lists, so he can be shown even when he is not among them.
void WarRankPanel::showOwnRank(int32_t owner, int32_t country, int32_t ranking) {
  constexpr int32_t lastShown = 30;
  auto row = SelfRankingContainer->componentInChildren<OneWarRanking>(true);
  if (!row) row = OneWarRanking::Create(*SelfRankingContainer);
  row->isOfRaid = nowPanelUseMode == StrongEnemy;
  // Clears what an earlier tab left in the reused row. If no data is stored or no place matches
  // below, this state remains.
  row->setup(nullptr, false);
  const auto stored = DataManager::instance()->WorldWarRankingData();
  if (!stored) return;
  const auto guild = GuildCommon::getMyGuild();
  // For a guild ranking the guild's UID is looked for, and -1 takes its place when the player has
  // no guild.
  const int64_t own = owner == PointCommon::player ? DataManager::instance()->accountData()->UID
                      : guild                      ? guild->UID
                                                   : -1;
  for (const auto& place : stored->personalRanking) {
    if (place->OwnerType != owner || place->country != country || place->rankType != ranking ||
        place->OwnerUID != own)
      continue;
    row->setup(place, false);
    // Written after setup, to replace the rank in the label. Rank 30 stays as setup wrote it,
    // while 31 or 250 becomes "30+".
    if (place->Ranking > lastShown) writeOn(row->RankLabel, std::to_string(lastShown) + "+");
    return;
  }
}
