/*
 * Lists the player's parts that fit one place of the robot and shows the chosen one on the model,
 * in the detail sheet and in the load panel. init fixes the place, then opens the page on the
 * matching slot. The overrides read that place, the chosen uid and the scratch robot new_RI. A
 * held part gets a second sheet with its own skill grid.
 */
#include "robots/garage/AssemblyParts.h"

#include "data/store/DataManager.h"
#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/RobotWeighPanel.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/robots/ownedItems.h"
#include "rules/robots/robotSlots.h"
#include "ui/lists/SortPanel.h"
#include "ui/lists/SortedList.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/captions.h"
#include "wire/master/parts.h"

COMPONENT(AssemblyParts, new_detail, preview_detail, SkillGrid, previewGrid, loadPanelPar, isPartsDetail)

namespace {

const SortedList parts{"collectionPart", CommonSorting::CommonPartsSorting, CommonSorting::AssemblyPartFilter,
                       CommonSorting::CommonPartFilter};

}  // namespace

void AssemblyParts::init(Ptr<RobotInstance> working, Common::RobotPart place) {
  // getSortedList and showModel read the place, so it is set before open.
  currentType = place;
  caption(TitleLabel, engine::formatText("[FILTN0004_{0:0000}]", static_cast<int32_t>(place)));
  // Places count from 1 and the slot table from 0, so place 3 takes entry 2.
  open(std::move(working), robotPartSlots.at(static_cast<size_t>(place) - 1));
  AssemblyPanel::instance->m_showingUnit->focusModelPart(place);
}

std::vector<int64_t> AssemblyParts::getSortedList() const {
  List<RobotPartsInstance> fitting;
  for (const auto& part : DataManager::instance()->GetRobotPartInsList()) {
    const auto row = CommonSorting::getCsvData(part.get());
    // A part whose data row is not found is left out, like those of other places and the OverLimit
    // ones.
    if (row && row->Place == static_cast<int32_t>(currentType) &&
        row->Adom != static_cast<int32_t>(Common::RobotAdom::OverLimit))
      fitting.push_back(part);
  }
  std::vector<int64_t> uids;
  for (const auto& part : parts.of(fitting)) uids.push_back(part->UID);
  return uids;
}

void AssemblyParts::openSorting() {
  parts.openDialog(*AssemblyPanel::instance->object().parent(), "[20058A01]", this, [this] { setupList(); });
}

bool AssemblyParts::isAway(int64_t uid) const {
  return AssemblyCommon::checkPartSave(uid, -1).warInUse != NationWarCommon::WarInUseStatus::None;
}

void AssemblyParts::showModel() {
  ShowingUnit& viewer = *AssemblyPanel::instance->m_showingUnit;
  showPart(viewer, currentType, chosen());
  // The weapon comes from new_RI, since chosen() is a part on this page.
  showWeapon(viewer, new_RI->weaponPlace1UID);
}

void AssemblyParts::showDetail() {
  new_detail->init();
  // When the chosen part is not owned, neither branch below runs, and the emptied list leaves the
  // skill grid empty too.
  new_detail->skillList.clear();
  PictureSlot::of(new_detail->icon)->clear();
  if (!isPartsDetail)
    new_detail->setUnitDetail(new_RI);
  else if (const auto part = ownedPart(chosen()))
    new_detail->setPartsDetail(*part.row, part.item->LV);
  compareWithOri();
  skills.grid = SkillGrid;
  skills.clear();
  for (const int32_t skill : new_detail->skillList) skills.add(skill);
  if (!loadPanelIns) loadPanelIns = RobotWeighPanel::Create(*loadPanelPar);
  loadPanelIns->updateLoad(*new_RI, AssemblyPanel::instance->ori_RI);
}

void AssemblyParts::compareWithOri() {
  const auto part = ownedPart(chosen()), mounted = ownedPart(before());
  // Colours need two parts to compare; with an empty slot on either side they are reset.
  if (part && mounted)
    new_detail->setTextColor(*part.item, *part.row, *mounted.item, *mounted.row);
  else
    new_detail->initColor();
}

void AssemblyParts::preview(bool isShown, int64_t uid) {
  // A release, the whole-robot sheet and a part that is not owned all give an empty OwnedPart,
  // which hides the sheet.
  const auto part = isShown && isPartsDetail ? ownedPart(uid) : OwnedPart();
  preview_detail->object().setActive(static_cast<bool>(part));
  if (!part) return;
  preview_detail->init();
  preview_detail->setPartsDetail(*part.row, part.item->LV);
  previewSkills.grid = previewGrid;
  previewSkills.clear();
  for (const int32_t skill : preview_detail->skillList) previewSkills.add(skill);
}
