// A byte array that may be absent. Messages carry it as it is, JSON as base64.
#pragma once

#include "engine/fields/Text.h"

namespace engine {

class Bytes : public Text {
 public:
  using Text::Text;
};

}  // namespace engine
