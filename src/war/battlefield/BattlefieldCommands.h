// What the player does on the battlefield: he opens strongholds, sends teams to them, and has them attack and
// be repaired. The server decides each command.
#pragma once

#include "war/battlefield/BattlefieldRecords.h"

class BFStronghold;

class BattlefieldCommands : public BattlefieldRecords {
 public:
  using Stronghold = Ref<BFStronghold>;

  // From the control bar, which leaves the target to a tap on the map.
  void TeamDeploy(int32_t slotID);
  void TeamMove(int32_t slotID);
  void TeamAttack(int32_t slotID);  // where it stands
  void TeamRepair(int32_t slotID);
  void MoveToTeam(int32_t slotID);  // the camera
  void CancelTeamControl();         // no target is asked for any more
  // From a stronghold's panel.
  void TeamDeploy(int32_t slotID, const Stronghold& sh);
  void TeamMove(int32_t slotID, const Stronghold& sh);
  void TeamAttack(int32_t slotID, const Stronghold& sh);

  // What a team may do with a stronghold, and which teams may, in the order of their slots.
  bool IsTeamCanDeployToStronghold(int32_t teamSlot, const Stronghold& sh) const;
  bool IsTeamCanMoveToStronghold(int32_t teamSlot, const Stronghold& sh) const;
  bool IsTeamCanAttackInStronghold(int32_t teamSlot, const Stronghold& sh) const;
  std::vector<int32_t> GetStrongholdTeamDeployList(const Stronghold& sh) const;
  std::vector<int32_t> GetStrongholdTeamMoveList(const Stronghold& sh) const;
  std::vector<int32_t> GetStrongholdTeamAttackList(const Stronghold& sh) const;

  // Attacks that teams in auto mode have begun: that such a one still fights is no news. They add one each.
  int32_t blockAttackFail = 0;
};
