// An effect that a battle needs, asked of the effect manager.
#pragma once

#include "battle/preparation/AssetPreparation.h"

class EffectPreparation : public AssetPreparation, public engine::Tracked {
 public:
  explicit EffectPreparation(std::string aID);

  void Process(OnCompleted callback) override;
  std::optional<engine::Foreseen> shipped() const override;

 private:
  void OnEffectReadyEvent(const std::string& effectID);
};
