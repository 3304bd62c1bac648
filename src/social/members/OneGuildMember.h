// A row of the guild's members, with what the player may do about this one.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

struct GuildMemberData;

class OneGuildMember : public BaseCreatable<OneGuildMember> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/OneMember";

  Ref<engine::Label> lvLabel, nameLabel, gradeCaption, gradeLabel, distrubuteCaption, distrubuteLabel;
  Ref<engine::Label> lastLoginCaption, lastLoginLabel;
  Ref<engine::Button> ButtonFunction, ButtonRemove;
  Ptr<GuildMemberData> gData;

  void setup(const Ptr<GuildMemberData>& data);  // null leaves the row empty
  void setFunctionButtonEnable(bool enable);
  void setRemoveButtonEnable(bool enable);  // or it is not there

  void OninitDo() override;
  void onFirstActive() override;
};
