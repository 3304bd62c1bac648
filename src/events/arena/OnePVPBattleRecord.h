// A fight of the arena as the player saw it: against whom, who attacked, how long ago, and how it ended.
#pragma once

#include "ui/panels/BaseCreatable.h"

#include <functional>

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine
struct BattleRecordSlim;

class OnePVPBattleRecord : public BaseCreatable<OnePVPBattleRecord> {
 public:
  static constexpr auto prefabPath = "prefabs/Arena/OneBattleRecord";

  Ref<Object> NorPart, NoPart;  // NoPart: nothing was fought
  Ref<engine::Label> NumberLabel, accountNameLabel, BattleTypeCaption, BattleTypeLabel, BattleTimeCaption,
      BattleTimeLabel, BattleResultCaption, BattleResultLabel;
  // What a template may leave out.
  Maybe<engine::Label> BattlePowerCaption, BattlePowerLabel, RankCaption, RankLabel;
  Ref<engine::Sprite> rankSprite;  // the other one's grade
  Ref<engine::Button> ReplayButton;

  Ptr<BattleRecordSlim> gData;
  std::function<void(const Ptr<BattleRecordSlim>&)> onClickCB;

  void setup(const Ptr<BattleRecordSlim>& data, int32_t id);

  void OninitDo() override;
  void onFirstActive() override;
};
