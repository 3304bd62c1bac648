/*
 * Lets the arena's row on the same object show the prize and adds the score line beneath its own
 * labels. The object must therefore carry an `OnePVPRankReward`.
 */
#include "war/nation/ranking/OneRankReward.h"

#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "events/arena/OnePVPRankReward.h"
#include "ui/widgets/captions.h"
#include "wire/battle/rankings.h"
#include "wire/master/events.h"

COMPONENT(OneRankReward, SCRCaption, SCRLabel)

void OneRankReward::OninitDo() { object().component<OnePVPRankReward>()->OninitDo(); }

void OneRankReward::setup(const Ptr<EventReward>& bracket) {
  object().component<OnePVPRankReward>()->setup(bracket);
  if (!bracket) return;
  caption(SCRCaption, "[20561]");
  // The dashes stay if there is no ranking data, or no score whose type is the bracket's event and
  // whose rank is its `CondValue`.
  writeOn(SCRLabel, "--------");
  if (const auto stored = DataManager::instance()->WorldWarRankingData())
    for (const auto& score : stored->prizeScoreList)
      if (score->rankPrizeType == bracket->EventID && score->rank == bracket->CondValue)
        return writeOn(SCRLabel, std::to_string(score->score));
}
