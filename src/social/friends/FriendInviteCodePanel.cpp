/*
 * Shows the player's own invitation code and lets him enter the code of another. Both come from
 * the account in the store: it fills the first field and decides whether the second one is offered
 * at all. A code that is sent gets no direct reply here; the success message waits for an account
 * update in which an inviter appears.
 */
#include "social/friends/FriendInviteCodePanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/text/text.h"
#include "rewards/banners/EventBannerTexture.h"
#include "social/friends/SharePlatformPanel.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

COMPONENT(FriendInviteCodePanel, titleLabel, yourIDInput, searchIDInput, ButtonSend, ButtonShare, ButtonClose,
          eventBannerTex)

void FriendInviteCodePanel::OninitDo() {
  caption(titleLabel, "[20539]");
  caption(ButtonShare, "[20542]");
  caption(ButtonSend, "[20543]");
  // Lowered once, so that "JP" and "jp" both hide the share button.
  const std::string edition = engine::toLower(Common::locationFunctionControl);
  ButtonShare->object().setActive(edition != "cn" && edition != "jp");
  showOwnCode();
  UpdateInviteCode();
  const auto banner = GetOrAddComponent<EventBannerTexture>(*eventBannerTex);
  banner->icon = eventBannerTex;
  banner->setSize(*eventBannerTex->width, *eventBannerTex->height);
  banner->setImg_full(ConfigData::Instance()->Get("[HARD_INVITE_FRIEND_BANNER]"));
}

void FriendInviteCodePanel::onFirstActive() {
  // The field holds text to be copied, not edited: whatever is typed is replaced by the own code
  // again.
  yourIDInput->changed.add(this, [this](const std::string&) { showOwnCode(); });
  ButtonAddSound::addNormalBtnSound(ButtonSend)->clicked.add(this, &FriendInviteCodePanel::onSendClick);
  ButtonAddSound::addNormalBtnSound(ButtonShare)->clicked.add(this, [this] {
    SharePlatformPanel::Create(*object().parent());
  });
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &FriendInviteCodePanel::removeThis);
  DataManager::AccountDataUdatedEvent.add(this, &FriendInviteCodePanel::onAccount);
}

// Both an empty ID and "0" mean that nobody has invited him. Without an account the answer is also
// no, so the entry field stays.
bool FriendInviteCodePanel::hasInviter() {
  const auto account = DataManager::instance()->accountData();
  return account && !account->inviterFriendID.empty() && account->inviterFriendID != "0";
}

void FriendInviteCodePanel::UpdateInviteCode() {
  caption(searchIDInput, "[20541]");
  searchIDInput->object().setActive(!hasInviter());
  ButtonSend->object().setActive(!hasInviter());
}

void FriendInviteCodePanel::showOwnCode() {
  const auto account = DataManager::instance()->accountData();
  yourIDInput->text = account ? std::string(account->friendID) : "";
}

void FriendInviteCodePanel::onSendClick() {
  const std::string code = *searchIDInput->text;
  if (!code.empty()) asking.send(make<RequestInputInviteCode>({.friendID = code}));
}

// The account comes for many reasons; only one of them is the inviter.
void FriendInviteCodePanel::onAccount() {
  // The order matters: an update without an inviter stops at the first test and leaves the request
  // waiting. An inviter known without a pending request brings no message.
  if (hasInviter() && asking.answered())
    SimpleMessageBoxPanel::Create(Localize::Get("[M21035]"), SimpleMessageBoxPanel::OK_ONLY);
}
