// A robot that somebody lends: tap to take it along, hold to look at it.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

struct HelperRobot;
struct PilotInstance;

class ButtonMissionHelper : public BaseCreatable<ButtonMissionHelper> {
 public:
  static constexpr auto prefabPath = "prefabs/Mission/Button Mission Helper";
  static constexpr float WAIT_TIME = 0.5f;  // seconds that it is held

  Ref<engine::Label> nameLabel, FdPtLabel, pilotLevelLabel, ATKLabel, powerCaption;
  Ref<engine::Sprite> FdPtLogo;
  Ref<engine::Sprite> rankSprite, PilotBG, reinSprite, pilotType;
  Ref<engine::Picture> PilotIcon;
  Ref<engine::Sprite> UnitTypeSprite, LandformSprite;

  Ptr<HelperRobot> m_HR;

  void init(const Ptr<HelperRobot>& HR);
  static int32_t weightClass(
      int32_t load);  // 1 light to 3 heavy, 0 for none; this page has bounds of its own

  void onFirstActive() override;

 private:
  void showFriendship() const;
  void showPilot(const Ptr<PilotInstance>& pilot) const;
  void showRobot() const;
};
