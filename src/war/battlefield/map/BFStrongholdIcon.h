// The badge over a stronghold: whose it is and of which kind, how its points stand while it is contested, and
// which of the player's teams are there.
#pragma once

#include "core/prelude.h"
#include "war/battlefield/map/BFStronghold.h"

#include <functional>

class BFTeamIcon;
namespace engine {
class ProgressBar;
class Sprite;
class TweenScale;
}  // namespace engine

class BFStrongholdIcon : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/UI/BF Stronghold Icon";
  using OnEffectShown = std::function<void()>;

  Ref<engine::Sprite> spriteIcon, spriteGlow;
  Ref<engine::ProgressBar> sliderRed;  // PKU's share
  Ref<Object> lift;                    // holds it all over the stronghold's foot, seen from above
  Ref<Object> setSliderGO, setGlow, setEffectAttack, setEffectDefend;
  Ref<engine::TweenScale> tweenAttack, tweenDefend;
  std::vector<Ref<BFTeamIcon>> teamIcons;  // for the slots 1 to 4

  void Setup(const Ref<BFStronghold>& sh);
  void ShowAttack(OnEffectShown cb);  // called back when the burst is over
  void ShowDefend();

  void onCreated() override;
  void onLateStep() override;
  static constexpr int lateOrder = 100;  // once the camera stands

 private:
  void UpdateIcon(int32_t owner, BFStronghold::Type type);
  void UpdateSlider(int32_t pkuPoint);
  void UpdateGlow(int32_t pkuPoint);
  void takeAnew();
  Task HideGlow();
  Task DelayAttackHide();

  Ref<BFStronghold> linkedSH;
  int32_t lastPKUPoint = 0;  // when the badge was made
  engine::Running glowing;
  OnEffectShown callback;
};
