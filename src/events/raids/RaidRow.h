// A row of the raids' lists. One that stands for an empty list says why there is nothing.
#pragma once

#include "core/prelude.h"

#include <string>

class ButtonGiftItem;
struct EventBossDS;

class RaidRow {
 public:
  Ref<Object> NorPart, NoPart;

 protected:
  virtual ~RaidRow() = default;
  // `why` is the key of a text. Returns whether there is something to show.
  bool fill(bool hasContent, const std::string& why) const;
};

// The boss's picture, which the first call puts in its place.
void showBoss(Ref<ButtonGiftItem>& icon, const Ref<Object>& place, const EventBossDS& boss);
