// The team screen's page about a pilot: of a place, where he can be changed, or of the list.
#pragma once

#include "engine/ui/Grid.h"
#include "pilots/SkillGrid.h"

class PilotDetail;
namespace engine {
class Button;
class Label;
}  // namespace engine
struct TeamSlot;

class GroupPilotDetailPart : public Component {
 public:
  Ref<PilotDetail> m_pilotDetail;
  Ref<engine::Grid> SkillGrid;
  Ref<engine::Label> skillTitle;
  Ref<engine::Button> ButtonConfirm, ButtonBackWard, ButtonClear;

  void init(const Ptr<TeamSlot>& TS);
  void init(int64_t pilotID);

  void onFirstActive() override;

 private:
  void updateDetail(int64_t uid, bool canChange);
  void clearTeam();

  Ptr<TeamSlot> selectTS;
  ::SkillGrid skills;
};
