// What the selected team can be told: to deploy, or else to attack, to move or to go on attacking by itself.
// It stands over the team's button.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

namespace engine {
class Button;
class Panel;
class Sprite;
}  // namespace engine

class BFControlTeamPanel : public OnePerScene<BFControlTeamPanel> {
 public:
  enum Option : int32_t { OPTION_DEPLOY = 1, OPTION_ATTACK, OPTION_MOVE, OPTION_AUTO };
  using OnOptionSelected = std::function<void(int32_t option)>;

  Ref<engine::Panel> panelMain;  // clips the pop-up to what it shows
  Ref<Object> tranContent;
  Ref<engine::Button> buttonDeploy, buttonAttack, buttonMove, buttonAuto;
  Ref<engine::Sprite> spriteDeployBG, spriteAttackBG, spriteMoveBG, spriteAutoBG;
  Ref<Object> setDeploy, setOrders;  // the frames around one button, and around three
  Ref<Object> setHint;               // says what to touch while a target is chosen

  void Setup();
  void Show(int32_t teamIndex, int32_t flag, OnOptionSelected cb);
  void Hide() { object().setActive(false); }

  void onCreated() override;

 private:
  void SetupButtonStatus();

  OnOptionSelected callback;
};
