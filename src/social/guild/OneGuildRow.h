// A guild in the list of those that a player can join.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

struct GuildData;

class OneGuildRow : public BaseCreatable<OneGuildRow> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/OneGuildRow";

  Ref<engine::Label> lvLabel, nameLabel, PermissionLabel;
  Ref<engine::Sprite> PermissionSprite;
  Ref<engine::Button> ButtonDetail, ButtonJoin;

  void setup(const Ptr<GuildData>& guild);
};
