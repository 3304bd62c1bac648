// Corrects the list of an application's icons, "Contents.json" in the working directory: the large icon of
// the store takes the place of whatever follows the last one for tablets.
#pragma once

#include "core/prelude.h"

#include <string>

class JsonTest123 : public Component {
 public:
  static std::string corrected(const std::string& contents);  // as it was when it is no such list

  void onFirstActive() override;
};
