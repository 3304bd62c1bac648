// The battlefield's picture of the war: it is built from the tables and the store, follows every push, and
// tells the map and the panels what has changed. It knows no scene.
//
//   BattlefieldMain::TeamInfoUpdateEvent.add(this, &BFTeamIcon::OnTeamInfoUpdateEvent);
//   const BFTeamInfo& team = BattlefieldMain::instance->GetTeamInfo(slot);
//
// All raise events of BattlefieldMain, which outlive the scene.
#pragma once

#include "core/prelude.h"
#include "engine/core/OrderedMap.h"
#include "war/battlefield/records.h"

struct StrongHoldAreaData;
struct StrongholdPlayerInfo;
struct StrongholdPopulation;
struct StrongholdTeamData;
struct WarLocalDS;
struct WarStrongholdDS;

class BattlefieldRecords : public Component {
 public:
  static constexpr int32_t MAX_TEAM = 4;  // slots 1 to 4

  using Strongholds = engine::OrderedMap<int32_t, BFStrongholdInfo>;  // by area
  using Teams = engine::OrderedMap<int32_t, BFTeamInfo>;              // by slot

  const BattlefieldInfo& bfInfo() const { return battlefieldInfo; }
  const Strongholds& strongholdInfos() const { return bfStrongholdInfos; }
  const List<BFPlayerInfo>& playerInfos() const { return bfPlayerInfos; }
  const std::vector<BFTransportInfo>& transportInfos() const { return bfTransportInfos; }
  const std::vector<BFTransportLineInfo>& transportLineInfos() const { return bfTransportLineInfos; }
  const Teams& teamInfos() const { return bfTeamInfos; }
  const BFTeamInfo& GetTeamInfo(int32_t slotID) const { return bfTeamInfos.at(slotID); }
  bool isWarStart() const { return isStarted; }              // the time of preparation is over
  Ptr<WarStrongholdDS> GetStrongholdDS(int32_t shID) const;  // null when the zone has no such area

  static inline Event<> BattlefieldInfoUpdateEvent;  // people or points
  static inline Event<> StrongholdInfoReadyEvent;    // all may have changed
  // These two come before the record changes: the new value is in the argument.
  static inline Event<int32_t, int32_t> StrongholdOwnerChangedEvent;  // area, new owner
  static inline Event<int32_t, int32_t> StrongholdPointChangedEvent;  // area, PKU's points
  static inline Event<int32_t> StrongholdPopulationUpdateEvent;       // area
  static inline Event<> TransportInfoReadyEvent;
  static inline Event<int32_t, int32_t> TransportLineInfoUpdateEvent;  // from, to
  static inline Event<> PlayerInfoReadyEvent;
  static inline Event<int32_t> TeamInfoUpdateEvent;  // slot
  static inline Event<> BattleStartEvent;            // the time of preparation has ended

 protected:
  // At the start, from the tables and the player's own teams.
  void PrepareStrongholdInfoList();
  void PrepareTeamInfoList();

  void followStore();  // from then on they are kept in step

  // In each fixed step: fights and repairs end by themselves, and so does the time of preparation.
  void UpdateTeamInfoTimer();
  void updateStart();

  void setTeamHP(int32_t slot, int32_t hp);

  // What the layers above make of it.
  virtual void CheckAllReady() {}  // some rows have arrived
  virtual void strongholdOwnerChanged() {}
  virtual void teamStatusChanged(const BFTeamInfo&) {}

  BattlefieldInfo battlefieldInfo;
  Strongholds bfStrongholdInfos;
  List<BFPlayerInfo> bfPlayerInfos;
  std::vector<BFTransportInfo> bfTransportInfos;
  std::vector<BFTransportLineInfo> bfTransportLineInfos;
  Teams bfTeamInfos;
  Ptr<WarLocalDS> dsData;  // the zone
  List<WarStrongholdDS> strongholdDSList;
  bool isStarted = false;
  // The first rows of each kind have come.
  bool bfStrongholdInfoReady = false, bfPlayerInfoReady = false, bfPopulationInfoReady = false,
       bfTeamInfoReady = false;

 private:
  // Without a row, all may have changed.
  void OnStrongholdAreaDataListUpdateEvent(Ptr<StrongHoldAreaData> area);
  void OnStrongholdPlayerInfoListUpdateEvent(Ptr<StrongholdPlayerInfo> player, bool isRemoved);
  void OnStrongholdPopulationListUpdateEvent(Ptr<StrongholdPopulation> population);
  void OnStrongholdTeamDataListUpdateEvent();
  void OnStrongholdBattleResultUpdateEvent();

  void UpdateBFStrongholdInfos();
  void UpdateBFStrongholdInfo(const StrongHoldAreaData& area);
  void UpdateBFPlayerInfos();
  void UpdateBFPlayerInfo(const StrongholdPlayerInfo& info, bool isRemoved);
  void UpdateBFPopulationInfos();
  void UpdateBFPopulationInfo(const StrongholdPopulation& population);
  void UpdateTransportLineInfos();
  void UpdateTeamInfos();
  void UpdateTeamInfo(const StrongholdTeamData& row, BFTeamInfo& team);
  void UpdateTeamInfoByTeamSlot(BFTeamInfo& team) const;
  BFPlayerInfo* playerOf(int64_t account) const;
};
