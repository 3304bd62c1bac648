/*
 * Drives the window of one stronghold: its commands, a page of teams to deploy, move or attack
 * with, and a page of its players. Show sets linkedSH and plays the window in; after that the
 * finished handlers of the tweens switch the pages on and off and start the next step. curState
 * names the chosen page, and isSwitching, set by ChangeState, holds off background taps until that
 * page has come in. Hide clears linkedSH first, so stronghold and team updates that arrive during
 * the fade are ignored.
 */
#include "war/battlefield/panels/BFStrongholdControlPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/BFTeamControlButton.h"
#include "war/battlefield/bar/nationLook.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/panels/BFStrongholdPlayerList.h"

#include <algorithm>

COMPONENT(BFStrongholdControlPanel, labelArea, labelLandform, sliderPoint, spriteBarTop, spriteBarBottom,
          spriteTopGlow, spriteBottomGlow, setRedBallGlow, setBlueBallGlow, setControl, setHeader, setTeam,
          setInfo, buttonDeploy, buttonMove, buttonAttack, buttonInfo, buttonBG, setDeploy, setMove,
          setAttack, spriteHeaderDeploy, spriteHeaderMove, spriteHeaderAttack, teamButtons, listRed, listBlue,
          alphaTweener, teamTweener, controlTweener, headerTweener, leftTweener, rightTweener)

void BFStrongholdControlPanel::onCreated() {
  using Self = BFStrongholdControlPanel;
  OnePerScene::onCreated();
  const auto leadsTo = [this](const Ref<engine::Button>& button, state page) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [this, page] { ChangeState(page); });
  };
  for (const Command& command : commands()) leadsTo(command.button, command.page);
  leadsTo(buttonInfo, state::stronghold_info);
  buttonBG->clicked.add(this, &Self::OnBackgroundClick);
  alphaTweener->finished.add(this, &Self::OnFadeFinished);
  controlTweener->finished.add(this, &Self::OnControlTweenFinished);
  headerTweener->finished.add(this, &Self::OnHeaderTweenFinished);
  teamTweener->finished.add(this, &Self::OnTeamTweenFinished);
  leftTweener->finished.add(this, &Self::OnLeftListTweenFinished);

  BattlefieldMain::TeamInfoUpdateEvent.add(this, [this](int32_t slot) {
    // Only an open team page has buttons to correct; the next opening goes through showTeams
    // anyway.
    if (!linkedSH || !setTeam->isActiveSelf() || curState == state::none) return;
    // Slots count from 1 and the buttons from 0, so slot 3 is teamButtons[2].
    teamButtons.at(static_cast<size_t>(slot - 1))->SetEnable(canBeSent(slot));
    ask();
  });
  BattlefieldMain::StrongholdPopulationUpdateEvent.add(this, [this](int32_t shID) {
    if (linkedSH && linkedSH->GetID() == shID) showResidents();
  });
  BattlefieldMain::StrongholdPointChangedEvent.add(this, [this](int32_t areaID, int32_t pkuPoint) {
    if (linkedSH && linkedSH->GetID() == areaID) UpdateBarDisplay(pkuPoint);
  });
  BattlefieldMain::BattleStartEvent.add(this, &Self::allowCommands);
  object().setActive(false);
}

// One row per command ties together its page, its button, its header and the two captions ask()
// picks from. The handlers go through this table, so the three commands are treated alike.
std::array<BFStrongholdControlPanel::Command, 3> BFStrongholdControlPanel::commands() const {
  return {{{state::team_deploy, buttonDeploy, setDeploy, "[BF_DEPLOY]", "[BF_DEPLOY_NONE]"},
           {state::team_move, buttonMove, setMove, "[BF_MOVE]", "[BF_MOVE_NONE]"},
           {state::team_attack, buttonAttack, setAttack, "[BF_ATTACK]", "[BF_ATTACK_NONE]"}}};
}

// --- in and out ---

void BFStrongholdControlPanel::Show(bool preview, const Ref<BFStronghold>& sh, OnStrongholdControlHide cb) {
  isShow = true;
  linkedSH = sh;
  callback = std::move(cb);
  // An earlier showing may have ended in the middle of a change, so its state is cleared here.
  curState = state::none;
  isSwitching = false;
  for (const auto& page : {setTeam, setInfo, setHeader}) page->setActive(false);
  setControl->setActive(!preview);
  object().setActive(true);
  buttonBG->setEnabled(false);  // until it is there
  alphaTweener->restart(true);
  controlTweener->restart(true);
  Setup(preview);
  SoundManager::PlaySE(BattlefieldCommon::SE_SHOW_STRONGHOLD_INFO);
}

// Does not run callback; that happens only when the player closes the window by a tap on the
// background.
void BFStrongholdControlPanel::Hide() {
  linkedSH = nullptr;
  buttonBG->setEnabled(false);
  alphaTweener->playReverse();
  BFCameraControl::instance->BackToLastView();
}

