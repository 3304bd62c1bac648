// The game's design tables, as the server last sent them: one container with 38 tables and its version
// stamps.
//
// It is loaded from the device, brought up to date by the server and saved when something changed. Screens
// read the rows in place and never change them; callers search a table by a key and take the first match.
#pragma once

#include "core/async/Shared.h"
#include "data/store/Live.h"

#include <optional>
#include <set>
#include <string_view>
#include <vector>

class GroupedLinkCallbackTrigger;
class LinkCallBack;
using LCB = Shared<LinkCallBack>;

struct AiDSData;
struct BattleActionDSData;
struct BattleDetailDS;
struct BuildingDS;
struct ChargeShopDS;
struct DSStuff;
struct EnemyDSData;
struct EventBossDS;
struct EventChapterDS;
struct EventReward;
struct ExpeditionChapterDS;
struct ExpeditionDS;
struct GPSDS;
struct GVariable;
struct HelpTipsDS;
struct ItemDSData;
struct LandformDSData;
struct LeafletDS;
struct LoginBonusDS;
struct MissionDS;
struct NewbieDS;
struct PartCreateDS;
struct PartUpLvDS;
struct PilotDSData;
struct PilotGrowDS;
struct PilotQuestDSData;
struct QuestChapterDSData;
struct QuestDSData;
struct RewardLvDSData;
struct RobotPartsDSData;
struct SkillDSData;
struct StatusDSData;
struct StoryDS;
struct WarExpedition;
struct WarExpeditionChapter;
struct WarLocalDS;
struct WarStrongholdDS;
struct WeaponDSData;

class MasterDataStore {
 public:
  Ptr<DSStuff> getStuff() const { return _stuffData; }  // null before the first load
  int64_t lastUpdateTime() const;                       // 0 without master data

  // Saved master data. The latch stays fired once it has been loaded.
  LCB LoadStuffData();
  void SaveStuffData();
  LCB ResetStuffData();  // deletes what is saved
  Shared<GroupedLinkCallbackTrigger> onDsReadyLCB;
  bool isSaved(std::string_view table) const;  // as it is held

  // Asks the server for the master data that changed. What is returned fires with 1 when the answer changed
  // any, else with 0; by then the event has been raised with the server's code.
  LCB PatchData();
  LCB PatchStuffData();
  void OnRequestDataReply(int64_t code);
  static inline Event<int64_t> dsDataCompletedEvent;

  // Folds what changed on the server into the held tables and has the changed ones saved. Rows are replaced
  // in place or added, never removed; tables that the push names in `forceUpdatedList` are replaced whole.
  void UpdateStuffData(Ptr<DSStuff> newData);
  static inline Event<> updateAssetBundleEvent;  // another version of the resource bundles

  // One story script, fetched on demand; null when the server had none. The event comes in both cases.
  void UpdateStoryData(Ptr<StoryDS> dsdata);
  static inline Event<> StoryDataUpdateEvent;
  static void ClearStoryDataUpdateEvent() { StoryDataUpdateEvent.clear(); }

  // The server's named numbers and texts. Until it has answered the first patch, the defaults apply.
  bool DataPatched() const { return dataPatched; }
  void setOffDataPatched() { dataPatched = false; }
  int64_t getGvarIntDef(std::string_view key, int64_t def) const;
  Text getGvarStringDef(std::string_view key, const Text& def) const;

