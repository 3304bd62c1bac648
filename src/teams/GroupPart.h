// The team screen's first page: the four places of a team. The player keeps the team by name here, or loads
// one into it.
//
// It also sees to it that a robot or pilot stands in one place of a team group alone: where a chosen one
// comes from, the one before it goes. Teams that are away keep theirs.
#pragma once

#include "core/prelude.h"

namespace engine {
class Button;
}
struct TeamSettingSave;

class GroupPart : public Component {
 public:
  Ref<engine::Button> ButtonConfirm, ButtonBackWard, TSaveButton, TLoadButton;
  Maybe<engine::Button> ButtonAITeam;  // hidden

  // A place takes the first one in exchange for the second, which is 0 when it had none: then the place that
  // gives it away is emptied.
  void ExchangePilotFromUsedTeam(int64_t UID, int64_t UID2) const;
  void ExchangeRobotFromUsedTeam(int64_t UID, int64_t UID2) const;

  // Empty the place that has him or it, of the shown team's group or another one's. `ignoreSameTeam`: unless
  // it is one of that very team.
  void RemovePilotFromUsedTeam(int64_t UID, bool ignoreSameTeam) const;
  void RemovePilotFromUsedTeam(int64_t UID, int32_t teamID, bool ignoreSameTeam) const;
  void RemoveRobotFromUsedTeam(int64_t UID, bool ignoreSameTeam) const;

  // Saved teams.
  Ptr<TeamSettingSave> getTeamAsSave() const;
  void onLoadSetting(const Ptr<TeamSettingSave>& save);  // null: the team is emptied. He is asked first
  void applyAsSave(const TeamSettingSave& save) const;

  void onFirstActive() override;

 private:
  void openSets(bool isToStore);
};
