// What a window of war records takes from the player's nation: its tabs, its ground and its sign.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

#include <array>
#include <vector>

struct RecordColours {
  // Blue, also without a nation, and red.
  static constexpr std::array TabBtnBGSpr{"report_tag_blue", "report_tag_red"};
  static constexpr std::array PannelBGSpr{"report_blue_BG", "report_red_BG"};
  static constexpr std::array PannelIconBGSpr{"report_blue_Logo", "report_red_Logo"};

  std::vector<Ref<engine::Sprite>> btnBG;
  Ref<engine::Sprite> PanelBG, PanelBGICON;

  void updateByCountry() const;
};
