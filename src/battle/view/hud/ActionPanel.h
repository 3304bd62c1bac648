// The commands of the player's active unit: its weapons, cancel and confirm.
#pragma once

#include "core/async/OnePerScene.h"

class Unit;

class ActionPanel : public OnePerScene<ActionPanel> {
 public:
  void Show(Unit& unit);  // links it
  void Show();
  void Hide();
  void HideAndDisableWeaponSelection();
  void ReleaseLinkedUnit();  // which drops what it was about to do
  void ActionConfirmed();
  void OnUnitMoving();
  void OnUnitMoved();
};
