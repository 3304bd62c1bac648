// The battlefield wears the colour of the player's nation: red for PKU, else blue.
#pragma once

#include "rules/war/NationWarCommon.h"

inline const char* nationLook(const char* red, const char* blue) {
  return NationWarCommon::getMyCountry() == NationWarCommon::PKU ? red : blue;
}
