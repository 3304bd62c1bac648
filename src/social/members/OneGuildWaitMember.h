// A row of those who have applied to the guild. Empty, it says that nobody has.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

struct GuildMemberData;

class OneGuildWaitMember : public BaseCreatable<OneGuildWaitMember> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/OneWaitMember";

  Ref<engine::Label> lvLabel, nameLabel, gradeCaption, gradeLabel, distrubuteCaption, distrubuteLabel;
  Ref<engine::Button> ButtonFunction;
  Ref<Object> normalPart, noPart;
  Ptr<GuildMemberData> gData;

  void setup(const Ptr<GuildMemberData>& data);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void openDetails();
};