void BFStrongholdControlPanel::OnFadeFinished() {
  // The background takes taps only from here on, when the window has fully appeared.
  if (alphaTweener->direction() > 0) return buttonBG->setEnabled(true);
  object().setActive(false);
  isShow = false;
}

// --- the stronghold ---

const BFStrongholdInfo* BFStrongholdControlPanel::info() const {
  const auto& all = BattlefieldMain::instance->strongholdInfos();
  return linkedSH ? all.find(linkedSH->GetID()) : nullptr;
}

// linkedSH must be set. The bar, glows and lists are put back first, because the window is used
// again for one stronghold after another.
void BFStrongholdControlPanel::Setup(bool preview) {
  const BFStrongholdInfo* sh = info();
  labelArea->text = std::to_string(linkedSH->GetID());
  labelLandform->text = sh ? sh->desc : "";
  sliderPoint->value = 0.5f;
  showGlow(false, false);
  for (const auto& glow : {spriteTopGlow, spriteBottomGlow}) showSprite(glow, "");
  listRed->Reset();
  listBlue->Reset();
  if (preview) {
    const int32_t owner = linkedSH->GetOwner();
    // A preview has only the owner to go by: the bar is full for PKU, empty for USH and half for
    // nobody. It stops before the commands and teams are prepared.
    sliderPoint->value = owner == NationWarCommon::PKU ? 1 : owner == NationWarCommon::USH ? 0 : 0.5f;
    return;
  }
  paint();
  allowCommands();
  for (size_t i = 0; i < teamButtons.size(); ++i) {
    const auto index = static_cast<int32_t>(i);
    // Each button learns both its index, which it hands back on a click, and its slot, which is
    // one higher.
    teamButtons[i]->Setup(index, index + 1, [this](int32_t tIndex) { OnTeamControlButtonClick(tIndex); });
  }
  if (!sh) return;
  // Set before the bar is drawn, so that opening compares the points with themselves and neither
  // ball glows.
  lastPKUPoint = sh->PKUPoints;
  UpdateBarDisplay(sh->PKUPoints);
  showResidents();
}

void BFStrongholdControlPanel::paint() const {
  const std::string look = nationLook("red_command_button", "blue_command_button");
  for (const auto& button : {buttonDeploy, buttonMove, buttonAttack, buttonInfo}) {
    button->normalSprite = look;
    button->component<engine::Sprite>()->sprite = look;
  }
  for (const auto& header : {spriteHeaderDeploy, spriteHeaderMove, spriteHeaderAttack}) header->sprite = look;
}

// Deploy, move and attack wait for the war to start. buttonInfo is not in the table, so the
// players can be looked up before that.
void BFStrongholdControlPanel::allowCommands() {
  for (const Command& command : commands())
    command.button->setEnabled(BattlefieldMain::instance->isWarStart());
}

// Its ends light up in the colour of the nation that holds 70 % of the points.
void BFStrongholdControlPanel::UpdateBarDisplay(int32_t pkuPoint) {
  constexpr float most = 0.7f;
  const BFStrongholdInfo* sh = info();
  // PKU's share of the points. With a maxHP of 1000, 800 points give 0.8 and red ends, 250 give
  // 0.25 and blue ones, 500 give plain ones. Without info or with a maxHP of 0 it is 0.5, which
  // also avoids dividing by zero.
  const float ratio =
      sh && sh->maxHP > 0 ? static_cast<float>(pkuPoint) / static_cast<float>(sh->maxHP) : 0.5f;
  const std::string leader = ratio >= most ? "red" : ratio < 1 - most ? "blue" : "";
  spriteBarTop->sprite = leader.empty() ? "Top_light" : "Top_light_" + leader;
  spriteBarBottom->sprite = leader.empty() ? "Down_light" : "Down_light_" + leader;
  showSprite(spriteTopGlow, leader.empty() ? "" : "Top_light_glow_" + leader);
  showSprite(spriteBottomGlow, leader.empty() ? "" : "down_light_glow_" + leader);
  sliderPoint->value = ratio;

  showGlow(pkuPoint > lastPKUPoint, pkuPoint < lastPKUPoint);
  if (pkuPoint == lastPKUPoint) return;
  // The earlier countdown must stop first, or it would put out the new glow before its ten seconds
  // are over.
  hiding.stop();
  hiding = run(HideGlow());
}

void BFStrongholdControlPanel::showGlow(bool red, bool blue) const {
  setRedBallGlow->setActive(red);
  setBlueBallGlow->setActive(blue);
}

Task BFStrongholdControlPanel::HideGlow() {
  co_await engine::seconds(10);
  showGlow(false, false);
}

// --- from page to page ---

void BFStrongholdControlPanel::ChangeState(state nextState) {
  if (!linkedSH) return;  // it closes
  // Only the commands leave here; the page itself is brought in by OnControlTweenFinished, once
  // they are gone.
  isSwitching = true;
  curState = nextState;
  controlTweener->playReverse();
}

