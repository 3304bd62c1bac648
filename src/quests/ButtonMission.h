// A quest in the list: what it costs, what has been achieved in it, and whether it can be entered.
#pragma once

#include "core/enumerations.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

#include <vector>

class ButtonGiftItem;
struct PilotQuestDSData;
struct QuestDSData;

class ButtonMission : public BaseCreatable<ButtonMission> {
 public:
  static constexpr auto prefabPath = "prefabs/Mission/Button Mission";

  Ref<engine::Label> APLabel, TilteLabel;
  std::vector<Ref<engine::Sprite>> Achievement;  // a star for each bonus condition
  Ref<engine::Button> buttonDetail;
  Ref<engine::Sprite> BgSprite;
  Ref<Object> LockSprite, newSprite, clearSprite;
  Ref<Object> keyItemPar;

  Ptr<QuestDSData> m_data;  // it shows one of them
  Ptr<PilotQuestDSData> m_Pilotdata;

  void init(const Ptr<QuestDSData>& data);
  void init(const Ptr<PilotQuestDSData>& data);
  void SetupBonusDisplay(int32_t bType, size_t idx, int32_t flag) const;

  // What a pilot's quest asks before it opens.
  bool checkCondition() const;
  bool checkPilotLV(int32_t needLv) const;
  static bool checkQuestHistroy(int32_t questID);

  void onFirstActive() override;

 private:
  void fill(const std::string& name, int32_t cost, const char* background, Common::QuestType questType,
            int32_t id);
  void showKeyItem();
  bool hasKeyItem() const;
  void onClick() const;
  void showDetail() const;

  int32_t rewardFlag = 0;  // of its history
  Ref<ButtonGiftItem> keyItem;
};
