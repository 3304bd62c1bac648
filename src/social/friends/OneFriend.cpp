/*
 * Draws one row of the friend list. setup chooses between the normal part and the notice for an
 * empty list, then dresses the two buttons for a friend or a request, and setupDetail adds the
 * profile. A row can be set up repeatedly, so each call decides both parts and each profile label
 * anew.
 */
#include "social/friends/OneFriend.h"

#include "assets/ButtonAddSound.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/TimeCommon.h"
#include "ui/widgets/captions.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"

COMPONENT(OneFriend, normalPart, noPart, pilot, accountLVLabel, nicknameLabel, renownLabel,
          lastLoginTimeLabel, renownCaptionl, lastLoginTimeCaption, positiveButton, negetiveButton,
          positiveIcon, negetiveIcon)

void OneFriend::OninitDo() {
  caption(renownCaptionl, "[20009]");
  caption(lastLoginTimeCaption, "[20010]");
}

void OneFriend::onFirstActive() {
  for (const auto& button : {positiveButton, negetiveButton}) ButtonAddSound::addNormalBtnSound(button);
}

void OneFriend::setup(const Ptr<FriendRecord>& data, bool bRealFriend) {
  normalPart->setActive(data != nullptr);
  noPart->setActive(data == nullptr);
  // A null record stands for an empty list; the notice differs between the two pages.
  if (!data)
    return caption(noPart->componentInChildren<engine::Label>(true), bRealFriend ? "[20018A]" : "[20018B]");
  // Must precede setupDetail, which reads acctID when there is no profile.
  acctID = FriendRelatedStaticFunc::GetFriendIDByRecord(*data);
  caption(positiveButton, bRealFriend ? "[20023]" : "[20374]");
  caption(negetiveButton, bRealFriend ? "[20006]" : "[20375]");
  positiveIcon->sprite = bRealFriend ? "user" : "check";
  negetiveIcon->sprite = bRealFriend ? "trash" : "close";
  setupDetail(FriendRelatedStaticFunc::getRealFriendDetailByAcctID(acctID));
}

void OneFriend::setupDetail(const Ptr<FriendDetails>& data) {
  if (data) {
    pilot->show(data->pilotID, data->pilotLV);
  } else {
    // Without a profile, the other kind of detail may still supply a pilot and his level for the
    // face; failing that, the unknown face is shown.
    const auto lent = FriendRelatedStaticFunc::getFriendDetailByAcctID(acctID);
    lent && lent->pilot ? pilot->show(lent->pilot->pilotID, lent->pilot->LV) : pilot->showUnknown();
  }
  // Empty texts overwrite what the row showed for a previous player.
  writeOn(accountLVLabel, data ? Localize::Get("[20024]", data->acctLV) : "");
  writeOn(nicknameLabel, data ? std::string(data->acctNickname) : "");
  writeOn(renownLabel, data ? std::to_string(data->acctRenown) : "");
  writeOn(lastLoginTimeLabel, data ? TimeCommon::GetLastTimeStr(data->UpdateTime, true) : "");
}
