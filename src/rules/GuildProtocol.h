// The words of client and server about guilds: what a `RequestGuildAction` asks for, the values in the rows,
// and what each reply can say. Replies come under kinds of their own, see CBHandleGuildDataSync.
#pragma once

#include <cstdint>

struct GuildProtocol {
  // `actionType`. Some fields then mean something else than they are called.
  enum GuildAction : int32_t {
    RejectInvitation = 0,
    RetreiveApplication = 1,
    CreateNewGuild = 2,  // guildName, desc, and both recruitment fields as in GuildData
    AcceptMembership = 3,
    ApproveMembership = 4,  // acctID: the applicant
    DestroyGuild = 5,
    Resign = 6,
    InviteToGuild = 7,
    RemoveMember = 8,            // acctID: the member or applicant
    ApplyForGuild = 9,           // guildName
    RequestAllGuildMember = 10,  // version: of the list that the client holds
    Appointment = 11,            // acctID, and the new position as `version`
    ChangeAnnoncement = 12,      // annoncement
    ChangeDesciption = 13,       // desc
    MembershipApprovalRequired = 14,
    MembershipAutoApproval = 15,
    OpenRecruitmentOn = 16,
    OpenRecruitmentOff = 17,
    SearchGuild = 18,              // version: the page, from 0
    GuildChannel = 19,             // annoncement: a line for the chat
    RequestApplicantDetails = 20,  // acctID
    SearchGuildByName = 21,        // guildName
    BuildingUpgrade = 22,          // version: the building's id
    Donate = 23  // guildID: money, memberRecruitmentPolicy: resource C, publicRecruitMember: S
  };

  enum GuildMemberStatus : int32_t { ENUM_PENDING, ENUM_INVITE, ENUM_MEMBER };
  enum GuildMemberPosition : int32_t { ENUM_ORDINARY_MEMBER, ENUM_DEPUTY_CHAIRMAN, ENUM_CHAIRMAN };
  enum GuildRecruitmentPolicy : int32_t { ENUM_NO_APPROVAL_REQUIRE, ENUM_APPROVAL_REQUIRE };
  enum GuildOpenRecruitmentStatus : int32_t { ENUM_Open_Recruitment, ENUM_No_Open_Recruitment };

  // What a building does for the guild: `BuildingDS::EffectType`.
  enum BuildingFunction : int32_t {
    NO_FUNCTION,
    MEMBER_UP,
    RESOURCE_UP,
    EXPEDITION_TIME,
    STRENGEN_EXP_UP,
    STRENGEN_CHANCE_UP,
    WAR_PVE_CHANCE_UP,
    WAR_EXPEDITION_CONSUME_DOWN,
    WAR_EXPEDITION_REWARD_UP,
    WAR_REPAIR_RESOURCES_CD_DOWN
  };

  // What the replies say, by their kind.
  enum class RejectInvitationResult : int32_t {
    ENUM_REJECT_SUCCESS,
    ENUM_NO_INVITATION,
    ENUM_NO_GUILD,
    ENUM_UNKNOWN_FAILURE
  };
  enum class CreateGuildResultEnum : int32_t {
    ENUM_CREATE_SUCCESS,
    ENUM_INVALID_NAME,
    ENUM_GUILD_NAME_DUPLICATED,
    ENUM_ALREADY_GUILD_MEMBER,
    ENUM_FAILED_TO_MEET_MIN_LV,
    ENUM_UNKNOWN,
    ENUM_PENDING_WAR_EXPEDITION,
    ENUM_STRONGHOLD_WAR_PERIOD
  };
  enum class AddGuildMemberResult : int32_t {
    ENUM_ADD_SUCCESS,
    ENUM_NO_AUTHORITY_ADD_MEMBER,
    ENUM_NOT_IN_PENDING_LIST,
    ENUM_MAX_GUILD_MEMBER,
    ENUM_UNKNOWN_FAILURE,
    ENUM_PENDING_EXPEDITION,
    ENUM_STRONGHOLD_PERIOD
  };
  enum class EraseGuildResult : int32_t {
    ENUM_ERASE_SUCCESS,
    ENUM_NO_AUTHORITY_ERASE,
    ENUN_NO_GUILD,
    ENUM_UNKNOWN_REASON,
    ENUM_STRONGHOLD_WAR_PERIOD
  };
  enum class ResignGuild : int32_t {
    ENUM_RESIGN_SUCESS,
    ENUM_NOT_GUILD_MEMBER,
    ENUM_NO_GUILD,
    ENUM_INVALID_GUILD_MEMBER,
    ENUM_CHAIRMAN,
    ENUM_UNKNOWN_REASON,
    ENUM_STRONGHOLD_PERIOD
  };
  enum class KickGuildMemberResult : int32_t {
    ENUM_KICK_SUCCESS,
    ENUM_CANNOT_KICK_YOURSELF,
    ENUM_KICK_INVALID_PERSON,
    ENUM_KICK_NON_EXIST_PERSON,
    ENUM_UNKNOWN_REASON,
    ENUM_STRONGHOLD_PERIOD
  };
  enum class AddPendingMemberResultEnum : int32_t {
    ENUM_ADD_SUCCESS,
    ENUM_ALREADY_IN_PENDING_LIST,
    ENUM_MAX_PENDING_LIST,
    ENUM_FULL_GUILD_MEMBER_LIST,
    ENUM_ALREADY_GUID_MEMBER,
    ENUM_GUILD_NOT_EXIST,
    ENUM_UNQUALIFIED_INVITER,
    ENUM_FAIL_TO_MEET_MIN_LV_REQUIREMENT,
    ENUM_FAILED_UNKNOWN,
    ENUM_PENDING_WAR_EXPEDITION,
    ENUM_STRONGHOLD_WAR_PERIOD
  };
  enum class ChangeOfMembershipPolicyResult : int32_t { ENUM_Successful, Invalid_Approver };
  enum class AssignmentResult : int32_t { ENUM_Success, Invalid_Approver, Invalid_Position };
  enum class ChangeGuildAnnoncementResult : int32_t { ENUM_Success, Invalid_Person, Invalid_Annoncement };
  enum class ChangeGuildDescResult : int32_t { ENUM_Success, Invalid_Person, Invalid_Description };
  enum class ChangeGuildOpenRecruitmentResult : int32_t { ENUM_Success, Invalid_Person };
  enum class GuildBuildingResult : int32_t {
    Enum_Success,
    Invalid_Approver,
    CD_Time,
    Not_Enough_Resource,
    No_Required_building,
    Max_Level,
    Not_WorldWar_Stage
  };
  enum class GuildDonationResult : int32_t {
    ENUM_SUCESS,
    ENUM_Not_Member,
    No_Guild,
    ENUM_Exceed_Max_Donation,
    ENUM_Unknown_Error1,
    ENUM_Unknown_Error2,
    ENUM_Unknown_Error3,
    ENUM_Not_Enough_Resource
  };
};
