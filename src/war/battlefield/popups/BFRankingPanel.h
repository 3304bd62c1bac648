// How the war stands: both nations' strongholds and points, and the players by their score. At the end of the
// war it tells who has won, and leads home.
#pragma once

#include "core/async/OnePerScene.h"

namespace engine {
class Button;
class Label;
class Sprite;
class TweenAlpha;
}  // namespace engine
class InfiniteListPopulator;

class BFRankingPanel : public OnePerScene<BFRankingPanel> {
 public:
  Ref<engine::Sprite> spriteHeader, spriteRedResult, spriteBlueResult, spriteSelfWarRank;
  Ref<engine::Label> labelHeader, labelRedStronghold, labelRedPoint, labelBlueStronghold, labelBluePoint;
  Ref<engine::Label> labelSelfRanking, labelSelfName, labelSelfGuild, labelSelfPoint;
  Ref<InfiniteListPopulator> gridRanking;
  Ref<engine::Button> buttonBG;
  Ref<engine::TweenAlpha> alphaTweener;

  bool isShow = false;

  void Show(bool isResult);  // true: the war is over
  void Hide();

  void onCreated() override;

 private:
  void showResult() const;
  int32_t showRanking() const;  // the player's own place, 0 without one
  void showSelf(int32_t place) const;
  void OnFadeFinished();

  bool isHiding = false, isFinalResult = false;
};
