// A place in a ranking of players or guilds.
#pragma once

#include "ui/panels/BaseCreatable.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine
struct RankingData;

class OneWarRanking : public BaseCreatable<OneWarRanking> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneWarRanking";

  Ref<engine::Label> RankLabel, NameLabel, GuildLabel, scoreLabel, lvLabel;
  Ref<engine::Sprite> WarRatingSprite;  // of a player, where guilds have their level
  Ref<Object> NorPart, NoPart;          // NoPart: nobody has a place

  bool isOfRaid = false;  // where levels count, not war grades
  // Without data: the player himself, who has no place.
  void setup(const Ptr<RankingData>& data, bool isNoShow);

 private:
  void showPlayer();
};
