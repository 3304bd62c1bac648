// A fight of the nation war in a list: against whom, in which battle, and how it ended for the player. A tap
// shows it again.
#pragma once

#include "ui/panels/BaseCreatable.h"

#include <functional>

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine
struct BattleRecordSlim;

class OneWarBattleRecord : public BaseCreatable<OneWarBattleRecord> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneWarBattleRecord";

  Ref<engine::Label> NameLabel, StatusLabel, resultCaption, resultLabel, IDLabel;
  Ref<engine::Sprite> rankSprite;  // the other one's war grade
  Ref<engine::Button> SelectButton;

  std::function<void(const BattleRecordSlim&)> onClickCB;
  void setup(const Ptr<BattleRecordSlim>& record);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  Ptr<BattleRecordSlim> gData;
};
