/*
 * Turns a pilot's master row and his level into label texts and a bar value. The sums themselves
 * come from Common, and a label or bar that is missing is skipped.
 */
#include "pilots/pilotStats.h"

#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "rules/formulas.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"

void showStats(const PilotDSData& row, int32_t growType, int32_t lv, const StatLabels& labels) {
  const auto growth = DataManager::instance()->GetPilotGrowDSList().first(&PilotGrowDS::GrowID, growType);
  if (!growth) return;
  const auto show = [lv](const Ref<engine::Label>& label, int32_t base, int32_t up, int32_t percent) {
    if (label) label->text = std::to_string(Common::levelValue(base, up, lv, percent, 0));
  };
  // Each call pairs a base value and its gain per level with the matching percentage of his way of
  // growing, so the three must name the same value.
  show(labels.melee, row.Melee, row.MeleeUP, growth->MeleeUpPer);
  show(labels.shoot, row.Shoot, row.ShootUP, growth->ShootUpPer);
  show(labels.con, row.CON, row.CONUP, growth->CONUpPer);
  show(labels.dex, row.DEX, row.DEXUP, growth->DEXUpPer);
  show(labels.luk, row.LUK, row.LUKUP, growth->LUKUpPer);
  show(labels.mp, row.MP, row.MPUP, growth->MPUpPer);
}

void showExp(const Ref<engine::ProgressBar>& bar, int32_t lv, int32_t exp, int32_t rare) {
  // The divisor is kept at 1 or more, so a level that needs nothing cannot divide by zero; 50 of
  // 200 gives 0.25.
  if (bar)
    bar->value = static_cast<float>(exp) / static_cast<float>(std::max(1, Common::PilotExPCal(lv, rare)));
}

void showLevelOf(const Ref<engine::Label>& label, int32_t lv, int32_t limit) {
  caption(label, "[10085]", std::to_string(lv) + "/" + std::to_string(limit));
}