  // The tables. One that is not there reads as an empty one.
  Rows<PilotDSData> GetPilotDataList() const;
  Rows<LandformDSData> GetLandformDataList() const;
  Rows<RobotPartsDSData> GetRobotPartDataList() const;
  Rows<SkillDSData> GetSkillDataList() const;
  Rows<StatusDSData> GetStatusDataList() const;
  Rows<WeaponDSData> GetWeaponDataList() const;
  Rows<EnemyDSData> GetEnemyDataList() const;
  Rows<BattleActionDSData> GetBattleActionList() const;
  Rows<AiDSData> GetAIDataList() const;
  Rows<QuestDSData> GetQuestDataList() const;
  Rows<PilotQuestDSData> GetPilotQuestDataList() const;
  Rows<QuestChapterDSData> GetQuestChapterDataList() const;
  Rows<ChargeShopDS> GetChargeShopDataList() const;
  Rows<PartUpLvDS> GetPartUpLvDataList() const;
  Rows<PartCreateDS> GetPartCreateDataList() const;
  Rows<ItemDSData> GetItemDataList() const;
  Rows<BattleDetailDS> GetBattleDetailList() const;
  Rows<NewbieDS> GetNewbieDSList() const;
  Rows<BuildingDS> GetBuildingDS() const;
  Rows<GPSDS> GetGPSDS() const;
  Rows<WarExpedition> GetWarExpeditionDSList() const;
  Rows<WarExpeditionChapter> GetWarExpeditionChapterDSList() const;
  Rows<WarLocalDS> GetWarLocalDSDSList() const;
  Rows<WarStrongholdDS> GetWarStrongholdDSList() const;
  Rows<HelpTipsDS> GetHelpTipsDSList() const;
  Rows<StoryDS> GetStroyDSList() const;
  Rows<LeafletDS> GetLeafletDSList() const;
  Rows<MissionDS> GetMissionDSList() const;
  Rows<LoginBonusDS> GetLoginBonusDSList() const;
  Rows<EventReward> GetEventRewardList() const;
  Rows<PilotGrowDS> GetPilotGrowDSList() const;
  Rows<GVariable> GetGVariablewDSList() const;
  Rows<EventChapterDS> GetEventChapterDSList() const;
  Rows<EventBossDS> GetEventBossDSList() const;
  Rows<RewardLvDSData> GetRewardLvDSList() const;
  Rows<ExpeditionDS> GetExpeditionDSList() const;
  Rows<ExpeditionChapterDS> GetExpeditionChapterDSList() const;

  // One by the name of its field. Null when that field holds something else.
  template <class T>
  Rows<T> GetDSListReflectivly(std::string_view name) const {
    auto none = std::make_shared<List<T>>();
    return std::static_pointer_cast<List<T>>(tableNamed(name, engine::recordType<T>(), none));
  }

 protected:
  MasterDataStore();
  ~MasterDataStore();
  void saveWhatIsDue();  // before the store goes

 private:
  // The life of the tables. The time stamp `updateTime` says that every change up to then is held, so only
  // the last state takes it over from what the server sends.
  enum class State {
    unread,   // What is saved is not known yet. What comes can be read, and is merged once more after a load.
    loading,  // What comes waits, and so does the answer of a patch: a table read later would undo it.
    behind,   // All that was saved is held. Changes since then may be missing.
    followed  // The server has been asked for those, and sends what changes from now on.
  };
  bool isWhole() const { return state >= State::behind; }  // or saving it would lose the rest
  void loadEnds();
  std::set<std::string_view> merge(const Ptr<DSStuff>& newData);
  void saveSoon(const std::set<std::string_view>& changes);

  struct Life final : engine::Tracked {
  } life;  // of this store, for what comes back to it later
  State state = State::unread;
  Ptr<DSStuff> _stuffData;
  std::vector<Ptr<DSStuff>> early;  // came before the tables were loaded
  std::optional<int64_t> answer;    // likewise
  std::set<std::string_view> unsaved;
  bool isSaveDue = false;

  bool dataPatched = false;
  int32_t DSUpdatedCnt = 0;  // 1 once a merge has changed something since the last patch began
  Shared<GroupedLinkCallbackTrigger> onDsPatchedReadyLCB;

  Ptr<GVariable> gvar(std::string_view key) const;
  std::shared_ptr<void> tableNamed(std::string_view name, const engine::RecordType& row,
                                   std::shared_ptr<void> none) const;
  template <class T>
  Rows<T> table(List<T> DSStuff::*field) const;
};
