/*
 * Lets the player try things in one slot; the subclasses supply the list, the model and the
 * details. open() prepares new_RI, a click changes its slot, and apply() carries the whole build
 * over to Temp_RI, the object that Backward() hands to the edit page. AssemblyPanel::instance has
 * to exist throughout, as the list, the mode and the original robot come from it.
 */
#include "robots/garage/AssemblyItems.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyScrollView.h"
#include "robots/garage/Build.h"
#include "robots/garage/RobotNamePanel.h"
#include "robots/garage/UnitStatusPart.h"
#include "ui/widgets/captions.h"
#include "wire/player/inventory.h"

COMPONENT(AssemblyItems, ButtonApply, ButtonOrder, ButtonBackward, ButtonReset, ButtonClear, TitleLabel)

void AssemblyItems::onFirstActive() {
  caption(ButtonApply, "[10111]");
  caption(ButtonOrder, "[10001]");
  caption(ButtonClear, "[10106]");
  caption(ButtonReset, "[GARAGE_REVERT]");
  // apply() goes first, because Backward() sets up the edit page from Temp_RI.
  const auto applyAndLeave = [this] {
    apply();
    Backward();
  };
  ButtonAddSound::addOKBtnSound(ButtonApply)->clicked.add(this, applyAndLeave);
  ButtonAddSound::addCancelBtnSound(ButtonBackward)->clicked.add(this, &AssemblyItems::Backward);
  ButtonAddSound::addNormalBtnSound(ButtonOrder)->clicked.add(this, [this] { openSorting(); });
  ButtonReset->clicked.add(this, [this] {
    // Puts back what the original robot has in this slot. Outside assembly mode there is no such
    // state, so the button does nothing.
    if (AssemblyPanel::instance->m_mode == AssemblyPanel::actionMode::assembly) onItemClick(before());
  });
  ButtonClear->clicked.add(this, [this, applyAndLeave] {
    // If the slot is empty already, this changes nothing, but the page is still applied and left.
    onItemClick(0);
    applyAndLeave();
  });
}

void AssemblyItems::open(Ptr<RobotInstance> working, Slot slot) {
  Temp_RI = std::move(working);
  // Gets just the UID and the build; the name has to be read from Temp_RI.
  new_RI = make<RobotInstance>({.UID = Temp_RI->UID});
  put(buildOf(*Temp_RI), *new_RI);
  slot_ = slot;
  preview(false, 0);
  // Reads chosen(), so new_RI and slot_ must be set by now.
  setupList();
  showModel();
  showDetail();
}

int64_t AssemblyItems::chosen() const { return (*new_RI).*slot_; }

int64_t AssemblyItems::before() const {
  const AssemblyPanel& garage = *AssemblyPanel::instance;
  return garage.m_mode == AssemblyPanel::actionMode::assembly ? (*garage.ori_RI).*slot_ : 0;
}

// What some robot carries is marked; for the edited one its working copy counts.
void AssemblyItems::setupList() {
  AssemblyPanel& garage = *AssemblyPanel::instance;
  view = &garage.newList(type());
  const auto use = [this](const RobotInstance& robot) {
    for (const int64_t uid : buildOf(robot)) view->inUse.insert(uid);
  };
  use(*Temp_RI);
  // The list's own row of the edited robot is skipped, or a part already taken off in the working
  // copy would still be marked.
  for (const auto& robot : garage.m_robotList)
    if (robot->UID != Temp_RI->UID) use(*robot);
  view->onChosen = [this](int64_t uid) { onItemClick(uid); };
  view->onHeld = [this](bool isHeld, int64_t uid) { preview(isHeld, uid); };
  view->fill(getSortedList(), chosen());
}

void AssemblyItems::onChangeNameClick() {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  RobotNamePanel::Create(object(), Temp_RI->GroupName);
}

void AssemblyItems::onItemClick(int64_t uid) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  // The chosen one and one that is away change nothing, though the sound has been played.
  if (uid == chosen() || isAway(uid)) return;
  (*new_RI).*slot_ = uid;
  view->mark(uid);
  showModel();
  showDetail();
}

bool AssemblyItems::checkBody() const {
  // The back part may be missing; a UID of 0 means an empty slot.
  return Temp_RI->robotPartsBodyUID && Temp_RI->robotPartsLowerBodyUID && Temp_RI->robotPartsHandUID;
}
// Compares the UIDs in the slots, so a changed name does not count.
bool AssemblyItems::checkChange() const { return buildOf(*new_RI) != buildOf(*Temp_RI); }

void AssemblyItems::apply() { put(buildOf(*new_RI), *Temp_RI); }

void AssemblyItems::Backward() {
  preview(false, 0);
  AssemblyPanel& garage = *AssemblyPanel::instance;
  // If the garage refuses the change, the edit page is not set up anew either.
  garage.change(AssemblyPanel::nextPanel::StatusPart, [&] { garage.m_UnitStatusPart->init(Temp_RI); });
}

// A new robot is not stored yet: its copy stays.
void AssemblyItems::onRobotListUpdated() {
  const auto stored = AssemblyPanel::instance->robot(Temp_RI->UID);
  // For a stored robot a fresh copy replaces Temp_RI, so applied changes that were not saved go as
  // well as those just tried.
  open(stored ? workingCopy(*stored) : Temp_RI, slot_);
  // The edit page has to share the new object, or its checks would go by the former copy.
  AssemblyPanel::instance->m_UnitStatusPart->Temp_RI = Temp_RI;
}
