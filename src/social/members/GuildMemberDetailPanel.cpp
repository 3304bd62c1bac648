/*
 * Shows an applicant's details and passes an officer's decision on to the member list. Details
 * come from the cache if it has them; otherwise the server is asked, and showDetails runs again
 * when the store reports an update. A decision is confirmed in a message box and sent through
 * GuildMemberPanel, which lets this panel close at once without waiting for the result.
 */
#include "social/members/GuildMemberDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/containers/CachedList.h"
#include "data/store/DataManager.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "social/members/GuildMemberPanel.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/friends.h"
#include "wire/player/guild.h"

COMPONENT(GuildMemberDetailPanel, TitleLabel, FriendDetail, ButtonJoin, ButtonReject, ButtonClose)

Ref<GuildMemberDetailPanel> GuildMemberDetailPanel::Create(Object& parent, int64_t AcctID) {
  const auto made = BaseUIPanel::Create(parent);
  made->AccountID = AcctID;
  return made;
}

void GuildMemberDetailPanel::OninitDo() {
  caption(TitleLabel, "[20373A]");
  caption(ButtonJoin, "[20374]");
  caption(ButtonReject, "[20375]");
  DataManager::instance()->RemoveExpiredGuildDetailsList();
}

void GuildMemberDetailPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonJoin)->clicked.add(this, [this] {
    decide("[20373]", GuildCommon::ApproveMembership);
  });
  ButtonAddSound::addNormalBtnSound(ButtonReject)->clicked.add(this, [this] {
    decide("[20375A]", GuildCommon::RemoveMember);
  });
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &GuildMemberDetailPanel::removeThis);
  DataManager::GuildDetailUpdatedEvent.add(this, &GuildMemberDetailPanel::showDetails);
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildMemberDetailPanel::onRequestReply);
  // The events are hooked up before this, so an answer to the request below finds its listener.
  // mainGMData is still null after the call if the cache lacks this applicant, and only then is
  // the server asked.
  showDetails();
  if (!mainGMData)
    asking.send(
        make<RequestGuildAction>({.actionType = GuildCommon::RequestApplicantDetails, .acctID = AccountID}));
}

void GuildMemberDetailPanel::showDetails() {
  // Details arrive through the store's event and not as a reply, so the wait ends here. The first
  // call comes before anything was asked, hence the result is ignored.
  asking.answered();
  const auto details = DataManager::instance()->GetCachedGuildDetailsList();
  if (!details->ContainsKey(AccountID)) return;
  mainGMData = (*details)[AccountID].row;
  FriendDetail->setHelperDetail(mainGMData);
}

// Code 0 says that he is gone.
void GuildMemberDetailPanel::onRequestReply(int64_t reqAction, int64_t reqResponce, int64_t) {
  using Reply = CBHandleGuildDataSync::RequestType;
  // This is the panel's other way to end the wait: the server replied without sending details.
  if (reqAction != static_cast<int64_t>(Reply::RequestApplicantDetails) || !asking.answered()) return;
  if (reqResponce == 0)
    SimpleMessageBoxPanel::Create(Localize::Get("[20384]"), SimpleMessageBoxPanel::OK_ONLY)
        ->setOKDo(this, [this] {
          GuildCommon::updatememberList();
          removeThis();
        });
}

// The list below hears the answer. Whom another officer has let in meanwhile is not to be rejected: he would
// be thrown out.
void GuildMemberDetailPanel::decide(const char* question, int32_t action) {
  SimpleMessageBoxPanel::Create(Localize::Get(question), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, action] {
        // Checked at OK and not when the question opens, as the applicant's status may change
        // while the box is up. Without a list nothing is sent, but the panel still closes.
        if (const auto list = GuildMemberPanel::instance)
          isDecided() ? list->tellRefusal("[20384]")
                      : list->send({.actionType = action, .acctID = AccountID});
        removeThis();
      });
}

// Somebody without an entry in the guild counts as undecided, so the request goes out and the
// server has the last word.
bool GuildMemberDetailPanel::isDecided() const {
  const auto guild = GuildCommon::getMyGuild();
  const auto person = guild ? GuildCommon::getGuildMemberStatusByID(guild->UID, AccountID) : nullptr;
  return person && person->status != GuildCommon::ENUM_PENDING;
}
