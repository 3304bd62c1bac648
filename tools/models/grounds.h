// The places where stories are told.
#pragma once

#include "Landscape.h"

#include <string>

struct Ground {
  std::string name;
  Landscape place;
};
std::vector<Ground> allGrounds();
