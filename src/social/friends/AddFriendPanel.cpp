/*
 * Searches for a player by friend ID and leads on to the panel for applying to him. A click sends
 * the request through asking, and the reply comes back by an event that other screens' requests
 * share. An empty result shows an error and leaves this panel open; otherwise the panel closes
 * with a return action that opens the next one.
 */
#include "social/friends/AddFriendPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localization.h"
#include "data/store/DataManager.h"
#include "engine/system/device.h"
#include "net/NetworkManager.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "social/friends/ApplyFriendPanel.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"

COMPONENT(AddFriendPanel, titleLabel, yourIDLabel, ownIDLabel, yourIDInput, searchIDInput, ButtonSearch,
          ButtonClose, ButtonBack, ButtonCopy)

void AddFriendPanel::OninitDo() {
  caption(searchIDInput, "[20018]");
  caption(titleLabel, "[20019]");
  caption(yourIDLabel, "[20020]");
  caption(ButtonSearch, "[20021]");
  caption(ButtonBack, "[20022]");
  caption(ButtonCopy, "[20065]");
  showOwnID();
}

void AddFriendPanel::onFirstActive() {
  yourIDInput->changed.add(this, [this](const std::string&) { showOwnID(); });
  ButtonAddSound::addNormalBtnSound(ButtonSearch)->clicked.add(this, &AddFriendPanel::onSearchClick);
  ButtonAddSound::addNormalBtnSound(ButtonCopy)->clicked.add(this, [this] {
    engine::setClipboard(*ownIDLabel->text);
  });
  for (const auto& button : {ButtonClose, ButtonBack})
    ButtonAddSound::addCancelBtnSound(button)->clicked.add(this, &AddFriendPanel::removeThis);
  NetworkManager::FriendDetailsRequestReplyEvent.add(this, &AddFriendPanel::onSearched);
}

// Whatever the player types over it.
void AddFriendPanel::showOwnID() {
  // Until the account is there, both places show an empty ID.
  const auto account = DataManager::instance()->accountData();
  const std::string id = account ? account->friendID : "";
  yourIDInput->text = id;
  writeOn(ownIDLabel, id);
}

void AddFriendPanel::onSearchClick() {
  const std::string id = *searchIDInput->text;
  // An empty field sends nothing, so no answer becomes due.
  if (!id.empty())
    asking.send(make<RequestFriendAction>({.action = FriendRelatedStaticFunc::FriendSearch, .friendID = id}));
}

void AddFriendPanel::onSearched(const List<FriendDetails>& found) {
  // This check comes before the result is looked at, or a foreign reply could raise the error or
  // close the panel.
  if (!asking.answered()) return;  // somebody else wanted to know of others
  if (found.empty())
    return ScreenManager::instance()->ShowError(Localization::Get("[20002]"), Localization::Get("[20064]"));
  // The action keeps the parent and the account ID instead of this panel, which is about to go,
  // and checks that the parent still exists. It is set before removeThis so that closing finds it.
  returnAction = [parent = Ref<Object>(object().parent()), id = found[0]->acctUID] {
    if (parent) ApplyFriendPanel::Create(*parent)->setupIcon(id);
  };
  removeThis();
}
