// The ranking of all who took part in a raid. The player's own line stands by itself, too.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseUIPanel.h"

class InfiniteListPopulator;
class OneBossJoin;
struct StrongEnemyBattleInfo;

class BossJoinedPanel : public BaseUIPanel<BossJoinedPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/BossJoinedPanel";

  Ref<engine::Label> TitleCaption, OwnerCaption, NameCaption, DamCaption, LVCaption, ScoreCaption, OwnerLabel;
  Ref<engine::Button> submitButton;
  Ref<InfiniteListPopulator> Ranklist;
  Ref<Object> selfRecordPar;

  void setup(const Ptr<StrongEnemyBattleInfo>& data);  // a fight of that raid
  void SetupList();

  void OninitDo() override;
  void onFirstActive() override;

 private:
  Ptr<StrongEnemyBattleInfo> gData;
  Ref<OneBossJoin> selLineIns;
};
