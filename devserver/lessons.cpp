/*
 * Gives a player what his tutorial step needs and moves him between steps. All of it hangs on
 * newbieStep in his account: beginLessons() resets it, goToStep() sets it, and equipForStep() uses
 * it to pick the preparation to run. Preparations add what is missing and raise values without
 * lowering them, so a step can be prepared again and again. Gifts gather in a Changes that is sent
 * once the preparation is done, while money, resources and bag sizes lie in the account and need
 * sendAccount().
 */
#include "devserver/lessons.h"

#include "core/enumerations.h"
#include "devserver/Server.h"
#include "devserver/equipment.h"
#include "devserver/refill.h"
#include "devserver/rewards.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/formulas.h"
#include "rules/robots/robotSlots.h"
#include "wire/master/home.h"
#include "wire/master/pilots.h"
#include "wire/master/shop.h"
#include "wire/master/workshop.h"
#include "wire/player/session.h"

#include <algorithm>

namespace devserver {
namespace {

using Gift = GiftRelatedStaticFunc;

constexpr int32_t ilsa = 2100011, wren = 2100021, flightRecorder = 2300011;
constexpr int32_t wrensLevel = 5;  // that of those who never had to hire her
// These run from 3 to 8 and are compared with newbieStep and with stepID in the table, so they
// must keep the same numbering.
enum Step : int32_t { making = 3, assembling, hiring, training, joining, settingOut };

Ptr<TeamSlot> thirdPlace(const Player& player) {
  for (const Ptr<TeamSlot>& slot : player.teams)
    if (slot->teamNumber == 1 && slot->teamIndex == 2) return slot;
  return {};
}

bool standsInTeam(const Player& player, int64_t TeamSlot::*place, int64_t uid) {
  return std::ranges::any_of(player.teams, [&](const auto& slot) { return (*slot).*place == uid; });
}

// Whoever has more keeps it: with 500 in hand and 300 needed, 500 stays.
template <class T>
void raise(T& value, T least) {
  value = std::max(value, least);
}

// --- what the steps take ---

struct Lesson {
  Session& session;
  Player& player;
  Changes changes{};

  const DSStuff& tables() const { return session.server.world.tables(); }
  void add(int32_t type, int32_t id) {
    give(player, changes, {.dropItemID = id, .dropItemType = static_cast<int16_t>(type), .dropCount = 1});
  }
  // Searches again after giving, as add() does not return the new row. A pilot he already owns is
  // used as he is.
  Ptr<PilotInstance> pilot(int32_t id) {
    if (!row(player.pilots, &PilotInstance::pilotID, id)) add(Gift::Pilot, id);
    return row(player.pilots, &PilotInstance::pilotID, id);
  }

  void prepareMaking() {
    const auto step = row(tables().newbieDSList, &NewbieDS::stepID, int32_t{making});
    const auto recipe = step ? row(tables().partCreateList, &PartCreateDS::ID, step->bluePrintID) : nullptr;
    if (!recipe) return;
    const auto held = row(player.items, &ItemInstance::ItemID, recipe->ID);
    if (!held || held->Count < 1) add(Gift::StackItem, recipe->ID);
    AccountData& account = *player.account;
    raise(account.Money, recipe->Money);
    raise(account.ResourceC, recipe->ResourceC);
    raise(account.ResourceS, recipe->ResourceS);
    // One more than he has now: with 20 parts the bag is raised to at least 21, so the part he
    // makes fits in.
    raise(account.robotPartsBagSize, static_cast<int32_t>(player.parts.size()) + 1);
  }

  // Returns 0 if there is none. Core parts, mounted parts and those the tables do not know are
  // passed over.
  int64_t freePart(int32_t place) const {
    for (const auto& part : player.parts) {
      const auto known = describe(session.server.world, *part);
      if (known && known->Place == place && !known->isCore && !isMounted(player, part->UID)) return part->UID;
    }
    return 0;
  }
  int64_t freeWeapon() const {
    for (const auto& weapon : player.weapons)
      if (!isMounted(player, weapon->UID)) return weapon->UID;
    return 0;
  }
  void prepareAssembling() {
    constexpr int32_t wayfarer[] = {901, 902, 903, 904}, rifle = 18;
    // Places count from 1 and the array from 0, so a player without a free part for place 3 gets
    // part 903.
    for (int32_t place = 1; place <= 4; ++place)
      if (!freePart(place)) add(Gift::Robot_Part, wayfarer[place - 1]);
    if (!freeWeapon()) add(Gift::Weapon, rifle);
  }
  void assemble() {
    // Without this the searches below could return 0, which would leave a place of the robot
    // empty.
    prepareAssembling();
    const auto robot = player.robots.emplace_back(make<RobotInstance>({.UID = player.newUID(),
                                                                       .ownerUID = player.id(),
                                                                       .HPPercent = 100,
                                                                       .ENPercent = 100,
                                                                       .GroupName = "Wayfarer"}));
    int64_t parts[4]{};
    for (int32_t place = 1; place <= 4; ++place) parts[place - 1] = freePart(place);
    // Slot i takes the part found for place i + 1, so robotPartSlots has to list the places in
    // that same order.
    for (size_t i = 0; i < 4; ++i) (*robot).*robotPartSlots[i] = parts[i];
    robot->weaponPlace1UID = freeWeapon();
    session.send(RobotInsList{player.id(), {robot}});
  }

