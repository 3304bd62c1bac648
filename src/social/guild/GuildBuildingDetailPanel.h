// A building of the guild's base: what it does, and what its next level costs. Officers raise it from here.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/panels/MultiLevelPanelRoot.h"

struct BuildingDS;
struct GuildData;

class GuildBuildingDetailPanel : public BaseUIPanel<GuildBuildingDetailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/BuildingDetailPanel";

  Ref<engine::Label> TitleCaption, LvCaption, DetailLabel, UPLVCaption, UPLVDeatilLabel;
  Ref<engine::Label> resourceSLabel, resourceCLabel, resourceMLabel, cdTimeLabel;
  Ref<engine::Button> saveButton, uplvButton, ButtonClose;

  int32_t buildID = 0;
  std::shared_ptr<MultiLevelPanelRoot::Levels> levels;  // it and the container opened from it

  void setup(int32_t building);
  void comeFrom(engine::Vec3 place);  // in the world: it slides in from there
  static void closeUnlessWaiting();   // for an answer

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void updateDetail();
  void showNextLevel(const Ptr<GuildData>& guild, const Ptr<BuildingDS>& next);
  void onUplvClick();
  void onRequestReply(int64_t kind, int64_t result, int64_t account);
  void celebrate();
  void onSaveClick();

  Asking upgrading;
};
