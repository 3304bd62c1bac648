// A stronghold on the map: it shows whose it is, and is tapped.
#pragma once

#include "core/prelude.h"

#include <vector>

class BFStronghold : public Component {
 public:
  enum class Type : int32_t { Normal, Base, Fortess };

  int32_t ID = 0;  // from 1

  int32_t GetID() const { return ID; }
  int32_t GetOwner() const { return owner; }  // a country, or 0
  const std::vector<Ref<BFStronghold>>& GetNeightbours() const { return neightbour; }

  void Select() {}
  void Deselect() {}
  void HideEffect() {}

  int32_t owner = 0;
  std::vector<Ref<BFStronghold>> neightbour;
};