  void prepareHiring() {
    raise(player.account->pilotBagSize, static_cast<int32_t>(player.pilots.size()) + 1);
  }

  // The first training shall be worth a level.
  void prepareTraining() {
    const auto target = pilot(ilsa), fed = pilot(flightRecorder);
    const auto known = row(tables().PilotDSDataList, &PilotDSData::ID, ilsa);
    const auto food = row(tables().PilotDSDataList, &PilotDSData::ID, flightRecorder);
    if (!known || !food) return;
    // The price depends on the levels both pilots have now, so it is worked out anew each time.
    raise(player.account->Money, Common::GetUpgradePilotPrice(known->Rare, target->LV, fed->LV));
    // If the level took 100 and the food gave 30, he would be raised to 71, and 71 + 30 just
    // passes 100.
    raise(target->EXP, Common::PilotExPCal(target->LV, known->Rare) - food->ExpOutput + 1);
    changes.pilots.push_back(target);
  }

  // What stood in the third place is free again.
  void prepareJoining() {
    // This has to come before the search for a free robot: the one that stood here then counts as
    // free, and no new one need be assembled.
    if (const auto place = thirdPlace(player)) {
      place->pilotUID = place->robotID = 0;
      session.send(TeamSlotList{player.id(), {place}});
    }
    const auto hired = pilot(wren);
    raise(hired->LV, wrensLevel);
    changes.pilots.push_back(hired);
    const bool isFree = std::ranges::any_of(player.robots, [this](const auto& robot) {
      return !standsInTeam(player, &TeamSlot::robotID, robot->UID);
    });
    if (!isFree) assemble();
  }

  void prepareSettingOut() { fill(player, Gauge::actionPoints, wholeGauge, session.server.utcNow()); }
};

// Also serves as the step that means the lessons are over.
int32_t stepCount(const Session& session) {
  return static_cast<int32_t>(session.server.world.tables().newbieDSList.size());
}

// The steps in the table differ, so at most one preparation runs. At other steps nothing is added.
void equipForStep(Session& session, Player& player) {
  constexpr std::pair<Step, void (Lesson::*)()> needs[] = {
      {making, &Lesson::prepareMaking},   {assembling, &Lesson::prepareAssembling},
      {hiring, &Lesson::prepareHiring},   {training, &Lesson::prepareTraining},
      {joining, &Lesson::prepareJoining}, {settingOut, &Lesson::prepareSettingOut}};
  Lesson lesson{session, player};
  for (const auto& [step, prepare] : needs)
    if (player.account->newbieStep == step) (lesson.*prepare)();
  lesson.changes.send(session);
}

}  // namespace

void beginLessons(Player& player) {
  player.account->newbieStep = 0;
  const auto place = thirdPlace(player);
  if (!place) return;
  // Only the robot's own row goes. Its parts stay in the player's list, where freePart() can find
  // them when he assembles.
  erase_if(player.robots, [&](const auto& robot) { return robot->UID == place->robotID; });
  erase_if(player.pilots, [&](const auto& pilot) { return pilot->UID == place->pilotUID; });
  erase_if(player.collection, [](const auto& entry) { return entry->ID == wren; });
  // Comes last, as the searches above still read the robot and pilot from the place that this
  // empties.
  vacate(player);  // both also defend him in the arena
}

// Equips first, so that the belongings sent afterwards include what was just given. Whoever has
// finished is not sent them again from here.
void resumeLessons(Session& session, Player& player) {
  equipForStep(session, player);
  if (player.account->newbieStep >= stepCount(session)) return;
  sendBelongings(session, player);
}

void goToStep(Session& session, Player& player, int32_t step) {
  // If the table had 12 steps, 20 would be stored as 12, which resumeLessons() takes as finished.
  player.account->newbieStep = std::min(step, stepCount(session));
  equipForStep(session, player);
  // After equipping, as that may have raised money, resources or bag sizes in the account.
  session.sendAccount();
}

bool isLesson(const World& world, const Player& player, const ChargeShopDS& offer) {
  const auto step = row(world.tables().newbieDSList, &NewbieDS::stepID, int32_t{hiring});
  // The offer must be the very one that the table names for the hiring step, and he must be at
  // that step now.
  return player.account->newbieStep == hiring && step && step->chargeShopID == offer.ID;
}

}  // namespace devserver
