/*
 * Builds the war map and keeps its ships going round. Init sets up the strongholds, draws the
 * lines, and then, unless it is a preview, fills the ship pool, makes the transport controls and
 * sends out the teams already moving. Teams come last because SetupTeamShipping does nothing while
 * controlList is empty. A ship leaves the pool through SpwanShip and comes back through
 * OnShipEvent once its move is completed. Picking a target works by disabling every stronghold and
 * then marking the valid ones.
 */
#include "war/battlefield/map/Battlefield.h"

#include "core/async/HelpDelayer.h"
#include "engine/text/deviceTime.h"
#include "engine/text/text.h"
#include "net/NetClient.h"
#include "rules/war/NationWarCommon.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/BFTransportControl.h"
#include "war/battlefield/map/BFTransportLine.h"
#include "war/battlefield/map/BFTransportShip.h"
#include "war/battlefield/map/made.h"
#include "wire/master/war.h"
#include "wire/player/session.h"

#include <algorithm>
#include <charconv>

COMPONENT(Battlefield, strongholds)

void Battlefield::onCreated() {
  OnePerScene::onCreated();
  portGO = Object::make("Port", &object());
  portGO->setActive(false);
  fieldGO = Object::make("Field", &object());
  constexpr float syncInterval = 30;
  HelpDelayer::Instance()->SetTimeInterval_Safe(syncInterval, this, [this] { OnIntervalCheck(); });
}

void Battlefield::Init(bool preview) {
  for (const auto& [id, info] : BattlefieldMain::instance->strongholdInfos())
    if (const auto sh = stronghold(id)) sh->Setup(preview, info);
  SetupLine();
  if (preview) return;
  BattlefieldMain::TransportLineInfoUpdateEvent.add(this, &Battlefield::OnTransportLineInfoUpdateEvent);
  // The pool is filled up front, so that the first sixty ships under way at once need no new
  // object.
  for (int i = 0; i < INIT_SHIP_CACHE_NUM; ++i) addShip();
  SetupTransportControl();
  for (const auto& [slot, team] : BattlefieldMain::instance->teamInfos())
    if (team.clientStatus == BattlefieldCommon::ClientTeamStatus::Move) SetupTeamShipping(slot);
}

// The server's clock is asked for again and again, as marches and fights end by it.
void Battlefield::OnIntervalCheck() {
  if (object().isActive())
    NetClient::instance()->SendMsg(make<RequestSyncTime>({.ClientTime = engine::localNow().toUnixSeconds()}));
}

// --- strongholds ---

Ref<BFStronghold> Battlefield::stronghold(int32_t id) const { return entryOf(strongholds, id - 1); }

// The route column holds ids parted by '|': "3|7" gives the strongholds 3 and 7, in that order.
// Ids without a stronghold are left out.
std::vector<Ref<BFStronghold>> Battlefield::GetStrongholdNeightbours(int32_t shID) const {
  std::vector<Ref<BFStronghold>> found;
  const auto row = BattlefieldMain::instance->GetStrongholdDS(shID);
  if (!row) return found;
  for (const std::string& route : engine::split(row->areaRoute, '|')) {
    int32_t id = 0;
    const char* const end = route.data() + route.size();
    // A part such as "7x" stops before its end and is skipped. An empty part passes, since nothing
    // is read and the pointer is already at the end, but its id stays 0, for which stronghold()
    // looks at index -1 and finds null.
    if (std::from_chars(route.data(), end, id).ptr != end) continue;
    if (const auto sh = stronghold(id)) found.push_back(sh);
  }
  return found;
}

void Battlefield::ShowValidDeploy(int32_t country) {
  // Clears the marks of an earlier choice first; otherwise they would stay beside the new ones.
  BackToNormal();
  SetAllStrongholdEnable(false);
  for (const auto& sh : strongholds)
    if (sh->GetOwner() == country) mark(sh);
}

