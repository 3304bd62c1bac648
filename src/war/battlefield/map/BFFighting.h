// Shows how many teams of each country stand in a stronghold, as two rows of small robots.
#pragma once

#include "core/prelude.h"

class BFFightingCorps;

class BFFighting : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Battlefield/BF Fighting";
  Ref<BFFightingCorps> pku, ush;

  static Ref<BFFighting> Create(Object& parent, int32_t shID);
  void UpdateFightingCrops();

  void onCreated() override;

 private:
  int32_t areaID = 0;
};
