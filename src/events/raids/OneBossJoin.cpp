/*
 * Fills one place in a raid's ranking from a player's totals, or shows the row's empty text when
 * there is no data.
 */
#include "events/raids/OneBossJoin.h"

#include "rules/StrongEnemyCommon.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"
#include "wire/battle/raids.h"

COMPONENT(OneBossJoin, NorPart, NoPart, RankLabel, NameLabel, DamLabel, LVLabel, ScoreLabel, MVPSpr)

void OneBossJoin::setup(const Ptr<StrongEnemyMVPRank>& data, int32_t idx) {
  if (!fill(data != nullptr, "[20663]")) return;
  caption(RankLabel, "[20664]", idx);
  caption(NameLabel, StrongEnemyCommon::GetSEPlayerColor(data->AcctID), quoted(data->AcctName));
  caption(DamLabel, "[20665]", data->TotalDamage);
  caption(LVLabel, "[20666]", data->AcctLv);
  writeOn(ScoreLabel, std::to_string(data->TotalPointGain));
  // Places count from 1, so the mark is on in the first row alone.
  MVPSpr->object().setActive(idx == 1);
}
