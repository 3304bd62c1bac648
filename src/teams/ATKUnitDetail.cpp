/*
 * Fills a unit's card from one of three sources: a place of the player's team, a lent robot or an
 * enemy's row. Each source finds its records in the DataManager by id and passes them to the same
 * small helpers for pilot, level, power, weapons and picture. These helpers mostly touch only what
 * they are given, so init has to empty a card before it is filled again; showTeam and setNPCDetail
 * do this themselves, while setUnitDetail and setHelperDetail leave it to their caller. The choice
 * of how to fight goes back into the stored team place.
 */
#include "teams/ATKUnitDetail.h"

#include "assets/ImageManager.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "pilots/ButtonAIType.h"
#include "robots/garage/ButtonShowWeaponDetail.h"
#include "robots/rules/lentUnit.h"
#include "rules/formulas.h"
#include "rules/robots/robotSlots.h"
#include "ui/widgets/PictureSlot.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

#include <algorithm>

COMPONENT(ATKUnitDetail, AIType, UnitIcon, PilotIcon, UnitNumLabel, LvLabel, NameLabel, ATKLabel, RankSprite,
          pilotType, PilotBG, pilotRein, Weapon1Sprite, Weapon2Sprite, Weapon3Sprite, AccountNameLabel,
          activePart, inactivePart, w_detail1, w_detail2, w_detail3)

namespace {

// Asked for when the body part, or its row in the tables, cannot be found.
constexpr const char* noPicture = "r0000";

Ref<DataManager> store() { return DataManager::instance(); }

// Gives null both for no pilot and for a pilot whose id has no row, so one test of the result
// covers both.
Ptr<PilotDSData> rowOf(const Ptr<PilotInstance>& pilot) {
  return pilot ? store()->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
}
Ptr<PilotInstance> pilotOf(const Ptr<TeamSlot>& place) {
  return place ? store()->GetPilotInsList().first(&PilotInstance::UID, place->pilotUID) : nullptr;
}

// One that has been taken apart still shows how it was.
Ptr<RobotInstance> robotOf(const TeamSlot& place) {
  const auto robot = store()->GetRobotInsList().first(&RobotInstance::UID, place.robotID);
  return robot ? robot : store()->GetDeletedRobotInsList().first(&RobotInstance::UID, place.robotID);
}

// The name of its picture; empty for a part that nobody knows.
std::string lookOf(const Ptr<RobotPartsInstance>& body) {
  const auto row =
      body ? store()->GetRobotPartDataList().first(&RobotPartsDSData::ID, body->robotPartsID) : nullptr;
  return row ? std::string(row->GroupName) : "";
}

}  // namespace

// Keeps icon and button of a weapon together, so that one index from 0 to 2 reaches both.
std::array<ATKUnitDetail::WeaponPlace, 3> ATKUnitDetail::weaponPlaces() const {
  return {{{Weapon1Sprite, w_detail1}, {Weapon2Sprite, w_detail2}, {Weapon3Sprite, w_detail3}}};
}

void ATKUnitDetail::onFirstActive() {
  if (!AIType) return;
  AIType->onChoice.add(this, [this](int32_t choice) {  // the server may have sent the place anew since
    // Searches by UID at the moment of the choice, because m_TS may by then be an older copy than
    // the one in the list. If the place is no longer in the list, nothing is written.
    if (const auto stored = store()->GetTeamSlotList().first(&TeamSlot::UID, m_TS->UID))
      stored->AIType = choice;
  });
}

void ATKUnitDetail::init() {
  m_TS = nullptr;
  friendIncomplete = false;
  showUnit(false);
  PictureSlot::of(UnitIcon)->clear();
  hidePilot(marks());
  for (const auto& label : {Ref(LvLabel), Ref(ATKLabel), Ref(NameLabel)})
    if (label) label->text = "-";
  if (AccountNameLabel) AccountNameLabel->text = "";
  if (AIType) AIType->init(nullptr);
  // A null weapon hides both the icon and the button of its place.
  for (size_t i = 0; i < weaponPlaces().size(); ++i) showWeapon(i, nullptr);
}

