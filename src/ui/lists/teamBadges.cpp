/*
 * Sets the badge of a robot's or pilot's row: the team label, the status picture, and the flashing
 * between them. The robot and pilot versions only find the team slot, through placeOf, and hand it
 * to updateFlashStatus, which does all the drawing. The returned value tells the caller how firmly
 * the team holds the thing; an upgrade changes the picture but not that value.
 */
#include "ui/lists/teamBadges.h"

#include "core/texts/Localize.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rules/teams/GroupCommon.h"
#include "ui/widgets/LoopBaseEnableObjects.h"
#include "ui/widgets/LoopBaseTween.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

namespace GroupCommon {
namespace {

// The values are the indices that setDisplayIndex gets, so they must match the order of the
// objects it switches between.
enum Shown : int32_t { team, status };

// The place in the team screen's group; elsewhere that of the first group.
template <class InGroup, class InAll>
Ptr<TeamSlot> placeOf(InGroup inGroup, InAll inAll) {
  // While a team is being edited, only its own group is searched: a robot that stands in another
  // group's team shows no team there.
  if (editedTeam) return inGroup(getTeamGroup(*editedTeam));
  const Holders all = inAll();
  return all.empty() ? nullptr : all.begin()->second;
}

}  // namespace

InUseDef updateFlashStatus(LoopBaseTween& flashSwich, engine::Label& inTeamLabel,
                           const Ref<engine::Sprite>& statusSpr, const Ptr<TeamSlot>& aTS, bool upgrade,
                           bool yButton) {
  std::vector<int32_t> shown;
  InUseDef result = InUseDef::None;
  if (aTS) {
    // The index counts from 0, the label from 1: teamIndex 0 is shown as 1.
    inTeamLabel.text = Localize::Get("[20711]", teamLabel(aTS->teamNumber), aTS->teamIndex + 1);
    shown.push_back(team);
    result = InUseDef::InTeam;
    if (isInExpeditionOrSHProcessingTeam(aTS->teamNumber) != WarInUseStatus::None) {
      // With yButton the picture keeps the sprite it already has, but it is still switched on
      // below.
      if (statusSpr && !yButton) statusSpr->sprite = "banner_attack";
      if (statusSpr) statusSpr->object().setActive(true);
      shown.push_back(status);
      result = InUseDef::InTeamLock;
    }
  }
  if (upgrade && statusSpr) {
    statusSpr->sprite = "banner_upgrade";
    // A locked team has put the status in already, and a second entry would show it twice. Locked
    // and upgrading gives {0, 1} with the upgrade picture; upgrading outside a team gives {1} and
    // returns None.
    if (result != InUseDef::InTeamLock) shown.push_back(status);
  }
  // Stopping comes before the early return, or a row with nothing left to show would go on
  // flashing from an earlier call.
  flashSwich.StopFlash();
  if (shown.empty()) return result;
  flashSwich.flashSwich->setDisplayIndex(shown);
  flashSwich.StartTrigger(0);
  return result;
}

InUseDef updateFlashStatus_Robot(LoopBaseTween& flashSwich, engine::Label& inTeamLabel,
                                 const Ref<engine::Sprite>& statusSpr, const RobotInstance& RI, bool upgrade,
                                 bool ybutton) {
  const auto place = placeOf([&](int32_t group) { return CheckRobotUsingTeamSlot(RI.UID, group); },
                             [&] { return CheckRobotUsingTeamSlot(RI.UID); });
  return updateFlashStatus(flashSwich, inTeamLabel, statusSpr, place, upgrade, ybutton);
}

InUseDef updateFlashStatus_Pilot(const List<TeamSlot>& TSSrc, LoopBaseTween& flashSwich,
                                 engine::Label& inTeamLabel, const Ref<engine::Sprite>& statusSpr,
                                 int64_t pilotUID, bool upgrade) {
  // Here the caller supplies the slots to search; the overload below leaves that to
  // CheckPilotUsingTeamSlot.
  const auto place = placeOf([&](int32_t group) { return CheckPilotUsingTeamSlot(TSSrc, pilotUID, group); },
                             [&] { return CheckPilotUsingTeamSlot(TSSrc, pilotUID); });
  return updateFlashStatus(flashSwich, inTeamLabel, statusSpr, place, upgrade, false);
}

InUseDef updateFlashStatus_Pilot(LoopBaseTween& flashSwich, engine::Label& inTeamLabel,
                                 const Ref<engine::Sprite>& statusSpr, int64_t pilotUID, bool upgrade) {
  const auto place = placeOf([&](int32_t group) { return CheckPilotUsingTeamSlot(pilotUID, group); },
                             [&] { return CheckPilotUsingTeamSlot(pilotUID); });
  return updateFlashStatus(flashSwich, inTeamLabel, statusSpr, place, upgrade, false);
}

}  // namespace GroupCommon
