// What wins and loses a quest battle, and the end that follows.
#include "battle/flow/BattleCommon.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleMain.h"
#include "battle/sync/result/ResultMain.h"
#include "battle/units/Unit.h"
#include "battle/view/banners/EndGameEffect.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "engine/ui/foresee.h"
#include "wire/player/quests.h"

using Condition = Common::UWinLoseCondition;

// Says which conditions hold at this moment, whether or not the quest asks for them; WinLoseCheck
// picks those that count. The last round is still played in full: with a MaxRound of 10, TurnOver
// holds from turn 11.
BattleMain::WLTable BattleMain::GetNowWLConditionMask() const {
  using namespace Common::BattlePfeCountKey;
  const auto store = DataManager::instance();
  return {{Condition::TurnOver, turnNum > store->battleData()->MaxRound},
          {Condition::AllEnemyBossDestroyed, getUnitCount(enemyBossCount) < 1},
          {Condition::AllEnemyDestroyed, getUnitCount(enemyCount) < 1},
          {Condition::SomePlayerDestroyed, getUnitCount(playerDestoryed) > 0},
          {Condition::AllUnitDestroyed, getUnitCount(playerCount) < 1},
          {Condition::SomeFriendDestroyed, getUnitCount(friendDestoryed) > 0},
          {Condition::AllFriendDestroyed, getUnitCount(friendCount) < 1},
          {Condition::SomeEnemyAtGivenPosition, false},
          {Condition::BIG_TURN_OVER, turnNum > store->getGvarIntDef("BattleMaxTurn", 999)}};
}

// The lists come by value, so the additions below do not reach the caller's. A condition that is
// missing from the table counts as not met.
BattleMain::Outcome BattleMain::WinLoseCheck(const WLTable& winloseDict,
                                             Pair<WLConditions, WLConditions> WinLoseMask) {
  auto& [win, lose] = WinLoseMask;
  const auto names = [](const WLConditions& list, Condition id) {
    return std::find(list.begin(), list.end(), id) != list.end();
  };
  const auto anyHolds = [&](const WLConditions& list) {
    return std::any_of(list.begin(), list.end(), [&](Condition id) {
      const auto held = winloseDict.find(id);
      return held != winloseDict.end() && held->second;
    });
  };
  // Without a unit left the player has lost, whatever the quest says, and so after very many turns.
  if (!names(win, Condition::AllUnitDestroyed)) lose.push_back(Condition::AllUnitDestroyed);
  lose.push_back(Condition::BIG_TURN_OVER);
  // Winning is asked first. If the last enemy and the player's last unit are both gone, a quest
  // won by AllEnemyDestroyed is won, although AllUnitDestroyed holds too.
  return anyHolds(win) ? Outcome::won : anyHolds(lose) ? Outcome::lost : Outcome::open;
}

BattleMain::Outcome BattleMain::outcome(const WLTable& table) {
  const auto battle = DataManager::instance()->battleData();
  return WinLoseCheck(table,
                      BattleCommon::GetWinLoseConditionMask(battle->WinCondition, battle->LoseCondition));
}

// A battle without rules of its own goes on.
bool BattleBase::EndGame() { return false; }

// Answers whether the battle is over, and ends it the first time a decision is found. Later calls
// return at the first line, so the request and the banner are not repeated.
bool BattleMain::EndGame() {
  if (battleState == BattleState::BattleEnd) return true;
  const Outcome decision = outcome(GetNowWLConditionMask());
  isWin = decision == Outcome::won;
  if (decision == Outcome::open) return false;

  // Comes before everything else, since an unforced ChangeBattleState cannot leave BattleEnd: unit
  // events that still arrive no longer change the state.
  ChangeBattleState(BattleState::BattleEnd, false);
  if (isWin) UpdateBonusStatus(false);
  // ResultMain takes these as statics, so they are filled in before the end effect starts.
  ResultMain::retreatNum = static_cast<int32_t>(retreatUnits.size());
  ResultMain::usedTurnNum = turnNum;
  GenerateEndQuestRequest(isWin);
  if (isWin) engine::foresee("scenes", "ResultScene");
  EndGameEffect::ShowEffect(isWin, whileAlive([this] { OnEndGameEffectFinished(); }));
  BattleEvent::FireEndGameEvent();
  showTutorial();
  return true;
}
