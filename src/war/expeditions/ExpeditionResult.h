// What the results of all expeditions have in common: the banner, the team with its gains, the rewards, and
// the button that comes last. It stands beside the screen's own component.
#pragma once

#include "core/prelude.h"
#include "rules/TICU.h"

#include <functional>
#include <vector>

class ButtonGiftItem;
class InfiniteListPopulator;
namespace engine {
class Animator;
class Button;
class Grid;
class Label;
class Sprite;
}  // namespace engine

class ExpeditionResult : public Component {
 public:
  struct Reward {
    TICU what;
    bool isNew = false;
  };

  Ref<engine::Button> CloseButton;
  Ref<engine::Label> TitleCaption2, missionNameLabel, getItemCaption;
  Ref<engine::Animator> MISSIONani;
  Ref<Object> winParticle, loseParticle;
  Ref<engine::Sprite> missionBanner, TeamSprite;
  Ref<InfiniteListPopulator> TeamInfList;
  Ref<Object> rewardPart;
  Ref<engine::Grid> RewardItemTable;

  void init();
  void showTeam(int32_t team, std::function<int32_t(int64_t pilot)> gainOf);
  void begin(bool isWon, std::function<void()> reveal);  // which follows when the banner is there
  // `onHeld` may be left out.
  void showRewards(const std::vector<Reward>& rewards,
                   const std::function<void(ButtonGiftItem&)>& onHeld = {});
  void letGo();  // soon he may close it

 private:
  Task play(std::function<void()> reveal);
};
