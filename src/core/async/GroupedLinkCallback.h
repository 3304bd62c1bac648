// A join: fires once with the values of all its members, in the order in which the members were added.
//
//   auto group = Shared<GroupedLinkCallback>::make();
//   group->AddCB(loadPilots())->AddCB(loadRobots());
//   group->FinishAddCB()->SetCB_End([](std::vector<std::any> values) { ... });
#pragma once

#include "core/async/LinkCallBack.h"

class GroupedLinkCallback : public FamilyMember {
 public:
  // Takes the member's callback. After `FinishAddCB` nobody can join.
  Shared<GroupedLinkCallback> AddCB(LCB cb);
  LCB FinishAddCB();

 private:
  void callbackRespond(std::any obj, size_t id);
  void FinalTrigger();

  LinkCallBack finalCB{this};
  std::vector<std::any> Callbacks_ret_Para;
  std::vector<bool> answered;
  size_t nonCalledBack_Callbacks_Count = 0;
  bool canTriggerGroupWait = false;
};
