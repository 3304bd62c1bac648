// What a normal expedition asks of the team that is chosen for it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"

struct ExpeditionDS;

class NorExpeditionInfo : public Component {
 public:
  Ref<engine::Label> Request1Cation;
  Ref<Object> Missing;  // why the team cannot go, where the requests do not tell
  Ref<engine::Label> MissingLabel;
  Ptr<ExpeditionDS> gdata;

  void setup(Ptr<ExpeditionDS> row) { gdata = std::move(row); }
};
