// For developers: what the battle has traced, by log, id and unit. Asks the server for its part, too.
#pragma once

#include "battle/sync/dev/BattleTracer.h"
#include "ui/panels/BaseUIPanel.h"

class InfiniteListPopulator;

namespace engine {
class Button;
class TextInput;
class Toggle;
}  // namespace engine

class BattleTracePanel : public BaseUIPanel<BattleTracePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Debug/BattleTracePanel";
  static constexpr float ASKING_INTERVAL = 10;  // seconds

  enum FilterVal : int32_t { None = 0, Skill = 1, SkillTar = 2, Status = 4, AI = 8 };

  Ref<engine::TextInput> IDInput, UnitInput;  // empty: all
  Ref<engine::Toggle> SkillCBox, SkillTarCBox, StatusCBox, AICBox;
  Ref<InfiniteListPopulator> logInf;
  Ref<engine::Button> closeBtn;
  int32_t nowFilter = None;

  static void RequestServerLog();
  void OnLogUpdate(BattleTracer::Entry entry);  // null: all has changed
  static std::vector<BattleTracer::Entry> getLogs(int32_t id, int32_t unitid, int32_t filter);

  void onCreated() override;
  void OninitDo() override;

 private:
  void onKeyChange();
  void follow(engine::Toggle& box, FilterVal log);
};
