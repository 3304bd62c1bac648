// The notice of somebody else's fight: who fought, for which nation, and who has won. Its animation ends with
// `OnShown`.
#pragma once

#include "core/async/OnePerScene.h"
#include "wire/record.h"

#include <functional>

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine
struct StrongholdSingleBattleReport;

class BFPlayerFightResultPanel : public OnePerScene<BFPlayerFightResultPanel> {
 public:
  using OnFinished = std::function<void()>;

  Ref<engine::Label> labelAttackerName, labelDefenderName;
  Ref<engine::Sprite> spriteAttackerResult, spriteDefenderResult, spriteAttackerCountry,
      spriteDefenderCountry;
  Ref<engine::Picture> textureAttacker, textureDefender;

  bool isShowing = false;

  void Show(const Ptr<StrongholdSingleBattleReport>& report, OnFinished cb);  // nothing while it shows one
  void OnShown();

  void onCreated() override;

 private:
  OnFinished callback;
};
