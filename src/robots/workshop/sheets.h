// The figures of a part or weapon at a level, as the workshop shows them before and after a change.
#pragma once

#include "core/prelude.h"

#include <optional>

class AssemblyDetail;
class AssemblyWeaponDetail;
struct Equipment;

struct Sheets {
  Ref<AssemblyDetail> part;
  Ref<AssemblyWeaponDetail> weapon;
};

// Fills the sheet that fits. A weapon that brings a part fills both. Returns whether the part's is to be
// seen. With the level before, what has changed since has a colour, as in the garage.
bool showSheets(const Equipment& item, const Sheets& sheets, int32_t level,
                std::optional<int32_t> before = std::nullopt);
