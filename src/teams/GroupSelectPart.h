// The team screen's page for the robot of a place: all that the player has, and all about the one he has
// chosen.
#pragma once

#include "core/prelude.h"

class AssemblyScrollView;
class RobotSheet;
class ShowingUnit;
namespace engine {
class Button;
class Label;
}  // namespace engine
struct TeamSlot;

class GroupSelectPart : public Component {
 public:
  Ref<engine::Button> ButtonConfirm, ButtonBackWard, ButtonOrder, ButtonClear, ButtonToAssembly;
  Ref<engine::Label> title;
  Ref<Object> ListParent;
  Ref<RobotSheet> sheet;
  Ref<ShowingUnit> m_showingUnit;
  int64_t selectUnitID = 0;  // 0 for none

  void init(const Ptr<TeamSlot>& TS);  // the team screen's own place, which is changed
  void onSelectClick(int64_t id);
  void onConfirmClick();

  void onFirstActive() override;

 private:
  void setupList();
  void onBackClick();
  void askToClear(const char* titleKey, const char* textKey);
  void clearTeam();

  Ptr<TeamSlot> selectTS;
  Ref<AssemblyScrollView> list;
};
