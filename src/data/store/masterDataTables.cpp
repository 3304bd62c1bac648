// The getters of the master-data tables.
#include "data/store/MasterDataStore.h"
#include "engine/fields/RecordType.h"
#include "wire/master/DSStuff.h"

// Keeps the container alive with the table, and shows what later merges change in it.
template <class T>
Rows<T> MasterDataStore::table(List<T> DSStuff::*field) const {
  // Before there is a container the caller gets a null Rows, since a member's address can't be
  // taken from nothing.
  if (!_stuffData) return {};
  // This form of shared_ptr counts a reference to the container but points at one list inside it;
  // nothing is copied. A caller who alters the list alters what all other readers see. Should
  // _stuffData be given another container, Rows taken earlier still show the former one.
  return std::shared_ptr<List<T>>(_stuffData.shared(), &((*_stuffData).*field));
}

// Finds a table by its name at run time. There are three outcomes: `none` when there is no
// container or no field of that name, null when the field isn't a list of the wanted rows, and
// otherwise the list itself, owned together with the container.
std::shared_ptr<void> MasterDataStore::tableNamed(std::string_view name, const engine::RecordType& row,
                                                  std::shared_ptr<void> none) const {
  const engine::Field* field = _stuffData ? engine::recordType<DSStuff>().field(name) : nullptr;
  if (!field) return none;
  // The result carries no type, so this check is what lets a caller turn it back into a list of
  // its rows. Record types are compared by address, which calls for a single RecordType object for
  // each row type.
  if (!field->isList || !field->record || &field->record() != &row) return nullptr;
  return {_stuffData.shared(), field->at(_stuffData.get())};
}

// In these getters the pointer to member settles the row type, so a list with other rows won't
// compile. Nothing is cached: each call looks at the container held at that moment.
Rows<PilotDSData> MasterDataStore::GetPilotDataList() const { return table(&DSStuff::PilotDSDataList); }
Rows<LandformDSData> MasterDataStore::GetLandformDataList() const {
  return table(&DSStuff::LandformDSDataList);
}
Rows<RobotPartsDSData> MasterDataStore::GetRobotPartDataList() const {
  return table(&DSStuff::RobotPartsDSDataList);
}
Rows<SkillDSData> MasterDataStore::GetSkillDataList() const { return table(&DSStuff::SkillDSDataList); }
Rows<StatusDSData> MasterDataStore::GetStatusDataList() const { return table(&DSStuff::StatusDSDataList); }
Rows<WeaponDSData> MasterDataStore::GetWeaponDataList() const { return table(&DSStuff::WeaponDSDataList); }
Rows<EnemyDSData> MasterDataStore::GetEnemyDataList() const { return table(&DSStuff::EnemyDSDataList); }
Rows<BattleActionDSData> MasterDataStore::GetBattleActionList() const {
  return table(&DSStuff::BattleActionDSDataList);
}
Rows<AiDSData> MasterDataStore::GetAIDataList() const { return table(&DSStuff::AIDSList); }
Rows<QuestDSData> MasterDataStore::GetQuestDataList() const { return table(&DSStuff::QuestDSList); }
Rows<PilotQuestDSData> MasterDataStore::GetPilotQuestDataList() const {
  return table(&DSStuff::pilotQuestDSList);
}
Rows<QuestChapterDSData> MasterDataStore::GetQuestChapterDataList() const {
  return table(&DSStuff::questChapterDSList);
}
Rows<ChargeShopDS> MasterDataStore::GetChargeShopDataList() const { return table(&DSStuff::chargeShopList); }
Rows<PartUpLvDS> MasterDataStore::GetPartUpLvDataList() const { return table(&DSStuff::partUpLvDSList); }
Rows<PartCreateDS> MasterDataStore::GetPartCreateDataList() const { return table(&DSStuff::partCreateList); }
Rows<ItemDSData> MasterDataStore::GetItemDataList() const { return table(&DSStuff::itemDSList); }
Rows<BattleDetailDS> MasterDataStore::GetBattleDetailList() const {
  return table(&DSStuff::battleDetailDSList);
}
// The merge knows these rows by stepID, not by ID.
Rows<NewbieDS> MasterDataStore::GetNewbieDSList() const { return table(&DSStuff::newbieDSList); }
// Merged by ID and LV together, so several rows may share an ID, and a search by ID alone stops at
// the first of them.
Rows<BuildingDS> MasterDataStore::GetBuildingDS() const { return table(&DSStuff::buildingDSList); }
Rows<GPSDS> MasterDataStore::GetGPSDS() const { return table(&DSStuff::GPSDSList); }
// Not the table of GetExpeditionDSList: war expeditions have a list and a row type of their own,
// and so have their chapters.
Rows<WarExpedition> MasterDataStore::GetWarExpeditionDSList() const {
  return table(&DSStuff::warExpeditionList);
}
Rows<WarExpeditionChapter> MasterDataStore::GetWarExpeditionChapterDSList() const {
  return table(&DSStuff::warExpeditionChapter);
}
Rows<WarLocalDS> MasterDataStore::GetWarLocalDSDSList() const { return table(&DSStuff::warLocalRegionList); }
// A row is identified by areaID and localID together; neither is enough alone.
Rows<WarStrongholdDS> MasterDataStore::GetWarStrongholdDSList() const {
  return table(&DSStuff::warStrongholdList);
}
Rows<HelpTipsDS> MasterDataStore::GetHelpTipsDSList() const { return table(&DSStuff::helpTipsDSList); }
Rows<StoryDS> MasterDataStore::GetStroyDSList() const { return table(&DSStuff::storyList); }
Rows<LeafletDS> MasterDataStore::GetLeafletDSList() const { return table(&DSStuff::leatletDSList); }
Rows<MissionDS> MasterDataStore::GetMissionDSList() const { return table(&DSStuff::missionList); }
Rows<LoginBonusDS> MasterDataStore::GetLoginBonusDSList() const { return table(&DSStuff::loginBonusDSList); }
// Merged by UID.
Rows<EventReward> MasterDataStore::GetEventRewardList() const { return table(&DSStuff::eventRewardList); }
// Merged by GrowID.
Rows<PilotGrowDS> MasterDataStore::GetPilotGrowDSList() const { return table(&DSStuff::pilotGrowDSList); }
// The merge calls this table globalVarList and keys it by varType; that name, not the getter's, is
// the one reported in Changes.
Rows<GVariable> MasterDataStore::GetGVariablewDSList() const { return table(&DSStuff::globalVarList); }
Rows<EventChapterDS> MasterDataStore::GetEventChapterDSList() const {
  return table(&DSStuff::eventChapterList);
}
Rows<EventBossDS> MasterDataStore::GetEventBossDSList() const { return table(&DSStuff::eventBossList); }
Rows<RewardLvDSData> MasterDataStore::GetRewardLvDSList() const { return table(&DSStuff::RewardLvDSList); }
Rows<ExpeditionDS> MasterDataStore::GetExpeditionDSList() const { return table(&DSStuff::expeditionList); }
Rows<ExpeditionChapterDS> MasterDataStore::GetExpeditionChapterDSList() const {
  return table(&DSStuff::expeditionChapterDSList);
}
