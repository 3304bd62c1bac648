// What a normal expedition asks of the team that is chosen for it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"

struct ExpeditionDS;

class NorExpeditionInfo : public Component {
 public:
  Ref<engine::Label> Request1Cation;
  Ptr<ExpeditionDS> gdata;

  void setup(Ptr<ExpeditionDS> row) { gdata = std::move(row); }
};
