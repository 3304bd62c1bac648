/*
 * Runs the garage: pages that slide, a viewer for the robot model, and one list at a time for
 * parts or weapons. change() swaps the pages and arrive() finishes the swap once the slide is
 * over. A robot list that changes at a bad moment sets isStale_, and arrive() or onEnabled()
 * catches up later. On the way out, askToClose() decides whether a question is needed, and hide()
 * starts a timed closing that ends with the object destroyed.
 */
#include "robots/garage/AssemblyPanel.h"

#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "robots/garage/AssemblyParts.h"
#include "robots/garage/AssemblyScrollView.h"
#include "robots/garage/AssemblyUnit.h"
#include "robots/garage/AssemblyWeapon.h"
#include "robots/garage/Build.h"
#include "robots/garage/UnitStatusPart.h"
#include "robots/garage/WeaponTips.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "robots/rules/AutoAssembly.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "ui/widgets/PageSlides.h"
#include "ui/widgets/SlideSet.h"
#include "wire/player/inventory.h"

#include <algorithm>

COMPONENT(AssemblyPanel, UnitPart, StatusPart, PartsPart, WeaponPart, pages, dragPartTween, m_assemblyUnit,
          m_UnitStatusPart, m_assemblyParts, m_assemblyWeapon, dragPanel, ListParent, m_showingUnit,
          chooseRobot)
SCREEN(AssemblyPanel, bool)

Ptr<RobotInstance> workingCopy(const RobotInstance& robot) {
  // A separate object, so that edits do not touch the robot it was made from. It takes over UID,
  // owner, name and build and nothing more.
  auto copy =
      make<RobotInstance>({.UID = robot.UID, .ownerUID = robot.ownerUID, .GroupName = robot.GroupName});
  put(buildOf(robot), *copy);
  return copy;
}

// --- coming and going ---

Ref<AssemblyPanel> AssemblyPanel::Create(Object& parent, bool selectARobot) {
  const auto made = engine::Engine::get().templates.instantiate(prefabPath, &parent);
  made->setLocalScale({1, 1, 1});
  made->setLocalPosition({0, 0, 0});
  const auto garage = GetOrAddComponent<AssemblyPanel>(*made);
  garage->init(selectARobot);
  return garage;
}

void AssemblyPanel::init(bool selectARobot) {
  getRobotList();
  pages->arrived.add(this, &AssemblyPanel::arrive);
  dragPartTween->put(true);
  m_assemblyUnit->init(selectARobot);
  if (HomeBG::instance) HomeBG::instance->BGMove();
  // The loading cover goes once the first page has been set up.
  ScreenManager::instance()->HideLoading(0);
  Lessons::screenStands();
}

void AssemblyPanel::onFirstActive() {
  HomeStatus::MenuEvent.add(this, &AssemblyPanel::HidePanel);
  DataManager::robotListUpdatedEvent.add(this, &AssemblyPanel::onRobotListUpdated);
}

void AssemblyPanel::chooseRobot(int64_t uid) {
  HelpDelayer::Instance()->SafeInstantCoroutine(this, [this, uid] {
    // If the uid is not in m_robotList, the unit page is set up again and nothing is clicked.
    if (!robot(uid)) return m_assemblyUnit->init(true);
    m_assemblyUnit->UnitClick(uid);
    m_assemblyUnit->chooseOnClick();
  });
}

LCB AssemblyPanel::HidePanelLCB() { return instance ? instance->askToClose() : LCB::make(); }

LCB AssemblyPanel::askToClose() {
  const UnitStatusPart& edit = *m_UnitStatusPart;
  // Closes at once where nothing can be lost: on the unit page, or when an existing robot is
  // unchanged.
  if (isOpen(nextPanel::UnitPart) || (m_mode == actionMode::assembly && !edit.checkChange())) {
    hide();
    return LinkCallBack::DirectExec(true);
  }
  // ExitMsg() offers to save. A new robot that lacks parts gets a plain question instead: leave
  // without saving, or stay, in which case `closing` is not triggered.
  if (m_mode != actionMode::create || edit.checkFullParts()) return ExitMsg();
  const auto closing = LCB::make();
  ScreenManager::instance()->ShowMessage(Localization::Get("[10193]"), Localization::Get("[10192]"),
                                         {this, [this, closing] { leave(closing); }}, nullptr);
  return closing;
}

void AssemblyPanel::leave(const LCB& closing) {
  // hide() merely starts the closing, so the trigger below still finds this object alive.
  hide();
  closing->Trigger(true);
}

LCB AssemblyPanel::ExitMsg() {
  const auto closing = LCB::make();
  // OK saves through the edit page and passes its outcome on to `closing`; the third button leaves
  // without saving. No handler is set for cancel, so `closing` stays open then.
  ExitMsgOnly()
      ->setOKDo(this,
                [this, closing] {
                  m_UnitStatusPart->onQuitClick()->SafeSetCB(
                      this, [closing](bool isSaved) { closing->Trigger(isSaved); });
                })
      ->setbtn3Do(this, [this, closing] { leave(closing); });
  return closing;
}

