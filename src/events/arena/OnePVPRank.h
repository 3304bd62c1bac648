// A player of the arena on a card: an opponent, whom one can attack, or somebody in a ranking.
#pragma once

#include "ui/panels/BaseCreatable.h"

#include <functional>

class ATKUnitDetail;
namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine
struct PvpRankInfo;

class OnePVPRank : public BaseCreatable<OnePVPRank> {
 public:
  static constexpr auto prefabPath = "prefabs/Arena/One PVP Rank";

  Ref<ATKUnitDetail> unitDetail;  // his leading unit
  Ref<engine::Label> accountNameLabel, rankLabel;
  Ref<engine::Sprite> rankBG;
  Ref<engine::Button> atkButton;

  Ptr<PvpRankInfo> gData;
  std::function<void(const Ptr<PvpRankInfo>&)> onClickCB;

  void setup(const Ptr<PvpRankInfo>& data);
  void showAtkButton(bool isShown);

  void OninitDo() override;
  void onFirstActive() override;
};
