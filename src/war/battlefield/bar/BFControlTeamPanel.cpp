/*
 * Offers the orders a team can take and passes the tapped one to whoever opened the panel. All
 * four buttons go through one callback, which each Show replaces, so a tap answers the latest
 * opener. The panel hides itself when created and waits for Show. Setup colours it and follows the
 * start of the battle, so that buttons already in sight change with it.
 */
#include "war/battlefield/bar/BFControlTeamPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/nationLook.h"

using namespace BattlefieldCommon;

COMPONENT(BFControlTeamPanel, panelMain, tranContent, buttonDeploy, buttonAttack, buttonMove, buttonAuto,
          spriteDeployBG, spriteAttackBG, spriteMoveBG, spriteAutoBG, setDeploy, setOrders, setHint)

void BFControlTeamPanel::onCreated() {
  OnePerScene::onCreated();
  // The option is captured, but the callback is looked up at the tap, so these handlers serve
  // every later Show.
  const auto tells = [this](const Ref<engine::Button>& button, Option option) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [this, option] { callback(option); });
  };
  tells(buttonDeploy, OPTION_DEPLOY);
  tells(buttonAttack, OPTION_ATTACK);
  tells(buttonMove, OPTION_MOVE);
  tells(buttonAuto, OPTION_AUTO);
  Hide();
}

void BFControlTeamPanel::Setup() {
  BattlefieldMain::BattleStartEvent.add(this, &BFControlTeamPanel::SetupButtonStatus);
  const std::string look = nationLook("action_red", "action_blue");
  for (const auto& ground : {spriteDeployBG, spriteAttackBG, spriteMoveBG, spriteAutoBG})
    ground->sprite = look;
  for (const auto& button : {buttonDeploy, buttonAttack, buttonMove, buttonAuto}) button->normalSprite = look;
}

void BFControlTeamPanel::Show(int32_t teamIndex, int32_t flag, OnOptionSelected cb) {
  callback = std::move(cb);
  setHint->setActive(false);
  const bool canDeploy = flag & FLAG_DEPLOY;
  setDeploy->setActive(canDeploy);
  setOrders->setActive(flag & (FLAG_ATTACK | FLAG_MOVE));
  // The clip is 140 wide around the deploy button alone and 270 around the orders.
  panelMain->region = {0, 0, canDeploy ? 140.0f : 270.0f, 50};
  SetupButtonStatus();
  // Teams stand 130 apart: index 0 gives x = -500, index 2 gives -240.
  tranContent->setLocalPosition({130.0f * static_cast<float>(teamIndex) - 500, 180, 0});
  object().setActive(true);
}

// Until the war has started there is nothing to be ordered but what comes then.
void BFControlTeamPanel::SetupButtonStatus() {
  const bool isWarStart = BattlefieldMain::instance->isWarStart();
  for (const auto& button : {buttonDeploy, buttonAttack, buttonMove}) button->setEnabled(isWarStart);
}
