// Tells of a quest before the sortie: how it is won and lost, what earns its stars or opens it, and what it
// brings.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseInsCreatable.h"

#include <vector>

struct BattleDetailDS;
struct PilotQuestDSData;
struct QuestDSData;
template <class, class>
struct Pair;

class MissionConditionPanel : public BaseInsCreatable<MissionConditionPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Mission/Mission Condition Panel";

  Ref<engine::Label> MissionTitle, WinTitle, WinLabel, LoseTitle, LoseLabel, bonusTitle, rewardTitle,
      LimitedLabel;
  std::vector<Ref<Object>> bonusRow;  // one for each condition, and in it:
  std::vector<Ref<engine::Label>> bonusLabel;
  std::vector<Ref<engine::Sprite>> bonusStar;
  Ref<Object> PrizeObject, BonusObject, SpecialObject;  // each holds a reward's icon and what it is for
  std::vector<Ref<engine::Table>> resizeTable;
  Ref<engine::Button> ButtonClose;

  static Ref<MissionConditionPanel> Create(Object& parent, const Ptr<QuestDSData>& data);
  static Ref<MissionConditionPanel> Create(Object& parent, const Ptr<PilotQuestDSData>& data);
  static void close();  // the open one, if there is one

  static Pair<std::string, std::string> getWinLoseCondString(const Ptr<BattleDetailDS>& BGDS);

  void onFirstActive() override;

 private:
  void show(const QuestDSData& data);
  void show(const PilotQuestDSData& data);
  void showBattle(int32_t battleID);
  bool SetupBonusDisplay(int32_t bType, int32_t bValue, size_t idx, int32_t flag) const;  // true: achieved
  void SetupConditionDisplay(int32_t cType, int32_t cValue, size_t idx) const;
  static void setReward(Object& group, int32_t rewardType, int32_t rewardID, int32_t rewardValue, bool isGot);
};
