// The rules of guilds: the player's own guild, its members and what its buildings give.
#pragma once

#include "core/prelude.h"

#include <utility>
#include <vector>

struct BuildingDS;
struct GuildData;
struct GuildMemberData;

class GuildCommon {
 public:
  enum BuildingEffect : int32_t { STRENGEN_EXP_UP = 4, STRENGEN_CHANCE_UP = 5 };  // a building's `EffectType`

  // The player's record in a guild, be it as a member, an applicant or an invited one; null in none.
  static Ptr<GuildMemberData> getMyGuildStatus();
  static Ptr<GuildData> getMyGuild();

  // A guild's buildings as (id, level), those of the main map first.
  static std::vector<std::pair<int32_t, int32_t>> getBuildingLvPair(const Ptr<GuildData>& guild);
  static Ptr<BuildingDS> getBuilding(int32_t id, int32_t lv);

  // What the player's guild gives him: percent on top for a fed pilot, and percent points for the success of
  // an enhancement. Of several such buildings the last one counts.
  static int32_t getGuildBuildPilotExpUPVal() { return effectValue(STRENGEN_EXP_UP); }
  static int32_t getGuildBuildChanceUPVal() { return effectValue(STRENGEN_CHANCE_UP); }

 private:
  static int32_t effectValue(BuildingEffect effect);
};
