// The garage, where a player puts his robots together.
//
// One of its pages is at rest on the screen: the list of his robots, the one that he edits, or the parts or
// weapons for one of its slots. The pages reach each other, the viewer and the edited robot through
// `AssemblyPanel::instance`. A change of a slot goes into a copy; the server hears of it when he saves.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/async/OnePerScene.h"
#include "robots/garage/ButtonAssemblyItem.h"
#include "ui/panels/Returning.h"
#include "ui/panels/SimpleMessageBoxPanel.h"

class AssemblyParts;
class AssemblyScrollView;
class AssemblyUnit;
class AssemblyWeapon;
class PageSlides;
class ShowingUnit;
class SlideSet;
class UnitStatusPart;
struct RobotInstance;

class AssemblyPanel : public OnePerScene<AssemblyPanel>, public Returning {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Assembly Panel";
  enum class actionMode { None, assembly, create };  // the kind of the last edit
  enum class nextPanel : size_t { UnitPart, StatusPart, PartsPart, WeaponPart };

  // Without `selectARobot` the caller says which: see chooseRobot.
  static Ref<AssemblyPanel> Create(Object& parent, bool selectARobot);
  void chooseRobot(int64_t uid);  // opens it for editing

  Ref<Object> UnitPart, StatusPart, PartsPart, WeaponPart;
  Ref<PageSlides> pages;  // in that order
  Ref<SlideSet> dragPartTween;
  Ref<AssemblyUnit> m_assemblyUnit;
  Ref<UnitStatusPart> m_UnitStatusPart;
  Ref<AssemblyParts> m_assemblyParts;
  Ref<AssemblyWeapon> m_assemblyWeapon;
  Ref<Object> dragPanel, ListParent;  // seen while a page with a list is; the list's parent
  Ref<ShowingUnit> m_showingUnit;

  List<RobotInstance> m_robotList;  // the player's, in the order of their ids
  Ptr<RobotInstance> ori_RI;        // the edited one as it was; all zero for a new one
  int64_t selectID = 0;             // the robot that was edited last
  actionMode m_mode = actionMode::None;
  bool isQuit = false;  // the garage closes once the robot is saved

  // Slides from the open page to another, which `initIncoming` fills. Touches wait until it has come.
  void change(nextPanel to, const std::function<void()>& initIncoming);
  bool isOpen(nextPanel page) const;
  AssemblyScrollView& newList(ButtonAssemblyItem::itemType type);  // in place of the last one
  Ptr<RobotInstance> robot(int64_t uid) const;                     // null when there is none

  void createUnit(const RobotInstance& robot);  // in the viewer
  void resetViewer() const;                     // turned to the player, and he can turn it

  // Closes the garage; a robot with changes is asked about. What the second one returns fires once it closes.
  static void HidePanel() { HidePanelLCB(); }
  static LCB HidePanelLCB();
  static void RemovePanel() { HidePanel(); }
  SimpleMessageBoxPanel::Self ExitMsgOnly() const;  // save, leave without, or stay?
  LCB ExitMsg();                                    // the same, and does what the player says
  void hide();

  void noretActionDo() override;
  void onFirstActive() override;
  void onEnabled() override;

 private:
  void init(bool selectARobot);
  void getRobotList();
  void onRobotListUpdated();
  void arrive();
  LCB askToClose();
  void leave(const LCB& closing);

  bool isStale_ = false;  // robots have changed meanwhile
  Ref<AssemblyScrollView> list_;
};

// What an edit works on, so that the store's own record stays as it is.
Ptr<RobotInstance> workingCopy(const RobotInstance& robot);
