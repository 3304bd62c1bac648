/*
 * Joins two tabs in one sliding window: the chat of the war, run by talk, and a record that gains
 * a line with each fight result. News arrives through the events hooked up in init, and the chat
 * takes it only while the window is active. Opening activates the object before it slides in;
 * closing slides it back, and only the end of that tween switches it off and calls onClosed.
 */
#include "war/battlefield/panels/BFChatPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/containers/Pair.h"
#include "data/store/DataManager.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "wire/battle/strongholdResults.h"
#include "wire/battle/war.h"
#include "wire/player/guild.h"

COMPONENT(BFChatPanel, TitleLabel, ButtonSend, ButtonClose, buttonChat, buttonRecord, MsgInput, setChat,
          setRecord, dragChat, dragRecord, PositionTweener)

namespace {

// The order gives the codes, from 0 for success to 3 for an unknown error. They are matched with
// the reply's code through the refusals in init, so the order must stay.
enum StrongholdTalkResult : int32_t {
  Mwssage_Deliver_Success,
  Message_Too_Long,
  Speak_Too_Often,
  Unknown_Error
};

void say(const std::string& text) {
  constexpr int32_t Talk = 7;
  NetClient::instance()->SendMsg(make<RequestWorldWarAction>({.action = Talk, .msg = text}));
}

}  // namespace

void BFChatPanel::onCreated() {
  OnePerScene::onCreated();
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, [] { HidePanel(); });
  PositionTweener->finished.add(this, &BFChatPanel::OnTweenFinished);
  object().setActive(false);
}

void BFChatPanel::init(std::function<void()> cb) {
  onClosed = std::move(cb);
  caption(TitleLabel, "[WAR_CHAT]");
  caption(ButtonSend, "[20354]");
  TabManager::captionButton(buttonChat, "[WAR_CHAT_LINES]");
  TabManager::captionButton(buttonRecord, "[00148]");
  tabman.addPage("chat", buttonChat, setChat);
  tabman.addPage("record", buttonRecord, setRecord);
  tabman.ChangePage(tabman.getPageByName("chat"));

  talk.join(
      {.lines = DataManager::instance()->GetStrongholdChatMsgList(),
       .say = &say,
       .refusals = {{Message_Too_Long, "[20425]"}, {Speak_Too_Often, "[20424]"}, {Unknown_Error, "[00121]"}}},
      {dragChat, MsgInput, ButtonSend});
  record.showIn(dragRecord);

  DataManager::StrongholdMsgUdatedEvent.add(this, &BFChatPanel::OnMsgUpdated);
  using ReplyType = CBHandleWorldWarFunctionResult::ReplyType;
  // Replies to other war actions arrive through the same event; only those to Talk concern the
  // chat.
  NetworkManager::RequestWorldWarActionReplyEvent.add(this, [this](ReplyType rt, int32_t code) {
    if (rt == ReplyType::Talk) talk.onReply(code);
  });
  NetworkManager::RequestLocalAreaBattleResultEvent.add(this, &BFChatPanel::OnAttackResultEvent);
  NetworkManager::LocalAreaDefendResultEvent.add(this, &BFChatPanel::OnDefendResultEvent);
  NetworkManager::syncFinishedEvent.add(this, [this](int64_t) {
    // Set before OnMsgUpdated, so an open window begins the talk anew at once. A hidden one keeps
    // the flag until it is opened.
    isTalkStale = true;  // an answer that was due does not come any more
    OnMsgUpdated();
  });
}

// --- in and out ---

void BFChatPanel::ShowPanel() {
  if (instance) instance->open();
}
void BFChatPanel::HidePanel() {
  if (instance) instance->PositionTweener->playReverse();
}

void BFChatPanel::open() {
  // Must come before OnMsgUpdated, which returns while the window is inactive.
  object().setActive(true);
  PositionTweener->restart(true);
  OnMsgUpdated();
  record.refresh();
}

void BFChatPanel::OnTweenFinished() {
  // The tween finishes in both directions; only the way back closes the window.
  if (PositionTweener->direction() > 0) return;
  object().setActive(false);
  if (onClosed) onClosed();
}

// --- the chat ---

// Lines count as read once the player can see them: until then the control bar counts them.
void BFChatPanel::OnMsgUpdated() {
  if (!isActive()) return;
  // Reads the flag and clears it in one step: the first call after opening or a sync begins the
  // talk, later ones only take what is new.
  std::exchange(isTalkStale, false) ? talk.begin() : talk.takeNews();
}

// --- the fights ---

void BFChatPanel::OnAttackResultEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r) {
  // Only a win names the points it added.
  AppendSystemMsg(r->bWin ? Localize::Get("[00122]", r->team, r->areaID, r->pointAdded)
                          : Localize::Get("[00123]", r->team, r->areaID));
}
void BFChatPanel::OnDefendResultEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r) {
  AppendSystemMsg(Localize::Get("[00124]", r->team, r->areaID));
}

void BFChatPanel::AppendSystemMsg(const std::string& msg) {
  // The line is kept even while the window is hidden; only the drawing waits, as open() refreshes
  // the record.
  record.addSystem(msg);
  if (isActive()) record.refresh();
}
