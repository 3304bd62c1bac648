// The actions in a guild, as the events that report their results name them.
#pragma once

#include <cstdint>

struct CBHandleGuildDataSync {
  enum class RequestType : int32_t {
    RemoveGuild = 0,
    AddGuild = 1,
    RequestAllGuildMember = 2,
    RejectIvitation = 3,
    RetreiveApplication = 4,
    CreateNewGuild = 5,
    AcceptInvitation = 6,
    ApproveMembership = 7,
    DestroyGuild = 8,
    Resign = 9,
    InviteToGuild = 10,
    RemoveMember = 11,
    ApplyForGuild = 12,
    MembershipApproval = 13,
    AssignNewPost = 14,
    ChangeAnnoncement = 15,
    ChangeDesciption = 16,
    OpenRecruitmentOn = 17,
    OpenRecruitmentOff = 18,
    GuildChannel = 19,
    GuildChannelMsg = 20,
    RequestApplicantDetails = 21,
    UpgradeBuilding = 22,
    Donate = 23
  };
};
