/*
 * Runs the control bar: it wires the buttons, keeps track of the selected team and counts unread
 * chat lines. onCreated does what holds in both modes and leaves the bar slid out; Init then
 * slides it in and, unless it is a preview, sets up the teams and the chat. A tap on a team button
 * comes back through the callback given in Init, and SelectTeam passes it on as teamSelectedEvent
 * and to BattlefieldMain. selectedIndex counts from 0 while the event carries slots from 1, with
 * -1 for none in both.
 */
#include "war/battlefield/bar/BFControlPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/containers/Pair.h"
#include "data/store/DataManager.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "social/chat/ChatCommon.h"
#include "ui/panels/Lessons.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/BFControlTeamPanel.h"
#include "war/battlefield/bar/BFTeamControlButton.h"
#include "war/battlefield/bar/nationLook.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/panels/BFBattleRecordPanel.h"
#include "war/battlefield/panels/BFChatPanel.h"
#include "war/battlefield/panels/BFStrongholdControlPanel.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(BFControlPanel, spriteBarBG, buttonSwitchView, buttonRotateView, buttonZoom, buttonBack,
          buttonChatRoom, buttonReport, buttonHelp, labelUnReadedNum, spriteChatIcon, tweenTeamControl,
          tweenMainControl, tweenChatControl, setTeamContorl, setMainControl, setChatControl, teamButtons)

void BFControlPanel::onCreated() {
  OnePerScene::onCreated();
  // The actions look up their instance on the click, so the camera and the panels need not exist
  // yet when the bar is created.
  const auto does = [this](const Ref<engine::Button>& button, auto action) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, action);
  };
  does(buttonZoom, [] { BFCameraControl::instance->Zoom(); });
  does(buttonSwitchView, [] { BFCameraControl::instance->SwitchView(); });
  does(buttonRotateView, [] { BFCameraControl::instance->RotateView(); });
  does(buttonChatRoom, [this] { OnChatRoomClick(); });
  does(buttonReport, [] { BFBattleRecordPanel::instance->ShowPanel(); });
  does(buttonHelp, [] { Lessons::now().ShowBattleTutorial(BattlefieldMain::instance->helpImages); });
  ButtonAddSound::addCancelBtnSound(buttonBack)->clicked.add(this, [] {
    BattlefieldMain::ExitBattlefield();
  });

  DataManager::StrongholdMsgUdatedEvent.add(this, &BFControlPanel::UpdateChatLabel);
  // Lines that arrived before the bar subscribed raise no event for it, so they are counted once
  // here.
  UpdateChatLabel();
  for (const auto& tween : {tweenTeamControl, tweenMainControl, tweenChatControl}) tween->setFactor(0);
}

void BFControlPanel::Init(bool preview) {
  setTeamContorl->setActive(!preview);
  setChatControl->setActive(!preview);
  buttonReport->object().setActive(!preview);
  slide(true);
  // A preview stops here: its team buttons are never set up, and no battle start is listened for.
  if (preview) return;

  BattlefieldMain::BattleStartEvent.add(this, &BFControlPanel::selectFirst);
  spriteBarBG->sprite = nationLook("frame_red", "frame_blue");
  for (size_t i = 0; i < teamButtons.size(); ++i) {
    const auto index = static_cast<int32_t>(i);
    // Index and slot differ by one: the first button gets 0 and slot 1, the fourth 3 and slot 4.
    teamButtons[i]->Setup(index, index + 1, [this](int32_t tIndex) { OnTeamControlButtonClick(tIndex); });
  }
  BFControlTeamPanel::instance->Setup();
  BFChatPanel::instance->init([this] { OnChatRoomClosed(); });
  // If the war is already on, BattleStartEvent has passed, so the first team is selected directly.
  // This comes last because the buttons must be set up before one is selected.
  if (BattlefieldMain::instance->isWarStart()) selectFirst();
}

void BFControlPanel::slide(bool in) const {
  for (const auto& tween : {tweenTeamControl, tweenMainControl, tweenChatControl}) tween->play(in);
}

// --- teams ---

// Whoever looks at a stronghold when the battle starts is not interrupted.
void BFControlPanel::selectFirst() {
  if (BFStrongholdControlPanel::instance->isShow) return;
  // If the first team is busy, nothing is selected; the others are not tried.
  if (teamButtons.front()->canSelected()) teamButtons.front()->Select();
}

// Below 0 it is the selected team that speaks. A second tap on it ends the choice of a target; and once it is
// busy, it takes no orders.
void BFControlPanel::OnTeamControlButtonClick(int32_t tIndex) {
  if (tIndex >= 0) return SelectTeam(tIndex);
  const auto& war = BattlefieldMain::instance;
  // Without a selection the index is -1 and must not reach the cast. If the selected team is free
  // and no target is being chosen, the tap does nothing.
  const bool isBusy = selectedIndex >= 0 && !teamButtons[static_cast<size_t>(selectedIndex)]->canSelected();
  if (isBusy || war->isChoosingTarget()) war->CancelTeamControl();
}

// The old button is released before the index is overwritten, as nothing else remembers it. Going
// from index 0 to 2 deselects the first button and announces slot 3. An index outside the list
// makes at() throw.
void BFControlPanel::SelectTeam(int32_t tIndex) {
  if (selectedIndex >= 0) teamButtons[static_cast<size_t>(selectedIndex)]->Deselect();
  selectedIndex = tIndex;
  const int32_t slot = teamButtons.at(static_cast<size_t>(tIndex))->teamSlot();
  teamSelectedEvent(slot);
  BattlefieldMain::instance->MoveToTeam(slot);
}

// The event goes out even if nothing was selected, so listeners must bear a repeated -1.
void BFControlPanel::CancelTeamControl() {
  selectedIndex = -1;
  for (const auto& button : teamButtons) button->Deselect();
  teamSelectedEvent(-1);
}

// --- the chat ---

void BFControlPanel::UpdateChatLabel() {
  const auto lines = DataManager::instance()->GetStrongholdChatMsgList();
  // A line with a false Key is unread: of five lines with two such, the label shows 2. At zero
  // both text and label vanish and the icon changes.
  const auto unread = std::count_if(lines->begin(), lines->end(), [](const auto& line) { return !line.Key; });
  labelUnReadedNum->text = unread ? std::to_string(unread) : "";
  labelUnReadedNum->object().setActive(unread > 0);
  spriteChatIcon->sprite = unread ? ChatCommon::yesMsg_sprite : ChatCommon::noMsg_sprite;
}

// The button stays hidden while the chat is open; the callback handed to BFChatPanel in Init
// brings it back.
void BFControlPanel::OnChatRoomClick() {
  buttonChatRoom->object().setActive(false);
  BFChatPanel::ShowPanel();
}

void BFControlPanel::OnChatRoomClosed() {
  UpdateChatLabel();
  buttonChatRoom->object().setActive(true);
}
