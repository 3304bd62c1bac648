// What a bracket of ranks earns, all in one strip; the first three ranks have a crown.
#pragma once

#include "ui/panels/BaseCreatable.h"

#include <functional>

class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine
struct EventReward;

class OnePVPRankReward : public BaseCreatable<OnePVPRankReward> {
 public:
  static constexpr auto prefabPath = "prefabs/Arena/OnePVPRankReward";

  Ref<Object> NorPart, NoPart;  // NoPart: nothing is paid
  Ref<engine::Label> RankLabel;
  Ref<engine::Sprite> RankSprite, RankSpriteIcon, RankSpriteBG;  // number, crown, ground
  Ref<engine::Button> ButtonLeftArrow, ButtonRightArrow;         // held, they move the strip
  Ref<InfiniteListPopulator> itemScroll;

  Ptr<EventReward> gData;  // the bracket's first prize
  std::function<void(const Ptr<EventReward>&)> onClickCB;
  void onBtnClick();  // for templates that make a button of the row

  void setup(const Ptr<EventReward>& data);

  void OninitDo() override;
  void onFirstActive() override;
  void onStep() override;

 private:
  void showRanks();
  List<EventReward> prizes() const;
};
