/*
 * Ranks those who took part in one raid and shows the player's own line apart from the list.
 * setup() stores the fight and calls SetupList(), which filters the stored ranking, sorts it,
 * numbers it and fills both the list and the single line. The same method runs again when new
 * battle information arrives, so it rebuilds everything from gData and DataManager.
 */
#include "events/raids/BossJoinedPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "events/raids/OneBossJoin.h"
#include "home/HomeStatus.h"
#include "rules/StrongEnemyCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"
#include "wire/battle/raids.h"

#include <algorithm>

COMPONENT(BossJoinedPanel, TitleCaption, OwnerCaption, NameCaption, DamCaption, LVCaption, ScoreCaption,
          OwnerLabel, submitButton, Ranklist, selfRecordPar)

namespace {

// One numbered line of the list. The default, rank 0 without a player, stands for an empty list.
struct Place {
  int32_t rank = 0;
  Ptr<StrongEnemyMVPRank> player{};
};

}  // namespace

void BossJoinedPanel::OninitDo() {
  for (const auto& [label, key] : {std::pair{TitleCaption, "[20656]"},
                                   {OwnerCaption, "[20657]"},
                                   {NameCaption, "[20658]"},
                                   {DamCaption, "[20659]"},
                                   {LVCaption, "[20660]"},
                                   {ScoreCaption, "[20661]"}})
    caption(label, key);
  caption(submitButton, "[20662]");
  Ranklist->rows<OneBossJoin>(
      [](OneBossJoin& row, const Place& place) { row.setup(place.player, place.rank); });
}

void BossJoinedPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(submitButton)->clicked.add(this, &BossJoinedPanel::removeThis);
  DataManager::StrongEnemyBattleInfoEvent.add(this, &BossJoinedPanel::SetupList);
  HomeStatus::MenuEvent.add(this, &BossJoinedPanel::HidePanelM);
}

void BossJoinedPanel::setup(const Ptr<StrongEnemyBattleInfo>& data) {
  gData = data;
  SetupList();
}

void BossJoinedPanel::SetupList() {
  // The own line is created once and then refilled, as this method runs on every update.
  if (!selLineIns) selLineIns = OneBossJoin::Create(*selfRecordPar);
  std::vector<Place> places;
  for (const auto& player : DataManager::instance()->GetStrongEnemyMVPRankList())
    if (player->StrongEnemyUID == gData->strongEnemyUID && player->bossLv == gData->bossLv &&
        player->incarnation == gData->incarnation)
      places.push_back({0, player});
  std::ranges::stable_sort(places, std::greater(), [](const Place& place) { return place.player->RankRef; });
  Place own{.rank = 1};
  // Ranks follow the sorted order without shared places: values of 50, 50 and 30 get 1, 2 and 3.
  // The loop needs a reference to write them into the list, and the own line is copied only after
  // its rank is set.
  for (int32_t rank = 0; Place & place : places) {
    place.rank = ++rank;
    if (StrongEnemyCommon::IsBossOwnByMe(place.player->AcctID)) own = place;
  }
  // This must come before the blank line is added below, after which the list is no longer empty
  // and the dashes could not be chosen.
  writeOn(OwnerLabel, places.empty() ? "---"
                                     : Localize::Get(StrongEnemyCommon::GetSEPlayerColor(gData->ownerAcctID),
                                                     quoted(gData->ownerName)));
  selLineIns->setup(own.player, own.rank);
  if (places.empty()) places.emplace_back();
  Ranklist->InitTableView(places, 0, false);
}
