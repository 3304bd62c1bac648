/*
 * Writes a weapon's figures and their captions into the labels of whichever panel derives from it.
 * Of the figures, only attack and hit depend on the level; the others come straight from the
 * master row.
 */
#include "robots/workshop/WeaponFigures.h"

#include "rules/formulas.h"
#include "ui/widgets/captions.h"
#include "wire/master/parts.h"

void WeaponFigures::showFigures(const WeaponDSData& row, int32_t level) const {
  // The pairs refer to the labels instead of copying them, which holds because the array does not
  // outlive the call.
  const std::pair<const Label&, const char*> captions[]{
      {atkCaption, "[20267]"},    {timeCaption, "[20268]"},     {hitCaption, "[20269]"},
      {cdCaption, "[20270]"},     {rangeCaption, "[20271]"},    {counterCaption, "[20272]"},
      {type01Caption, "[20274]"}, {bigGroupCaption, "[20276]"}, {type03Caption, "[20278]"}};
  for (const auto& [label, key] : captions) caption(label, key);
  writeOn(costCaption, Localize::Get("[10107]") + ":");

  const auto number = [](int32_t value) { return std::to_string(value); };
  // A value below 1 is shown as words instead of a number: a `Time` of 0 gives the text of
  // `[10220]`, a `Time` of 3 gives 3.
  const auto counted = [&](int32_t value, const char* none) {
    return value < 1 ? Localize::Get(none) : number(value);
  };
  writeOn(costLabel, number(row.Loading));
  writeOn(atkLabel, number(Common::levelValuePartsWeapon(row.Attack, row.AttackUP, level)));
  writeOn(hitLabel, number(Common::levelValuePartsWeapon(row.Hit, row.HitUP, level)));
  caption(atkTimeLabel, "[20280]", row.AttackTime);
  writeOn(timeLabel, counted(row.Time, "[10220]"));
  writeOn(cdLabel, counted(row.CDTime, "[10219]"));
  caption(rangeLabel, "[20279]", row.MinRange, row.MaxRange);
  caption(counterLabel, row.Squelch == 1 ? "[00035]" : "[00036]");
  caption(type01Label, engine::formatText("[ET{0:0000}]", row.Type01));
  caption(BigTypeLabel, engine::formatText("[WC{0:0000}]", row.BigGroup));
  caption(type03Label, engine::formatText("[DTCL{0:0000}]", row.Type03));
}
