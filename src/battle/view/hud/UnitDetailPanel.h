// All that there is to know of a unit, on pages of its own: summary, pilot, robot, weapons, additional parts.
// Of units that are not the player's it shows two of them.
#pragma once

#include "core/async/OnePerScene.h"

#include <vector>

class AutoRepositionStackBar;
class FadingPanel;
class SetDetailPilot;
class SetDetailRobot;
class SetDetailSummary;
class SetDetailWeapon;
class Unit;

namespace engine {
class Button;
class Sprite;
class Toggle;
}  // namespace engine

class UnitDetailPanel : public OnePerScene<UnitDetailPanel> {
 public:
  enum class pageName : int32_t { Summary, Pilot, Robot, Weapon, AddPart };

  std::vector<Ref<engine::Toggle>> toggleList;  // the tabs, in the order of the pages
  std::vector<Ref<Object>> pages;
  Ref<engine::Button> buttonQuit;
  Ref<SetDetailSummary> setSummary;
  Ref<SetDetailPilot> setPilot;
  Ref<SetDetailRobot> setRobot;
  Ref<SetDetailWeapon> setWeapon, setAddPart;
  Ref<engine::Sprite> spriteTabSummaryBG, spriteContentBG;
  Ref<AutoRepositionStackBar> topStackBar;
  Ref<FadingPanel> fading;

  void Show(Unit& u, pageName pn);
  void Hide();

  void onCreated() override;
};
