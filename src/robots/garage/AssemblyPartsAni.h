// Stands on a part in the garage: when its idle motion reports its end, the part stands still again.
#pragma once

#include "core/prelude.h"

class AssemblyPartsAni : public Component {
 public:
  void OnIdleCompleted();  // called by clips
};
