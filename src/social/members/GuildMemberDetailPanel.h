// Who would like to join the guild, with the robot that he fights in. Officers decide here.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "teams/ATKUnitDetail.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

struct HelperRobot;

class GuildMemberDetailPanel : public BaseUIPanel<GuildMemberDetailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/Guild Member Detail Panel";

  Ref<engine::Label> TitleLabel;
  Ref<ATKUnitDetail> FriendDetail;
  Ref<engine::Button> ButtonJoin, ButtonReject, ButtonClose;
  Ptr<HelperRobot> mainGMData;  // null until the server has told it
  int64_t AccountID = 0;

  static Ref<GuildMemberDetailPanel> Create(Object& parent, int64_t AcctID);
  static void HidePanel() { RemovePanel(); }  // the next one is new

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void showDetails();
  void onRequestReply(int64_t reqAction, int64_t reqResponce, int64_t acctID);
  void decide(const char* question, int32_t action);
  bool isDecided() const;  // by another officer

  Asking asking;
};