void ATKUnitDetail::setUnitNum(int32_t uNum) {
  // The number is padded to three digits to form the key of the text: 7 gives [UNIT_LABEL007].
  if (UnitNumLabel) UnitNumLabel->text = Localize::Get(engine::formatText("[UNIT_LABEL{0:000}]", uNum));
}

// --- what it shows ---

void ATKUnitDetail::setUnitDetail(const Ptr<TeamSlot>& TS) {
  friendIncomplete = false;
  m_TS = TS;
  const auto robot = robotOf(*TS);
  const auto pilot = pilotOf(TS);
  showUnit(robot || pilot);
  if (robot && NameLabel && !robot->GroupName.empty()) NameLabel->text = std::string(robot->GroupName);
  if (const auto row = rowOf(pilot)) {
    showPilot(*row, pilot->GrowType, pilot->ReinNum, marks());
    showLevel(pilot->LV);
    if (AIType) AIType->init(TS);
  }
  // With a pilot alone the card ends here: power and weapons stay as they were before the call.
  if (!robot) return;
  showPower(Common::GetRobotCP(robot.get()) + Common::GetPilotCP(pilot.get()));
  const std::string look =
      lookOf(store()->GetRobotPartInsList().first(&RobotPartsInstance::UID, robot->robotPartsBodyUID));
  getRobotIcon(look.empty() ? noPicture : look);
  // Each slot is a pointer to the member of the robot that holds a weapon's UID. There may be no
  // more slots than the three places of the card, as showWeapon does not check its index.
  for (size_t i = 0; i < robotWeaponSlots.size(); ++i)
    showWeapon(i, store()->GetWeaponInsList().first(&WeaponInstance::UID, (*robot).*robotWeaponSlots[i]));
}

// The places may come in any order, and a card without a matching place stays empty but still gets
// its number.
void ATKUnitDetail::showTeam(const std::vector<Ref<ATKUnitDetail>>& cards, int32_t teamNumber,
                             const List<TeamSlot>& places) {
  for (int32_t place = 0; const auto& card : cards) {
    card->init();
    const auto slot = std::ranges::find_if(
        places, [&](const auto& row) { return row->teamNumber == teamNumber && row->teamIndex == place; });
    if (slot != places.end()) card->setUnitDetail(*slot);
    // teamIndex counts from 0 and the label from 1, so the increment does both jobs: the first
    // card is searched with 0 and labelled 1.
    card->setUnitNum(++place);
  }
}

// Null leaves the card as it is, apart from friendIncomplete. That flag is gathered on the way: a
// missing pilot or body still gives a card, but one that is marked.
void ATKUnitDetail::setHelperDetail(const Ptr<HelperRobot>& HR) {
  friendIncomplete = false;
  if (!HR) return;
  showUnit(true);
  if (NameLabel) NameLabel->text = std::string(HR->robotGroupName);
  if (AccountNameLabel) AccountNameLabel->text = Localize::Get("[20428]", HR->Nickname);
  if (const auto row = rowOf(HR->pilot)) {
    showPilot(*row, HR->pilot->GrowType, HR->pilot->ReinNum, marks());
    showLevel(HR->pilot->LV);
  } else {
    friendIncomplete = true;
  }
  constexpr int32_t bodyPlace = 1;
  // The two lists run side by side: with positions 3, 1, 2 the body is robotParts[1]. If there is
  // no 1, the index equals the number of positions, which lies outside robotParts when both lists
  // are equally long.
  const auto body = static_cast<size_t>(std::ranges::find(HR->robotPartsPosition, bodyPlace) -
                                        HR->robotPartsPosition.begin());
  const std::string look = body < HR->robotParts.size() ? lookOf(HR->robotParts[body]) : "";
  // Uses |= so that a body that was found does not wipe out the mark of a missing pilot.
  friendIncomplete |= look.empty();
  getRobotIcon(look.empty() ? noPicture : look);
  for (size_t i = 0; i < weaponPlaces().size(); ++i)
    showWeapon(i, i < HR->weaponParts.size() ? HR->weaponParts[i] : nullptr);
  showPower(measure(*HR).power);
}

