// What the player does on the battlefield: he opens strongholds, sends teams to them, and has them attack and
// be repaired. The server decides each command; BattlefieldReports hears what it says.
#pragma once

#include "ui/panels/Asking.h"
#include "war/battlefield/BattlefieldRecords.h"

#include <deque>

class BFStronghold;

class BattlefieldCommands : public BattlefieldRecords {
 public:
  using Stronghold = Ref<BFStronghold>;

  // From the control bar, which leaves the target to a tap on the map.
  void TeamDeploy(int32_t slotID);
  void TeamMove(int32_t slotID);
  // Where it stands. A team in auto mode does so by itself: that it still fights is no news then.
  void TeamAttack(int32_t slotID, bool isAutomatic = false);
  void TeamRepair(int32_t slotID);
  void MoveToTeam(int32_t slotID);  // the camera
  void CancelTeamControl();         // no target is asked for any more
  bool isChoosingTarget() const { return inputState != InputState::Normal; }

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

 protected:
  void onStrongholdTapped(const Stronghold& sh);
  void strongholdOwnerChanged() override;
  void teamStatusChanged(const BFTeamInfo& team) override;

  // Replies name neither team nor target: each kind of request keeps them until its answer has come.
  struct March {
    int32_t team, target;
  };
  struct Attack {
    int32_t team;
    bool isAutomatic;
  };
  void MoveToStronghold(March march);  // again, once the player has agreed to its cost
  void InstantRepair(int32_t team, bool withItem);
  void letGo(int32_t team);  // it has what it wanted; the choice of another one goes on
  void endWaits();

  Asking marching, repairing, attacking;
  March marchDue{};
  int32_t repairDue = 0;          // the team
  std::deque<Attack> attacksDue;  // answered in this order

  bool allowInput = true;  // not while a stronghold's panel is open

 private:
  enum class InputState { Normal, TeamDeploy, TeamMove };  // what a tap on the map means

  void chooseTarget(InputState state, int32_t slotID);
  void showTargets() const;
  void attack(Attack attack);
  void ShowStrongholdInfo(const Stronghold& sh);
  void OnStrongholdControlHide();
  using Rule = bool (BattlefieldCommands::*)(int32_t, const Stronghold&) const;
  std::vector<int32_t> teamsThat(Rule may, const Stronghold& sh) const;

  InputState inputState = InputState::Normal;
  int32_t selectedTeam = -1;  // that a target is chosen for
  Stronghold selectedSH;      // whose panel was opened last
};
