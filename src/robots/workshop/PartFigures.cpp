/*
 * Writes a part's captions and its figures at a given level, the figures summed by `PartSums` from
 * this one row. The caption of the load is not written here, so a page that shows it must do so
 * itself.
 */
#include "robots/workshop/PartFigures.h"

#include "robots/rules/PartSums.h"
#include "ui/widgets/captions.h"
#include "wire/master/parts.h"

void PartFigures::showFigures(const RobotPartsDSData& row, int32_t level) const {
  const std::pair<const Label&, const char*> captions[]{
      {hpCaption, "[20256]"},   {posCaption, "[20257]"}, {mobileCaption, "[20261]"}, {compCaption, "[20262]"},
      {moveCaption, "[20263]"}, {apCaption, "[20264]"},  {aeCaption, "[20265]"},     {csCaption, "[20266]"}};
  for (const auto& [label, key] : captions) caption(label, key);

  PartSums sums;
  sums.join(row, level);
  const std::pair<const Label&, int32_t> values[]{
      {hpLabel, sums.HP},          {affordLabel, sums.load}, {mobileLabel, sums.maneuvering},
      {compLabel, sums.operation}, {moveLabel, sums.move},   {apLabel, sums.APDEF},
      {aeLabel, sums.HEDEF},       {csfLabel, sums.CSDEF}};
  for (const auto& [label, value] : values) writeOn(label, std::to_string(value));
  constexpr int32_t firstPlace = 2;  // the texts of the places stand among others
  // `Place` is moved on by two and padded to four digits: place 3 gives "[SOT0005]".
  caption(posLabel, engine::formatText("[SOT{0:0000}]", row.Place + firstPlace));
}
