/*
 * Fills a sheet of labels, bars and pictures with one pilot's figures. Init writes the titles,
 * blanks the values and makes the reward icon; updateDetail then joins the pilot's own record
 * (level, experience, growth type, reinforcements) with his master row. Text written through write
 * skips a label that the template lacks. A sheet that never went through Init has no reward icon,
 * and showPictures then stops before it.
 */
#include "pilots/PilotDetail.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "pilots/ButtonAIType.h"
#include "pilots/pilotStats.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/formulas.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

#include <algorithm>

COMPONENT(PilotDetail, nameTitle, LVTitle, typeTitle, CountryTitle, RaceTitle, costTitle, MeleeTitle,
          ShootTitle, CONTitle, DEXTitle, LUKTitle, MPTitle, EXPTitle, AITitle, nameLabel, LVLabel,
          CountryLabel, RaceLabel, costLabel, MeleeLabel, ShootLabel, CONLabel, DEXLabel, LUKLabel, MPLabel,
          EXPLabel, AILabel, EXPBar, typeIcon, reinIcon, RareSprite, RareBG, PilotIcon, PilotImage, iconPar)

namespace {

constexpr float iconSize = 1.2f;

// Templates hold different sets of labels, so a null one is passed over here rather than at each
// call.
void write(const PilotDetail::Label& label, const std::string& text) {
  if (label) label->text = text;
}

}  // namespace

void PilotDetail::Init() {
  const std::pair<Label, const char*> titles[] = {
      {nameTitle, "[10064]"}, {LVTitle, "[10065]"},   {typeTitle, "[10066]"},  {CountryTitle, "[10067]"},
      {RaceTitle, "[10068]"}, {costTitle, "[10069]"}, {MeleeTitle, "[10070]"}, {ShootTitle, "[10071]"},
      {CONTitle, "[10072]"},  {DEXTitle, "[10073]"},  {LUKTitle, "[10074]"},   {MPTitle, "[10075]"},
      {EXPTitle, "[10076]"},  {AITitle, "[10059]"}};
  for (const auto& [title, key] : titles) write(title, Localize::Get(key));
  for (const Label& value : {nameLabel, LVLabel, CountryLabel, RaceLabel, costLabel, MeleeLabel, ShootLabel,
                             CONLabel, DEXLabel, LUKLabel, MPLabel, EXPLabel, AILabel})
    write(value, "-");
  for (const auto& mark : {typeIcon, reinIcon, RareSprite, RareBG})
    if (mark) mark->object().setActive(false);
  for (const auto& picture : {PilotIcon, PilotImage})
    if (picture) PictureSlot::of(picture)->clear();
  // Made once, and only where the template has a place for it; a second Init keeps the icon and
  // just empties it.
  if (iconPar && !RealBtnicon) RealBtnicon = ButtonGiftItem::create(*iconPar, iconSize);
  if (RealBtnicon) RealBtnicon->setNull();
}

void PilotDetail::updateDetail(const PilotInstance& PI, const Ptr<PilotDSData>& PIData) {
  // Returns before it touches a label, so the sheet keeps what it showed last. It is empty only if
  // Init came just before.
  if (!PIData) return;
  const PilotDSData& row = *PIData;
  write(nameLabel, row.Name);
  write(LVLabel, Localize::Get("[10085]", PI.LV));
  write(costLabel, std::to_string(row.Cost - PI.ReinNum));  // each reinforcement lowers it
  // The code is padded to four digits to make the text's key: country 7 asks for "[N0007]", and
  // race 3 below for "[PR0003]".
  write(CountryLabel, Localize::Get(engine::formatText("[N{0:0000}]", row.Country)));
  write(RaceLabel, Localize::Get(engine::formatText("[PR{0:0000}]", row.Race)));
  write(EXPLabel, std::to_string(PI.EXP));
  if (AILabel) AILabel->text = behaviour(PI, row);
  showExp(EXPBar, PI.LV, PI.EXP, row.Rare);
  // The labels are handed over by position, not by name, so their order here must not change by
  // itself.
  showStats(row, PI.GrowType, PI.LV, {MeleeLabel, ShootLabel, CONLabel, DEXLabel, LUKLabel, MPLabel});
  showPictures(PI, row);
}

void PilotDetail::showPictures(const PilotInstance& pilot, const PilotDSData& row) {
  // These go by position too: icon, rank, background, type, reinforcement, as in FeedingPilot's
  // marks.
  showPilot(row, pilot.GrowType, pilot.ReinNum, {PilotIcon, RareSprite, RareBG, typeIcon, reinIcon});
  if (PilotImage) showFigure(row, PilotImage);
  if (!RealBtnicon) return;
  RealBtnicon->SetIcon(GiftRelatedStaticFunc::Pilot, row.ID, 1, false, false);
  RealBtnicon->setRein(pilot.ReinNum);
  RealBtnicon->setPilotType(pilot.GrowType);
}

// How he fights by himself, as chosen for his place in a team.
std::string PilotDetail::behaviour(const PilotInstance& pilot, const PilotDSData& row) {
  // The slot is searched by the pilot's own UID, not by his row's ID. One who stands in no team
  // slot gets type 1.
  const auto slot = DataManager::instance()->GetTeamSlotList().first(&TeamSlot::pilotUID, pilot.UID);
  return ButtonAIType::nameOf(row, slot ? slot->AIType : 1);
}
