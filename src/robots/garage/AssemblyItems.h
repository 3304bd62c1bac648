// What the garage's lists of parts and weapons have in common. The player tries things on a scratch copy of
// the robot; Apply writes it into the copy that the edit page works on.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "robots/garage/ButtonAssemblyItem.h"

class AssemblyScrollView;
class SortedList;
struct RobotInstance;

class AssemblyItems : public Component {
 public:
  Ref<engine::Button> ButtonApply, ButtonOrder, ButtonBackward, ButtonReset;
  Ref<engine::Button> ButtonClear;  // empties the slot
  Ref<engine::Label> TitleLabel;
  Ptr<RobotInstance> Temp_RI, new_RI;

  void onItemClick(int64_t uid);  // 0: nothing in the slot
  void onChangeNameClick();       // of the robot that the parts are for
  void onRobotListUpdated();      // begins anew, with the robot as it is now
  bool checkBody() const;         // whether the robot has all that it cannot do without
  bool checkChange() const;       // whether something was tried that is not applied yet

  void onFirstActive() override;

 protected:
  using Slot = int64_t RobotInstance::*;

  void open(Ptr<RobotInstance> working, Slot slot);
  int64_t chosen() const;
  int64_t before() const;  // what the unedited robot has there; 0 for a new one, which has nothing to compare

  virtual ButtonAssemblyItem::itemType type() const = 0;
  virtual std::vector<int64_t> getSortedList() const = 0;
  virtual void openSorting() = 0;
  virtual bool isAway(int64_t uid) const = 0;  // with the robot that carries it
  virtual void showModel() = 0;                // in the viewer, as all that follows for the chosen one
  virtual void showDetail() = 0;
  virtual void preview(bool isShown, int64_t uid) = 0;
  virtual void apply();

  void setupList();

 private:
  void Backward();

  Slot slot_ = nullptr;
  Ref<AssemblyScrollView> view;
};
