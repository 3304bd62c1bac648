// The figures of a part or weapon at a level, as the workshop shows them before and after a change.
#pragma once

#include "core/prelude.h"

class AssemblyDetail;
class AssemblyWeaponDetail;
struct Equipment;

struct Sheets {
  Ref<AssemblyDetail> part;
  Ref<AssemblyWeaponDetail> weapon;
};

// Fills the sheet that fits. A weapon that brings a part fills both. Returns whether the part's is to be
// seen.
bool showSheets(const Equipment& item, const Sheets& sheets, int32_t level);
