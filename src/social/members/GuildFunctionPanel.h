// What the chairman does about a member: he gives him another position, or sends him away. For himself a
// player would find the way out of the guild here.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

struct GuildMemberData;

class GuildFunctionPanel : public BaseUIPanel<GuildFunctionPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/GuildFunctionPanel";

  Ref<Object> changePage;  // the choice of a position
  Ref<engine::Label> TitleLabel2, DetailLabel, NowPosCaption, NowPosLabel, ChangePosCaption;
  Ref<engine::Button> ButtonResign;                        // or remove
  Ref<engine::Button> ButtonPos1, ButtonPos2, ButtonPos3;  // from the chairman down
  Ref<engine::Button> ButtonChangePosConfirm, ButtonChangePosCanel, ButtonClose;
  Ptr<GuildMemberData> mainGMData;

  static Ref<GuildFunctionPanel> Create(Object& parent, const Ptr<GuildMemberData>& gdata);
  static void HidePanel() { RemovePanel(); }  // the next one is new

  void onFirstActive() override;

 private:
  void setup(const Ptr<GuildMemberData>& gdata);
  void offerPositions();
  bool isOwn() const;
  void leaveOrRemove();
  void changePosition();

  TabManager tabman;
  int32_t npos = 0;  // the position that is chosen
};
