// The map of a zone: its strongholds, and the ships that travel between them.
#pragma once

#include "core/async/OnePerScene.h"

#include <vector>

class BFStronghold;

class Battlefield : public OnePerScene<Battlefield> {
 public:
  std::vector<Ref<BFStronghold>> strongholds;  // that with the id N at N − 1

  void Init(bool preview);
  Ref<BFStronghold> stronghold(int32_t id) const;  // null when there is none

  // Only those that a team of the country may be sent to can be tapped, until all are back to normal.
  void ShowValidDeploy(int32_t country);
  void ShowValidMove(int32_t country, int32_t location);
  void BackToNormal();

  void SetupTeamShipping(int32_t tIndex);  // the player's own team in that slot has set out
};
