/*
 * Lists the player's weapons for one of three slots and shows the chosen one on the model, in its
 * sheet and in the load figures. Two robots are in play: choices are tried on new_RI, and apply
 * carries them into Temp_RI. Switching tabs opens another slot on the tried robot, so apply has to
 * settle all three slots and not just the open one.
 */
#include "robots/garage/AssemblyWeapon.h"

#include "assets/SoundManager.h"
#include "data/store/DataManager.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/FloatWeaponDetail.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/robots/ownedItems.h"
#include "rules/robots/robotSlots.h"
#include "ui/lists/SortPanel.h"
#include "ui/lists/SortedList.h"
#include "ui/widgets/captions.h"
#include "wire/master/parts.h"

#include <algorithm>

COMPONENT(AssemblyWeapon, LeftDetainPar, _preview_detailPar, WeaponLoadLabel, WeaponLoadBG, tabMarks,
          onWeapon1Click, onWeapon2Click, onWeapon3Click)

namespace {

const SortedList weapons{"collectionWeapon", CommonSorting::CommonWeaponSorting,
                         CommonSorting::CommonWeaponFilter};

}  // namespace

void AssemblyWeapon::init(Ptr<RobotInstance> working, WeaponEnum slot) {
  m_WEnum = slot;
  caption(TitleLabel, "[GARAGE_WEAPON]", static_cast<int32_t>(slot));
  const auto place = static_cast<size_t>(slot) - 1;
  for (size_t i = 0; i < tabMarks.size(); ++i) tabMarks[i]->setActive(i == place);
  open(std::move(working), robotWeaponSlots.at(place));
}

// What was chosen for the other slots stays in the scratch copy.
void AssemblyWeapon::changeSlot(WeaponEnum slot) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  if (slot == m_WEnum) return;
  // init takes the tried robot as its working one. Temp_RI is put back afterwards, so that apply
  // still writes to the robot that the page was opened with.
  const auto working = Temp_RI;
  const auto tried = new_RI;
  init(tried, slot);
  Temp_RI = working;
}

std::vector<int64_t> AssemblyWeapon::getSortedList() const {
  constexpr int32_t material = 2;
  std::vector<int64_t> uids;
  for (const auto& weapon : weapons.of(DataManager::instance()->GetWeaponInsList()))
    if (const auto row = CommonSorting::getCsvData(weapon.get()); row && row->List != material)
      uids.push_back(weapon->UID);
  return uids;
}

void AssemblyWeapon::openSorting() {
  weapons.openDialog(*AssemblyPanel::instance->object().parent(), "[20058A03]", this,
                     [this] { setupList(); });
}

bool AssemblyWeapon::isAway(int64_t uid) const {
  return AssemblyCommon::checkWeaponSave(uid, -1).warInUse != NationWarCommon::WarInUseStatus::None;
}

void AssemblyWeapon::showModel() { showWeapon(*AssemblyPanel::instance->m_showingUnit, chosen()); }

void AssemblyWeapon::showDetail() {
  if (!new_detail) new_detail = FloatWeaponDetail::Create(*LeftDetainPar);
  AssemblyWeaponDetail& sheet = *new_detail->AWD;
  sheet.setWeaponDetail(chosen());
  // Clears the colours of the last comparison, which stay cleared when either slot is empty.
  sheet.initColor();
  const auto weapon = ownedWeapon(chosen()), mounted = ownedWeapon(before());
  if (weapon && mounted) sheet.setTextColor(*weapon.item, *weapon.row, *mounted.item, *mounted.row);
  updateLoad();
}

void AssemblyWeapon::updateLoad() {
  const auto [weight, capacity] = AssemblyCommon::RobotgetLoad(*new_RI);
  // A weight equal to the capacity is still allowed: 100/100 stays white, 101/100 turns red.
  const bool isTooMuch = weight > capacity;
  WeaponLoadLabel->text = std::to_string(weight) + "/" + std::to_string(capacity);
  WeaponLoadLabel->color = isTooMuch ? engine::Color(1, 0, 0, 1) : engine::Color(1, 1, 1, 1);
  WeaponLoadBG->sprite = isTooMuch ? "weight_red" : "weight_blue";
}

void AssemblyWeapon::preview(bool isShown, int64_t uid) {
  // No sheet is built merely to be hidden.
  if (!preview_detail && !isShown) return;
  if (!preview_detail) preview_detail = FloatWeaponDetail::Create(*_preview_detailPar);
  preview_detail->object().setActive(isShown);
  if (isShown) preview_detail->AWD->setWeaponDetail(uid);
}

// A weapon stands in one slot alone: in the edited one, else in the first. Then they close up.
void AssemblyWeapon::apply() {
  AssemblyItems::apply();
  const int64_t edited = chosen();
  std::vector<int64_t> kept;
  for (const auto slot : robotWeaponSlots) {
    const int64_t uid = (*new_RI).*slot;
    const bool isEdited = slot == robotWeaponSlots[static_cast<size_t>(m_WEnum) - 1];
    // With 5, 7, 7 in the slots and the second one edited, the third is dropped as a repeat of the
    // edited weapon, which leaves 5, 7, 0. With 7, 5, 7 and the third edited, the first gives way,
    // which leaves 5, 7, 0 again. The search also removes repeats among the other slots.
    if (uid && (isEdited || uid != edited) && std::ranges::find(kept, uid) == kept.end()) kept.push_back(uid);
  }
  // Fills up with zeros, so that slots freed by closing up are emptied in Temp_RI too.
  kept.resize(robotWeaponSlots.size());
  for (size_t i = 0; i < kept.size(); ++i) (*Temp_RI).*robotWeaponSlots[i] = kept[i];
}