// From one stronghold of the enemy to the next there is no way.
void Battlefield::ShowValidMove(int32_t country, int32_t location) {
  const auto here = stronghold(location);
  // An unknown location returns before anything is cleared, so the map stays as it was.
  if (!here) return;
  BackToNormal();
  SetAllStrongholdEnable(false);
  // Owner 0 counts as free for either country. One free end is enough: from an own stronghold a
  // neighbour held by the enemy is marked too.
  const auto isFree = [country](const BFStronghold& sh) {
    return sh.GetOwner() == country || sh.GetOwner() == 0;
  };
  for (const auto& sh : here->GetNeightbours())
    if (isFree(*here) || isFree(*sh)) mark(sh);
}

void Battlefield::mark(const Ref<BFStronghold>& target) {
  target->Select();
  target->SetEnable(true);
}

void Battlefield::BackToNormal() {
  for (const auto& sh : strongholds) sh->Deselect();
  SetAllStrongholdEnable(true);
}

void Battlefield::SetAllStrongholdEnable(bool b) {
  for (const auto& sh : strongholds) sh->SetEnable(b);
}

// --- routes ---

// One line serves both directions.
void Battlefield::SetupLine() {
  const auto parent = Object::make("Transport Lines", &object());
  // This list serves only to find the pairs that are already joined, as neighbours may name each
  // other.
  std::vector<Ref<BFTransportLine>> lines;
  for (const auto& sh : strongholds)
    for (const auto& next : sh->GetNeightbours())
      if (std::ranges::none_of(lines, [&](const auto& line) { return line->joins(sh->ID, next->ID); }))
        lines.push_back(BFTransportLine::Create(*parent, *sh, *next));
}

// Unlike the lines, these are made per direction: if 1 and 2 name each other, there is one for 1
// to 2 and one for 2 to 1. Updates start only when the list is complete.
void Battlefield::SetupTransportControl() {
  const auto parent = Object::make("Transport Controllers", &object());
  for (const auto& sh : strongholds)
    for (const auto& next : sh->GetNeightbours())
      controlList.push_back(BFTransportControl::Create(*parent, sh, next));
  for (const auto& control : controlList) control->UpdateTransports();
}

void Battlefield::OnTransportLineInfoUpdateEvent(int32_t startID, int32_t goalID) {
  const auto control =
      std::ranges::find_if(controlList, [&](const auto& each) { return each->leads(startID, goalID); });
  if (control != controlList.end()) (*control)->UpdateTransports();
}

// --- ships ---

void Battlefield::addShip() {
  const auto ship = BFTransportShip::Create(*portGO);
  ship->Init([this](Ref<BFTransportShip> which, int32_t eventCode) { OnShipEvent(which, eventCode); });
  shipCaches.push_back(ship);
}

// Takes the ship that has been idle longest, as returning ships join at the back. The caller still
// has to call Setup on it to send it off.
Ref<BFTransportShip> Battlefield::SpwanShip() {
  if (shipCaches.empty()) addShip();
  const auto ship = shipCaches.front();
  shipCaches.pop_front();
  ship->object().setParent(fieldGO.get());
  return ship;
}

void Battlefield::OnShipEvent(Ref<BFTransportShip> ship, int32_t eventCode) {
  if (eventCode != BFTransportShip::EVENT_MOVE_COMPLETED) return;
  ship->Reset();
  // portGO is inactive, so a ship moved under it is no longer shown.
  ship->object().setParent(portGO.get());
  shipCaches.push_back(ship);
}

// Those that have set out before the map is ready get their ships with it.
void Battlefield::SetupTeamShipping(int32_t tIndex) {
  if (controlList.empty()) return;
  const BFTeamInfo& team = BattlefieldMain::instance->GetTeamInfo(tIndex);
  const auto from = stronghold(team.regionID), to = stronghold(team.destinationID);
  if (!from || !to) return;
  // expiryTime is the arrival, so the start is reckoned back from it: with an arrival at 1000 the
  // ship set out at 985.
  SpwanShip()->Setup(NationWarCommon::getMyCountry(), true, from->object().position(),
                     to->object().position(), team.expiryTime - MOVE_DURATION, team.expiryTime);
}
