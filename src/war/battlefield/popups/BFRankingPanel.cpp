/*
 * Gathers the state of the war from `DataManager` and `BattlefieldMain` each time it is opened and
 * does not refresh itself while it stands. `Show` fills the nations' part, then the list, whose
 * result gives the player's own line, and fades the panel in. A tap on the background fades it out
 * through `Hide`. What follows depends on `isFinalResult`: the panel is hidden, or the battlefield
 * is left.
 */
#include "war/battlefield/popups/BFRankingPanel.h"

#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"
#include "rules/ArenaCommon.h"
#include "rules/GuildCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/nationLook.h"
#include "war/battlefield/popups/OneBFRanking.h"
#include "wire/battle/strongholdResults.h"
#include "wire/player/account.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(BFRankingPanel, spriteHeader, spriteRedResult, spriteBlueResult, spriteSelfWarRank, labelHeader,
          labelRedStronghold, labelRedPoint, labelBlueStronghold, labelBluePoint, labelSelfRanking,
          labelSelfName, labelSelfGuild, labelSelfPoint, gridRanking, buttonBG, alphaTweener)

void BFRankingPanel::onCreated() {
  OnePerScene::onCreated();
  alphaTweener->finished.add(this, &BFRankingPanel::OnFadeFinished);
  // Stays off until the first fade-in has ended, when `OnFadeFinished` turns it on.
  buttonBG->setEnabled(false);
  buttonBG->clicked.add(this, [this] {
    if (!isHiding) Hide();
  });
  gridRanking->sayWhenEmpty(Localize::Get("[BF_NO_RANKING]"));
  gridRanking->rows<OneBFRanking>([](OneBFRanking& row, const RankingInfo& info) { row.Init(info); });
  object().setActive(false);
}

void BFRankingPanel::Show(bool isResult) {
  // Left set by the last closing; without this reset a tap would no longer close the panel.
  isHiding = false;
  isFinalResult = isResult;
  isShow = true;
  object().setActive(true);
  showResult();
  showSelf(showRanking());
  alphaTweener->restart(true);
}

// --- the war ---

void BFRankingPanel::showResult() const {
  spriteHeader->sprite = nationLook("red_top_bar", "blue_top_bar");
  const auto result = DataManager::instance()->strongholdBattleResult();
  // Sessions count from 0 and are shown from 1, so an `instance` of 2 reads as 3. Without a result
  // the header shows 1 and no winner.
  const int32_t session = result ? result->instance : 0, winner = result ? result->winner : 0;
  labelHeader->text = Localize::Get("[00143]", session + 1) + (isFinalResult ? Localize::Get("[00144]") : "");
  // A winner of 0 leaves both nations without a banner. Otherwise the nation that equals `winner`
  // gets the win and the other the defeat.
  const auto outcome = [winner](int32_t country) {
    return winner == 0 ? "" : winner == country ? "battle_win" : "battle_lose";
  };
  spriteRedResult->sprite = outcome(NationWarCommon::PKU);
  spriteBlueResult->sprite = outcome(NationWarCommon::USH);

  const BattlefieldInfo& war = BattlefieldMain::instance->bfInfo();
  labelRedStronghold->text = std::to_string(war.PKUStronghold);
  labelBlueStronghold->text = std::to_string(war.USHStronghold);
  labelRedPoint->text = engine::formatText("{0:#,0}", war.PKUPoint);
  labelBluePoint->text = engine::formatText("{0:#,0}", war.USHPoint);
}

// --- the players ---

int32_t BFRankingPanel::showRanking() const {
  const auto account = DataManager::instance()->accountData();
  const auto& players = BattlefieldMain::instance->playerInfos();
  std::vector<RankingInfo> ranking;
  for (const auto& [id, score] : DataManager::instance()->strongholdRanking()) {
    // The ranking holds only account and score; name, guild and country come from the
    // battlefield's players.
    const auto player =
        std::ranges::find_if(players, [id = id](const auto& held) { return held->acctID == id; });
    if (player == players.end()) continue;  // he has left
    const BFPlayerInfo& who = **player;
    ranking.push_back({0, id == account->UID, who.name, who.guildName, who.country, who.warrating, score});
  }
  // Places can be given only after sorting, so the rows start with 0. Equal scores keep their
  // order from the store and still get different places: A with 50, B with 80 and C with 80 become
  // B 1, C 2, A 3.
  std::ranges::stable_sort(ranking, std::greater(), &RankingInfo::point);
  int32_t place = 0, own = 0;
  for (RankingInfo& info : ranking) {
    info.place = ++place;
    if (info.isSelf) own = place;
  }
  gridRanking->InitTableView(ranking, 0, false);
  return own;
}

void BFRankingPanel::showSelf(int32_t place) const {
  const auto account = DataManager::instance()->accountData();
  const auto guild = GuildCommon::getMyGuild();
  // A place of 4 is shown as "4.", while 0, for a player who is not among the rows, is shown as
  // "30+".
  labelSelfRanking->text = place > 0 ? std::to_string(place) + "." : "30+";
  labelSelfName->text = account->nickName;
  labelSelfGuild->text = guild ? std::string(guild->guildName) : OneBFRanking::noGuild;
  // His score is held apart from the ranking, so it can be shown even when he has no row there.
  labelSelfPoint->text = engine::formatText("{0:#,0}", DataManager::instance()->strongholdMyScore());
  spriteSelfWarRank->sprite = ArenaCommon::gradeIcon(static_cast<int32_t>(account->WarRatings));
}

// --- the way out ---

void BFRankingPanel::Hide() {
  isHiding = true;
  alphaTweener->playReverse();
}

void BFRankingPanel::OnFadeFinished() {
  // Both fades end here. A positive direction means that the panel has just appeared, and only now
  // may it be tapped away.
  if (alphaTweener->direction() > 0) return buttonBG->setEnabled(true);
  if (isFinalResult) return BattlefieldMain::ExitBattlefield();
  isShow = false;
  object().setActive(false);
}
