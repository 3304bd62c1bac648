// How last week's war has ended: a box at home tells it once. What the player has read is kept in a file.
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/persist/GenralSaveworkAdpter.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "rules/war/NationWarCommon.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/battle/war.h"
#include "wire/master/war.h"

namespace {

// Load and Save both go through here, so they share one file.
GenralSaveworkAdpter<WorldWarWeekInfo> saved() {
  return GenralSaveworkAdpter<WorldWarWeekInfo>(Common::GetSaveDataPath("WorldWarWeekInfo"));
}

// The week's number alone does not settle it: if the base totals differ from those saved under the
// same number, the report counts as unread.
bool isKnown(const WorldWarWeekInfo& week) {
  const auto read = saved().Load();
  return read && read->currentWeek == week.currentWeek &&
         read->basePKUTotalVPoint == week.basePKUTotalVPoint &&
         read->baseUSHTotalVPoint == week.baseUSHTotalVPoint;
}

// The country's number makes the text key: 1 gives [CT0001].
std::string nationName(int32_t country) { return Localize::Get(engine::formatText("[CT{0:0000}]", country)); }

std::string lineOf(const WarLocalDS& zone, int32_t ofPKU, int32_t ofUSH, int32_t winner) {
  return Localize::Get(
      "[M21019]", zone.Name, zone.ID, Localize::Get(engine::formatText("[WARFB{0:0000}]", zone.WarType)),
      nationName(NationWarCommon::PKU), ofPKU, nationName(NationWarCommon::USH), ofUSH, nationName(winner));
}

}  // namespace

// The link returned is done at once when there is nothing to tell, and otherwise fires when the
// player presses OK.
LCB NationWarCommon::checkLastWeekWarReport() {
  const auto week = DataManager::instance()->worldWarWeekInfo();
  if (!week || isKnown(*week)) return LinkCallBack::DirectExec();
  if (week->currentWeek == 1) {  // nothing was before it
    saved().Save(*week);
    return LinkCallBack::DirectExec();
  }
  const auto zones = DataManager::instance()->GetWarLocalDSDSList();
  const auto front = zones.first(&WarLocalDS::ID, week->frontierWarZone);
  const auto back = zones.first(&WarLocalDS::ID, week->baseWarZone);
  // Nothing is saved here, so the report is tried again at the next call, when the zones may be
  // known.
  if (!front || !back) return LinkCallBack::DirectExec();
  const auto read = LCB::make();
  const std::string fronts = lineOf(*front, week->frontierPKUTotalVPoint, week->frontierUSHTotalVPoint,
                                    week->frontierWinner),
                    backs =
                        lineOf(*back, week->basePKUTotalVPoint, week->baseUSHTotalVPoint, week->baseWinner);
  // The totals come with the new week's record but belong to the week before: a currentWeek of 5
  // is told as week 4.
  const auto box = SimpleMessageBoxPanel::Create(
      Localize::Get("[M21018]", week->currentWeek - 1, fronts, backs), SimpleMessageBoxPanel::OK_ONLY);
  // The week is saved before the link fires, so whatever follows already finds it read. The record
  // captured is the one that was told, even if the store has a newer one by then.
  box->setOKDo(box.get(), [week, read] {
    saved().Save(*week);
    read->Trigger();
  });
  return read;
}
