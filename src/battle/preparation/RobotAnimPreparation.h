// A motion that a battle needs.
#pragma once

#include "battle/preparation/AssetPreparation.h"

class RobotAnimPreparation : public AssetPreparation, public engine::Tracked {
 public:
  explicit RobotAnimPreparation(std::string animID);

  void Process(OnCompleted callback) override;

 private:
  // Events for other motions arrive here as well, so both handlers pass over an id that is not
  // this step's.
  void OnAnimReadyEvent(const std::string& animID);
  void OnAnimFailed(const std::string& animID, int32_t error);
  void stopListening();
};