void BFStrongholdControlPanel::OnControlTweenFinished() {
  // Forwards means the commands have arrived, backwards that ChangeState has sent them away and
  // the page in curState is due.
  if (controlTweener->direction() > 0) {
    isSwitching = false;
    return;
  }
  setControl->setActive(false);
  if (curState == state::stronghold_info) {
    setInfo->setActive(true);
    leftTweener->restart(true);
    rightTweener->restart(true);
    return;
  }
  for (const Command& command : commands()) command.header->setActive(command.page == curState);
  // The header gets its caption before it is shown.
  ask();
  setHeader->setActive(true);
  headerTweener->restart(true);
}

void BFStrongholdControlPanel::OnHeaderTweenFinished() {
  // On the way in the header leads and the teams follow it; on the way out both leave together.
  if (headerTweener->direction() < 0) return setHeader->setActive(false);
  if (!linkedSH) return;  // the war has ended meanwhile
  setTeam->setActive(true);
  teamTweener->playForward();
  showTeams();
}

void BFStrongholdControlPanel::OnTeamTweenFinished() {
  // Having arrived, the team page ends the switch; having left, it makes room for the commands.
  teamTweener->direction() > 0 ? void(isSwitching = false) : backToCommands(setTeam);
}

void BFStrongholdControlPanel::OnLeftListTweenFinished() {
  // Speaks for both lists, as rightTweener has no handler of its own.
  leftTweener->direction() > 0 ? void(isSwitching = false) : backToCommands(setInfo);
}

void BFStrongholdControlPanel::backToCommands(const Ref<Object>& page) const {
  page->setActive(false);
  setControl->setActive(true);
  controlTweener->restart(true);
}

void BFStrongholdControlPanel::OnBackgroundClick() {
  if (isSwitching) return;
  // A tap goes back one step: from a page to the commands, from the commands out of the window.
  // curState is none from here on, so canBeSent turns down every slot while the page leaves.
  switch (std::exchange(curState, state::none)) {
    case state::none:
      Hide();
      if (callback) callback();
      return;
    case state::stronghold_info:
      leftTweener->playReverse();
      rightTweener->playReverse();
      return;
    default:
      teamTweener->playReverse();
      headerTweener->playReverse();
      return;
  }
}

// --- the teams ---

void BFStrongholdControlPanel::showTeams() const {
  for (const auto& button : teamButtons) {
    button->UpdateButton();
    button->SetEnable(canBeSent(button->teamSlot()));
  }
}

// Puts the question over the teams if at least one of them can be sent, and otherwise the text
// that says there is none.
void BFStrongholdControlPanel::ask() const {
  if (!linkedSH) return;
  const bool isAny =
      std::ranges::any_of(teamButtons, [this](const auto& button) { return canBeSent(button->teamSlot()); });
  for (const Command& command : commands())
    if (command.page == curState)
      caption(command.header->componentInChildren<engine::Label>(true),
              isAny ? command.question : command.nobody);
}

// The answer depends on the open page as well as on the team: the same slot may be fit to move but
// not to attack. Outside the three team pages it is false.
bool BFStrongholdControlPanel::canBeSent(int32_t slot) const {
  const auto& war = BattlefieldMain::instance;
  switch (curState) {
    case state::team_deploy:
      return war->IsTeamCanDeployToStronghold(slot, linkedSH);
    case state::team_move:
      return war->IsTeamCanMoveToStronghold(slot, linkedSH);
    case state::team_attack:
      return war->IsTeamCanAttackInStronghold(slot, linkedSH);
    default:
      return false;
  }
}

void BFStrongholdControlPanel::OnTeamControlButtonClick(int32_t tIndex) {
  // tIndex counts from 0; a negative one is ignored, and one past the last button makes at()
  // throw.
  if (tIndex < 0 || !linkedSH) return;
  const auto& war = BattlefieldMain::instance;
  const int32_t slot = teamButtons.at(static_cast<size_t>(tIndex))->teamSlot();
  if (curState == state::team_deploy) war->TeamDeploy(slot, linkedSH);
  if (curState == state::team_move) war->TeamMove(slot, linkedSH);
  if (curState == state::team_attack) war->TeamAttack(slot, linkedSH);
}

// --- the players who stay here ---

void BFStrongholdControlPanel::showResidents() const {
  const BFStrongholdInfo* sh = info();
  if (!sh) return;
  const auto& players = BattlefieldMain::instance->playerInfos();
  // Those who have left go first, then the rest are added or brought up to date, and both lists
  // are laid out once at the end.
  listRed->RemoveAllBut(sh->residents);
  listBlue->RemoveAllBut(sh->residents);
  for (const auto& [account, teams] : sh->residents) {
    const auto player = std::ranges::find_if(
        players, [account = account](const auto& held) { return held->acctID == account; });
    if (player == players.end()) continue;  // his row is still to come
    // Each player goes into the list of his country; one of neither nation appears in none.
    if ((*player)->country == NationWarCommon::PKU) listRed->AddOrUpdatePlayer(*player, teams);
    if ((*player)->country == NationWarCommon::USH) listBlue->AddOrUpdatePlayer(*player, teams);
  }
  listRed->UpdateDisplay();
  listBlue->UpdateDisplay();
}
