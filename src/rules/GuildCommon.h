// The rules of guilds: the player's own guild, its members, and what its buildings give.
//
// Everything is read from the store at the moment of the call. Without a guild the answers are null, empty
// or 0.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"
#include "rules/GuildProtocol.h"

#include <array>
#include <functional>
#include <utility>
#include <vector>

struct BuildingDS;
struct GuildData;
struct GuildMemberData;

class GuildCommon : public GuildProtocol {
 public:
  static constexpr int32_t GUILD_COMMENT_MAX = 150, GUILD_WELCOME_COMMENT_MAX = 50, GUILD_NAME_MAX = 6;
  static constexpr int32_t GUILD_PENDING_MEMBER_MAX = 30;
  static constexpr int64_t BASE_MEMBER_MAX = 10, BASE_RESOURCE_MAX = 50000;  // before buildings add to them
  static constexpr int32_t GUILD_MAIN_BUILD_ID = 1;
  static constexpr std::array<int32_t, 6> mainBuildIdx{1, 2, 3, 4, 5, 6};
  static constexpr std::array<int32_t, 5> warBuildIdx{7, 8, 9, 10, 11};

  // The lamps beside recruitment switches, with the colours of their texts.
  static constexpr const char* guildPublicSpriteName = "Guild_GreenLight";
  static constexpr const char* guildPermissionSpriteName = "Guild_RedLight";
  static constexpr const char* guildOffSpriteName = "Guild_OffLight";
  static constexpr engine::Color publicGreen{50 / 255.0f, 199 / 255.0f, 79 / 255.0f, 1};
  static constexpr engine::Color publicRed{195 / 255.0f, 0, 0, 1};

  // The player's record in a guild, be it as a member, an applicant or an invited one; null in none.
  static Ptr<GuildMemberData> getMyGuildStatus();
  static Ptr<GuildData> getMyGuild();
  static bool IsInGuild();  // as a member
  static bool isOfficer();  // chairman or deputy of his guild

  static Ptr<GuildData> getGuildByID(int64_t guild);
  static List<GuildMemberData> getGuildMemberListByID(int64_t guild);  // applicants, too
  static int64_t getGuildMemberVersionByID(int64_t guild);
  static Ptr<GuildMemberData> getGuildMemberStatusByID(int64_t guild, int64_t account);
  static bool isAcctIDInMyGuild(int64_t account);
  static void updatememberList();  // asks for what has changed; does nothing without a guild

  // A guild's buildings as (id, level), those of the main map first. Levels count from 0, and screens show
  // one more.
  static std::vector<std::pair<int32_t, int32_t>> getBuildingLvPair(const Ptr<GuildData>& guild);
  static int32_t getBuildingLvByID(const Ptr<GuildData>& guild, int32_t building);  // -1 without a guild
  static Ptr<BuildingDS> getBuilding(int32_t id, int32_t lv);
  static std::string getBuildingName(int32_t id);

  // Whether the guild can pay for this level and has the building that it needs first.
  static bool canPay(const GuildData& guild, const BuildingDS& next);
  static bool hasRequiredBuilding(const Ptr<GuildData>& guild, const BuildingDS& next);
  static bool isBuildCanUpgradeTo(const Ptr<GuildData>& guild, const Ptr<BuildingDS>& next);

  // What all buildings of this function add up to. The server has its own rows.
  using BuildingRows = std::function<Ptr<BuildingDS>(int32_t id, int32_t lv)>;
  static int64_t sumOfEffects(const Ptr<GuildData>& guild, BuildingFunction function,
                              const BuildingRows& rows = &getBuilding);
  static int64_t getMaxGuildMember();
  static int64_t getMaxGuildResource();  // for money and each resource

  // What the player's guild gives him: percent on top for a fed pilot, and percent points for the success of
  // an enhancement. Of several such buildings the last one counts.
  static int32_t getGuildBuildPilotExpUPVal() { return effectValue(STRENGEN_EXP_UP); }
  static int32_t getGuildBuildChanceUPVal() { return effectValue(STRENGEN_CHANCE_UP); }

 private:
  static int32_t effectValue(BuildingFunction function);
};
