// A player in the war's ranking: his place, name, guild, grade and score.
#pragma once

#include "ui/panels/BaseCreatable.h"

#include <string>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

struct RankingInfo {
  int32_t place = 0;
  bool isSelf = false;
  std::string name, guild;
  int32_t country = 0, warRank = 0;
  int64_t point = 0;
};

class OneBFRanking : public BaseCreatable<OneBFRanking> {
 public:
  static constexpr auto prefabPath = "prefabs/UI/One BF Ranking";
  static constexpr const char* noGuild = "------";

  Ref<engine::Label> labelRanking, labelName, labelGuild, labelPoint;
  Ref<engine::Sprite> spriteWarRank;

  void Init(const RankingInfo& info);
};
