/*
 * Shows one player's profile from the store of friend details. setupIcon notes the account in
 * detailUID, then either draws at once or asks the server; in the second case the update event
 * brings control to onFriendDetailUpdate, which looks the account up again and fills the labels.
 * Until then the placeholders from OninitDo stay, and they also stay when the account is never
 * found.
 */
#include "social/friends/FriendDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/sprites.h"
#include "data/store/DataManager.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/TimeCommon.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "wire/player/friends.h"

COMPONENT(FriendDetailPanel, pilotIconPanel, titleLabel, nameCaption, levelCaption, renownCaption,
          warrankingCaption, lastLoginCaption, guildCaption, nameLabel, levelLabel, renownLabel,
          lastLoginLabel, guildLabel, warrankingSprite, ButtonClose)

void FriendDetailPanel::OninitDo() {
  for (const auto& [label, key] : {std::pair{titleLabel, "[20286]"},
                                   {nameCaption, "[20287]"},
                                   {levelCaption, "[20288]"},
                                   {renownCaption, "[20289]"},
                                   {warrankingCaption, "[20290]"},
                                   {lastLoginCaption, "[20291]"},
                                   {guildCaption, "[20292]"}})
    caption(label, key);
  for (const auto& label : {nameLabel, levelLabel, renownLabel, lastLoginLabel, guildLabel})
    writeOn(label, "--");
  pilotIconPanel->showUnknown();
}

void FriendDetailPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &FriendDetailPanel::removeThis);
  DataManager::FriendDetailUpdatedEvent.add(this, &FriendDetailPanel::onFriendDetailUpdate);
  NetworkManager::FriendRequestReplyEvent.add(this, [this](int64_t, int64_t) { removeThis(); });
}

void FriendDetailPanel::setupIcon(int64_t acctID) {
  // Set before anything else, since the drawing below and the later event handler both read the
  // account from here.
  detailUID = acctID;
  // Expired profiles go first, so that the lookup in the next step misses them and a fresh one is
  // requested.
  DataManager::instance()->RemoveExpiredFriendDetailsList();
  if (FriendRelatedStaticFunc::getRealFriendDetailByAcctID(acctID)) return onFriendDetailUpdate();
  NetClient::instance()->SendMsg(make<RequestFriendAction>(
      {.action = FriendRelatedStaticFunc::FriendDetailsRequest, .friendDetailsList = {acctID}}));
}

// The event does not say whose details came. If they are somebody else's and this account is still
// missing, the panel stays as it was.
void FriendDetailPanel::onFriendDetailUpdate() {
  const auto details = FriendRelatedStaticFunc::getRealFriendDetailByAcctID(detailUID);
  if (!details) return;
  pilotIconPanel->show(details->pilotID, details->pilotLV);
  writeOn(nameLabel, details->acctNickname);
  writeOn(levelLabel, std::to_string(details->acctLV));
  writeOn(renownLabel, std::to_string(details->acctRenown));
  writeOn(lastLoginLabel, TimeCommon::GetLastTimeStr(details->UpdateTime, true));
  // Without a guild the label keeps its "--".
  if (!details->guildName.empty()) writeOn(guildLabel, details->guildName);
  // A rating without an icon leaves the sprite as it is.
  if (const std::string icon = spriteOf(Common::PVPWarRatingsIcon, details->warrating); !icon.empty())
    warrankingSprite->sprite = icon;
}
