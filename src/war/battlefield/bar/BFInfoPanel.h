// The bar at the top: points, strongholds and people of both nations, the time left, and the player's
// resources. Before the battle it only counts down to it. A war that is not the player's has no figures.
#pragma once

#include "core/async/OnePerScene.h"

namespace engine {
class Button;
class Label;
class Sprite;
class TweenScale;
}  // namespace engine

class BFInfoPanel : public OnePerScene<BFInfoPanel> {
 public:
  Ref<engine::Sprite> spriteBG;
  Ref<Object> setBattle, setPrepare;
  Ref<engine::Label> labelTime, labelPKUPoint, labelUSHPoint, labelPKUOwn, labelUSHOwn, labelPKUNum,
      labelUSHNum, labelResourceA, labelResourceB;  // A is S, B is C
  Ref<engine::TweenScale> animPKUOwn, animUSHOwn;
  Ref<engine::Button> buttonRanking, buttonResourceA, buttonResourceB;

  void Init(bool preview);

  void onCreated() override;
  void onFixedStep() override;

 private:
  void follow();
  void SetupBattleInfo();
  void showNothing() const;
  void UpdateTimeDisplay() const;
  void UpdateTotals();
  void UpdateStrongholdNumDisplay(bool needAnim);
  void updateResources();

  float lastacctupdatesum = 0;
  int64_t expiredTime = 0;
  int32_t pkuOwn = 0, ushOwn = 0;
};
