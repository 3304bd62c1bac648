/*
 * Works out for the arena's screens when a ranking must be fetched again, how rewards are merged,
 * how a battle looks from the player's side and how a grade's badge is drawn. The functions keep
 * no state; they draw on their arguments, the store and fixed tables.
 */
#include "rules/ArenaCommon.h"

#include "core/containers/Pair.h"
#include "core/sprites.h"
#include "data/store/DataManager.h"
#include "engine/text/deviceTime.h"
#include "engine/ui/Sprite.h"
#include "rules/GiftKinds.h"
#include "wire/battle/replays.h"
#include "wire/master/events.h"
#include "wire/player/account.h"

#include <algorithm>

namespace {

// The range rests on the order of GiftKinds: a kind added between its two ends is summed as well.
bool canBeSummed(const EventReward& reward) {
  using Gift = GiftKinds;
  return (reward.RewardType >= Gift::Robot_Part && reward.RewardType <= Gift::FriendPoint) ||
         reward.RewardType == Gift::PVP_POINT;
}

}  // namespace

bool ArenaCommon::isPVPRankNeedToUpdate(rankType nowRankType) {
  const auto rankings = DataManager::instance()->GetPVPRankInfo();
  const auto* held = rankings->find(nowRankType);
  if (!held) return true;
  const double age = (engine::localNow() - held->Value).totalSeconds();
  // A ranking exactly 60 seconds old still serves. Without the second test, one stamped ahead of a
  // clock put back would count as fresh until the clock caught up.
  return age > RANKUPDATE_TIME || age < 0;  // the device's clock may be put back
}

List<EventReward> ArenaCommon::combineReward(const List<EventReward>& rewardItems) {
  List<EventReward> others, sums;
  for (const auto& reward : rewardItems) {
    if (!canBeSummed(*reward)) {
      others.push_back(reward);
      continue;
    }
    // Type and id together make the key: 100 and 50 of the same item become one row of 150, while
    // another id starts its own. The sum is a new row, so adding to it leaves the caller's rewards
    // unchanged.
    const auto sum = std::ranges::find_if(sums, [&](const auto& s) {
      return s->RewardType == reward->RewardType && s->RewardID == reward->RewardID;
    });
    if (sum != sums.end())
      (*sum)->RewardValue += reward->RewardValue;
    else
      sums.push_back(make<EventReward>({.RewardType = reward->RewardType,
                                        .RewardID = reward->RewardID,
                                        .RewardValue = reward->RewardValue}));
  }
  others.insert(others.end(), sums.begin(), sums.end());
  return others;
}

ArenaCommon::SeenBattle ArenaCommon::seenByPlayer(const BattleRecordSlim& battle) {
  constexpr int32_t won = 1;  // by the one who attacked
  const bool hasAttacked = battle.ownerUID == DataManager::instance()->accountData()->UID;
  // The first text stands for the player's victory: he attacked and the attacker won, or he
  // defended and the attacker did not.
  const char* result = (battle.result == won) == hasAttacked ? "[BPVPRESULT0001]" : "[BPVPRESULT0002]";
  if (hasAttacked) return {true, battle.targetNickName, battle.targetRank, result};
  return {false, battle.ownerNickName, battle.ownerRank, result};
}

const char* ArenaCommon::gradeIcon(int32_t grade) {
  const auto index = static_cast<size_t>(grade);
  return grade < 0 || index >= Common::PVPWarRatingsIcon.size() ? "Nation_Unknow"
                                                                : Common::PVPWarRatingsIcon.at(index);
}

void ArenaCommon::showGrade(engine::Sprite& badge, const std::string& icon, int height) {
  badge.sprite = icon;
  // Without that sprite there is no natural size to scale from, so the badge keeps the size it
  // has.
  if (!badge.hasSprite(icon)) return;
  badge.takeNaturalSize();
  // At least 1, because the next line divides by it. A sprite of 80 by 40 shown at height 20
  // becomes 40 wide.
  const int natural = std::max(1, *badge.height);
  badge.resize(badge.width * height / natural, height);
}
