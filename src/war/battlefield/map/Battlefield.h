// The map of a zone: its strongholds, the routes between them, and the ships that travel there.
#pragma once

#include "core/async/OnePerScene.h"

#include <deque>
#include <vector>

class BFStronghold;
class BFTransportControl;
class BFTransportShip;

class Battlefield : public OnePerScene<Battlefield> {
 public:
  static constexpr int64_t MOVE_DURATION = 15;  // seconds that the player's own teams take

  std::vector<Ref<BFStronghold>> strongholds;  // that with the id N at N − 1

  void Init(bool preview);
  Ref<BFStronghold> stronghold(int32_t id) const;  // null when there is none
  std::vector<Ref<BFStronghold>> GetStrongholdNeightbours(int32_t shID) const;

  // Only those that a team of the country may be sent to can be tapped, until all are back to normal.
  void ShowValidDeploy(int32_t country);
  void ShowValidMove(int32_t country, int32_t location);
  void BackToNormal();

  void SetupTeamShipping(int32_t tIndex);  // the player's own team in that slot has set out
  Ref<BFTransportShip> SpwanShip();        // one that lay idle, or a new one

  void onCreated() override;

 private:
  static constexpr int INIT_SHIP_CACHE_NUM = 60;

  void SetupLine();
  void SetupTransportControl();
  void OnTransportLineInfoUpdateEvent(int32_t startID, int32_t goalID);
  void SetAllStrongholdEnable(bool b);
  void mark(const Ref<BFStronghold>& target);
  void addShip();
  void OnShipEvent(Ref<BFTransportShip> ship, int32_t eventCode);
  void OnIntervalCheck();

  Ref<Object> portGO, fieldGO;  // of the ships that lie idle, and of those on their way
  std::deque<Ref<BFTransportShip>> shipCaches;
  std::vector<Ref<BFTransportControl>> controlList;  // one for each route and direction
};
