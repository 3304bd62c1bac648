/*
 * Writes an expedition's demands as one text, a line each, and its fixed gains as icons in a grid.
 * The caller passes the failed demands as bits in reasons, and getReqStr wraps the lines they name
 * in another text; being static, it works without a panel.
 */
#include "war/expeditions/ExpedNorDetail.h"

#include "core/containers/Value.h"
#include "data/store/DataManager.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/war/ExpeditionCommon.h"
#include "ui/widgets/captions.h"
#include "war/expeditions/rewardIcons.h"
#include "wire/master/expeditions.h"

COMPONENT(ExpedNorDetail, RequireLabel, RewardGrid)

static constexpr float iconSize = 0.6f;

void ExpedNorDetail::setup(const Ptr<ExpeditionDS>& row, int32_t reasons, bool showsRewards) {
  using Gift = GiftRelatedStaticFunc;
  // Stored before the null check, so null clears the choice that others read from gdata, while the
  // label and the grid keep what they showed.
  gdata = row;
  if (!row) return;
  writeOn(RequireLabel, getReqStr(reasons, *row));
  const int64_t experience = DataManager::instance()->getGvarIntDef("PilotExpItem", 0);
  showIcons(*RewardGrid, {}, iconSize);
  if (!showsRewards) return;
  for (const TICU& reward :
       {TICU(Gift::StackItem, experience, row->PilotEXP, 0), TICU(Gift::Cash, 0, row->BasicMoney, 0),
        TICU(Gift::ResourceC, 0, row->RewardReC, 0), TICU(Gift::ResourceS, 0, row->RewardReS, 0)})
    makeAReward(reward);
}

void ExpedNorDetail::makeAReward(const TICU& reward) { addIcon(*RewardGrid, reward, iconSize); }

std::string ExpedNorDetail::getReqStr(int32_t reasons, const ExpeditionDS& row) {
  const auto least = [](int32_t value, const char* key, const char* none) {
    return value != 0 ? Localize::Get(key, value) : Localize::Get(none);
  };
  // The type picks the text: type 7 reads [ExpD_Cond0007_Value], with value and count as its
  // arguments.
  const auto condition = [&](int32_t type, int32_t value, int32_t count) {
    return Localize::Get_Ex(Value(make(row)), engine::formatText("[ExpD_Cond{0:0000}_Value]", type),
                            {value, count});
  };
  const std::pair<int32_t, std::string> lines[]{
      {ExpeditionCommon::PilotLV, least(row.CondLeaderLV, "[20735]", "[20734]")},
      {ExpeditionCommon::TeamPower, least(row.TeamTotalPoint, "[20738]", "[20737]")},
      {ExpeditionCommon::Cond1, condition(row.Cond01Type, row.Cond01Value, row.Cond01count)},
      {ExpeditionCommon::Cond2, condition(row.Cond02Type, row.Cond02Value, row.Cond02count)}};
  std::string text;
  // The bits are tested one by one, so several lines can be wrapped at once; with reasons 0 all
  // stay plain.
  for (const auto& [reason, line] : lines)
    text += (reasons & reason ? Localize::Get("[20739]", line) : line) + "\n";
  return text;
}
