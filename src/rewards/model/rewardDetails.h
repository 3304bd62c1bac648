// The screens that tell all about a reward, one for each kind that has a row of its own.
#pragma once

#include "core/prelude.h"

#include <functional>

struct TICU;

// Null when there is none, or when it is open already. `leaves` runs when it leads the player elsewhere.
Ref<Component> openRewardDetail(Object& parent, const TICU& reward, std::function<void()> leaves,
                                bool onlyInforms);
