/*
 * Binds the messages about friends, mail and guilds. Changed rows go to the store, while answers
 * to the player's requests go to the network manager's listeners; a few keys do both, the store
 * first. Where several requests share one record type, the key alone decides which request type is
 * reported. Results are not checked here: a failure is passed on like a success.
 */
#include "data/routes/route.h"
#include "data/routes/routes.h"
#include "net/handlers/CBHandleFriendDataSync.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "wire/player/friends.h"
#include "wire/player/guild.h"
#include "wire/player/mail.h"

using FriendReply = CBHandleFriendDataSync::ReplyType;
using GuildRequest = CBHandleGuildDataSync::RequestType;

namespace {

// The store takes the request type as a 32-bit number, the listeners in report() as a 64-bit one,
// hence the two casts.
void update(GuildRequest type, const Ptr<GuildDataSync>& r) {
  DataManager::instance()->UpdateGuildDataSync(static_cast<int32_t>(type), r);
}

void report(GuildRequest type, const Ptr<GuildDataSync>& r) {
  NetworkManager::GuildRequestReplyHandle(static_cast<int64_t>(type), r->result, r->targetAcctID);
}

}  // namespace

void addSocialRoutes() {
  // One store function serves all three keys and is not told which one arrived, so only the record
  // can tell the cases apart.
  for (const char* key : {"CB_AddFriendRecord", "CB_ChangFriendRecord", "CB_RemoveFriendRecord"})
    store(key, &DataManager::UpdateFriendDataSync);
  route("CB_AddFriendDetails", [](const Ptr<FriendDataSync>& r) {
    DataManager::instance()->UpdateFriendDetailsList(r);
    NetworkManager::FriendDetailsRequestReplyHandle(r->fdDetailsList);
  });
  // The first entry spells out std::pair because the element type is deduced from it; the braced
  // ones follow that type. Each handler copies its number, as the loop variables are gone when a
  // message arrives.
  for (auto [key, type] : {std::pair{"CB_FriendSendRequest", FriendReply::Send},
                           {"CB_FriendAcceptRequest", FriendReply::Accept},
                           {"CB_FriendRefuseRequest", FriendReply::Refuse},
                           {"CB_FriendRemove", FriendReply::Remove}})
    route(key, [type = static_cast<int64_t>(type)](const Ptr<FriendDataSync>& r) {
      // Only the outcome is passed on; this handler leaves the held friend list alone.
      NetworkManager::FriendRequestReplyHandle(type, r->result);
    });

  for (const char* key : {"CB_AddMail", "CB_RemoveMail"}) store(key, &DataManager::UpdateMailBoxDataSync);
  route("CB_GiftBox", [](const Ptr<MailDataSync>& r) {
    NetworkManager::GetGiftRequestReplyHandle(r->result, r->giftList);
  });
  route("CB_MailSend",
        [](const Ptr<MailDataSync>& r) { NetworkManager::MailSentRequestReplyHandle(r->result); });

  // Guilds that went away are listed in the record itself.
  for (const char* key : {"CB_AddGuild", "CB_RemoveGuild"})
    route(key, [](const Ptr<GuildDataSync>& r) { update(GuildRequest::AddGuild, r); });
  // Stores the members before it reports, so a listener can read them from the store at once.
  route("CB_RequestAllGuildMember", [](const Ptr<GuildDataSync>& r) {
    update(GuildRequest::RequestAllGuildMember, r);
    report(GuildRequest::RequestAllGuildMember, r);
  });
  store("CB_GuildChannelMsg", &DataManager::UpdateGuildMsgDataSync);
  // The guilds found go straight to the listeners; this handler stores none of them.
  route("CB_RequestGuildsList", [](const Ptr<GuildDataSync>& r) {
    NetworkManager::GuildSearchRequestReplyHandle(r->result, r->guildInfoList);
  });
  store("CB_SyncApplicantDetails", &DataManager::UpdateGuildDetailsList);
  // These keys only report. For example, CB_Donate calls report() with GuildRequest::Donate, which
  // sends that number, the result and the target account to the listeners. An entry paired with
  // another type would still compile, but report another request.
  for (auto [key, type] : {std::pair{"CB_RejectIvitation", GuildRequest::RejectIvitation},
                           {"CB_RetreiveApplication", GuildRequest::RetreiveApplication},
                           {"CB_CreateNewGuild", GuildRequest::CreateNewGuild},
                           {"CB_AcceptInvitation", GuildRequest::AcceptInvitation},
                           {"CB_ApproveMembership", GuildRequest::ApproveMembership},
                           {"CB_DestroyGuild", GuildRequest::DestroyGuild},
                           {"CB_Resign", GuildRequest::Resign},
                           {"CB_InviteToGuild", GuildRequest::InviteToGuild},
                           {"CB_RemoveMember", GuildRequest::RemoveMember},
                           {"CB_ApplyForGuild", GuildRequest::ApplyForGuild},
                           {"CB_MembershipApproval", GuildRequest::MembershipApproval},
                           {"CB_AssignNewPost", GuildRequest::AssignNewPost},
                           {"CB_ChangeAnnoncement", GuildRequest::ChangeAnnoncement},
                           {"CB_ChangeDesciption", GuildRequest::ChangeDesciption},
                           {"CB_OpenRecruitmentOn", GuildRequest::OpenRecruitmentOn},
                           {"CB_OpenRecruitmentOff", GuildRequest::OpenRecruitmentOff},
                           {"CB_GuildChannel", GuildRequest::GuildChannel},
                           {"CB_RequestApplicantDetails", GuildRequest::RequestApplicantDetails},
                           {"CB_UpgradeBuilding", GuildRequest::UpgradeBuilding},
                           {"CB_Donate", GuildRequest::Donate}})
    route(key, [type = type](const Ptr<GuildDataSync>& r) { report(type, r); });
}
