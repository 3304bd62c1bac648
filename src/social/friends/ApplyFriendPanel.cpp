/*
 * Shows a player and sends him a friend request. setupIcon sets detailUID, on which all the rest
 * depends, and takes his details from the store or asks the server for them. Until they arrive the
 * placeholders from OninitDo stay visible. Any reply to a friend request closes the panel.
 */
#include "social/friends/ApplyFriendPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/TimeCommon.h"
#include "ui/widgets/captions.h"
#include "wire/player/friends.h"

COMPONENT(ApplyFriendPanel, pilotIcon, titleLabel, nameLabel, onlineLabel, onlineCaption, ButtonApply,
          ButtonClose, ButtonBack)

void ApplyFriendPanel::OninitDo() {
  caption(ButtonApply, "[20059]");
  caption(ButtonBack, "[20060]");
  caption(titleLabel, "[20062]");
  caption(onlineCaption, "[20061]");
  for (const auto& label : {nameLabel, onlineLabel}) caption(label, "[20063]");
  pilotIcon->showUnknown();
}

void ApplyFriendPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonApply)->clicked.add(this, &ApplyFriendPanel::onApplyClick);
  for (const auto& button : {ButtonClose, ButtonBack})
    ButtonAddSound::addCancelBtnSound(button)->clicked.add(this, &ApplyFriendPanel::removeThis);
  DataManager::FriendDetailUpdatedEvent.add(this, &ApplyFriendPanel::onFriendDetailUpdate);
  // The friend screen says what became of the request.
  NetworkManager::FriendRequestReplyEvent.add(this, [this](int64_t, int64_t) {
    asking.answered();
    removeThis();
  });
}

void ApplyFriendPanel::setupIcon(int64_t acctID) {
  detailUID = acctID;
  // Expired details go first, so that the lookup below cannot take an old entry for a current one.
  DataManager::instance()->RemoveExpiredFriendDetailsList();
  // Details already at hand are shown at once without a request; otherwise
  // FriendDetailUpdatedEvent brings them later.
  if (FriendRelatedStaticFunc::getRealFriendDetailByAcctID(acctID)) return onFriendDetailUpdate();
  NetClient::instance()->SendMsg(make<RequestFriendAction>(
      {.action = FriendRelatedStaticFunc::FriendDetailsRequest, .friendDetailsList = {acctID}}));
}

void ApplyFriendPanel::onFriendDetailUpdate() {
  const auto details = FriendRelatedStaticFunc::getRealFriendDetailByAcctID(detailUID);
  // The event does not say whose details came, so this may run before those of this player are
  // there; the panel then stays unchanged.
  if (!details) return;
  pilotIcon->show(details->pilotID, details->pilotLV);
  writeOn(nameLabel, details->acctNickname);
  writeOn(onlineLabel, TimeCommon::GetLastTimeStr(details->UpdateTime, true));
}

void ApplyFriendPanel::onApplyClick() {
  // The target is the account given to setupIcon, so that must have been called before; the
  // details need not have arrived.
  asking.send(make<RequestFriendAction>(
      {.action = FriendRelatedStaticFunc::FriendSendRequest, .targetFriendAcctID = detailUID}));
}