SimpleMessageBoxPanel::Self AssemblyPanel::ExitMsgOnly() const {
  return SimpleMessageBoxPanel::Create(Localize::Get("[10190]"), SimpleMessageBoxPanel::THREE_BTN)
      ->setOKButtonText(Localize::Get("[10190A]"))
      ->setButton3Text(Localize::Get("[10190B]"))
      ->setCancelButtonText(Localize::Get("[10190C]"));
}

// By a timer, which goes on while the garage is switched off.
void AssemblyPanel::hide() {
  // A second call would start a second timer and go back twice.
  if (pages->isClosing()) return;
  pages->close();
  dragPartTween->slide(false);
  if (AutoAssembly::instance) AutoAssembly::HidePanel();
  HelpDelayer::Instance()->SafeDelayDo(this, HomeMenu::LoadingTime, [this] {
    goBack();
    m_showingUnit->DistroyChildren();
    ScreenManager::instance()->HideLoading(0);
    // Comes last, as the steps above still use members of this object.
    object().destroy();
  });
}

void AssemblyPanel::noretActionDo() { HomeMenu::ShowPanel(); }

// --- pages ---

bool AssemblyPanel::isOpen(nextPanel page) const { return pages->open() == static_cast<size_t>(page); }

void AssemblyPanel::change(nextPanel to, const std::function<void()>& initIncoming) {
  if (isOpen(to) || pages->isClosing()) return;  // a question can outlive its page
  const bool hasList = to != nextPanel::StatusPart;
  pages->change(static_cast<size_t>(to));
  // Switched on before the slide but off only in arrive(), so that it stays visible while it moves
  // out.
  if (hasList) dragPanel->setActive(true);
  dragPartTween->slide(hasList);
  component<WeaponTips>()->hide();  // a page that is gone hears of no release
  m_showingUnit->focusModelPart(Common::RobotPart::None);
  // Called before change() returns, so callers may capture by reference. When the change is
  // refused above, it is not called at all.
  initIncoming();
  resetViewer();
}

void AssemblyPanel::arrive() {
  dragPanel->setActive(!isOpen(nextPanel::StatusPart));
  // Catches up on a robot list that changed during the slide.
  if (isStale_) onRobotListUpdated();
  if (!isOpen(nextPanel::PartsPart)) Lessons::screenStands();
}

AssemblyScrollView& AssemblyPanel::newList(ButtonAssemblyItem::itemType type) {
  // Gone at once, before the new list is made under the same parent. References to the former list
  // are invalid from here on.
  if (list_) list_->object().destroyNow();
  list_ = AssemblyScrollView::Create(*ListParent);
  list_->type = type;
  return *list_;
}

// --- robots ---

void AssemblyPanel::getRobotList() {
  const auto robots = DataManager::instance()->GetRobotInsList();
  m_robotList.assign(robots.begin(), robots.end());
  // Sorted by UID, so the order does not depend on how the store keeps its rows.
  std::ranges::sort(m_robotList, {}, [](const Ptr<RobotInstance>& robot) { return robot->UID; });
}

Ptr<RobotInstance> AssemblyPanel::robot(int64_t uid) const {
  const auto found =
      std::ranges::find_if(m_robotList, [uid](const Ptr<RobotInstance>& own) { return own->UID == uid; });
  return found == m_robotList.end() ? nullptr : Ptr<RobotInstance>(*found);
}

void AssemblyPanel::onEnabled() {
  // During a slide this is left to arrive().
  if (isStale_ && !pages->isSliding()) onRobotListUpdated();
}

// Only the page at rest hears of it: during a slide, or while another screen hides the garage, it waits.
void AssemblyPanel::onRobotListUpdated() {
  // Worked out anew on each call, so an update that gets through also clears the flag.
  isStale_ = pages->isSliding() || !object().isActive();
  if (isStale_ || pages->isClosing()) return;
  getRobotList();
  // Looked up by UID, so later comparisons use the new values. A robot that has left the list
  // keeps its old row here.
  if (const auto stored = ori_RI ? robot(ori_RI->UID) : nullptr) ori_RI = stored;  // the store replaces rows
  // With isQuit set, this update ends the visit: the closing starts, the edit page gets its reply,
  // and no page is refreshed.
  if (isQuit) {
    hide();
    return m_UnitStatusPart->reply(true);
  }
  switch (static_cast<nextPanel>(pages->open())) {
    case nextPanel::StatusPart:
      return m_UnitStatusPart->onRobotListUpdated();
    case nextPanel::PartsPart:
      return m_assemblyParts->onRobotListUpdated();
    case nextPanel::WeaponPart:
      return m_assemblyWeapon->onRobotListUpdated();
    default:
      // Set before init(), so that the page can return to the robot that was selected.
      m_assemblyUnit->selectUnitID = selectID;
      m_assemblyUnit->init(true);
  }
}

void AssemblyPanel::createUnit(const RobotInstance& robot) { showRobot(*m_showingUnit, robot); }

void AssemblyPanel::resetViewer() const {
  // Each page change ends here, so a turn the player gave the model does not carry over to the
  // next page.
  m_showingUnit->resetRoatation();
  m_showingUnit->setColliderActive(true);
}
