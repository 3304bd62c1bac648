// The places that screens show behind them, by their pictures.
#pragma once

#include "Landscape.h"

#include <string>

struct Ground {
  std::string picture;
  Landscape place;
  int width = 1136, height = 640;
};
std::vector<Ground> storyGrounds();
std::vector<Ground> guildGrounds();
std::vector<Ground> nationGrounds();