// An enemy has no instances of his own, so level and power are worked out from his row and the
// levels in rewardLv. Since init comes first, a null Enemy leaves an empty card.
void ATKUnitDetail::setNPCDetail(const Ptr<EnemyDSData>& Enemy, const RewardLvDSData& rewardLv) {
  init();
  if (!Enemy) return;
  showUnit(true);
  if (NameLabel) NameLabel->text = std::string(Enemy->Name);
  if (AccountNameLabel) AccountNameLabel->text = Localize::Get("[20428]", Enemy->Name);
  int32_t power = 0;
  if (const auto row = store()->GetPilotDataList().first(&PilotDSData::ID, Enemy->PilotID)) {
    showPilot(*row, Enemy->PilotType, 0, marks());
    showLevel(rewardLv.groupPilotLv06);
    // PilotType serves as the growth type too. Without a pilot's row or a growth row the pilot
    // adds nothing to the power.
    const auto growth = store()->GetPilotGrowDSList().first(&PilotGrowDS::GrowID, Enemy->PilotType);
    if (growth) power = Common::GetPilotCP(row.get(), growth.get(), rewardLv.groupPilotLv06);
  }
  if (const auto body = store()->GetRobotPartDataList().first(&RobotPartsDSData::ID, Enemy->RobotPlace1_ID))
    getRobotIcon(body->GroupName);

  List<WeaponInstance> weapons;
  for (const int32_t id : {Enemy->Weapon1ID, Enemy->Weapon2ID, Enemy->Weapon3ID}) {
    const bool isKnown = store()->GetWeaponDataList().first(&WeaponDSData::ID, id) != nullptr;
    // An unknown weapon is kept as null instead of being left out, so that the index in the list
    // stays the place on the card: if the second is unknown, the third is still shown at 2.
    weapons.push_back(isKnown ? make<WeaponInstance>({.weaponID = id, .LV = rewardLv.groupWeaponLV06})
                              : nullptr);
    showWeapon(weapons.size() - 1, weapons.back());
  }
  // Level 1 has the plain values, so growth counts the levels above it. At level 11, HP 3000 with
  // HPUP 60 gives 3600 / 60 = 60; defences of 300 in all, growing by 3, give 330 / 30 = 11;
  // handling of 100, growing by 2, gives 120 / 10 = 12. The robot adds 83.
  const int32_t k = rewardLv.groupRobotLv06 - 1;
  power +=
      (Enemy->HP + k * Enemy->HPUP) / 60 +
      (Enemy->HEDEF + Enemy->CSDEF + Enemy->APDEF + k * (Enemy->HEDEFUP + Enemy->CSDEFUP + Enemy->APDEFUP)) /
          30 +
      (Enemy->Maneuvering + Enemy->Operation + k * (Enemy->ManeuveringUP + Enemy->OperationUP)) / 10;
  showPower(power + meanWeaponPower(weapons));
}

void ATKUnitDetail::showUnit(bool isThere) {
  activePart->setActive(isThere);
  inactivePart->setActive(!isThere);
}

// The button needs only a weapon, the icon also its row in the tables. A weapon with an unknown id
// therefore has a button but no icon.
void ATKUnitDetail::showWeapon(size_t place, const Ptr<WeaponInstance>& weapon) {
  const auto [icon, button] = weaponPlaces()[place];
  const auto row = weapon ? store()->GetWeaponDataList().first(&WeaponDSData::ID, weapon->weaponID) : nullptr;
  if (button) button->object().setActive(weapon != nullptr);
  if (button && weapon) button->init(weapon);
  if (icon) icon->object().setActive(row != nullptr);
  if (!icon || !row) return;
  icon->sprite = Common::GetWeaponIcon(row->WGroup);
  icon->color = Common::GetWeaponDamageTypeColor(row->Type03);
}

void ATKUnitDetail::showLevel(int32_t level) { LvLabel->text = Localize::Get("[10085]", level); }
void ATKUnitDetail::showPower(int32_t power) { ATKLabel->text = Localize::Get("[10181]", power); }

void ATKUnitDetail::getRobotIcon(const std::string& R_groupName) {
  // The request holds R_groupName by reference, and callers pass temporary strings, so it must run
  // before show returns.
  PictureSlot::of(UnitIcon)->show([&](PictureSlot::Answer answer) {
    ImageManager::Instance()->PerpareRobotIcon(R_groupName, std::move(answer));
  });
}
