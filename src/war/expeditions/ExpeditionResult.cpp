/*
 * Runs what the result screens of expeditions share. A screen calls init once, then showTeam, and
 * then begin, which hides the close button and plays the banner. When the banner has come
 * half-way, the function given to begin is called, and from there the screen shows its rewards.
 * The close button comes back only through letGo, so a screen that never calls it can't be closed
 * by the player.
 */
#include "war/expeditions/ExpeditionResult.h"

#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "war/expeditions/OneExpeditionTeamMember.h"
#include "war/expeditions/rewardIcons.h"
#include "wire/player/teams.h"

#include <algorithm>
#include <array>

COMPONENT(ExpeditionResult, CloseButton, TitleCaption2, missionNameLabel, getItemCaption, MISSIONani,
          winParticle, loseParticle, missionBanner, TeamSprite, TeamInfList, rewardPart, RewardItemTable)

void ExpeditionResult::init() {
  caption(TitleCaption2, "[20503]");
  caption(getItemCaption, "[20505]");
  winParticle->setActive(false);
  loseParticle->setActive(false);
  // The menu event counts as a click on the close button, but only while that is shown. Between
  // begin and letGo it therefore does nothing.
  HomeStatus::MenuEvent.add(this, [this] {
    if (CloseButton->object().isActive()) CloseButton->click();
  });
}

void ExpeditionResult::showTeam(int32_t team, std::function<int32_t(int64_t pilot)> gainOf) {
  static constexpr std::array TeamSprite_Def{"team_A", "team_A", "team_B", "team_C", "team_D"};
  // Teams 0 and 1 both get "team_A", and team 4 gets "team_D". A negative number or one above 4
  // leaves the sprite's name empty.
  const bool isKnown = team >= 0 && static_cast<size_t>(team) < TeamSprite_Def.size();
  TeamSprite->sprite = isKnown ? TeamSprite_Def[static_cast<size_t>(team)] : "";
  TeamInfList->rows<OneExpeditionTeamMember>(
      [gainOf = std::move(gainOf)](OneExpeditionTeamMember& row, const Ptr<TeamSlot>& place) {
        row.setup(place->pilotUID, gainOf(place->pilotUID));
      });
  List<TeamSlot> places;
  for (const auto& place : DataManager::instance()->GetTeamSlotList())
    if (place->teamNumber == team) places.push_back(place);
  // The store's order is not relied on: the members stand by their teamIndex.
  std::ranges::sort(places, {}, [](const auto& place) { return place->teamIndex; });
  TeamInfList->InitTableView(places, 0, false);
}

void ExpeditionResult::begin(bool isWon, std::function<void()> reveal) {
  winParticle->setActive(isWon);
  loseParticle->setActive(!isWon);
  missionBanner->sprite = isWon ? "mission_complete_icon" : "mission_Fail_bar";
  CloseButton->object().setActive(false);
  MISSIONani->play("mission");
  run(play(std::move(reveal)));
}

// Half-way the banner is at rest, and stays there.
Task ExpeditionResult::play(std::function<void()> reveal) {
  constexpr float rest = 0.5f;
  while (MISSIONani->normalizedTime() < rest) co_await engine::nextFrame();
  // Holds the banner at this frame. Nothing here sets the speed back, so begin counts on a fresh
  // screen.
  MISSIONani->speed = 0;
  reveal();
}

void ExpeditionResult::showRewards(const std::vector<Reward>& rewards,
                                   const std::function<void(ButtonGiftItem&)>& onHeld) {
  std::vector<TICU> things;
  for (const Reward& reward : rewards) things.push_back(reward.what);
  const auto icons = showIcons(*RewardItemTable, things, 1);
  // Icon i is taken to belong to reward i, so the things must be handed over in the order of the
  // rewards.
  for (size_t i = 0; i < icons.size(); ++i) {
    ButtonGiftItem& icon = *icons[i];
    icon.newSprite->object().setActive(rewards[i].isNew);
    // onHeld is copied, since the press comes long after this call has returned.
    if (onHeld) icon.onLongPressCB = [onHeld, &icon] { onHeld(icon); };
    icon.PlayGetAnimation();
  }
}

void ExpeditionResult::letGo() {
  constexpr float afterRewards = 1.3f;
  HelpDelayer::Instance()->SafeDelayDo(this, afterRewards, [this] { CloseButton->object().setActive(true); });
}
