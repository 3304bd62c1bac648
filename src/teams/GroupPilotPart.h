// The team screen's page for the pilot of a place: all who can sit in a robot, three to a row. One that is
// held down tells all about himself.
#pragma once

#include "core/prelude.h"

class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
}  // namespace engine
struct TeamSlot;

class GroupPilotPart : public Component {
 public:
  Ref<engine::Button> ButtonConfirm, ButtonBackWard, ButtonOrder;
  Ref<engine::Label> title;
  Ref<InfiniteListPopulator> list;
  int64_t selectPilotID = 0;  // 0 for none

  void init(const Ptr<TeamSlot>& TS);  // the team screen's own place, which is changed
  void onSelectClick(int64_t id);
  void onConfirmClick();

  void onFirstActive() override;

 private:
  void setupPilotList();
  void onBackClick();
  void clearTeam();

  Ptr<TeamSlot> selectTS;
};
