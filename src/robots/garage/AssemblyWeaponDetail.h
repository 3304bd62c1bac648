// Fills a weapon's sheet from one of the player's, or from a row at a level, with its skills.
#pragma once

#include "engine/ui/Grid.h"
#include "robots/garage/WeaponDetail.h"

class AssemblyWeaponDetail : public WeaponDetail {
 public:
  Maybe<engine::Grid> SkillGrid;
  Maybe<Object> NorPart, AdditionalPart;  // what a plain weapon shows, and what one that brings a part does

  void init();
  void DestroyGrid();
  void setWeaponDetail(int64_t uid);  // one that the player does not have leaves an empty sheet
  void setWeaponDetail(const WeaponDSData& row, int32_t LV);
};
