// One who took part in a raid, and how much he did.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "events/raids/RaidRow.h"
#include "ui/panels/BaseCreatable.h"

struct StrongEnemyMVPRank;

class OneBossJoin : public BaseCreatable<OneBossJoin>, public RaidRow {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/OneBossJoin";

  Ref<engine::Label> RankLabel, NameLabel, DamLabel, LVLabel, ScoreLabel;
  Ref<engine::Sprite> MVPSpr;

  void setup(const Ptr<StrongEnemyMVPRank>& data, int32_t idx);  // who is the how manieth
};
