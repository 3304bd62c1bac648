// The rules of the arena that its screens share, and the looks of its prizes.
#pragma once

#include "core/prelude.h"

#include <array>

namespace engine {
class Sprite;
}
struct BattleRecordSlim;
struct EventReward;

namespace ArenaCommon {

inline constexpr int32_t ARENA_TEAM_NO =
    20;  // the team that fights there, and defends the player while he is away
inline constexpr size_t ARENA_MAX_PVP_RECORD = 30;
inline constexpr int32_t PVP_SHOP_POINT_ITEM = 46003;  // its points are held as an item
inline constexpr float RANKUPDATE_TIME = 60;           // seconds for which a ranking is taken as it was

// By rank, up to the third; the others have the ground of 0 and a text.
inline constexpr std::array RankRewardBGS{"position_box", "Rank_bg01", "Rank_bg02", "Rank_bg03"};
inline constexpr std::array RankRewardIcons{"", "Rank_crown01", "Rank_crown02", "Rank_crown03"};
inline constexpr std::array RankRewardNumIcons{"", "Rank_no01", "Rank_no02", "Rank_no03"};

// The rankings that a player can look at, as he asks the server for them.
enum rankType : int32_t { TOP_RANK = 1, SELF_RANK = 2, LAST_RANK = 3, FD_RANK = 5 };
inline constexpr int32_t THREE_RANK_AROUND_PLAYER =
    0;  // instead of a ranking: the opponents that he may fight

// What a stored battle was about.
enum class BattleRecordType : int32_t { Pvp, GuildWar, WarExpdition, WarStronghold };

bool isPVPRankNeedToUpdate(rankType nowRankType);

// Rewards as they are shown: those that can be counted together are one, after all others.
List<EventReward> combineReward(const List<EventReward>& rewardItems);

// A recorded battle as the player saw it, whichever side was his.
struct SeenBattle {
  bool hasAttacked;
  Text opponent;
  int32_t opponentGrade;
  const char* result;  // the key of its text
};
SeenBattle seenByPlayer(const BattleRecordSlim& battle);

// The badge of a grade; a grade that does not exist has a neutral one.
const char* gradeIcon(int32_t grade);
void showGrade(engine::Sprite& badge, const std::string& icon, int height);  // in the badge's own shape

}  // namespace ArenaCommon
